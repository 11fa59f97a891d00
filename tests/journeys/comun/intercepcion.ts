import type { Page } from '@playwright/test';

const SONDA = '/IMG/icon-192.png?sonda=';
let sondas = 0;

const pedirImagen = (direccion: string) =>
  new Promise((listo) => {
    const imagen = new Image();
    imagen.onload = listo;
    imagen.onerror = listo;
    imagen.src = direccion;
  });

/**
 * Has `page.route` wait until the open document's requests really come by. The browser tells the document so a moment after
 * the runner has gone on: what the next step sent would go past the route.
 */
export function esperarIntercepcion(page: Page): void {
  const interceptar = page.route.bind(page);
  page.route = async (...ruta) => {
    const hecha = await interceptar(...ruta);
    if (page.url() === 'about:blank') return hecha;
    const sonda = `${SONDA}${++sondas}`;
    let llega = false;
    await interceptar(`**${sonda}`, async (imagen) => {
      llega = true;
      await imagen.abort();
    });
    // A document that goes meanwhile leaves its place to one whose requests come by from the start.
    while (!llega) await page.evaluate(pedirImagen, sonda).catch(() => (llega = true));
    await page.unroute(`**${sonda}`);
    return hecha;
  };
}
