/** Pages on which the assistant tells nothing unasked: a class or a payer waits, or everybody reads along. */
export const SIN_INTERRUPCIONES = [
  '/profesor/captura-calificaciones.html',
  '/profesor/dashboard.html',
  '/profesor/pase-lista.html',
  '/profesor/pantalla-qr.html',
  '/admin/pantalla-qr.html',
  '/admin/cobranza/registro-pago.html',
];
