/** Between two parts of a start the page draws itself and answers to touch, where the browser can tell them apart. */
export const cederElPaso = async (): Promise<void> => window.scheduler?.yield?.();

/** Whoever waits for the document starts in a turn of its own. */
export async function documentoAnalizado(): Promise<void> {
  if (document.readyState !== 'loading') return;
  await new Promise((listo) => document.addEventListener('DOMContentLoaded', listo, { once: true }));
  await cederElPaso();
}

/** What the person did not come for waits here until the screen itself has started. */
export const trasLaPantalla = async (): Promise<void> =>
  window.scheduler?.postTask?.(() => undefined, { priority: 'background' });

/** A page that nobody sees draws nothing, and must not stand still for that. */
const SIN_CUADRO_MS = 250;

/** Until the browser has shown what was drawn. */
export const siguienteCuadro = (): Promise<unknown> =>
  document.hidden
    ? Promise.resolve()
    : new Promise((listo) => {
        requestAnimationFrame(() => setTimeout(listo));
        setTimeout(listo, SIN_CUADRO_MS);
      });

let enTurno: Promise<unknown> | undefined;

/** Answers that come together are drawn in a frame each: between them the page answers to touch. */
export async function esperarTurno(): Promise<void> {
  const anterior = enTurno;
  const propio = Promise.resolve(anterior).then(siguienteCuadro);
  enTurno = propio;
  void propio.then(() => {
    if (enTurno === propio) enTurno = undefined;
  });
  await anterior;
}

/** Starts the parts of a screen from the top down, each in a frame of its own: between them the page answers to touch. */
export async function unaTrasOtra(partes: (() => Promise<unknown>)[]): Promise<void> {
  const empezadas: Promise<unknown>[] = [];
  for (const parte of partes) {
    empezadas.push(parte());
    await siguienteCuadro();
  }
  await Promise.all(empezadas);
}
