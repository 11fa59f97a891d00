import { boton } from '../../../runtime/elementos';
import { dosCifras } from '../../../runtime/formato/texto';
import { mantenerPantallaEncendida } from '../../../runtime/plataforma/pantalla-encendida';
import { relevar } from './relevo';

interface Momento {
  /** Place of the phase that runs now. */
  fase: number;
  /** Seconds left of it. */
  quedan: number;
}

interface CuentaAtras {
  /** Ids of the three buttons. */
  iniciar: string;
  pausar: string;
  reiniciar: string;
  /** How many seconds each phase counts down. Asked for whenever the count begins anew. */
  fases: () => readonly number[];
  dibujar: (momento: Momento) => void;
  /** A second has gone by while somebody waits. After a page slept, only the present moment is told. */
  alPasar?: (momento: Momento, cambioDeFase: boolean) => void;
  /** The last phase is over. Its 00:00 stands until the count begins anew. */
  alAcabar: () => void;
}

const SEGUNDO = 1000;

/** Where a count stands after so many seconds, or nothing once it is over. Each phase rests a second on 00:00. */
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
 * draw. The screen stays on meanwhile, as a dark phone plays no tones. Gives what puts the count back to its start.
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
  /** Seconds of the count that have been shown, and when it would have begun without its pauses. */
  let contados = 0;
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

  boton(iniciar).addEventListener('click', correr);
  boton(pausar).addEventListener('click', () => {
    ponerAlDia();
    if (marcha) detener();
  });
  boton(reiniciar).addEventListener('click', volverAlInicio);
  volverAlInicio();
  return volverAlInicio;
}
