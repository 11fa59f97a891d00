import { boton, decir } from '../../../runtime/controles';

const ESPERA_S = 60;

/** A code can be sent again once a minute. Time also passes while the student looks for it in the mail app. */
export function prepararEspera() {
  const reenviar = boton('btn-reenviar-activacion-otp');
  let reloj: ReturnType<typeof setInterval> | undefined;

  const escribir = (faltan: number) =>
    decir('activacion-otp-countdown', faltan > 0 ? `(disponible en ${faltan}s)` : '');

  function terminar() {
    clearInterval(reloj);
    escribir(0);
    reenviar.disabled = false;
  }

  function empezar() {
    const fin = Date.now() + ESPERA_S * 1000;
    clearInterval(reloj);
    reenviar.disabled = true;
    escribir(ESPERA_S);
    reloj = setInterval(() => {
      const faltan = Math.round((fin - Date.now()) / 1000);
      if (faltan > 0) escribir(faltan);
      else terminar();
    }, 1000);
  }

  return { empezar, terminar };
}
