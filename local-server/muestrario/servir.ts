import type { FastifyInstance } from 'fastify';

const PAGINA = 'local-server/muestrario/muestrario.page.ts';
const GUION = 'local-server/muestrario/muestrario.entry.ts';

/** Builds the showcase anew at each visit, with the tools that build the site. They load when first needed. */
async function armar(raiz: string) {
  const [{ builtFile, readFolder }, { readPages, toDocument }, { buildScripts }] = await Promise.all([
    import('../../build/files.mts'),
    import('../../build/pages.mts'),
    import('../../build/scripts.mts'),
  ]);
  const [paginas, guiones] = await Promise.all([readPages([PAGINA]), buildScripts([GUION], false)]);
  const archivos = new Map([...readFolder(raiz), ...guiones.files]);
  for (const pagina of paginas.bySource.get(PAGINA) ?? [])
    if ('body' in pagina) archivos.set(pagina.path, builtFile(toDocument(pagina, guiones, archivos)));
  return archivos;
}

/** Every component of the service in every state: what a page's look is compared with. */
export function servirMuestrario(servidor: FastifyInstance, raiz: string) {
  for (const [direccion, tipo] of [
    ['/muestrario.html', 'text/html'],
    ['/muestrario-oscuro.html', 'text/html'],
    ['/js/muestrario.js', 'text/javascript'],
  ] as const)
    servidor.get(direccion, async (_, respuesta) =>
      respuesta.type(tipo).send(Buffer.from((await armar(raiz)).get(direccion)?.contents ?? '')),
    );
}
