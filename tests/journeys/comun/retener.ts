import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';

/**
 * Holds back the page's requests to this address, all or the first so many. The function that comes back lets them go,
 * and waits until the page has drawn the answer.
 */
export async function retener(page: Page, direccion: string | RegExp, veces = Number.POSITIVE_INFINITY) {
  let soltar = () => {};
  const suelta = new Promise<void>((listo) => {
    soltar = listo;
  });
  await page.route(
    direccion,
    async (ruta) => {
      await suelta;
      await ruta.fallback();
    },
    { times: veces },
  );
  return async () => {
    const llegada = page.waitForResponse(direccion);
    soltar();
    const respuesta = await llegada;
    if (!respuesta.headers()['content-type']?.startsWith('text/event-stream')) await respuesta.finished(); // those never do
    await page.evaluate(() => new Promise((listo) => requestAnimationFrame(() => setTimeout(listo))));
  };
}

/** Has the school never answer the next request to an address that ends so. */
export function dejarSinContestar(escuela: ServidorLocal, final: string) {
  let faltan = 1;
  escuela.estorbar(({ camino }) =>
    camino.endsWith(final) && faltan-- > 0 ? { hasta: new Promise(() => {}) } : undefined,
  );
}
