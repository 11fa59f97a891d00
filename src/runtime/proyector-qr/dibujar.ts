import codificar from 'qr';

const PUNTOS_POR_CUADRO = 12;
/** Colours in either theme: cameras look for dark on white. */
const TINTA = '#0F172A';
const FONDO = '#FFFFFF';

/**
 * Draws a text as a QR code that fills the width of its place. Without the drawing kit the text itself stands there.
 */
export function dibujarQr(lugar: HTMLElement, texto: string): void {
  if (!codificar) {
    lugar.textContent = texto;
    return;
  }
  const cuadros = codificar(texto, 'raw', { ecc: 'medium', border: 2 });
  const lienzo = lugar.querySelector('canvas') ?? document.createElement('canvas');
  const lado = cuadros.length * PUNTOS_POR_CUADRO;
  Object.assign(lienzo, { width: lado, height: lado });
  lienzo.className = 'block w-full';
  const pincel = lienzo.getContext('2d');
  if (!pincel) return;
  pincel.fillStyle = FONDO;
  pincel.fillRect(0, 0, lado, lado);
  pincel.fillStyle = TINTA;
  for (const [fila, oscuros] of cuadros.entries())
    for (const [columna, oscuro] of oscuros.entries())
      if (oscuro)
        pincel.fillRect(columna * PUNTOS_POR_CUADRO, fila * PUNTOS_POR_CUADRO, PUNTOS_POR_CUADRO, PUNTOS_POR_CUADRO);
  if (!lienzo.isConnected) lugar.replaceChildren(lienzo);
}
