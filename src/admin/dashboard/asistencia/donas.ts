import { html } from 'lit-html';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { type Color, grafica } from '../../../runtime/grafica/grafica';
import type { Asistencia } from '../../comun/datos/estadisticas';

const [BUENO, REGULAR] = [80, 60];

export function estadoDe(porcentaje: number): { texto: string; tono: 'ok' | 'warn' | 'bad' } {
  if (porcentaje >= BUENO) return { texto: 'Excelente', tono: 'ok' };
  return porcentaje >= REGULAR ? { texto: 'Regular', tono: 'warn' } : { texto: 'Crítico', tono: 'bad' };
}

const RESTO: Color = 'resto';

const asistencia = (porcentaje: number) => ({
  partes: [
    { nombre: 'Asistencia', valor: porcentaje, color: estadoDe(porcentaje).tono },
    { nombre: 'Inasistencia', valor: 100 - porcentaje, color: RESTO },
  ],
  centro: [escribirPorcentaje(porcentaje), 'Asistencia'] as [string, string],
});

const sinActividad = (motivo: string) => ({
  partes: [{ nombre: 'Sin actividad', valor: 100, color: RESTO }],
  centro: ['N/A', motivo] as [string, string],
});

const dona = (id: string, titulo: string, porcentaje: number | undefined, esInhabil = false) => html`
  <section>
    <h3>${titulo}</h3>
    ${grafica({
      id,
      tipo: 'anillo',
      unidad: '%',
      detalle: ({ nombre, valor }) => `${nombre}: ${escribirPorcentaje(valor)}`,
      ...(esInhabil || porcentaje === undefined
        ? sinActividad(esInhabil ? 'Día no laborable' : 'Asistencia')
        : asistencia(porcentaje)),
    })}
  </section>`;

/** Three rings: attendance today, in the last week and in the last month. */
export const donas = (ids: string, deHoy: string, { hoy, semana, mes, esDiaNoLaborable }: Asistencia) => html`
  <div class="donas">
    ${dona(`${ids}Hoy`, deHoy, hoy, esDiaNoLaborable)}
    ${dona(`${ids}Semana`, 'Última semana', semana)}
    ${dona(`${ids}Mes`, 'Último mes', mes)}
  </div>`;
