// The cards beside the month: today's classes, and the school's next events.
import { html, nothing, render, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import type { Evento } from '../../runtime/datos/calendario';
import { hoyNoHayClases } from '../../runtime/datos/dia-sin-clases';
import { porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaCorta, hoy, parseFechaSegura } from '../../runtime/formato/fecha';
import { SIN_HORA } from '../../runtime/formato/hora';
import { icono } from '../../runtime/icono';
import { textoGradoYGrupo, textoHorario } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';
import { sumarDias } from '../comun/horas';
import { clasesDeHoySegunServidor, clasesDelDia, estado, type Fuente, suspensionDelDia } from './estado';
import { colorDePunto } from './tipos';

const DIAS_POR_VENIR = 30;
const CABEN = 5;

type Clase = Pick<ClaseSemanal, 'materia' | 'grado' | 'grupo' | 'inicio' | 'fin' | 'enCopia'>;

const clasesDeHoy = (): Clase[] => clasesDeHoySegunServidor() ?? clasesDelDia(enLaEscuela());

const tarjeta = (clase: Clase) => html`
  <li class="flex flex-wrap items-baseline gap-x-3 py-3 ${suspensionDelDia(hoy(), clase) ? 'is-suspendida' : ''}">
    <span class="min-w-0 flex-[1_1_8rem]"><strong class="block">${clase.materia}</strong><span class="text-sm text-ink-2">${textoGradoYGrupo(clase)}</span></span>
    ${clase.inicio === SIN_HORA || clase.fin === SIN_HORA ? nothing : html`<span class="num ml-auto text-sm">${textoHorario(clase)}</span>`}
  </li>`;

/** Gives the events from today to thirty days ahead, in the server's order. */
export function proximosEventos(eventos: Evento[], ahora = enLaEscuela()): Evento[] {
  const desde = sumarDias(ahora, 0);
  const hasta = sumarDias(ahora, DIAS_POR_VENIR);
  return eventos
    .filter(({ Fecha_Inicio }) => {
      const dia = parseFechaSegura(Fecha_Inicio);
      return dia !== null && dia >= desde && dia <= hasta;
    })
    .slice(0, CABEN);
}

const linea = ({ Titulo, Tipo_Evento, Fecha_Inicio }: Evento) => html`
  <li class="flex flex-wrap items-baseline gap-x-3 py-2">
    <span class="tesmor-dot ${colorDePunto(Tipo_Evento)}"></span>
    <span class="min-w-0 flex-[1_1_8rem]">${Titulo}</span>
    <span class="num ml-auto text-sm text-ink-2">${formatearFechaCorta(Fecha_Inicio)}</span>
  </li>`;

/** Draws a list, or says why it is empty. */
function llenar(id: string, fuente: Fuente, lineas: TemplateResult[], sinNada: string) {
  const falta = estado.faltas.has(fuente) ? 'No se pudo cargar.' : estado.llegado[fuente] ? '' : 'Cargando...';
  const enSuLugar = falta
    ? html`<p class="py-2 text-sm text-ink-2">${falta}</p>`
    : vacio({ icon: icono('calendar_month'), title: sinNada, description: '' });
  render(lineas.length ? html`<ul class="divide-y divide-line">${lineas}</ul>` : enSuLugar, porId(id));
}

export function renderizarClasesHoy(): void {
  const clases = clasesDeHoy();
  const motivos = clases.map((clase) => suspensionDelDia(hoy(), clase)?.Titulo);
  const motivo = motivos.every(Boolean) && motivos[0];
  render(motivo ? hoyNoHayClases(motivo) : nothing, porId('hoy-inhabil'));
  llenar('clases-hoy', 'horario', clases.map(tarjeta), 'Sin clases programadas hoy');
}

export function renderizarProximosEventos(): void {
  const eventos = proximosEventos(estado.llegado.eventos ?? []);
  llenar('proximos-eventos', 'eventos', eventos.map(linea), 'No hay eventos próximos');
}
