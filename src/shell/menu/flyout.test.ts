import { beforeEach, expect, test, vi } from 'vitest';
import { decorateSidebarNavigation } from './decorar';
import { medirFlyout } from './flyout';
import { marcadoMenu } from './marcado';
import { MENU_PERSONAL } from './opciones';
import { toggleSidebar } from './rail-y-cajon';

const grupo = (nombre: string) => {
  const elemento = document.querySelector<HTMLElement>(`[data-permission-group="${nombre}"]`);
  if (!elemento) throw new Error(`no such group: ${nombre}`);
  return elemento;
};
const abiertos = () =>
  [...document.querySelectorAll<HTMLElement>('.flyout-hover, .flyout-open')].map((g) => g.dataset.permissionGroup);
const pasar = (elemento: Element, tipo: 'mouseenter' | 'mouseleave', clientX = 0) =>
  elemento.dispatchEvent(new MouseEvent(tipo, { clientX }));

/** Folds the menu: the flyouts' script comes with the first time. */
async function plegar() {
  toggleSidebar();
  await vi.dynamicImportSettled();
}
async function pulsar(boton: HTMLElement | null) {
  boton?.click();
  await vi.dynamicImportSettled();
}

beforeEach(() => {
  localStorage.clear();
  Object.assign(window, { innerWidth: 1280, innerHeight: 800 });
  document.body.innerHTML = `<aside id="sidebar" class="tesmor-sidebar">${marcadoMenu(MENU_PERSONAL).markup}</aside>`;
  decorateSidebarNavigation();
  decorateSidebarNavigation();
  vi.useFakeTimers();
});

test.each([
  { inicio: 700, menu: 300, ventana: 800, arriba: '-212px', alto: '316px' },
  { inicio: 5, menu: 2000, ventana: 600, arriba: '7px', alto: '592px' },
  { inicio: 20, menu: 10, ventana: 150, arriba: '-8px', alto: '196px' },
])('a menu of $menu px at $inicio px fits into a window of $ventana px', ({ inicio, menu, ventana, arriba, alto }) => {
  const cobranza = grupo('comunidad');
  vi.spyOn(cobranza, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, inicio, 52, 44));
  const lista = cobranza.querySelector<HTMLElement>('.sidebar-dropdown-menu');
  Object.defineProperty(lista, 'offsetHeight', { value: menu });
  expect(medirFlyout(cobranza, ventana)).toMatchObject({ arriba, alto });
});

test('on the way to an open flyout the pointer crosses other groups without opening them', async () => {
  await plegar();
  const [cobranza, seguimiento] = [grupo('cobranza'), grupo('seguimiento_abc')];
  vi.spyOn(cobranza, 'getBoundingClientRect').mockReturnValue(new DOMRect(12, 400, 52, 44));
  pasar(cobranza, 'mouseenter');
  expect(abiertos()).toEqual(['cobranza']);

  pasar(cobranza, 'mouseleave', 60);
  pasar(seguimiento, 'mouseenter');
  vi.advanceTimersByTime(90);
  pasar(seguimiento, 'mouseleave', 64);
  pasar(cobranza, 'mouseenter');
  vi.advanceTimersByTime(1000);
  expect(abiertos()).toEqual(['cobranza']);

  pasar(cobranza, 'mouseleave', 20);
  pasar(seguimiento, 'mouseenter');
  expect(abiertos()).toEqual(['seguimiento_abc']);
});

test('a click pins a flyout, a second one dismisses it until the pointer comes back', async () => {
  await plegar();
  const cobranza = grupo('cobranza');
  const boton = cobranza.querySelector('button');
  pasar(cobranza, 'mouseenter');
  await pulsar(boton);
  pasar(cobranza, 'mouseleave', 0);
  vi.advanceTimersByTime(1000);
  expect(abiertos()).toEqual(['cobranza']);
  expect(boton?.getAttribute('aria-expanded')).toBe('true');

  pasar(cobranza, 'mouseenter');
  await pulsar(boton);
  expect(cobranza.className).toBe('sidebar-dropdown flyout-closed');
  pasar(cobranza, 'mouseleave', 0);
  pasar(cobranza, 'mouseenter');
  expect(abiertos()).toEqual(['cobranza']);
});

test('in the full menu groups open in place, one at a time', () => {
  grupo('cobranza').querySelector('button')?.click();
  grupo('gestion').querySelector('button')?.click();
  expect([...document.querySelectorAll('.sidebar-dropdown.open')]).toEqual([grupo('gestion')]);
});
