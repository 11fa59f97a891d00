// The bell of the top panel opens the latest notices. Without this script it is a link to the inbox.
import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import type { Alumno } from '../../runtime/datos/alumno';
import type { Aviso } from '../../runtime/datos/avisos';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { cargarEn, recargar, redibujar } from '../../runtime/listas/cargar-en';
import { seAbreAparte } from '../../shell/se-abre-aparte';
import { marcarLeido, marcarTodosLeidos, pedirUltimos } from '../comun/datos/avisos';
import { BUZON, hijosSabidos, paginaDe, sobreElHijo } from '../comun/hijo-del-aviso';
import { recontarSinLeer } from '../comun/sin-leer';
import { escribirHace } from './hace';
import { quitarAnuncios } from './letrero';

const lista = () => porId('notification-list');

/** Marks notices as read, and shows it once the school has taken it. */
async function marcar(avisos: Aviso[], enviar: () => Promise<unknown>): Promise<void> {
  try {
    await enviar();
    for (const aviso of avisos) aviso.leida = true;
    redibujar(lista());
    void recontarSinLeer();
  } catch (error) {
    mostrarNotificacion('No se pudo marcar como leída', 'error', { texto: mensajeDe(error) });
  }
}

const contenido = ({ titulo, mensaje, fecha, leida, sobre }: Aviso) => html`
  <span class="flex items-baseline gap-2">
    ${leida ? '' : html`<span class="size-2 flex-none rounded-full bg-action"><span class="sr-only">Sin leer</span></span>`}
    <strong class="grow wrap-anywhere ${leida ? 'font-normal' : ''}">${titulo}</strong>
    <span class="text-xs whitespace-nowrap text-ink-2">${escribirHace(fecha)}</span>
  </span>
  ${sobre && html`<span class="block font-semibold wrap-anywhere">${sobre}</span>`}
  <span class="block wrap-anywhere text-ink-2">${mensaje}</span>`;

const leer = (aviso: Aviso) => marcar([aviso], () => marcarLeido(aviso.id));

function fila(aviso: Aviso) {
  const pagina = paginaDe(aviso);
  return html`
  <li class="flex items-center text-sm ${aviso.leida ? '' : 'bg-action-soft'}">
    ${
      aviso.leida
        ? html`<div class="min-w-0 grow px-4 py-3">${contenido(aviso)}</div>`
        : html`<button type="button" class="min-w-0 grow px-4 py-3 text-start" title="Marcar como leída" @click=${() => leer(aviso)}>${contenido(aviso)}</button>`
    }
    ${pagina && html`<a href=${pagina} class="tesmor-btn is-quiet is-icon -ms-4" aria-label="Ver detalle: ${aviso.titulo}" @click=${() => aviso.leida || leer(aviso)}>${icono('arrow_forward')}</a>`}
  </li>`;
}

let mostrados: Aviso[] = [];

function filas({ avisos }: { avisos: Aviso[] }) {
  mostrados = avisos;
  return avisos.length
    ? html`<ul class="divide-y divide-line">${avisos.map(fila)}</ul>`
    : vacio({ icon: icono('notifications'), title: 'No hay notificaciones', description: '' });
}

const alBuzon = (texto: string, href: string) => html`<a href=${href} class="tesmor-btn is-quiet w-full">${texto}</a>`;

/** Links to the inboxes. Each child has one, and what stands in the panel may lie in any of them. */
const buzones = (hijos: Alumno[]) =>
  hijos.length > 1
    ? hijos.map(({ id, nombre }) => alBuzon(`Ver todas las de ${nombre}`, sobreElHijo(BUZON, id)))
    : alBuzon('Ver todas las notificaciones', BUZON);

const marcado = (hijos: Alumno[]) => html`
  <div class="flex flex-wrap items-center justify-between ps-4">
    <h2 class="text-base">Notificaciones</h2>
    <button type="button" id="mark-all-read" class="tesmor-btn is-quiet" @click=${() => marcar(mostrados, marcarTodosLeidos)}>Marcar todas como leídas</button>
  </div>
  <div id="notification-list" class="max-h-[min(60dvh,420px)] min-h-24 overflow-y-auto overscroll-contain border-y border-line" data-filas="4" data-cargando="Cargando notificaciones..."></div>
  ${buzones(hijos)}`;

function crearPanel(campana: Element): HTMLElement {
  const panel = document.createElement('section');
  panel.id = 'notification-panel';
  panel.className =
    'fixed top-[calc(var(--asistida-h,0px)+var(--panel-h))] right-[calc(var(--al-lado,0px)+16px)] z-40 w-[min(400px,100vw-32px)] max-h-[calc(100dvh-var(--asistida-h,0px)-var(--panel-h)-8px)] flex flex-col overflow-y-auto rounded-card border border-line bg-surface shadow-float';
  panel.ariaLabel = 'Últimas notificaciones';
  const dibujar = (hijos: Alumno[]) => render(marcado(hijos), panel);
  dibujar([]);
  void hijosSabidos().then(dibujar);
  campana.after(panel);
  return panel;
}

/** Has the bell open and close the panel. Gives the function that brings an open panel up to date. */
export function prepararCampana(campana: HTMLElement): () => void {
  let panel: HTMLElement | undefined;
  const estaAbierto = () => panel?.classList.contains('hidden') === false;

  function abrir(abierto: boolean): void {
    panel ??= crearPanel(campana);
    if (abierto) quitarAnuncios(); // a press beside the open panel would close it
    panel.classList.toggle('hidden', !abierto);
    campana.ariaExpanded = String(abierto);
    if (abierto) void cargarEn(lista(), pedirUltimos, filas);
  }

  campana.ariaExpanded = 'false';
  campana.addEventListener('click', (evento) => {
    if (seAbreAparte(evento)) return;
    evento.preventDefault();
    abrir(!estaAbierto());
  });
  const alPulsarFuera = (evento: Event) => {
    const dentro = evento.composedPath().some((uno) => uno === panel || uno === campana);
    if (!dentro && estaAbierto()) abrir(false);
  };
  document.addEventListener('click', alPulsarFuera, { capture: true }); // the user's menu lets no click come up here
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Escape' || !estaAbierto()) return;
    const teniaElFoco = panel?.contains(document.activeElement);
    abrir(false);
    if (teniaElFoco) campana.focus();
  });
  return () => {
    if (estaAbierto()) void recargar(lista());
  };
}
