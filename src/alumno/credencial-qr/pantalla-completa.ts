import { estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { registerBackHandler } from '../../shell/atras/atras';
import { mostrarCodigo } from './dibujo';

const PANTALLA = 'fullscreen-qr-overlay';

let encendida: AbortController | undefined;

function mostrarPantalla(visible: boolean): void {
  mostrar(visible, PANTALLA);
  document.body.classList.toggle('solo-el-codigo', visible);
}

export function abrirPantallaCompleta(): void {
  mostrarPantalla(true);
  porId('btn-close-fullscreen').focus({ preventScroll: true });
  encendida = new AbortController();
  mantenerPantallaEncendida(encendida.signal);
  mostrarCodigo();
}

export function cerrarPantallaCompleta(): boolean {
  if (!estaAbierto(PANTALLA)) return false;
  mostrarPantalla(false);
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
