// Builds the showcase with the tools that build the site, and prints its files by address.
import { readFolder } from '../../build/files.mts';
import { outputFolder } from '../../build/output-folder.mjs';
import { readPages, toDocument } from '../../build/pages.mts';
import { buildScripts } from '../../build/scripts.mts';

const PAGINA = 'local-server/muestrario/muestrario.page.ts';

const [paginas, guiones] = await Promise.all([
  readPages([PAGINA]),
  buildScripts(['local-server/muestrario/muestrario.entry.ts'], false),
]);
const archivos = new Map([...readFolder(outputFolder), ...guiones.files]);
const textos: Record<string, string> = {
  '/js/muestrario.js': Buffer.from(guiones.files.get('/js/muestrario.js')?.contents ?? '').toString(),
};
for (const pagina of paginas.bySource.get(PAGINA) ?? [])
  if ('body' in pagina) textos[pagina.path] = toDocument(pagina, guiones, archivos);
process.stdout.write(JSON.stringify(textos));
