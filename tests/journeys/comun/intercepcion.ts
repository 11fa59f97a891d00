import type { Page, Route } from '@playwright/test';

const SONDA = '/IMG/icon-192.png?sonda=';
let sondas = 0;

/** Asks for a picture, and tells whether a service worker answers in the network's place. */
const pedirImagen = (direccion: string) =>
  new Promise<boolean>((listo) => {
    const imagen = new Image();
    const terminar = () => listo(Boolean(navigator.serviceWorker?.controller));
    imagen.onload = terminar;
    imagen.onerror = terminar;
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
    let vienen = false;
    const mirar = async (imagen: Route) => {
      vienen = true;
      await imagen.abort();
    };
    await interceptar(`**${SONDA}*`, mirar);
    // A document that goes meanwhile leaves its place to one whose requests come by from the start.
    while (!vienen) vienen = (await page.evaluate(pedirImagen, `${SONDA}${++sondas}`).catch(() => true)) || vienen;
    await page.unroute(`**${SONDA}*`, mirar);
    return hecha;
  };
}
