import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { marcadoMenu } from '../menu/marcado';
import { MENU_PERSONAL } from '../menu/opciones';
import { barraSesion } from '../panel-superior/barra-sesion';
import { applySidebarPermissions } from './aplicar';
import { aplicarPermisosALaPagina } from './controles';
import { Permisos } from './permisos';

const responder = (cuerpo: object, status = 200) =>
  vi.stubGlobal('fetch', async () => Response.json(cuerpo, { status }));

const seVe = (elemento: Element) => !elemento.closest('[style*="display: none"]');
const visibles = (selector: string) =>
  [...document.querySelectorAll(selector)].filter(seVe).map((elemento) => elemento.textContent?.trim());

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/dashboard.html');
  window.TesmorPermissions = undefined;
  document.head.replaceChildren();
  document.body.innerHTML = `<aside id="sidebar">${marcadoMenu(MENU_PERSONAL).markup}</aside>
    <div class="tesmor-hero-session-bar">${barraSesion('admin').markup}</div>`;
  vi.spyOn(console, 'log').mockReturnValue();
});

test('a role sees the entries that one of its keys opens, and no empty group', async () => {
  const alAvisar = vi.fn();
  document.addEventListener('tesmor:permissions-loaded', alAvisar, { once: true });
  responder({ success: true, roleId: 6, permissions: { estadisticas_clases: true, monitoreo: true, alumnos: 'true' } });
  await applySidebarPermissions();
  expect(visibles('.sidebar-nav-item')).toEqual(['Monitoreo']);
  expect(visibles('.sidebar-dropdown-btn')).toEqual(['Asistencia']);
  expect(visibles('.sidebar-dropdown-item')).toEqual(['Reportes']);
  expect(visibles('a.tesmor-user-dropdown-item, #notifications-btn')).toEqual([]);
  expect(alAvisar).toHaveBeenCalledOnce();
  expect(document.querySelector('script[src*="tesmor-permissions"]')).not.toBeNull();
});

test.each([
  ['full access', { success: true, roleId: 1, permissions: { _allAccess: true } }, 200, true],
  ['a refusal', { success: false }, 403, undefined],
  ['an answer without a map', { success: true, roleId: 2 }, 200, undefined],
])('with %s the whole menu stays', async (_, cuerpo, estado, puede) => {
  const entera = visibles('.sidebar-dropdown-item');
  responder(cuerpo, estado);
  await applySidebarPermissions();
  expect(visibles('.sidebar-dropdown-item')).toEqual(entera);
  expect(window.TesmorPermissions?.has('lo_que_sea')).toBe(puede);
  expect(document.querySelector('script')).toBeNull();
});

test('controls of the page are hidden, disabled or given back', () => {
  document.body.innerHTML = `<button id="agregar" data-permission="alumnos_agregar" disabled style="display: none" title="Agregar a alguien"></button>
    <a id="editar" href="#" data-permission="alumnos_editar" data-permission-action="disable"></a>
    <button id="varios" data-permission="alumnos_agregar,alumnos_editar"></button>
    <button id="alguno" data-permission-any="alumnos_agregar,alumnos_editar"></button>
    <button id="ninguno" data-permission-any="alumnos_editar,alumnos_eliminar"></button>
    <a id="ajeno" href="/admin/finanzas.html?mes=10"></a><a id="propio" href="/admin/alumnos.html"></a>
    <a id="sin-entrada" href="/admin/Seguimiento_ABC/perfil-alumno.html?id=7"></a>
    <nav id="sidebar"><a id="menu" href="/admin/finanzas.html" data-permission="finanzas_hub,nada"></a>
      <a href="/admin/alumnos.html" data-permission="nada,alumnos_agregar"></a></nav>`;
  window.TesmorPermissions = new Permisos('2', { alumnos_agregar: true });
  aplicarPermisosALaPagina();
  const estado = (id: string) => {
    const { style, title, className } = document.getElementById(id) as HTMLElement;
    return [style.display, style.pointerEvents, title, className];
  };
  expect(estado('agregar')).toEqual(['', '', 'Agregar a alguien', '']);
  expect((document.getElementById('agregar') as HTMLButtonElement).disabled).toBe(false);
  expect(estado('editar')).toEqual(['', 'none', 'No tienes permisos para esta acción', 'tesmor-perm-disabled']);
  expect(['varios', 'alguno', 'ninguno'].map((id) => estado(id)[0])).toEqual(['none', '', 'none']);
  expect(estado('menu')[0]).toBe('');
  expect([...document.querySelectorAll('[data-ajeno]')].map(({ id }) => id)).toEqual(['ajeno', 'sin-entrada']);
});

test.each([
  ['alumnos', true],
  ['tutores,alumnos', true],
  ['tutores', false],
])('a page for %s opens for who may use alumnos: %s', async (permiso, seAbre) => {
  document.body.innerHTML = `<main data-permiso="${permiso}"><div id="tesmor-top-panel"></div><h1>Lista</h1></main>`;
  responder({ success: true, roleId: 9, permissions: { alumnos: true } });
  await applySidebarPermissions();
  expect(visibles('h1')).toEqual([seAbre ? 'Lista' : 'Esta sección no está disponible para tu cuenta']);
});

test.each([
  ['the home goes on to', '/admin/dashboard.html', '/admin/asistencia-plantel.html', undefined],
  ['another page says no, with a way to', '/admin/tutores.html', undefined, '/admin/asistencia-plantel.html'],
])('for who has neither, %s the first page that is theirs', async (_, pagina, destino, enlace) => {
  const menu = document.body.innerHTML;
  abrirPagina(`https://tesmor.example${pagina}`);
  const irse = vi.spyOn(location, 'replace').mockReturnValue();
  document.body.innerHTML = `${menu}<main data-permiso="tutores,dashboard"></main>`;
  responder({ success: true, roleId: 12, permissions: { sistema_qr: true, asistencia_plantel: true } });
  await applySidebarPermissions();
  expect(irse.mock.lastCall?.[0]).toBe(destino);
  expect(document.querySelector('main a')?.getAttribute('href')).toBe(enlace);
});
