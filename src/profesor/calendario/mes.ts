// Draws the month as a grid of days, each with its classes and events.
import { html, nothing, render } from 'lit-html';
import type { Evento } from '../../runtime/datos/calendario';
import { escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { conMayuscula } from '../../runtime/formato/palabras';
import type { Entrada } from '../comun/datos/agenda';
import { textoGradoYGrupo } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';
import { esMismoDia, inicioDeSemana, sumarDias } from '../comun/horas';
import { clasesDelDia, entradasDelDia, estado, eventosQueEmpiezan, suspensionDelDia } from './estado';
import { colorDeEvento } from './tipos';

const mesYAno = formatoDeFecha('MMMM yyyy');

/** On a phone no name fits in a day: it shows coloured dots, and a press opens the day with the names. */
export const SIN_NOMBRES = matchMedia('(width <= 640px)');

/** How many classes of a day are named. The others are only counted. */
const CLASES_CON_NOMBRE = 2;

const recortar = (texto: string, largo: number, resto: string) =>
  texto.length > largo ? texto.slice(0, largo) + resto : texto;
const titulo = (texto = '') => recortar(texto, 12, '...');

/** Gives the weeks that a month touches, each from Monday to Sunday. */
export function semanasDe(mes: Date): Date[][] {
  const inicio = inicioDeSemana(mes);
  const ultimo = new Date(mes.getFullYear(), mes.getMonth() + 1, 0);
  const semanas: Date[][] = [];
  for (let lunes = inicio; lunes <= ultimo; lunes = sumarDias(lunes, 7))
    semanas.push(Array.from({ length: 7 }, (_, dia) => sumarDias(lunes, dia)));
  return semanas;
}

const deClase = (clase: ClaseSemanal, suspendida: boolean) => html`
  <span class="pieza is-clase ${suspendida ? 'is-suspendida' : ''}" title="${clase.materia} - ${textoGradoYGrupo(clase)}"><span>${recortar(clase.materia, 10, '…')}</span></span>`;

const deEvento = ({ Titulo = '', Tipo_Evento }: Evento) =>
  html`<span class="pieza ${colorDeEvento(Tipo_Evento)}" title=${Titulo}><span>${titulo(Titulo)}</span></span>`;

const deEntrada = (entrada: Entrada) =>
  SIN_NOMBRES.matches
    ? html`<span class="pieza is-personal"><span>${titulo(entrada.titulo)}</span></span>`
    : html`<button type="button" class="pieza is-personal" data-entrada=${entrada.id} title=${entrada.titulo}><span>${titulo(entrada.titulo)}</span></button>`;

function clasesDe(dia: Date, fecha: string) {
  const clases = clasesDelDia(dia);
  const estaSuspendida = (clase: ClaseSemanal) => suspensionDelDia(fecha, clase) !== undefined;
  const resto = clases.slice(CLASES_CON_NOMBRE);
  return html`
    ${clases.slice(0, CLASES_CON_NOMBRE).map((clase) => deClase(clase, estaSuspendida(clase)))}
    ${resto.length ? html`<span class="resto ${resto.every(estaSuspendida) ? 'is-suspendida' : ''}">+${resto.length}<span> más</span></span>` : nothing}`;
}

function numeroDe(dia: Date, inhabil?: Evento) {
  const aviso = inhabil && html`<span class="inhabil" title=${inhabil.Titulo ?? ''}>Inhábil</span>`;
  return html`<span class="dia">${aviso}${dia.getDate()}</span>`;
}

function casilla(dia: Date) {
  if (dia.getMonth() !== estado.mes.getMonth()) return html`<td class="is-ajeno">${numeroDe(dia)}</td>`;
  const fecha = formatearFechaInput(dia);
  const esHoy = esMismoDia(dia, enLaEscuela());
  const contenido = html`
    ${numeroDe(dia, suspensionDelDia(fecha))}
    <span class="piezas">${clasesDe(dia, fecha)}</span>
    <span class="piezas">${eventosQueEmpiezan(fecha).map(deEvento)}${entradasDelDia(fecha).map(deEntrada)}</span>`;
  return html`
    <td data-fecha=${fecha} aria-current=${esHoy ? 'date' : nothing}>
      ${SIN_NOMBRES.matches ? html`<button type="button" data-dia=${fecha} aria-haspopup="dialog">${contenido}</button>` : contenido}
    </td>`;
}

export function renderizarCalendario(): void {
  const { mes } = estado;
  escribir('titulo-mes', conMayuscula(mesYAno(mes)));
  render(
    semanasDe(mes).map((semana) => html`<tr>${semana.map(casilla)}</tr>`),
    porId('dias-del-mes'),
  );
}
