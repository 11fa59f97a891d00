import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { porId } from '../../../runtime/elementos';
import { ASISTENCIA_MINIMA } from '../../comun/asistencia';
import type { ClaseDelDia } from '../../comun/datos/clases';
import { state } from '../estado';
import { contarAlumnos, porcentajeDeAsistencia, textoJustificados } from '../filas/estadisticas';

const punto = (letra: string, nombre: string, texto: string) => html`
  <div class="flex gap-2">
    <b class="w-4 flex-none text-action-ink">${letra}</b><p><b>${nombre}</b> ${texto}</p>
  </div>`;

function resumen({ materia, grupo }: ClaseDelDia) {
  const cuentas = contarAlumnos();
  const { PRESENTE: presentes, RETARDO: retardos, AUSENTE: ausencias } = cuentas;
  const porcentaje = porcentajeDeAsistencia(cuentas);
  const justificados = textoJustificados(cuentas);
  return html`
    <section class="tesmor-card p-4">
      <div class="flex flex-wrap items-center justify-between gap-2">
        <strong>${materia || 'Materia'} • ${grupo || 'Grupo'}</strong>
        <span class="tesmor-badge ${porcentaje >= ASISTENCIA_MINIMA ? 'is-ok' : 'is-warn'}">${porcentaje}% Asistencia</span>
      </div>
      <p class="mt-2">El grupo cuenta con <b>${state.alumnos.length}</b> alumnos matriculados. Actualmente se registran <b>${presentes}</b> presentes, ${justificados && `${justificados}, `}<b>${retardos}</b> retardos y <b>${ausencias}</b> ausencias.</p>
    </section>
    <h3 class="text-sm uppercase">Diagnóstico de Deserción Escolar (Modelo ABC):</h3>
    ${punto(
      'A',
      'Asistencia:',
      porcentaje >= 85
        ? 'Nivel óptimo de retención en aula.'
        : 'Riesgo moderado de rezago por inasistencias en la sesión.',
    )}
    ${punto(
      'B',
      'Behavior / Puntualidad:',
      retardos > 0 ? `${retardos} alumnos llegaron con retardo a la sesión.` : 'Excelente puntualidad grupal.',
    )}
    ${punto('C', 'Course / Contenido:', 'Revisa el porcentaje de avance temático programado para esta semana.')}
    <section class="rounded-control bg-ok-soft p-4 text-ok-ink">
      <h3>Recomendación para el profesor:</h3>
      <p class="mt-1">Notifica a los padres de los alumnos ausentes mediante la opción <i>"Aviso a padres"</i> de su menú para activar la prevención temprana de ausentismo escolar.</p>
    </section>`;
}

/** Opens the summary of the class as it is now. */
export function abrirResumen(): void {
  const clase = state.claseSeleccionada;
  if (!clase) {
    mostrarNotificacion('Selecciona una clase primero', 'warning');
    return;
  }
  render(resumen(clase), porId('copiloto-ia-content'));
  prepararPanel('modal-copiloto-ia').abrir();
}
