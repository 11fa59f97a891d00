// The assistant, as every portal has it. Its drawer comes when somebody first wants it.
import { conModulo } from '../../runtime/con-modulo';
import { pedirAlertas } from '../../runtime/datos/alertas-asistente';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { portalDeLaPagina } from '../../runtime/portal';
import { quedoAbierto } from './quedo-abierto';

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
  if (['/', '/index.html'].includes(location.pathname)) return;
  await Promise.all([reabrir(), checkProactiveAlerts()]);
}

if (!window.TesmorChatAssistant) {
  window.TesmorChatAssistant = { open, close, toggle: () => (isOpen() ? close() : open()), isOpen };
  initChatAssistant().catch((error) => console.warn('[Tesmor Chat] No se abrió por sí solo:', error));
}
