import { readFileSync } from 'node:fs';
import type { Page, Request } from '@playwright/test';
import { filesIn } from '../../../build/files.mts';
import { outputFolder } from '../../../build/output-folder.mjs';
import type { ServidorLocal } from '../../../local-server/arranque';
import { permisosDe } from '../../../local-server/modelo/permisos';
import { MENU_PERSONAL } from '../../../src/shell/menu/opciones';
import { permisoDe } from '../../../src/shell/menu/permiso';
import { Permisos } from '../../../src/shell/permisos/permisos';
import { estadoDe } from '../persona';
import { estadoDelCurso } from './curso';

/** The online course has accounts of its own. These have finished it, and see all of it. */
const PARTICIPANTE = 'final@tesmor.example';
const CON_MARCAS = 'marcas@tesmor.example';

/** Who opens a portal's pages when a journey goes through all of them. */
const CUENTAS: Record<string, string> = {
  staff: 'admin',
  profesor: 'docente',
  alumno: 'alumno',
  tutor: 'tutor',
  brivanta: PARTICIPANTE,
  velmar: 'velmar',
};

/** What a page is there for shows to these alone. */
const PROPIAS: Record<string, string | undefined> = {
  '/alumnos/encuesta.html': 'alumno.encuesta',
  '/brivanta/index.html': undefined,
};

interface Pagina {
  ruta: string;
  /** The account that it is for. Sign-in pages and public ones are for nobody yet. */
  cuenta: string | undefined;
}

/** The companion app is one page with many screens, which its address names. */
const APP = '/velmar/index.html';
const VISTAS = [...readFileSync('src/velmar-app/root/views.tsx', 'utf8').matchAll(/^ {4}vista: '(\w+)'/gm)];

function leerPagina(archivo: string): Pagina[] {
  const texto = readFileSync(`${outputFolder}/${archivo}`, 'utf8');
  if (!texto.startsWith('<!doctype html>')) return []; // a fragment
  const [, portal = ''] = texto.match(/^<html [^>]*data-portal="(\w+)"/m) ?? [];
  const esDeEntrada = texto.includes('"/js/tesmor-auth-client.js');
  const ruta = `/${archivo}`;
  if (ruta === APP)
    return [
      { ruta, cuenta: undefined },
      ...VISTAS.map(([, vista]) => ({ ruta: `${APP}?vista=${vista}`, cuenta: CUENTAS.velmar })),
    ];
  return [{ ruta, cuenta: esDeEntrada ? undefined : ruta in PROPIAS ? PROPIAS[ruta] : CUENTAS[portal] }];
}

/** Every page of the built site, and the one that others are copied from. One that is added tomorrow is in it by itself. */
export const PAGINAS: Pagina[] = [
  ...filesIn(outputFolder)
    .filter((archivo) => archivo.endsWith('.html'))
    .flatMap(leerPagina),
  { ruta: '/admin/modelo/alumnos.html', cuenta: CUENTAS.staff },
];

/** What `abrirPortal` needs for the page's own account in this school. */
export function quienAbre(servidor: ServidorLocal, cuenta: string | undefined, escuela: string) {
  if (cuenta === PARTICIPANTE) {
    const email = escuela === 'marcas' ? CON_MARCAS : PARTICIPANTE;
    return [
      'personal',
      { escuela, storageState: estadoDelCurso(servidor, email, servidor.url('personal', '/', escuela)) },
    ] as const;
  }
  const { portal, storageState } = cuenta
    ? estadoDe(servidor, cuenta, escuela)
    : { portal: 'personal' as const, storageState: undefined };
  return [portal, { escuela, storageState }] as const;
}

/** The administrator opens the staff's pages, and sees everything; these see less. */
const PERSONAL = ['control', 'direccion', 'prefectura', 'administrativo', 'jefatura', 'finanzas', 'servicio'];

/** Who else finds the page in the menu. */
export function quienesMas({ escuelas }: ServidorLocal, ruta: string, escuela: string): string[] {
  const permiso = permisoDe(MENU_PERSONAL, ruta);
  if (!permiso) return [];
  return PERSONAL.filter((usuario) => {
    const { portal, persona } = escuelas.cuenta(usuario, escuela).cuenta;
    if (portal !== 'personal') return false;
    return new Permisos(persona.Id_ROL, permisosDe(persona.Id_ROL)).hasAlguno(permiso);
  });
}

/** Gives a function that waits until the page has drawn what it asked for, whatever page it is. */
export function vigilarCalma(page: Page): () => Promise<void> {
  const pendientes = new Set<Request>();
  page.on('request', (una) => una.resourceType() !== 'eventsource' && pendientes.add(una));
  page.on('requestfinished', (una) => pendientes.delete(una));
  page.on('requestfailed', (una) => pendientes.delete(una));
  page.on('response', (respuesta) => {
    const una = respuesta.request();
    if (!una.isNavigationRequest()) setTimeout(() => pendientes.delete(una), 100); // nobody may read its body
  });
  // A page may write into its address while the next one is already on its way.
  page.on('framenavigated', () => {
    for (const una of pendientes) if (!una.isNavigationRequest()) pendientes.delete(una);
  });
  const dibujar = async () => {
    await new Promise((listo) => requestAnimationFrame(() => requestAnimationFrame(listo)));
    await window.scheduler?.postTask?.(() => undefined, { priority: 'background' }); // after what the page left for later
  };
  return async () => {
    do {
      while (pendientes.size) await new Promise((seguir) => setTimeout(seguir, 10));
      await page.evaluate(dibujar).catch(() => page.waitForLoadState());
    } while (pendientes.size);
  };
}
