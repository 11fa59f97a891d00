import { escribir, estaAbierto, porId } from '../../runtime/elementos';
import { dibujarQr } from '../../runtime/proyector-qr/dibujar';
import { segundoActual } from './codigo-rotativo';
import { credencialDe, textoDelQr } from './contenido';
import { credencial } from './estado';

const SIN_CODIGO = '······';

const entre = (minimo: number, valor: number, maximo: number) => Math.min(Math.max(valor, minimo), maximo);

/** Widths in pixels of the two places for the code. */
export const ladoEnLaTarjeta = (ancho: number) => entre(175, ancho - 100, 210);
export const ladoCompleto = (ancho: number, alto: number) => entre(200, Math.min(ancho - 80, alto - 260), 280);

/** The code that is shown. Its text names the second in which it was first drawn, and stays as long as the code. */
let vigente: { codigo: string; texto: string } | undefined;
const dibujados = new Map<string, string>();

function dibujar(id: string, texto: string, lado: number) {
  const dibujo = `${lado} ${texto}`;
  if (dibujados.get(id) === dibujo) return;
  const lugar = porId(id);
  lugar.style.width = `${lado}px`;
  dibujarQr(lugar, texto);
  dibujados.set(id, dibujo);
}

function escribirCodigo(codigo: string) {
  for (const id of ['totp-token-display', 'totp-token-fullscreen']) escribir(id, codigo);
}

/** Shows the code of the moment on the card, and on the whole screen while that is open. */
export function mostrarCodigo(): void {
  const { abierta, datos } = credencial;
  if (!abierta || !datos) return;
  try {
    const actual = credencialDe(datos, segundoActual());
    if (actual.k !== vigente?.codigo) vigente = { codigo: actual.k, texto: textoDelQr(actual) };
    dibujar('qrcode', vigente.texto, ladoEnLaTarjeta(innerWidth));
    if (estaAbierto('fullscreen-qr-overlay'))
      dibujar('qrcode-fullscreen', vigente.texto, ladoCompleto(innerWidth, innerHeight));
    escribirCodigo(`${actual.k.slice(0, 3)} ${actual.k.slice(3)}`);
  } catch (error) {
    console.error('[Credencial] El código no se pudo dibujar:', error);
  }
}

/** Removes all that a scanner could read from the screen. */
export function borrarCodigo(): void {
  vigente = undefined;
  dibujados.clear();
  for (const id of ['qrcode', 'qrcode-fullscreen']) porId(id).replaceChildren();
  escribirCodigo(SIN_CODIGO);
}
