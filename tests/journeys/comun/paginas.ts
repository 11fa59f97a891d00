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

/** Accounts of the online course that have finished it, and see all of it. */
const PARTICIPANTE = 'final@tesmor.example';
const CON_MARCAS = 'marcas@tesmor.example';

/** Accounts that open the pages of each portal when a journey goes through all of them. */
const CUENTAS: Record<string, string> = {
  staff: 'admin',
  profesor: 'docente',
  alumno: 'alumno',
  tutor: 'tutor',
  brivanta: PARTICIPANTE,
  velmar: 'velmar',
};

/** Accounts of pages that show the portal's usual account nothing. */
const PROPIAS: Record<string, string | undefined> = {
  '/alumnos/encuesta.html': 'alumno.encuesta',
  '/brivanta/index.html': undefined,
};

interface Pagina {
  ruta: string;
  /** Account that opens it; none for sign-in pages and public ones. */
  cuenta: string | undefined;
  /** Whether people fill in forms there. */
  conFormularios: boolean;
}

/** Page of the companion app: its many screens are named in the address. */
const APP = '/velmar/index.html';
const VISTAS = [...readFileSync('src/velmar-app/root/views.tsx', 'utf8').matchAll(/^ {4}vista: '(\w+)'/gm)];

function leerPagina(archivo: string): Pagina[] {
  const texto = readFileSync(`${outputFolder}/${archivo}`, 'utf8');
  if (!texto.startsWith('<!doctype html>')) return []; // a fragment
  const [, portal = ''] = texto.match(/^<html [^>]*data-portal="(\w+)"/m) ?? [];
  const esDeEntrada = texto.includes('/js/tesmor-auth-client.js');
  const ruta = `/${archivo}`;
  if (ruta === APP)
    return [undefined, ...VISTAS.map(([, vista]) => vista)].map((vista) => ({
      ruta: vista ? `${APP}?vista=${vista}` : ruta,
      cuenta: vista && CUENTAS.velmar,
      conFormularios: true,
    }));
  const cuenta = esDeEntrada ? undefined : ruta in PROPIAS ? PROPIAS[ruta] : CUENTAS[portal];
  return [{ ruta, cuenta, conFormularios: texto.includes('<form') }];
}

/** All pages of the built site, new ones by themselves, and the page that others are copied from. */
export const PAGINAS: Pagina[] = [
  ...filesIn(outputFolder)
    .filter((archivo) => archivo.endsWith('.html'))
    .flatMap(leerPagina),
  { ruta: '/admin/modelo/alumnos.html', cuenta: CUENTAS.staff, conFormularios: true },
];

/** Gives what `abrirPortal` needs for the page's own account in this school. */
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

/** Staff who see less than the administrator, the usual account of the staff's pages. */
const PERSONAL = ['control', 'direccion', 'prefectura', 'administrativo', 'jefatura', 'finanzas', 'servicio'];

/** Gives the staff who also find the page in their menu. */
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
    if (!una.isNavigationRequest()) setTimeout(() => pendientes.delete(una), 100); // unread, it never finishes
  });
  // The next page's own request stays: this one may still write into its address while that is on its way.
  page.on('framenavigated', () => {
    for (const una of pendientes) if (!una.isNavigationRequest()) pendientes.delete(una);
  });
  const dibujar = async () => {
    await new Promise((listo) => requestAnimationFrame(() => requestAnimationFrame(listo)));
    await window.scheduler?.postTask?.(() => undefined, { priority: 'background' }); // after the page's own late work
  };
  return async () => {
    do {
      while (pendientes.size) await new Promise((seguir) => setTimeout(seguir, 10));
      await page.evaluate(dibujar).catch(() => page.waitForLoadState());
    } while (pendientes.size);
  };
}
