const archivosDe = (pagina: Document) =>
  [...pagina.querySelectorAll('script[src], link[rel="stylesheet"]')].map(
    (uno) => uno.getAttribute('src') ?? uno.getAttribute('href'),
  );

/** Whether the server's page has scripts or styles that this one lacks. */
export async function hayVersionNueva(): Promise<boolean> {
  const respuesta = await fetch(location.pathname, { cache: 'no-store' }).catch(() => undefined);
  if (!respuesta?.ok || respuesta.redirected) return false;
  const nueva = new DOMParser().parseFromString(await respuesta.text(), 'text/html');
  const aqui = new Set(archivosDe(document));
  return archivosDe(nueva).some((archivo) => !aqui.has(archivo));
}
