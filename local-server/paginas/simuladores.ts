import { readFile } from 'node:fs/promises';
import type { FastifyInstance } from 'fastify';

const GALLETA = 'local_anfitrion';
const APPS = ['telefono', 'escritorio'];

let guion: Promise<string> | undefined;

async function armar(): Promise<string> {
  const { build } = await import('esbuild');
  const { outputFiles } = await build({
    entryPoints: ['src/runtime/plataforma/simuladores/instalar.ts'],
    bundle: true,
    format: 'iife',
    write: false,
  });
  return outputFiles[0]?.text ?? '';
}

/** Runs before a page's own scripts and offers `simular.telefono()` and `simular.escritorio()`. */
export function guionDeSimuladores(): Promise<string> {
  guion ??= armar();
  return guion;
}

/** The page as the phone app or the Windows app shows it, where this browser plays one of them. */
export async function paginaSimulada(archivo: string, galletas: Record<string, string | undefined>) {
  const app = APPS.find((una) => una === galletas[GALLETA]);
  if (!app) return undefined;
  const pagina = await readFile(archivo, 'utf8');
  return pagina.replace('<head>', `<head><script src="/__local/simuladores/${app}.js"></script>`);
}

/** `/__local/simular/telefono` turns this browser into the phone app, any other name into a browser again. */
export function servirSimuladores(servidor: FastifyInstance) {
  servidor.get<{ Params: { app: string } }>('/__local/simular/:app', ({ params }, respuesta) =>
    respuesta.setCookie(GALLETA, params.app, { path: '/', httpOnly: true }).redirect('/'),
  );
  for (const app of APPS)
    servidor.get(`/__local/simuladores/${app}.js`, async ({ port }, respuesta) =>
      respuesta.type('text/javascript').send(
        `__TESMOR_AJUSTES__ = { origenCentral: 'http://movil.localhost:${port}' };
${await guionDeSimuladores()}
simular.${app}();`,
      ),
    );
}
