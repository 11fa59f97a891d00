import type { Page } from '@playwright/test';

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
