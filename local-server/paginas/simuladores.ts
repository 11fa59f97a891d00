import { readFile } from 'node:fs/promises';
import type { FastifyInstance } from 'fastify';

const GALLETA = 'local_anfitrion';
const APPS = ['telefono', 'escritorio'];

/** Pages for which the local server stands in for the card provider too. */
const PAGINAS_CON_TARJETA = ['/tutor/estado-cuenta.html'];

const guiones = new Map<string, Promise<string>>();

async function armar(fuente: string): Promise<string> {
  const { build } = await import('esbuild');
  const { outputFiles } = await build({
    entryPoints: [fuente],
    bundle: true,
    format: 'iife',
    write: false,
  });
  return outputFiles[0]?.text ?? '';
}

function guionDe(fuente: string): Promise<string> {
  const guion = guiones.get(fuente) ?? armar(fuente);
  guiones.set(fuente, guion);
  return guion;
}

/** Script that runs before a page's own and offers `simular.telefono()` and `simular.escritorio()`. */
export const guionDeSimuladores = () => guionDe('src/runtime/plataforma/simuladores/instalar.ts');

/**
 * Gives the page as the phone app or the Windows app shows it, where this browser plays one of them, and with cards
 * that cost nothing, where it takes any.
 */
export async function paginaSimulada(archivo: string, galletas: Record<string, string | undefined>) {
  const guiones = APPS.filter((una) => una === galletas[GALLETA]).map(
    (una) => `<script src="/__local/simuladores/${una}.js"></script>`,
  );
  // The provider's script comes when somebody pays: the page doesn't wait for what stands in for it.
  if (PAGINAS_CON_TARJETA.some((una) => archivo.endsWith(una)))
    guiones.push('<script src="/__local/simuladores/tarjeta.js" defer></script>');
  if (!guiones.length) return undefined;
  const pagina = await readFile(archivo, 'utf8');
  return pagina.replace('<head>', `<head>${guiones.join('')}`);
}

/** Has `/__local/simular/telefono` turn this browser into the phone app; other names turn it back. */
export function servirSimuladores(servidor: FastifyInstance) {
  servidor.get<{ Params: { app: string } }>('/__local/simular/:app', ({ params }, respuesta) =>
    respuesta.setCookie(GALLETA, params.app, { path: '/', httpOnly: true }).redirect('/'),
  );
  servidor.get('/__local/simuladores/tarjeta.js', async (_, respuesta) =>
    respuesta.type('text/javascript').send(await guionDe('local-server/paginas/tarjeta-de-prueba.ts')),
  );
  for (const app of APPS)
    servidor.get(`/__local/simuladores/${app}.js`, async ({ port }, respuesta) =>
      respuesta.type('text/javascript').send(
        `__TESMOR_AJUSTES__ = {
  origenCentral: 'http://movil.localhost:${port}',
  origenVelmar: 'http://velmar.localhost:${port}',
};
${await guionDeSimuladores()}
simular.${app}();`,
      ),
    );
}
