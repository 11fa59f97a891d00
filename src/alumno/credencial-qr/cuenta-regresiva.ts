import { escribir, porId } from '../../runtime/elementos';
import { SEGUNDOS_POR_CODIGO, segundoActual } from './codigo-rotativo';
import { mostrarCodigo } from './dibujo';

const ACABA = 2;

function mostrarResto(resto: number) {
  for (const id of ['timer-seconds', 'timer-seconds-fullscreen']) escribir(id, resto);
  const anillo = porId('timer-ring');
  anillo.style.strokeDashoffset = String(((SEGUNDOS_POR_CODIGO - resto) / SEGUNDOS_POR_CODIGO) * 100);
  anillo.closest('.credencial-reloj')?.classList.toggle('is-ending', resto <= ACABA);
}

/** Shows how long the code is valid. It changes with every fifth second of the school's clock. */
function marcarSegundo(): void {
  if (document.hidden) return;
  mostrarResto(SEGUNDOS_POR_CODIGO - (segundoActual() % SEGUNDOS_POR_CODIGO));
  mostrarCodigo();
}

let reloj: ReturnType<typeof setInterval> | undefined;

export function iniciarCuenta(): void {
  clearInterval(reloj);
  marcarSegundo();
  reloj = setInterval(marcarSegundo, 1000);
}

export function detenerCuenta(): void {
  clearInterval(reloj);
  mostrarResto(SEGUNDOS_POR_CODIGO);
}
