// The assistant, as every portal has it. Its drawer comes when somebody first wants it.
import { conModulo } from '../../runtime/con-modulo';
import { pedirAlertas } from '../../runtime/datos/asistente';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { portalDeLaPagina } from '../../runtime/portal';
import { quedoAbierto } from './memoria';

/** A class waits, a payer waits, or everybody reads what is projected: the next page will do. */
const SIN_INTERRUPCIONES = [
  '/profesor/pase-lista.html',
  '/profesor/pantalla-qr.html',
  '/admin/pantalla-qr.html',
  '/admin/cobranza/registro-pago.html',
];

const isOpen = () => document.querySelector('#tesmor-chat-panel.open') !== null;
const open = conModulo(
  () => import('./apertura'),
  ({ abrir }) => abrir(),
);
const close = () => {
  if (isOpen()) document.getElementById('chat-close-btn')?.click();
};

async function reabrir(): Promise<void> {
  if (quedoAbierto()) await (await import('./apertura')).reabrir();
}

async function checkProactiveAlerts(): Promise<void> {
  const alertas = portalDeLaPagina() === 'alumno' ? [] : await pedirAlertas();
  if (alertas.length) await (await import('./apertura')).mostrarAlertas(alertas);
}

async function initChatAssistant(): Promise<void> {
  await documentoAnalizado();
  if (['/', '/index.html', ...SIN_INTERRUPCIONES].includes(location.pathname)) return;
  await Promise.all([reabrir(), checkProactiveAlerts()]);
}

if (!window.TesmorChatAssistant) {
  window.TesmorChatAssistant = { open, close, toggle: () => (isOpen() ? close() : open()), isOpen };
  initChatAssistant().catch((error) => console.warn('[Tesmor Chat] No se abrió por sí solo:', error));
}
