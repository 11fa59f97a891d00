import { basename } from 'node:path';

/** Portals whose scripts and style sheets have a folder of their own under `/js/` and `/css/`. */
const PORTALS = ['admin', 'alumno', 'profesor', 'tutor'];

/** Apps beside the portals, each under its own path: the folder of its scripts and style sheets. */
const WINGS: Record<string, (kind: string) => string> = {
  brivanta: (kind) => `brivanta/${kind}`,
  'velmar-app': () => 'velmar',
};

/** Addresses that others rely on, by the one that the entry's place would give. All without extension. */
const KNOWN_ELSEWHERE: Record<string, string> = {
  'js/service-worker': 'service-worker',
  'css/alumno/salud-bienestar': 'css/salud-bienestar',
  'css/alumno/simulador-feed': 'css/simulador-feed',
  'css/alumno/tecnicas-estudio': 'css/tecnicas-estudio',
};

/** Tells an entry that only the school's server runs: no page loads it. */
export const isForServer = (entry: string) => entry.endsWith('.server.ts');

/** Gives an entry's address without extension: `src/admin/alumnos/alumnos.entry.ts` → `js/admin/alumnos`. */
export function addressOf(entry: string): string {
  if (isForServer(entry)) return `servidor/${basename(entry, '.server.ts')}`;
  const kind = entry.endsWith('.css') ? 'css' : 'js';
  const place = entry.replace(/^src\//, '').replace(/\.entry\.\w+$/, '');
  const [portal = '', ...rest] = place.split('/');
  const name = rest.at(-1) ?? portal;
  const wing = WINGS[portal]?.(kind);
  if (wing) return `${wing}/${name}`;
  const shared = place.match(/^runtime\/entradas\/(.+)/)?.[1];
  const address = `${kind}/${shared ?? (PORTALS.includes(portal) ? `${portal}/${name}` : name)}`;
  return KNOWN_ELSEWHERE[address] ?? address;
}

const extensionOf = (entry: string) => {
  if (isForServer(entry)) return '.cjs';
  return entry.endsWith('.css') ? '.css' : '.js';
};

/** Gives the address by which pages ask for an entry: `/js/profesor/pase-lista.js`. */
export const requestFor = (entry: string) => `/${addressOf(entry)}${extensionOf(entry)}`;

/** Complains of entries that would be served at one address. */
export function servedTwice(entries: string[]): string[] {
  const first = new Map<string, string>();
  return entries.flatMap((entry) => {
    const address = requestFor(entry);
    const other = first.get(address);
    first.set(address, other ?? entry);
    return other ? `${entry}: is served at ${address}, and so is ${other}. Give one of them another name.` : [];
  });
}
