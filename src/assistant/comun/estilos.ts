const MENSAJES = '/css/mensajeria.css';

/** Brings what messages look like, where the page lacks it. Without it they can be read all the same. */
export async function traerEstilos(): Promise<void> {
  if (document.querySelector(`link[href^="${MENSAJES}"]`)) return;
  const hoja = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: MENSAJES });
  await new Promise((lista) => {
    hoja.onload = lista;
    hoja.onerror = lista;
    document.head.append(hoja);
  });
}
