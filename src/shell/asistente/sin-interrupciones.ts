/** A class or a payer waits, grades are being written, or everybody reads along: the next page tells what there is. */
export const SIN_INTERRUPCIONES = [
  '/profesor/captura-calificaciones.html',
  '/profesor/dashboard.html',
  '/profesor/pase-lista.html',
  '/profesor/pantalla-qr.html',
  '/admin/pantalla-qr.html',
  '/admin/cobranza/registro-pago.html',
];
