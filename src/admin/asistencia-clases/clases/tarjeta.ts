import { html } from 'lit-html';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import type { ClaseClasificada, Situacion } from './clasificar';

const SITUACIONES = {
  active: { estado: insignia('En curso', 'info'), pie: 'Supervisión en vivo' },
  critical: { estado: insignia('Baja asistencia', 'bad', 'warning'), pie: 'Supervisión en vivo' },
  completed: { estado: insignia('Finalizada', 'ok', 'check'), pie: 'Sesión concluida' },
  inactive: { estado: insignia('Por iniciar'), pie: 'Sesión no iniciada' },
};

const cuentasDe = ({ asistieron, enCurso, faltas }: ClaseClasificada) => [
  { leyenda: 'Asistieron', completa: 'Asistieron', cuantos: asistieron, tono: 'is-ok' },
  { leyenda: 'En curso', completa: 'En curso / tolerancia', cuantos: enCurso, tono: 'is-info' },
  { leyenda: 'Faltas', completa: 'Faltas', cuantos: faltas, tono: 'is-bad' },
];

function tonoDe(situacion: Situacion, porcentaje: number): string {
  if (situacion === 'completed') return 'is-ok';
  if (situacion === 'inactive') return '';
  if (situacion === 'critical' || porcentaje < 60) return 'is-bad';
  return porcentaje >= 80 ? 'is-ok' : 'is-info';
}

/** Draws a ring that is filled by the share of students who came. */
function medidor(porcentaje: number, situacion: Situacion) {
  const lleno = Math.min(100, Math.max(0, porcentaje));
  return html`
    <p class="medidor ${tonoDe(situacion, lleno)}" style="--lleno:${lleno}"><strong>${lleno}%</strong><span>Asist.</span></p>`;
}

export function tarjeta(clase: ClaseClasificada) {
  const { nombreMateria, nombreProfesor, aula, horario, grupo, tiempoInfo, total, porcentaje, situacion } = clase;
  const { estado, pie } = SITUACIONES[situacion];
  const cuentas = cuentasDe(clase);
  const parte = (cuantos: number) => Math.round((cuantos / total) * 100);
  return html`
    <article class="clase-del-dia is-${situacion}">
      <header><h3>${nombreMateria}</h3>${estado}</header>
      <p>Prof. ${nombreProfesor}</p>
      <ul class="datos">
        <li>Aula: ${aula}</li>
        <li>${horario}</li>
        ${grupo && html`<li>${grupo}</li>`}
        ${tiempoInfo.texto && html`<li class=${tiempoInfo.estadoTiempo}>${icono('schedule')}${tiempoInfo.texto}</li>`}
      </ul>
      <div class="cuentas">
        ${medidor(porcentaje, situacion)}
        <dl>${cuentas.map(({ leyenda, cuantos, tono }) => html`<div class=${tono}><dt>${leyenda}</dt><dd>${cuantos}</dd></div>`)}</dl>
      </div>
      <p class="barra">
        ${total > 0 ? cuentas.map(({ completa, cuantos, tono }) => html`<i class=${tono} style="width:${parte(cuantos)}%" title="${completa}: ${cuantos}"></i>`) : ''}
      </p>
      <p class="renglon">
        <span>${total > 0 ? `${total} alumnos registrados` : 'Pase de lista no iniciado'}</span><span>${porcentaje}% asistencia</span>
      </p>
      <footer class="renglon">
        <span>${pie}</span><a href="/admin/gestionar-asistencia.html?${new URLSearchParams(clase.codigos)}" data-permission="asistencia_plantel">Gestionar${icono('arrow_forward')}</a>
      </footer>
    </article>`;
}
