// Starts the assistant of every portal. Its drawer comes when somebody first wants it.
import { conModulo } from '../../runtime/con-modulo';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { portalDeLaPagina } from '../../runtime/portal';
import { MANOS_Y_RATON, nadieEmpieza } from '../../runtime/quien-trabaja';
import { cabeAlLado, hacerLugar, sinAsistente } from '../../shell/asistente/al-lado';
import { avisarEnBotones } from '../comun/botones';
import { hayPorDecir } from '../comun/por-decir';
import { quedoAbierto } from '../comun/quedo-abierto';

const isOpen = () => document.querySelector('#tesmor-chat-panel.open') !== null;
const open = conModulo(
  () => import('./apertura'),
  ({ abrir }) => abrir(),
);
const close = () => {
  if (isOpen()) document.getElementById('chat-close-btn')?.click();
};

/** Opens the drawer by itself, or has the button tell that there is something where page and drawer don't both fit. */
async function abrirPorSiSolo(abrir: (apertura: typeof import('./apertura')) => Promise<void>): Promise<void> {
  if (cabeAlLado()) await abrir(await import('./apertura'));
  else avisarEnBotones(true);
}

async function reabrir(): Promise<void> {
  if (quedoAbierto()) await abrirPorSiSolo(({ reabrir }) => reabrir());
  else hacerLugar(false);
}

async function buscarAlertas(): Promise<void> {
  if (portalDeLaPagina() === 'alumno') return;
  const porDecir = hayPorDecir();
  const nadieEmpezaba = await nadieEmpieza(porDecir, MANOS_Y_RATON);
  if (await porDecir) await abrirPorSiSolo(({ mostrarAlertas }) => mostrarAlertas(nadieEmpezaba));
}

async function iniciarAsistente(): Promise<void> {
  await documentoAnalizado();
  if (['/', '/index.html'].includes(location.pathname) || sinAsistente()) return;
  await reabrir();
  await buscarAlertas();
}

if (!window.TesmorChatAssistant) {
  window.TesmorChatAssistant = { open, close, toggle: () => (isOpen() ? close() : open()), isOpen };
  iniciarAsistente().catch((error) => {
    console.warn('[Tesmor Chat] No se abrió por sí solo:', error);
    if (!isOpen()) hacerLugar(false);
  });
}
