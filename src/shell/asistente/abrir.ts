import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { portalDeLaPagina } from '../../runtime/portal';
import { esSegundoClic } from '../../runtime/segundo-clic';
import { closeAllPanels } from '../panel-superior/paneles';
import { cargarAsistente } from './cargar';

const ENTRE_INTENTOS = 80;

/** Polls for what a script on its way will publish, and opens it, unless it takes too long. */
function abrirCuandoLlegue(buscar: () => { open: () => unknown } | undefined, intentos: number): void {
  const reloj = setInterval(() => {
    const cajon = buscar();
    intentos -= 1;
    if (cajon || intentos === 0) clearInterval(reloj);
    cajon?.open();
  }, ENTRE_INTENTOS);
}

function pulsar(id: string): boolean {
  const boton = document.getElementById(id);
  boton?.click();
  return boton !== null;
}

const copiloto = () => window.TesmorCopilotoProfesor;
const asistente = () => window.TesmorChatAssistant;

async function abrirCopiloto(): Promise<void> {
  const cajon = copiloto();
  if (cajon) cajon.toggle();
  else if (pulsar('btn-toggle-copiloto')) return;
  else if (window.initCopilotoProfesor) {
    await window.initCopilotoProfesor();
    copiloto()?.open();
  } else abrirCuandoLlegue(copiloto, 30);
}

function abrirAsistente(): void {
  const cajon = asistente();
  if (cajon) cajon.toggle();
  else if (!pulsar('tesmor-chat-fab')) {
    cargarAsistente(true);
    abrirCuandoLlegue(asistente, 25);
  }
}

const elAsistenteAvisa = () => document.querySelector('.tesmor-hero-chat-btn.is-aviso') !== null;

/** Opens the assistant; for teachers their copilot, unless the assistant has something to tell them. */
export function openTesmorChatDrawer(): void {
  closeAllPanels();
  if (portalDeLaPagina() === 'profesor' && !elAsistenteAvisa()) void abrirCopiloto();
  else abrirAsistente();
}

const BOTONES = '#header-chat-btn, .tesmor-hero-chat-btn';

/** Makes the top panel's chat button work, whoever draws it. */
export function escucharBotonDelAsistente(): void {
  if (window._tesmorHeaderChatListenerBound) return;
  window._tesmorHeaderChatListenerBound = true;
  document.addEventListener('click', (evento) => {
    const { target } = evento;
    if (!(target instanceof Element) || !target.closest(BOTONES)) return;
    evento.preventDefault();
    evento.stopPropagation();
    if (!esSegundoClic(evento)) window.openTesmorChatDrawer?.();
  });
  atenderPulsacionTemprana(BOTONES);
}
