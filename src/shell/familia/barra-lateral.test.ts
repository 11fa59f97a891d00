import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { CLAVE } from '../../runtime/sesion/claves';
import { openSidebarMobile } from '../menu/rail-y-cajon';
import { ponerBarraLateral } from './barra-lateral';

const BARRA = {
  lugar: 'sidebar-container',
  direccion: '/components/alumno-sidebar.html',
  copia: CLAVE.menuAlumno,
  alPoner: () => {},
};
const marcado = (texto: string) => `<aside id="sidebar"><a class="sidebar-nav-item" href="/x">${texto}</a></aside>`;
const menu = () => document.querySelector('#sidebar')?.textContent;
const responder = vi.fn<() => Promise<Response>>();

beforeEach(() => {
  abrirPagina('https://tesmor.example/alumnos/escaner.html', { tesmor_alumno_sidebar_html: marcado('guardado') });
  document.body.innerHTML =
    '<div id="sidebar-container"></div><div id="sidebar-overlay" class="sidebar-overlay"></div>';
  responder.mockReset();
  vi.stubGlobal('fetch', async (direccion: string) =>
    direccion.includes('/components/') ? responder() : Response.json({ success: false }),
  );
  vi.spyOn(console, 'warn').mockReturnValue();
});

test('a newer menu takes the place of the kept one, and its drawer stays open', async () => {
  responder.mockImplementation(async () => {
    expect(menu()).toBe('guardado');
    openSidebarMobile();
    return new Response(marcado('nuevo'));
  });
  await ponerBarraLateral(BARRA);
  expect(menu()).toBe('nuevo');
  expect(document.querySelector('#sidebar')?.classList.contains('mobile-open')).toBe(true);
  expect(localStorage.getItem('tesmor_alumno_sidebar_html')).toBe(marcado('nuevo'));
});

test.each([
  ['fails', async () => Promise.reject(new TypeError('sin red'))],
  ['refuses', async () => new Response('no', { status: 503 })],
])('the kept menu stays when the server %s', async (_, respuesta) => {
  responder.mockImplementation(respuesta);
  await ponerBarraLateral(BARRA);
  expect(menu()).toBe('guardado');
});
