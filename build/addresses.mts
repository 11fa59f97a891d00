/** Portals whose scripts have a folder of their own under `/js/`. */
const PORTALS = ['admin', 'alumno', 'profesor', 'tutor'];

/** Entries whose address does not follow from their place, without extension. */
const ADDRESS: Record<string, string> = {
  'src/profesor/offline/barra/offline-mobile.entry.css': 'css/profesor/offline-mobile',
  'src/runtime/trabajador/service-worker.entry.ts': 'service-worker',
  'src/velmar-app/root/app.entry.tsx': 'velmar/assets/app',
};

/** Where an entry is served, without extension: `src/profesor/pase-lista/pase-lista.entry.ts` → `js/profesor/pase-lista`. */
export function addressOf(entry: string): string {
  const place = entry.replace(/^src\//, '').replace(/\.entry\.\w+$/, '');
  const [portal = '', ...rest] = place.split('/');
  const name = rest.at(-1) ?? portal;
  if (ADDRESS[entry]) return ADDRESS[entry];
  if (entry.endsWith('.css')) return `css/${name}`;
  if (place.startsWith('runtime/entradas/')) return `js/${place.slice('runtime/entradas/'.length)}`;
  return PORTALS.includes(portal) ? `js/${portal}/${name}` : `js/${name}`;
}
