import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import type { Alertas, Estadisticas } from '../../comun/datos/estadisticas';
import { SIN_ASISTENCIA } from './grupos';

/** Number of students above which the figure catches the eye. */
const MUCHAS = 5;

const cuentas = (plantel: number, clases: number, enPlantel: string, enClases: string) => html`
  <dl class="cuentas"><div><dt>${enPlantel}</dt><dd>${plantel}</dd></div><div><dt>${enClases}</dt><dd>${clases}</dd></div></dl>`;

const grupo = ({ nombre, grado, turno, plantel, clases }: Alertas['grupos'][number]) => html`
  <li><div><b>${nombre}</b><p>${[grado, turno].filter(Boolean).join(' • ')}</p></div>${cuentas(plantel, clases, 'Plantel', 'Clases')}</li>`;

const grupos = (lista: Alertas['grupos']) => html`
  <h4>Grupos en riesgo</h4>
  <ul>${lista.map(grupo)}</ul>
  <a href="/admin/asistencia-plantel.html">Ver reporte completo${icono('arrow_forward')}</a>`;

const nadie = () =>
  vacio({
    icon: icono('check_circle'),
    title: '¡Excelente!',
    description: 'No hay grupos en riesgo actualmente',
  });

/** Writes how many students may fail through their absences, and gives the back of their card. */
export function desglosar({ alertas, asistencia }: Pick<Estadisticas, 'alertas' | 'asistencia'>) {
  const { total, plantel, clases, grupos: enRiesgo } = alertas;
  const nadieEnRiesgo = asistencia.plantel.mes === undefined ? SIN_ASISTENCIA : nadie();
  escribir('alertas-criticas', total);
  porId('alertas-criticas').classList.toggle('text-bad-ink', total > 0);
  porId('alertas-criticas').classList.toggle('is-urgent', total > MUCHAS);
  return html`
    ${cuentas(plantel, clases, 'Alertas plantel', 'Alertas clases')}
    ${enRiesgo.length ? grupos(enRiesgo) : total === 0 ? nadieEnRiesgo : ''}`;
}
