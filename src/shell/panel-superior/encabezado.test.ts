import { expect, test } from 'vitest';
import { paginaPersonal } from '../../admin/comun/pagina';
import { encabezado } from '../../pages/encabezado';
import { atenderEncabezadoPropio } from './atender-encabezado';
import { standardizeSectionHeroHeader } from './encabezado';

function abrir(ruta: string, cuerpo: string) {
  window.history.replaceState({}, '', ruta);
  document.body.className = '';
  document.body.innerHTML = cuerpo;
}
const hermanos = (elemento: Element | undefined) => [...(elemento?.parentElement?.children ?? [])];

test('a page with the common layout comes in its final form: only its user menu has to be bound', () => {
  const contenido = encabezado({ titulo: 'Alumnos' });
  abrir('/admin/alumnos.html', paginaPersonal({ path: '/admin/alumnos.html', title: '', contenido }).body.markup);
  const marcado = () => document.body.innerHTML.replace(/ style="[^"]*"/g, '');
  const antes = marcado();
  const propio = atenderEncabezadoPropio();
  expect(marcado().replace(' data-dropdown-bound="true"', '')).toBe(antes);
  const despues = marcado();
  expect(standardizeSectionHeroHeader()).toBe(propio);
  expect(marcado()).toBe(despues);
  expect(propio?.previousElementSibling?.id).toBe('tesmor-top-panel');
  document.getElementById('tesmor-user-menu-btn')?.click();
  expect(document.querySelector('.tesmor-user-menu-wrapper.open')).not.toBeNull();
});

test('an older page gets the panel, a light header and the whole width', () => {
  abrir(
    '/admin/finanzas.html',
    `<main class="max-w-7xl mx-auto"><div class="max-w-4xl" id="ancho"><header class="tesmor-header">barra vieja<button id="mobile-menu-btn"></button></header>
      <div class="page-header-card bg-gradient-to-r text-white items-center"><div class="absolute pointer-events-none"></div>
        <h1 class="text-white">Finanzas</h1><p class="text-blue-100">Hoy</p><button class="text-white">Nuevo</button></div>
      <div><div class="max-w-4xl" id="columna"></div></div><div role="dialog"><div class="max-w-4xl" id="dialogo"></div></div></div></main>`,
  );
  const encabezado = standardizeSectionHeroHeader();
  const clases = (selector: string) => document.querySelector(selector)?.className;
  expect(encabezado?.className).toBe('page-header-card tesmor-hero-header');
  expect(hermanos(encabezado)[1]?.id).toBe('tesmor-top-panel');
  expect([clases('h1'), clases('h1 + p'), clases('h1 ~ button')]).toEqual([
    'text-slate-900',
    'text-slate-600',
    'text-white',
  ]);
  expect([clases('#ancho'), clases('#columna'), clases('#dialogo')]).toEqual(['', '', 'max-w-4xl']);
  expect(document.querySelectorAll('#mobile-menu-btn')).toHaveLength(1);
  expect(document.querySelector('.tesmor-hero-module-name')?.textContent).toBe('Finanzas y cobranza');
  const despues = document.body.innerHTML;
  expect(standardizeSectionHeroHeader()).toBe(encabezado);
  expect(document.body.innerHTML).toBe(despues);
});

test.each([
  ['the card around the first title', '<div><div id="tarjeta"><h1>Uno</h1></div></div>', 'tarjeta', ''],
  ['an empty header that does not show', '<div><h1>Uno</h1></div>', '', 'none'],
])('without a header of its own a page gets %s', (_, contenido, id, display) => {
  abrir('/admin/x.html', `<main>${contenido}</main>`);
  const encabezado = standardizeSectionHeroHeader();
  expect(encabezado?.id).toBe(id);
  expect((encabezado as HTMLElement).style.display).toBe(display);
});

test("an older panel gets the assistant's button, right before the bell", () => {
  abrir(
    '/admin/x.html',
    `<main><div class="tesmor-top-panel"><div class="tesmor-hero-session-bar"><a id="notifications-btn"></a>
      <div id="tesmor-user-menu-wrapper"></div></div></div></main>`,
  );
  standardizeSectionHeroHeader();
  expect(document.getElementById('notifications-btn')?.previousElementSibling?.id).toBe('header-chat-btn');
});

test('an immersive page keeps its own header and gets no panel', () => {
  abrir('/alumnos/simulador-feed.html', '<main><div class="feed-header"></div></main>');
  expect(standardizeSectionHeroHeader()?.className).toBe('feed-header');
  expect(document.getElementById('tesmor-top-panel')).toBeNull();
});
