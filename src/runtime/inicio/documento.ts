export async function documentoAnalizado(): Promise<void> {
  if (document.readyState !== 'loading') return;
  await new Promise((listo) => document.addEventListener('DOMContentLoaded', listo, { once: true }));
}

/** Between two parts of a start the page draws itself and answers to touch, where the browser can tell them apart. */
export const cederElPaso = async (): Promise<void> => window.scheduler?.yield?.();

/** What the person did not come for waits here until the screen itself has started. */
export const trasLaPantalla = async (): Promise<void> =>
  window.scheduler?.postTask?.(() => undefined, { priority: 'background' });
