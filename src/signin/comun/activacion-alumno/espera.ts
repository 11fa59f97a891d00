import { contarAtras } from '../../../runtime/cuenta-atras';
import { botonPorId, escribir } from '../../../runtime/elementos';

const ESPERA_S = 60;

/** Keeps the button that sends a code again waiting: once a minute is enough. */
export function prepararEspera() {
  const reenviar = botonPorId('btn-reenviar-activacion-otp');
  let reloj: ReturnType<typeof setInterval> | undefined;

  function contar(faltan: number) {
    escribir('activacion-otp-countdown', faltan ? `(disponible en ${faltan}s)` : '');
    reenviar.disabled = faltan > 0;
  }

  function terminar() {
    clearInterval(reloj);
    contar(0);
  }

  function empezar() {
    clearInterval(reloj);
    contar(ESPERA_S);
    reloj = contarAtras(ESPERA_S, contar);
  }

  return { empezar, terminar };
}
