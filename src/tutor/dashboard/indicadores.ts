import { html, type TemplateResult } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { type Cifra, tiraDeCifras } from '../../runtime/cifras';
import type { Panel } from '../comun/datos/panel';
import { faltasSabidas, noLlegaron } from './faltas';

const parte = (id: string, leyenda: string, valor?: number): Cifra => ({ id, leyenda, valor, unidad: '%' });

/** Shows how the child attends. What nobody knows is "—". */
export function indicadores({ plantel, clases }: Panel, reintentar: () => void): TemplateResult {
  const faltas = faltasSabidas();
  const { hoy } = clases;
  return html`
    <section id="attendance-stats" class="grid gap-2 self-start [&_.tesmor-figures]:flex-wrap">
      <h2 class="font-bold">Asistencia al plantel</h2>
      ${tiraDeCifras([
        parte('stat-plantel-semana', 'Esta semana', plantel.semana),
        parte('stat-plantel-mes', 'Este mes', plantel.mes),
        { id: 'stat-retardos', leyenda: 'Retardos', detalle: 'Este mes', valor: faltas?.retardos },
        { id: 'stat-faltas', leyenda: 'Faltas', detalle: 'Este mes', valor: faltas?.faltas },
      ])}
      ${noLlegaron() ? fallo('No se pudieron cargar los retardos y las faltas.', reintentar) : ''}
      <h2 class="mt-2 font-bold">Asistencia a clases</h2>
      ${tiraDeCifras([
        { id: 'stat-clases-hoy', leyenda: 'Hoy', valor: hoy && `${hoy.asistidas}/${hoy.total}` },
        parte('stat-clases-semana', 'Esta semana', clases.semana),
        parte('stat-clases-mes', 'Este mes', clases.mes),
      ])}
    </section>`;
}
