// Brings the newer version of the kiosk at the gate by night, as nobody ever leaves its page.

const REVISION_MS = 1_800_000;
/** Time for which nobody touches the kiosk at night and on holidays only. */
const SIN_NADIE_MS = 8 * 3_600_000;

const archivosDe = (pagina: Document) =>
  [...pagina.querySelectorAll('script[src], link[rel="stylesheet"]')].map(
    (uno) => uno.getAttribute('src') ?? uno.getAttribute('href'),
  );

/** Whether the server's page has scripts or styles that this one lacks. */
async function hayVersionNueva(): Promise<boolean> {
  const respuesta = await fetch(location.pathname, { cache: 'no-store' }).catch(() => undefined);
  if (!respuesta?.ok || respuesta.redirected) return false;
  const nueva = new DOMParser().parseFromString(await respuesta.text(), 'text/html');
  const aqui = new Set(archivosDe(document));
  return archivosDe(nueva).some((archivo) => !aqui.has(archivo));
}

export function renovarDeNoche(): void {
  let ultimoUso = Date.now();
  for (const uso of ['keydown', 'pointerdown'])
    addEventListener(uso, () => (ultimoUso = Date.now()), { capture: true, passive: true });
  const estaSolo = () => Date.now() - ultimoUso >= SIN_NADIE_MS;
  setInterval(async () => {
    if (estaSolo() && (await hayVersionNueva()) && estaSolo()) location.reload();
  }, REVISION_MS);
}
