/** Lets the page draw itself and answer to touch between two parts of a start, where the browser knows how. */
export const cederElPaso = async (): Promise<void> => window.scheduler?.yield?.();

/** Waits until the document has been parsed. What follows runs in a turn of its own. */
export async function documentoAnalizado(): Promise<void> {
  if (document.readyState !== 'loading') return;
  await new Promise((listo) => document.addEventListener('DOMContentLoaded', listo, { once: true }));
  await cederElPaso();
}

/** Waits until the screen itself has started: for what the person did not come for. */
export const trasLaPantalla = async (): Promise<void> =>
  window.scheduler?.postTask?.(() => undefined, { priority: 'background' });

/** Longest wait for a frame: a page that nobody sees draws none. */
const SIN_CUADRO_MS = 250;

/** Waits until the browser has shown what was drawn. */
export const siguienteCuadro = (): Promise<unknown> =>
  document.hidden
    ? Promise.resolve()
    : new Promise((listo) => {
        requestAnimationFrame(() => setTimeout(listo));
        setTimeout(listo, SIN_CUADRO_MS);
      });

let enTurno: Promise<unknown> | undefined;

/** Waits for a frame of its own, so that the page answers to touch between answers that come together. */
export async function esperarTurno(): Promise<void> {
  const anterior = enTurno;
  const propio = Promise.resolve(anterior).then(siguienteCuadro);
  enTurno = propio;
  void propio.then(() => {
    if (enTurno === propio) enTurno = undefined;
  });
  await anterior;
}

/**
 * Starts the parts of a screen from the top down, each in a frame of its own: between them the page answers to touch.
 */
export async function unaTrasOtra(partes: (() => Promise<unknown>)[]): Promise<void> {
  const empezadas: Promise<unknown>[] = [];
  for (const parte of partes) {
    empezadas.push(parte());
    await siguienteCuadro();
  }
  await Promise.all(empezadas);
}
