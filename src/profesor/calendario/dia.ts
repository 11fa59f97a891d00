// The panel with one day's classes and events, by name and hour: on a phone the month has no room for them.
import { html, nothing, render, type TemplateResult } from 'lit-html';
import type { Evento } from '../../runtime/datos/calendario';
import { type Panel, prepararPanel } from '../../runtime/dialogos/panel';
import { escribir, porId } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../runtime/formato/fecha';
import { SIN_HORA } from '../../runtime/formato/hora';
import { icono } from '../../runtime/icono';
import { porClave } from '../../runtime/orden';
import type { Entrada } from '../comun/datos/agenda';
import { textoGradoYGrupo } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';
import { abrirModalEditar } from './agenda/dialogo';
import { clasesDelDia, entradasDelDia, eventosDelDia, suspensionDelDia } from './estado';
import { colorDePunto } from './tipos';

const PANEL = 'modal-dia';

const diaYMes = formatoDeFecha('EEEE, d de MMMM');

let panel: Panel;

interface Renglon {
  /** Empty for all-day events. */
  hora: string;
  contenido: TemplateResult;
}

const clave = (tono: string, hora: string, fin = '') => html`
  <span class="key num">${hora ? html`${hora}<span>${fin}</span>` : html`<span class="tesmor-dot ${tono}"></span>`}</span>`;

const nombre = (titulo = '', detalle = '') => html`
  <span class="min-w-0"><strong class="block">${titulo}</strong>${detalle ? html`<span class="text-sm text-ink-2">${detalle}</span>` : nothing}</span>`;

function deClase(clase: ClaseSemanal, fecha: string): Renglon {
  const [hora = '', fin] = [clase.inicio, clase.fin].map((una) => (una === SIN_HORA ? '' : una));
  return {
    hora,
    contenido: html`<div class=${suspensionDelDia(fecha, clase) ? 'is-suspendida' : nothing}>${clave('is-clase', hora, fin)}${nombre(clase.materia, textoGradoYGrupo(clase))}</div>`,
  };
}

const deEvento = ({ Titulo, Descripcion, Tipo_Evento }: Evento): Renglon => ({
  hora: '',
  contenido: html`<div>${clave(colorDePunto(Tipo_Evento), '')}${nombre(Titulo, Descripcion)}</div>`,
});

function deEntrada({ id, hora: inicio, titulo, descripcion }: Entrada): Renglon {
  const hora = inicio === '00:00' ? '' : inicio; // the server knows no entry without an hour
  const editar = () => {
    panel.cerrar();
    abrirModalEditar(id);
  };
  return {
    hora,
    contenido: html`<button type="button" @click=${editar}>${clave('is-personal', hora)}${nombre(titulo, descripcion)}${icono('chevron_right')}</button>`,
  };
}

/** Gives the day's lines by hour, all-day events first. */
const renglonesDe = (dia: Date, fecha: string): Renglon[] =>
  [
    ...eventosDelDia(fecha).map(deEvento),
    ...clasesDelDia(dia).map((clase) => deClase(clase, fecha)),
    ...entradasDelDia(fecha).map(deEntrada),
  ].sort((uno, otro) => porClave(uno.hora, otro.hora));

/** Opens the panel of a day, written `YYYY-MM-DD`. The teacher's own entries can be edited from there. */
export function abrirDia(fecha: string): void {
  const dia = parseFechaSegura(fecha);
  if (!dia) return;
  const renglones = renglonesDe(dia, fecha);
  escribir(`${PANEL}-titulo`, diaYMes(dia));
  render(
    renglones.length
      ? html`<ul class="tesmor-register">${renglones.map(({ contenido }) => html`<li>${contenido}</li>`)}</ul>`
      : html`<p class="text-ink-2">No hay nada en este día.</p>`,
    porId('contenido-dia'),
  );
  panel.abrir();
}

export function prepararDia(): void {
  panel = prepararPanel(PANEL);
}
