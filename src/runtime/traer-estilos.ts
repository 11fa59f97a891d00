import { aLoSumo } from './a-lo-sumo';

/** Longest wait: with a bad signal the content shows without its styles for a while. */
const PACIENCIA_MS = 3000;

/** Brings a style sheet that the page lacks, and waits until it is there or cannot be had. */
export async function traerEstilos(href: string, id = ''): Promise<void> {
  if (document.querySelector(`link[href*="${href}"]`)) return;
  const hoja = Object.assign(document.createElement('link'), { id, rel: 'stylesheet', href });
  const llegada = new Promise((lista) => {
    hoja.onload = lista;
    hoja.onerror = lista;
  });
  document.head.append(hoja);
  await aLoSumo(PACIENCIA_MS, llegada);
}
