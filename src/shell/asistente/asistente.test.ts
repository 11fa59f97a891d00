import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { escucharBotonDelAsistente, openTesmorChatDrawer } from './abrir';
import { SIN_ASISTENTE } from './al-lado';
import { cargarAsistente } from './cargar';

const cajon = () => ({ open: vi.fn(), close: vi.fn(), toggle: vi.fn(), isOpen: () => false });
const scripts = () => [...document.scripts].map(({ src }) => new URL(src).pathname);

function abrir(ruta: string) {
  abrirPagina(`https://tesmor.example${ruta}`);
  document.head.replaceChildren();
  document.body.className = '';
  document.body.innerHTML = '<button class="tesmor-hero-chat-btn"><i></i></button>';
  window._tesmorChatAssistantStarted = undefined;
  window.TesmorChatAssistant = undefined;
  window.TesmorCopilotoProfesor = undefined;
}

beforeEach(() => {
  vi.useFakeTimers();
  window.openTesmorChatDrawer = openTesmorChatDrawer;
  escucharBotonDelAsistente();
});

afterEach(() => {});

test('the chat button brings the assistant, and opens it when it arrives', () => {
  abrir('/admin/dashboard.html');
  document.querySelector('i')?.click();
  expect(scripts()).toEqual(['/js/tesmor-tour.js', '/js/tesmor-chat-assistant.js']);
  vi.advanceTimersByTime(400);
  const asistente = cajon();
  window.TesmorChatAssistant = asistente;
  vi.advanceTimersByTime(4000);
  expect(asistente.open).toHaveBeenCalledTimes(1);
  document.querySelector('i')?.click();
  expect(asistente.toggle).toHaveBeenCalledTimes(1);
});

test('where a payer waits the tours come alone, and the assistant when somebody wants it', () => {
  abrir('/admin/cobranza/registro-pago.html');
  document.body.className = SIN_ASISTENTE;
  cargarAsistente();
  vi.advanceTimersByTime(3500);
  expect(scripts()).toEqual(['/js/tesmor-tour.js']);
  document.querySelector('i')?.click();
  expect(scripts()).toEqual(['/js/tesmor-tour.js', '/js/tesmor-chat-assistant.js']);
});

test('teachers get their copilot, never the assistant', () => {
  abrir('/profesor/dashboard.html');
  const asistente = cajon();
  window.TesmorChatAssistant = asistente;
  document.querySelector('i')?.click();
  const copiloto = cajon();
  window.TesmorCopilotoProfesor = copiloto;
  vi.advanceTimersByTime(80);
  expect(copiloto.open).toHaveBeenCalledTimes(1);
  expect(asistente.toggle).not.toHaveBeenCalled();
});

test('an assistant that never arrives is no longer waited for', () => {
  abrir('/admin/dashboard.html');
  document.querySelector('i')?.click();
  vi.advanceTimersByTime(25 * 80);
  const tarde = cajon();
  window.TesmorChatAssistant = tarde;
  vi.advanceTimersByTime(4000);
  expect(tarde.open).not.toHaveBeenCalled();
});

test('the start page has no assistant, not even when somebody asks', () => {
  abrir('/index.html');
  cargarAsistente(true);
  expect(scripts()).toEqual([]);
});
