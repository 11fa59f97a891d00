import { esperar } from './esperar';

/** Time within which what is asked for counts as one: events seldom come alone. */
const JUNTOS_MS = 300;
const CADA_MS = 5000;

/**
 * A throttle: `hacer` runs soon after the first call, and every few seconds while calls go on. Runs never overlap, and
 * after the last call there is one more.
 */
export function comoMuchoCada(hacer: () => unknown, cadaMs = CADA_MS): () => void {
  let seEspera = false;
  let estaEnMarcha = false;

  async function andar() {
    estaEnMarcha = true;
    await esperar(JUNTOS_MS);
    while (seEspera) {
      seEspera = false;
      try {
        await hacer();
      } catch (error) {
        console.warn('[Tesmor] Sin novedades:', error);
      }
      await esperar(cadaMs);
    }
    estaEnMarcha = false;
  }

  return () => {
    seEspera = true;
    if (!estaEnMarcha) void andar();
  };
}
