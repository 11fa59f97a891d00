import { beforeEach, expect, test, vi } from 'vitest';
import { seMuestra } from './abierto';
import { acomodarDialogos } from './bloqueo';
import { escucharDescartes } from './descarte';

escucharDescartes();

beforeEach(() => {
  document.body.removeAttribute('style');
});

function pagina(markup: string) {
  document.body.innerHTML = markup;
  return (id: string) => document.getElementById(id) as HTMLElement;
}

const pulsarEscape = () =>
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }));

test.each([
  ['modal-overlay active', '', 'modal-overlay', ''],
  ['modal-overlay fixed flex', '', 'modal-overlay fixed hidden', ''],
  ['modal-overlay fixed', 'block', 'modal-overlay fixed hidden', 'none'],
])('Escape hides a dialog of classes %s that has no close button', (clases, display, quedan, queda) => {
  const id = pagina(`<div id="d" class="${clases}" style="display: ${display}"></div>`);
  pulsarEscape();
  expect([id('d').className, id('d').style.display]).toEqual([quedan, queda]);
});

test('Escape presses the close button, not a field whose id looks like one', () => {
  const id = pagina(`<div id="d" class="tesmor-sidepanel-overlay">
    <input type="hidden" id="cerrar-id-intervencion"><button id="btn-cerrar-detalle"></button></div>`);
  const cerrar = vi.fn(() => id('d').classList.add('hidden'));
  id('btn-cerrar-detalle').addEventListener('click', cerrar);
  pulsarEscape();
  pulsarEscape();
  expect(cerrar).toHaveBeenCalledOnce();
});

test('Escape closes all that is open, but not what the closing brings back', () => {
  const id = pagina(`
    <div id="lista" class="tesmor-sidepanel-overlay hidden"><button data-close-modal></button></div>
    <div id="ficha" class="tesmor-sidepanel-overlay"><button data-close-modal></button></div>
    <div id="nota" class="tesmor-sidepanel-overlay"></div>
    <div id="firma" class="tesmor-sidepanel-overlay" data-no-escape="true"></div>`);
  id('ficha').firstElementChild?.addEventListener('click', () => {
    id('ficha').classList.add('hidden');
    id('lista').classList.remove('hidden');
  });
  pulsarEscape();
  expect(['lista', 'ficha', 'nota', 'firma'].filter((nombre) => seMuestra(id(nombre)))).toEqual(['lista', 'firma']);
});

test.each([
  ['capa', true],
  ['modalOverlay', true],
  ['centrado', true],
  ['panel', false],
  ['campo', false],
])('a click on #%s closes the dialog: %s', (punto, cierra) => {
  const id = pagina(`<div id="capa" class="modal-overlay active"><div id="modalOverlay"></div>
    <div id="centrado" class="min-h-full"><div id="panel" class="modal-content"><input id="campo"></div></div></div>`);
  id(punto).click();
  expect(id('capa').classList.contains('active')).toBe(!cierra);
});

test('a dialog that guards its backdrop closes with Escape only', () => {
  const id = pagina('<div id="capa" class="modal-overlay fixed" data-no-backdrop-close="true"></div>');
  id('capa').click();
  expect(seMuestra(id('capa'))).toBe(true);
  pulsarEscape();
  expect(seMuestra(id('capa'))).toBe(false);
});

test.each([
  ['a named card', '<div id="panel" class="modal-content rounded-xl mx-auto max-h-[90vh]"></div>', true],
  ['its only child', '<div class="absolute"></div><div id="panel" class="rounded-2xl"></div>', true],
  ['a centring wrapper', '<div class="min-h-full items-center"><div id="panel" class="my-8"></div></div>', true],
  ['one of several children', '<div id="panel"></div><div></div>', false],
])('a centred dialog with %s becomes a side panel', (_, contenido, esPanel) => {
  const id = pagina(`<div id="modal-x" class="fixed inset-0 flex items-center justify-center p-4">${contenido}</div>`);
  acomodarDialogos();
  expect(id('modal-x').className).toBe('fixed inset-0 flex justify-end items-stretch p-0');
  expect(id('panel').classList.contains('tesmor-sidepanel-drawer')).toBe(esPanel);
  expect(id('panel').className).not.toMatch(/rounded-\dxl|mx-auto|my-8|90vh/);
});

test.each([
  ['<div class="modal-overlay active"></div>', 'hidden'],
  ['<div class="modal-overlay active swal2-container"></div>', ''],
  ['<aside id="tesmor-chat-panel" class="open"></aside>', 'hidden'],
  ['<aside id="sidebar" class="mobile-open"></aside>', 'hidden'],
  ['<div id="copiloto-modal" class="fixed inset-0 hidden"></div>', ''],
  ['<div id="copiloto-modal" class="fixed inset-0 items-center"></div>', 'hidden'],
])('behind %s the page scrolls or not', (markup, desborde) => {
  pagina(markup);
  document.body.style.overflow = 'hidden';
  acomodarDialogos();
  expect(document.body.style.overflow).toBe(desborde);
});

test('a page that hides its own overflow otherwise keeps it', () => {
  pagina('<div class="modal-overlay hidden"></div>');
  document.body.style.overflow = 'clip';
  acomodarDialogos();
  expect(document.body.style.overflow).toBe('clip');
});

test('the page stays still behind a message that follows a panel, and moves again after it', async () => {
  const id = pagina('<div id="panel" class="tesmor-sidepanel-overlay"></div>');
  acomodarDialogos();
  document.body.classList.add('swal2-shown');
  id('panel').classList.add('hidden');
  acomodarDialogos();
  expect(document.body.style.overflow).toBe('hidden');
  document.body.classList.remove('swal2-shown');
  await vi.waitFor(() => expect(document.body.style.overflow).toBe(''));
});
