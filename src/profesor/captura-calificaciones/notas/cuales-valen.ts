// Asks about grades that were left unsaved here while others were saved, as from the phone at home.
import { html } from 'lit-html';
import { elegirEntre } from '../../../runtime/avisos/elegir-entre';
import { pluralizar } from '../../../runtime/formato/texto';

/** How many students are named at most. */
const NOMBRADOS = 4;

interface Doble {
  nombre: string;
  guardada: string;
  deAqui: string;
}

/** Has the teacher choose between saved grades and those typed here. Nothing when he wants to look at them first. */
export function preguntarCualesValen(
  dobles: Doble[],
  usarLasDeAqui: string,
): Promise<'guardadas' | 'deAqui' | undefined> {
  const renglon = ({ nombre, guardada, deAqui }: Doble) =>
    html`<li>${nombre}: guardada <strong>${guardada}</strong>, aquí <strong>${deAqui || '--'}</strong></li>`;
  const otros = dobles.length - NOMBRADOS;
  return elegirEntre({
    titulo: 'Se guardaron otras calificaciones',
    contenido: html`<p>Las que escribiste antes en este dispositivo se quedaron sin guardar, y después se guardaron otras:</p>
      <ul class="mt-3">${dobles.slice(0, NOMBRADOS).map(renglon)}${otros > 0 ? html`<li>y ${pluralizar(otros, 'alumno', 'alumnos')} más</li>` : ''}</ul>`,
    respuestas: [
      { valor: 'guardadas', significa: 'Conservar las guardadas', resulta: 'se borra lo que escribiste aquí' },
      {
        valor: 'deAqui',
        significa: usarLasDeAqui,
        resulta: `reemplaza ${pluralizar(dobles.length, 'guardada', 'guardadas')}`,
      },
    ],
    cancelar: 'Revisarlas',
  });
}
