import { html } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { vacio } from '../../runtime/avisos/vacio';
import { porId } from '../../runtime/elementos';
import { escribirDiaYMes } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type EventoEscolar, pedirEventosEscolares } from '../comun/datos/eventos-escolares';

const TIPOS: Record<EventoEscolar['tipo'], [texto: string, tono: Tono | undefined, icono: Icono]> = {
  evaluacion: ['Evaluación', 'warn', 'edit'],
  suspension: ['Suspensión', 'ok', 'event_busy'],
  institucional: ['Institucional', undefined, 'info'],
};

const fila = ({ titulo, descripcion, tipo, inicio, fin }: EventoEscolar) => html`
  <li class="aviso">
    <h3>${titulo || 'Aviso'} ${insignia(...TIPOS[tipo])}</h3>
    ${descripcion && html`<p>${descripcion}</p>`}
    <p class="font-semibold">${icono('calendar_month')}${escribirDiaYMes(inicio)}${fin && ` al ${escribirDiaYMes(fin)}`}</p>
  </li>`;

const sinAvisos = vacio({
  icon: icono('calendar_month'),
  title: 'Sin avisos',
  description: 'No hay avisos ni evaluaciones programadas en este momento.',
});

export const cargarAvisosAcademicos = (): Promise<void> =>
  cargarEn(porId('lista-avisos'), pedirEventosEscolares, (eventos) =>
    eventos.length ? html`<ul class="renglones">${eventos.map(fila)}</ul>` : sinAvisos,
  );
