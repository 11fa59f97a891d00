import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { showConfirmDialog } from '../sesion/confirmar';
import { darPasoAtras, esPaginaRaiz } from './atras';

const volver = vi.fn();

beforeEach(() => {
  abrirPagina('https://tesmor.example/profesor/alumnos.html');
  volver.mockReset();
  vi.stubGlobal('history', { length: 2, back: volver });
});

afterEach(() => {
  window._tesmorCustomBackHandler = undefined;
});

const pagina = (marcado: string) => {
  document.body.innerHTML = marcado;
  return (id: string) => document.getElementById(id)?.className;
};

test('each press closes one thing, the topmost first, then goes back', async () => {
  const clase = pagina(`<aside id="sidebar"></aside><div id="sidebar-overlay" class="fixed inset-0"></div>
    <div id="uno" class="modal"></div><div id="dos" role="dialog"><button aria-label="Cerrar"></button></div>
    <div id="tres" class="fixed inset-0 hidden"></div>`);
  const cerrar = vi.fn(() => document.getElementById('dos')?.classList.add('hidden'));
  document.querySelector('button')?.addEventListener('click', cerrar);
  await darPasoAtras();
  expect([clase('uno'), clase('dos')]).toEqual(['modal', 'hidden']);
  await darPasoAtras();
  expect(clase('uno')).toBe('modal hidden');
  expect(volver).not.toHaveBeenCalled();
  await darPasoAtras();
  expect(volver).toHaveBeenCalledOnce();
  expect(cerrar).toHaveBeenCalledOnce();
});

test('a dialog that is still coming in is closed, and the page stays', async () => {
  const clase = pagina('<div id="uno" class="modal" style="opacity: 0"></div>');
  vi.spyOn(document.getElementById('uno') as HTMLElement, 'getAnimations').mockReturnValue([{} as Animation]);
  await darPasoAtras();
  expect(clase('uno')).toBe('modal hidden');
  expect(volver).not.toHaveBeenCalled();
});

test.each([
  ['closes', () => {}, false],
  ['stays with its own buttons', (evento: Event) => evento.preventDefault(), true],
])('a window of the browser %s, and the page stays', async (_, alCancelar, sigue) => {
  pagina('<dialog open></dialog>');
  const ventana = document.querySelector('dialog');
  ventana?.addEventListener('cancel', alCancelar);
  await darPasoAtras();
  expect(ventana?.open).toBe(sigue);
  expect(volver).not.toHaveBeenCalled();
});

test('a press answers the question of the frame with no, and closes the user menu', async () => {
  const clase = pagina('<div id="menu" class="tesmor-user-menu-wrapper open"></div>');
  await darPasoAtras();
  expect(clase('menu')).toBe('tesmor-user-menu-wrapper');
  const respuesta = showConfirmDialog('¿Deseas cerrar sesión?');
  await darPasoAtras();
  expect(await respuesta).toBe(false);
  expect(volver).not.toHaveBeenCalled();
});

test.each([
  ['takes the press', async () => true, 'modal'],
  ['leaves it', () => false, 'modal hidden'],
  [
    'fails',
    () => {
      throw new Error('x');
    },
    'modal hidden',
  ],
])('a screen that %s', async (_, atender, queda) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const clase = pagina('<div id="uno" class="modal"></div>');
  window._tesmorCustomBackHandler = atender;
  await darPasoAtras();
  expect(clase('uno')).toBe(queda);
  expect(volver).not.toHaveBeenCalled();
});

test.each([
  ['/profesor/dashboard.html', true],
  ['/Admin', true],
  ['/admin/', true],
  ['/', true],
  ['/alumnos/login.html', true],
  ['/alumno', false],
  ['/profesor/pase-lista.html', false],
  ['/admin/cobranza/', false],
])('%s is a page to leave the app from: %s', (ruta, raiz) => {
  expect(esPaginaRaiz(ruta)).toBe(raiz);
});
