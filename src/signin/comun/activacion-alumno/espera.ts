import { boton, escribir } from '../../../runtime/elementos';

const ESPERA_S = 60;

/** A code can be sent again once a minute. Time also passes while the student looks for it in the mail app. */
export function prepararEspera() {
  const reenviar = boton('btn-reenviar-activacion-otp');
  let reloj: ReturnType<typeof setInterval> | undefined;

  const contar = (faltan: number) =>
    escribir('activacion-otp-countdown', faltan > 0 ? `(disponible en ${faltan}s)` : '');

  function terminar() {
    clearInterval(reloj);
    contar(0);
    reenviar.disabled = false;
  }

  function empezar() {
    const fin = Date.now() + ESPERA_S * 1000;
    clearInterval(reloj);
    reenviar.disabled = true;
    contar(ESPERA_S);
    reloj = setInterval(() => {
      const faltan = Math.round((fin - Date.now()) / 1000);
      if (faltan > 0) contar(faltan);
      else terminar();
    }, 1000);
  }

  return { empezar, terminar };
}
