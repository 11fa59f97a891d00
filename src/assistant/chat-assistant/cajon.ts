// The assistant's drawer, which is loaded when somebody first opens it, or had it open on the page before.
import { html, render } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { leerDesde, seguirAlUltimo } from '../../runtime/conversacion/al-ultimo';
import { prepararCaja } from '../../runtime/conversacion/caja';
import { enfocar } from '../../runtime/dialogos/enfoque';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { siguienteCuadro } from '../../runtime/inicio/documento';
import { traerEstilos } from '../../runtime/traer-estilos';
import { alNoCaber, hacerLugar, hayLugar } from '../../shell/asistente/al-lado';
import { avisarEnBotones, marcarBotones } from '../comun/botones';
import { empezarDeNuevo, recordarAbierto, retomar } from './charla';
import { type Conversacion, desdeDonde } from './conversacion';
import { decirAlertas } from './decir-alertas';
import { cerrarConEscape } from './escape';
import { publicarFunciones } from './funciones';
import { burbuja } from './mensaje';
import { filaDePestanas, prepararPestanas, vistas } from './pestanas';
import { consultarAsistente } from './preguntar';
import { averiguarRol } from './rol';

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
        <textarea id="tesmor-chat-input" class="tesmor-input" rows="2" autocomplete="off" aria-label="Pregunta"
          placeholder="Pregunta o propón una mejora (ej. 'sugiero...')"></textarea>
        <button id="chat-send-btn" class="tesmor-btn is-primary is-icon" title="Enviar">${icono('send')}</button>
      </form>
      <p class="px-3 pb-2 text-center text-xs text-ink-2 [@media(height<=540px)]:hidden">Tesmor Copilot: IA en la nube, conectada en vivo con los datos de tu escuela</p>
    </div>
    ${vistas()}
  </section>`;

const area = () => porId('tesmor-chat-body');
const mensajes = () => area().firstElementChild as HTMLElement;

let dibujada: Conversacion = [];
/** Place of the message from which on people read. */
let primero = 0;

function leerLoNuevo(): void {
  const mensaje = mensajes().children[primero];
  if (mensaje) leerDesde(area(), mensaje);
}

function dibujar(conversacion: Conversacion): void {
  const desde = desdeDonde(dibujada, conversacion);
  dibujada = conversacion;
  render(
    repeat(conversacion, (mensaje) => mensaje, burbuja),
    mensajes(),
  );
  if (desde === undefined) return;
  primero = desde;
  if (estaAbierto()) leerLoNuevo();
}

/** Whether the drawer covers the whole page, as on a phone. */
const cubreTodo = () => porId(PANEL).clientWidth === document.documentElement.clientWidth;

/** The drawer stands beside the page, which stays in use. */
let alLado = false;

/** Puts the drawer beside the page, or over it when it is wide or somebody has opened it. */
function acomodar(): void {
  const { classList } = porId(PANEL);
  const cubre = !alLado || classList.contains('expanded');
  porId(PANEL).ariaModal = String(cubre);
  porId('tesmor-chat-backdrop').classList.toggle('open', estaAbierto() && cubre);
  hacerLugar(estaAbierto() && alLado);
}

/** Shows and remembers whether it is open: the next page opens it again, unless it would cover what people came for. */
function marcarAbierto(seAbre: boolean): void {
  porId(PANEL).classList.toggle('open', seAbre);
  acomodar();
  marcarBotones(seAbre);
  recordarAbierto(seAbre && !cubreTodo());
}

const panel = () => prepararPanel(PANEL, () => marcarAbierto(false));

/** The person made the drawer wide. Proposals are read in the wide one in any case, where there is room for it. */
let quiereAncho = false;

function ensanchar(expanded: boolean): void {
  porId(PANEL).classList.toggle('expanded', expanded);
  const control = botonPorId('chat-expand-btn');
  control.title = expanded ? 'Reducir panel' : 'Expandir panel';
  acomodar();
}

/** Closes the drawer where page and drawer no longer fit. The button says that the conversation waits behind it. */
function cerrarSiNoCabe(): void {
  if (!alLado || !estaAbierto()) return;
  panel().cerrar();
  avisarEnBotones(true);
}

function cerrarAlSalir({ target }: Event): void {
  if (cubreTodo() && target instanceof Element && target.closest('a[href]:not([target])')) panel().cerrar();
}

const estaAbierto = () => porId(PANEL).classList.contains('open');

async function preparar(): Promise<void> {
  const lugar = document.createElement('div');
  await Promise.all([...ESTILOS.map((hoja) => traerEstilos(hoja)), averiguarRol()]);
  render(marcado(), lugar);
  document.body.append(lugar);
  publicarFunciones();
  panel();
  botonPorId('chat-reset-btn').addEventListener('click', empezarDeNuevo);
  botonPorId('chat-expand-btn').addEventListener('click', () => {
    quiereAncho = !porId(PANEL).classList.contains('expanded');
    ensanchar(quiereAncho);
  });
  prepararPestanas((cual) => ensanchar(quiereAncho || (cual === 'sugerencias' && innerWidth > 640)));
  porId('tesmor-chat-backdrop').addEventListener('click', () => panel().cerrar());
  cerrarConEscape(() => panel().cerrar());
  alNoCaber(cerrarSiNoCabe);
  area().addEventListener('click', cerrarAlSalir);
  seguirAlUltimo(area());
  prepararCaja('tesmor-chat-input').abrir('asistente', async (texto) => {
    void consultarAsistente(texto);
    return true;
  });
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
 * Opens the drawer. By itself it stands beside the page, and leaves the focus there. The conversation comes a frame
 * later: between them a phone answers to touch.
 */
export async function abrir({ porSiSolo = false } = {}): Promise<void> {
  await listo();
  if (!porSiSolo) await window.TesmorCopilotoProfesor?.close();
  const yaEstaba = estaAbierto();
  if (!yaEstaba) panel().mostrar();
  if (!porSiSolo) enfocar(porId('tesmor-chat-input'));
  if (yaEstaba) return;
  area().classList.add('hidden');
  alLado = porSiSolo || hayLugar();
  marcarAbierto(true);
  decirAlertas();
  await siguienteCuadro();
  area().classList.remove('hidden');
  leerLoNuevo();
}
