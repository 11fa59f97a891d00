import { esperar } from '../esperar';

const ENTRE_MIRADAS_MS = 500;

export const seVe = (selector: string) =>
  [...document.querySelectorAll(selector)].some((uno) => uno.getClientRects().length > 0);

/** Waits until the page shows what people came for, or why it can't. */
export async function paginaLista(): Promise<void> {
  while (window._tesmorEscritos || seVe('.tesmor-loading')) await esperar(ENTRE_MIRADAS_MS);
  const elementos = document.getElementsByTagName('*');
  let antes: number;
  do {
    antes = elementos.length;
    await esperar(ENTRE_MIRADAS_MS);
  } while (elementos.length !== antes); // what has come is drawn part by part
}

/** Whether the page says that something went wrong, which is to be read before anything else. */
export const hayFallo = (): boolean => seVe('[role="alert"]:not(:empty)');
