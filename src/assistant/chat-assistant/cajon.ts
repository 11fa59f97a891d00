// The assistant's drawer. It comes to a page when somebody first opens it there, or when it was open on the page before.
import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { irAlUltimo, seguirAlUltimo } from '../../runtime/conversacion/al-ultimo';
import { prepararCaja } from '../../runtime/conversacion/caja';
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { enfocar } from '../../runtime/dialogos/enfoque';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { boton, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { siguienteCuadro } from '../../runtime/inicio/documento';
import { traerEstilos } from '../../runtime/traer-estilos';
import { marcarBotones } from '../comun/botones';
import { empezarDeNuevo, recordarAbierto, retomar } from './charla';
import type { Conversacion } from './conversacion';
import { publicarFunciones } from './funciones';
import { burbuja } from './mensaje';
import { filaDePestanas, prepararPestanas, vistas } from './pestanas';
import { processQuery } from './preguntar';
import { detectUserRole } from './rol';

const PANEL = 'tesmor-chat-panel';
const ESTILOS = ['/css/mensajeria.css', '/css/chat-assistant.css'];

const marcado = () => html`
  <div id="tesmor-chat-backdrop"></div>
  <section id=${PANEL} class="tesmor-sidepanel-drawer hidden" role="dialog" aria-labelledby="chat-title">
    <header class="tesmor-chat-header">
      ${icono('chat_bubble')}
      <div class="min-w-0 flex-1">
        <h2 id="chat-title" class="text-lg">Tesmor Copilot <span class="tesmor-badge is-info">IA</span></h2>
        <p class="text-xs">Asistente operativo inteligente</p>
      </div>
      <button type="button" id="chat-reset-btn" class="tesmor-btn is-quiet is-icon" title="Nueva conversación">${icono('refresh')}</button>
      <button type="button" id="chat-expand-btn" class="tesmor-btn is-quiet is-icon max-sm:hidden" title="Expandir panel">${icono('keyboard_double_arrow_left')}</button>
      <button type="button" id="chat-close-btn" class="tesmor-btn is-quiet is-icon" data-close-modal title="Cerrar chat">${icono('close')}</button>
    </header>
    ${filaDePestanas()}
    <div id="tab-view-chat" class="body" role="tabpanel" aria-labelledby="tab-nav-chat">
      <div id="tesmor-chat-body" class="mensajes" role="log" aria-label="Conversación" tabindex="0"><div></div></div>
      <form class="escribir">
        <textarea id="tesmor-chat-input" class="tesmor-input" rows="1" autocomplete="off" aria-label="Pregunta"
          placeholder="Pregunta o propón una mejora (ej. 'sugiero...')"></textarea>
        <button id="chat-send-btn" class="tesmor-btn is-primary is-icon" title="Enviar">${icono('send')}</button>
      </form>
      <p class="px-3 pb-2 text-center text-xs text-ink-2">Tesmor Copilot: IA en la nube, conectada en vivo con los datos de tu escuela</p>
    </div>
    ${vistas()}
  </section>`;

const area = () => porId('tesmor-chat-body');

function dibujar(conversacion: Conversacion): void {
  render(
    repeat(conversacion, (mensaje) => mensaje, burbuja),
    area().firstElementChild as HTMLElement,
  );
  if (estaAbierto()) irAlUltimo(area());
}

/** On a phone nothing of the page shows beside the drawer. */
const cubreTodo = () => porId(PANEL).clientWidth === document.documentElement.clientWidth;

/** The next page opens it again, unless it would cover what the person came for. */
function marcarAbierto(estaAbierto: boolean, alLado = false): void {
  porId(PANEL).classList.toggle('open', estaAbierto);
  porId('tesmor-chat-backdrop').classList.toggle('open', estaAbierto && !alLado);
  marcarBotones(estaAbierto);
  recordarAbierto(estaAbierto && !cubreTodo());
}

const panel = () => prepararPanel(PANEL, () => marcarAbierto(false));

/** What the person chose. Proposals are read in the wide drawer, where there is room for it. */
let isManuallyExpanded = false;

function syncExpandedUI(expanded: boolean): void {
  porId(PANEL).classList.toggle('expanded', expanded);
  const control = boton('chat-expand-btn');
  control.title = expanded ? 'Reducir panel' : 'Expandir panel';
}

/** What closes with the same key, but stands in front, is first. */
function cerrarConEscape(evento: KeyboardEvent): void {
  if (evento.key !== 'Escape' || evento.defaultPrevented || hayDialogoDelKit() || !estaAbierto()) return;
  evento.preventDefault();
  panel().cerrar();
}

function cerrarAlSalir({ target }: Event): void {
  if (cubreTodo() && target instanceof Element && target.closest('a[href]:not([target])')) panel().cerrar();
}

const estaAbierto = () => porId(PANEL).classList.contains('open');

async function preparar(): Promise<void> {
  const lugar = document.createElement('div');
  await Promise.all([...ESTILOS.map((hoja) => traerEstilos(hoja)), detectUserRole()]);
  render(marcado(), lugar);
  document.body.append(lugar);
  publicarFunciones();
  panel();
  boton('chat-reset-btn').addEventListener('click', empezarDeNuevo);
  boton('chat-expand-btn').addEventListener('click', () => {
    isManuallyExpanded = !porId(PANEL).classList.contains('expanded');
    syncExpandedUI(isManuallyExpanded);
  });
  prepararPestanas((cual) => syncExpandedUI(isManuallyExpanded || (cual === 'sugerencias' && innerWidth > 640)));
  porId('tesmor-chat-backdrop').addEventListener('click', () => panel().cerrar());
  document.addEventListener('keydown', cerrarConEscape);
  area().addEventListener('click', cerrarAlSalir);
  seguirAlUltimo(area());
  prepararCaja('tesmor-chat-input', async (texto) => {
    void processQuery(texto);
    return true;
  }).abrir('asistente');
  await siguienteCuadro();
  void retomar(dibujar);
  await siguienteCuadro();
}

let preparado: Promise<void> | undefined;

export function listo(): Promise<void> {
  preparado ??= preparar();
  return preparado;
}

/**
 * Opened by itself it leaves the focus to the page beside it, if any of that shows. The conversation comes a frame later:
 * between them a phone answers to touch.
 */
export async function abrir({ porSiSolo = false } = {}): Promise<void> {
  await listo();
  await window.TesmorCopilotoProfesor?.close();
  if (estaAbierto()) return;
  area().classList.add('hidden');
  panel().mostrar();
  const alLado = porSiSolo && !cubreTodo();
  porId(PANEL).ariaModal = String(!alLado);
  if (!porSiSolo) enfocar(porId('tesmor-chat-input'));
  marcarAbierto(true, alLado);
  await siguienteCuadro();
  area().classList.remove('hidden');
  if (porSiSolo && !alLado) enfocar(area());
}
