// Asks about grades that were left unsaved here while others were saved, as from the phone at home.
import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { contar } from '../../../runtime/formato/texto';
import { escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { ClaseCargada } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { borradorDe, conOtraGuardada, olvidar } from '../sin-guardar/borrador';

/** How many students are named at most. */
const NOMBRADOS = 4;

/** Has the teacher choose between the saved grades and those typed here. False when he wants to look at them first. */
export async function eligeEntreLasDos(clase: ClaseCargada): Promise<boolean> {
  const alumnos = conOtraGuardada(clase);
  if (!alumnos.length) return true;
  const borrador = borradorDe(clase);
  const deAqui = ({ id }: AlumnoCalificado) => borrador[id]?.calificacion ?? '';
  const renglon = (alumno: AlumnoCalificado) =>
    html`<li>${alumno.nombre}: guardada <strong>${escribirCalificacion(alumno.final)}</strong>, aquí <strong>${escribirCalificacion(leerCalificacion(deAqui(alumno)))}</strong></li>`;
  const otros = alumnos.length - NOMBRADOS;
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Se guardaron otras calificaciones',
    contenido: html`<p>Las que escribiste antes en este dispositivo se quedaron sin guardar, y después se guardaron otras:</p>
      <ul class="mt-3">${alumnos.slice(0, NOMBRADOS).map(renglon)}${otros > 0 ? html`<li>y ${contar(otros, 'alumno', 'alumnos')} más</li>` : ''}</ul>`,
    confirmar: 'Conservar las guardadas',
    alternativa: 'Publicar las de aquí',
    cancelar: 'Revisarlas',
  });
  if (confirmado) {
    olvidar(clase, Object.fromEntries(alumnos.map((alumno) => [alumno.id, { calificacion: deAqui(alumno) }])));
    dibujar();
  }
  return Boolean(confirmado || alternativa);
}
