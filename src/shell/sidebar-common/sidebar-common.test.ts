import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { initializeSidebar, initializeSidebarDropdowns, setActiveSidebarItem } from './barra';
import { initializeHeaderPanels } from './encabezado';
import { showCustomConfirm } from './salida';

const clase = (id: string) => document.getElementById(id)?.className;
const pulsar = (id: string) => document.getElementById(id)?.click();

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/alumnos.html');
  document.body.innerHTML = `<aside id="sidebar" class="sidebar"><nav>
      <div id="g1" class="sidebar-dropdown-container"><button id="b1" class="sidebar-dropdown-button"></button>
        <a id="alumnos" class="sidebar-dropdown-item" href="alumnos.html"></a><a id="sin" href="/admin/alumnos"></a></div>
      <div id="g2" class="sidebar-dropdown-container"><button id="b2" class="sidebar-dropdown-button"></button></div></nav></aside>
    <button id="menu-button"></button><button id="sidebar-close-button"></button><main id="content"></main>
    <button id="settings-button"></button><div id="settings-panel" class="hidden"></div>
    <button id="notifications-button"></button><div id="notifications-panel" class="hidden"></div>`;
});

test('the content closes the menu on a small screen only, a wide one opens it again', () => {
  initializeSidebar();
  const anchura = (ancho: number) => {
    Object.assign(window, { innerWidth: ancho });
    dispatchEvent(new Event('resize'));
  };
  anchura(800);
  pulsar('content');
  expect(clase('sidebar')).toBe('sidebar');
  anchura(700);
  pulsar('content');
  expect(clase('sidebar')).toBe('sidebar sidebar-closed');
  pulsar('menu-button');
  expect(clase('sidebar')).toBe('sidebar');
  pulsar('sidebar-close-button');
  anchura(800);
  expect(clase('sidebar')).toBe('sidebar');
});

test('the group of the current page is open, and one group at a time', () => {
  setActiveSidebarItem();
  initializeSidebarDropdowns();
  expect(['alumnos', 'sin', 'b1'].map((id) => document.getElementById(id)?.classList.contains('active'))).toEqual([
    true,
    false,
    true,
  ]);
  pulsar('b2');
  expect([clase('g1'), clase('g2')]).toEqual([
    'sidebar-dropdown-container',
    'sidebar-dropdown-container sidebar-dropdown-open',
  ]);
  pulsar('b2');
  expect(clase('g2')).toBe('sidebar-dropdown-container');
});

test('one header panel at a time, and none after a click elsewhere', () => {
  initializeHeaderPanels();
  pulsar('settings-button');
  pulsar('notifications-button');
  expect([clase('settings-panel'), clase('notifications-panel')]).toEqual(['hidden', '']);
  pulsar('content');
  expect(clase('notifications-panel')).toBe('hidden');
});

test('a second question takes the place of the first', () => {
  const [primera, segunda] = [vi.fn(), vi.fn()];
  showCustomConfirm('¿Uno?', primera);
  showCustomConfirm('<b>¿Dos?</b>', segunda);
  expect(document.querySelector('#custom-confirm-modal p')?.textContent).toBe('<b>¿Dos?</b>');
  pulsar('confirm-button');
  pulsar('custom-confirm-modal');
  expect([primera.mock.calls.length, segunda.mock.calls.length]).toEqual([0, 1]);
  expect(clase('custom-confirm-modal')).toBe('tesmor-sidepanel-overlay hidden');
});
