import { html, render } from 'lit-html';
import { dato } from '../../../runtime/dato';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { icono } from '../../../runtime/icono';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { desplazarHasta } from '../../../runtime/movimiento';
import type { Expediente } from '../../comun/datos/alumnos';
import { type DiaDeClases, pedirClasesDeHoy } from '../../comun/datos/clases-de-hoy';
import { explicar } from './explicar';

const datos = (...lista: [nombre: string, valor: string][]) => html`
  <dl class="grid gap-x-4 sm:grid-cols-2">${lista.map(([nombre, valor]) => dato(nombre, valor || 'N/A', 'py-2'))}</dl>`;

const clasesDeHoy = ({ dia, hora, clases }: DiaDeClases) => html`
  <div class="mt-3 rounded-control border border-line p-3">
    <p class="font-semibold">Horario del día: ${dia} · ${hora}</p>
    ${
      clases.length
        ? html`<ul class="divide-y divide-line">${clases.map(
            ({ inicio, fin, materia, rango }) => html`
              <li class="py-2"><span class="num">${inicio} - ${fin}</span> ${materia}
                <span class=${rango === 'DENTRO DE RANGO' ? 'text-sm font-semibold text-ok-ink' : 'text-sm text-ink-2'}>${rango}</span></li>`,
          )}</ul>`
        : html`<p>No hay clases programadas para hoy.</p>`
    }
  </div>`;

/** Shows who the student is, and who answers for him. Today's classes are asked for with a button. */
export function mostrarGenerales(lugar: HTMLElement, alumno: Expediente): void {
  const { id, tutorNombre, tutorApPaterno, tutorApMaterno } = alumno;
  const resultado = document.createElement('div');
  const pedirClases = () => pedirClasesDeHoy(id).catch(explicar('No se pudo ejecutar el diagnóstico.'));
  const diagnosticar = async () => {
    await cargarEn(resultado, pedirClases, clasesDeHoy);
    desplazarHasta(resultado, 'nearest');
  };
  render(
    html`
      ${datos(
        ['Nombre Completo', alumno.nombre],
        ['Matrícula (No. de Control)', alumno.control],
        ['CURP', alumno.curp],
        ['ID Alumno', id],
        ['Grado / Grupo', nombrarGrupo({ grado: alumno.grado.nombre, grupo: alumno.grupo.nombre })],
        ['Turno', alumno.turno.nombre],
      )}
      <h3 class="mt-4 border-t border-line pt-4 font-semibold">Datos del Tutor</h3>
      ${datos(
        ['Nombre', [tutorNombre, tutorApPaterno, tutorApMaterno].filter(Boolean).join(' ')],
        ['Teléfono', alumno.tutorTelefono],
      )}
      <dl>${dato('Email', alumno.tutorEmail || 'N/A', 'py-2')}</dl>
      <button type="button" class="tesmor-btn mt-4" @click=${diagnosticar}>${icono('schedule')}Diagnosticar horario hoy</button>
      ${resultado}`,
    lugar,
  );
}
