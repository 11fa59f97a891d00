/** Brings a drawer's style sheet, where the page lacks it. Without it the drawer can be read all the same. */
export async function traerEstilos(href: string): Promise<void> {
  if (document.querySelector(`link[href^="${href}"]`)) return;
  const hoja = Object.assign(document.createElement('link'), { rel: 'stylesheet', href });
  await new Promise((lista) => {
    hoja.onload = lista;
    hoja.onerror = lista;
    document.head.append(hoja);
  });
}
