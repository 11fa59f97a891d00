import { estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { registerBackHandler } from '../../shell/atras/atras';
import { mostrarCodigo } from './dibujo';

const PANTALLA = 'fullscreen-qr-overlay';

let encendida: AbortController | undefined;

export function abrirPantallaCompleta(): void {
  mostrar(true, PANTALLA);
  porId('btn-close-fullscreen').focus();
  encendida = new AbortController();
  mantenerPantallaEncendida(encendida.signal);
  mostrarCodigo();
}

export function cerrarPantallaCompleta(): boolean {
  if (!estaAbierto(PANTALLA)) return false;
  mostrar(false, PANTALLA);
  porId('btn-brightness').focus();
  encendida?.abort();
  return true;
}

/** Prepares the view of the code alone, large and bright for the scanner at the gate. */
export function prepararPantallaCompleta(): void {
  porId('btn-close-fullscreen').addEventListener('click', cerrarPantallaCompleta);
  addEventListener('keydown', ({ key }) => key === 'Escape' && cerrarPantallaCompleta());
  registerBackHandler(cerrarPantallaCompleta);
}
