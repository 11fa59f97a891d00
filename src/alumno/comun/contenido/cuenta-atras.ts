import { botonPorId } from '../../../runtime/elementos';
import { dosCifras } from '../../../runtime/formato/texto';
import { mantenerPantallaEncendida } from '../../../runtime/plataforma/pantalla-encendida';
import { relevar } from './relevo';

interface Momento {
  /** Index of the phase that runs now. */
  fase: number;
  /** Seconds left of it. */
  quedan: number;
}

interface CuentaAtras {
  /** Ids of the three buttons. */
  iniciar: string;
  pausar: string;
  reiniciar: string;
  /** Gives the seconds of each phase. Called whenever the count begins anew. */
  fases: () => readonly number[];
  dibujar: (momento: Momento) => void;
  /** Called each second; after the page slept only once, for the present moment. */
  alPasar?: (momento: Momento, cambioDeFase: boolean) => void;
  /** Called after the last phase. Its 00:00 stands until the count begins anew. */
  alAcabar: () => void;
}

const SEGUNDO = 1000;

/** Gives the phase after so many seconds, or nothing once all are over. Each phase stands a second on 00:00. */
export function momentoDe(fases: readonly number[], segundos: number): Momento | undefined {
  let resto = segundos;
  for (const [fase, dura] of fases.entries()) {
    if (resto <= dura) return { fase, quedan: dura - resto };
    resto -= dura + 1;
  }
  return undefined;
}

/** "04:09" */
export const minutosYSegundos = (segundos: number): string =>
  [Math.floor(segundos / 60), segundos % 60].map(dosCifras).join(':');

/**
 * Counts down by the clock, phase after phase: browsers slow down the ticks of a page that nobody sees, so they only
 * draw. The screen stays on meanwhile, as a dark phone plays no tones. Gives the function that starts all over.
 */
export function cuentaAtras({
  iniciar,
  pausar,
  reiniciar,
  fases,
  dibujar,
  alPasar,
  alAcabar,
}: CuentaAtras): () => void {
  let duraciones = fases();
  /** Seconds that have been shown. */
  let contados = 0;
  /** Time at which the count would have begun without its pauses. */
  let desde = 0;
  let marcha: AbortController | undefined;

  const detener = () => {
    marcha?.abort();
    marcha = undefined;
    relevar(pausar, iniciar);
  };
  const volverAlInicio = () => {
    detener();
    contados = 0;
    duraciones = fases();
    const inicio = momentoDe(duraciones, 0);
    if (inicio) dibujar(inicio);
  };

  const ponerAlDia = () => {
    const ahora = Math.floor((Date.now() - desde) / SEGUNDO);
    if (ahora <= contados) return;
    const antes = momentoDe(duraciones, contados);
    const momento = momentoDe(duraciones, ahora);
    contados = ahora;
    if (momento) {
      dibujar(momento);
      alPasar?.(momento, momento.fase !== antes?.fase);
      return;
    }
    detener();
    dibujar({ fase: duraciones.length - 1, quedan: 0 });
    alAcabar();
  };

  const correr = () => {
    if (!momentoDe(duraciones, contados)) volverAlInicio();
    desde = Date.now() - contados * SEGUNDO;
    marcha = new AbortController();
    const { signal } = marcha;
    let reloj: ReturnType<typeof setTimeout>;
    const esperarElSiguiente = () => {
      reloj = setTimeout(
        () => {
          ponerAlDia();
          if (!signal.aborted) esperarElSiguiente();
        },
        SEGUNDO - ((Date.now() - desde) % SEGUNDO),
      );
    };
    signal.addEventListener('abort', () => clearTimeout(reloj));
    mantenerPantallaEncendida(signal);
    relevar(iniciar, pausar);
    esperarElSiguiente();
  };

  botonPorId(iniciar).addEventListener('click', correr);
  botonPorId(pausar).addEventListener('click', () => {
    ponerAlDia();
    if (marcha) detener();
  });
  botonPorId(reiniciar).addEventListener('click', volverAlInicio);
  volverAlInicio();
  return volverAlInicio;
}
