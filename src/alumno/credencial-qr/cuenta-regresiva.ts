import { escribir, porId } from '../../runtime/elementos';
import { TOTP_CYCLE_SECONDS } from './codigo-rotativo';
import { generateDynamicQR } from './dibujo';

const ACABA = 2;

function mostrarResto(resto: number) {
  for (const id of ['timer-seconds', 'timer-seconds-fullscreen']) escribir(id, resto);
  const anillo = porId('timer-ring');
  anillo.style.strokeDashoffset = String(((TOTP_CYCLE_SECONDS - resto) / TOTP_CYCLE_SECONDS) * 100);
  anillo.closest('.credencial-reloj')?.classList.toggle('is-ending', resto <= ACABA);
}

/** Shows how long the code is valid. It changes with every fifth second of the device's clock. */
function marcarSegundo(): void {
  if (document.hidden) return;
  mostrarResto(TOTP_CYCLE_SECONDS - (Math.floor(Date.now() / 1000) % TOTP_CYCLE_SECONDS));
  generateDynamicQR();
}

let reloj: ReturnType<typeof setInterval> | undefined;

export function startCountdownTimer(): void {
  clearInterval(reloj);
  marcarSegundo();
  reloj = setInterval(marcarSegundo, 1000);
}

export function detenerCuenta(): void {
  clearInterval(reloj);
  mostrarResto(TOTP_CYCLE_SECONDS);
}
