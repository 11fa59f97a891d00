// The panel with a student's attendance and risk, for the group's tutor to read before calling home.
import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { dato } from '../../runtime/dato';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { mostrar, porId } from '../../runtime/elementos';
import { ASISTENCIA_MINIMA } from '../comun/asistencia';
import type { Tutorado } from '../comun/datos/tutorados';

/** Gives the address of the conversation with the student's guardian. */
export const enlaceAlChat = ({ idTutor, id }: Pick<Tutorado, 'idTutor' | 'id'>) =>
  `/profesor/mensajes.html?${new URLSearchParams({ tutorId: idTutor, alumnoId: id })}`;

export const inicialDe = ({ nombre }: Tutorado) => ([...nombre][0] ?? 'A').toUpperCase();

function asistenciaEnPalabras({ plantel }: Tutorado): string {
  if (plantel === undefined) return '';
  return plantel < ASISTENCIA_MINIMA
    ? 'Alumno en riesgo por inasistencias reiteradas al plantel escolar.'
    : 'Asistencia al plantel escolar en parámetros normales.';
}

export const diagnostico = (alumno: Tutorado): string =>
  `Nivel: ${alumno.nivel || 'Sin riesgo'} (${alumno.puntos} puntos). Tendencia: ${alumno.tendencia}. ${asistenciaEnPalabras(alumno)}`.trim();

const contenido = (alumno: Tutorado) => html`
  <div class="grid gap-5">
    <header class="flex items-center gap-4">
      <span class="grid size-12 flex-none place-items-center rounded-full bg-(--portal) text-lg font-bold text-surface" aria-hidden="true">${inicialDe(alumno)}</span>
      <div class="min-w-0 wrap-anywhere"><h3 class="text-lg font-bold">${alumno.nombre}</h3>
      <p class="text-sm text-ink-2">Número de control: ${alumno.control} • CURP: ${alumno.curp || 'N/A'}</p></div>
    </header>
    ${tiraDeCifras([
      { valor: alumno.asistencias, leyenda: 'Asistencias' },
      { valor: alumno.retardos, leyenda: 'Retardos' },
      { valor: alumno.faltas, leyenda: 'Faltas' },
    ])}
    <dl class="grid gap-4">
      ${dato('Tutor', alumno.tutor || alumno.tutorAnterior || 'Sin tutor')}
      ${dato('Teléfono', alumno.telefonoTutor ? html`<a class="tesmor-link" href="tel:${alumno.telefonoTutor}">${alumno.telefonoTutor}</a>` : 'Sin teléfono registrado')}
      ${dato('Diagnóstico', diagnostico(alumno))}
    </dl>
  </div>`;

export function abrirFichaAlumno(alumno: Tutorado): void {
  render(contenido(alumno), porId('ficha-datos'));
  porId('ficha-chat', HTMLAnchorElement).href = enlaceAlChat(alumno);
  mostrar(alumno.idTutor !== '', 'ficha-chat');
  prepararPanel('ficha').abrir();
}
