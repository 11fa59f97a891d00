// The cards beside the month: today's classes, and the school's next events.
import { html, nothing, render, type TemplateResult } from 'lit-html';
import type { Evento } from '../../runtime/datos/calendario';
import { porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaCorta, parseFechaSegura } from '../../runtime/formato/fecha';
import { SIN_HORA } from '../../runtime/formato/hora';
import { textoGradoYGrupo, textoHorario } from '../comun/datos/clases';
import { sumarDias } from '../comun/horas';
import { clasesDeHoySegunServidor, clasesDelDia, estado, type Fuente } from './estado';
import { colorDePunto } from './tipos';

const DIAS_POR_VENIR = 30;
const CABEN = 5;

interface ClaseDeHoy {
  materia: string;
  grupo: string;
  inicio: string;
  fin: string;
}

function clasesDeHoy(): ClaseDeHoy[] {
  const delServidor = clasesDeHoySegunServidor()?.map((clase) => ({
    materia: clase.materia,
    grupo: textoGradoYGrupo(clase),
    inicio: clase.inicio,
    fin: clase.fin,
  }));
  return delServidor ?? clasesDelDia(enLaEscuela()).map((clase) => ({ ...clase, grupo: textoGradoYGrupo(clase) }));
}

const tarjeta = ({ materia, grupo, inicio, fin }: ClaseDeHoy) => html`
  <li class="flex items-baseline justify-between gap-3 py-3">
    <span class="min-w-0"><strong class="block">${materia}</strong><span class="text-sm text-ink-2">${grupo}</span></span>
    ${inicio === SIN_HORA || fin === SIN_HORA ? nothing : html`<span class="num text-sm">${textoHorario({ inicio, fin })}</span>`}
  </li>`;

/** Gives the events from today to thirty days ahead, in the server's order. */
export function proximosEventos(eventos: Evento[], hoy = enLaEscuela()): Evento[] {
  const desde = sumarDias(hoy, 0);
  const hasta = sumarDias(hoy, DIAS_POR_VENIR);
  return eventos
    .filter(({ Fecha_Inicio }) => {
      const dia = parseFechaSegura(Fecha_Inicio);
      return dia !== null && dia >= desde && dia <= hasta;
    })
    .slice(0, CABEN);
}

const linea = ({ Titulo, Tipo_Evento, Fecha_Inicio }: Evento) => html`
  <li class="flex items-baseline gap-3 py-2">
    <span class="tesmor-dot ${colorDePunto(Tipo_Evento)}"></span>
    <span class="grow">${Titulo}</span>
    <span class="num text-sm text-ink-2">${formatearFechaCorta(Fecha_Inicio)}</span>
  </li>`;

/** Draws a list, or says why it is empty. */
function llenar(id: string, fuente: Fuente, lineas: TemplateResult[], vacia: string) {
  const aviso = estado.faltas.has(fuente) ? 'No se pudo cargar.' : estado.llegado[fuente] ? vacia : 'Cargando...';
  render(
    lineas.length
      ? html`<ul class="divide-y divide-line">${lineas}</ul>`
      : html`<p class="py-2 text-sm text-ink-2">${aviso}</p>`,
    porId(id),
  );
}

export function renderizarClasesHoy(): void {
  llenar('clases-hoy', 'horario', clasesDeHoy().map(tarjeta), 'Sin clases programadas hoy');
}

export function renderizarProximosEventos(): void {
  const eventos = proximosEventos(estado.llegado.eventos ?? []);
  llenar('proximos-eventos', 'eventos', eventos.map(linea), 'No hay eventos próximos');
}
