// Asks about grades that were left unsaved here while others were saved, as from the phone at home.
import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { pluralizar } from '../../../runtime/formato/texto';

/** How many students are named at most. */
const NOMBRADOS = 4;

interface Doble {
  nombre: string;
  guardada: string;
  deAqui: string;
}

/** Has the teacher choose between saved grades and those typed here. Nothing when he wants to look at them first. */
export async function elegirEntreDos(
  dobles: Doble[],
  usarLasDeAqui: string,
): Promise<'guardadas' | 'deAqui' | undefined> {
  const renglon = ({ nombre, guardada, deAqui }: Doble) =>
    html`<li>${nombre}: guardada <strong>${guardada}</strong>, aquí <strong>${deAqui || '--'}</strong></li>`;
  const otros = dobles.length - NOMBRADOS;
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Se guardaron otras calificaciones',
    contenido: html`<p>Las que escribiste antes en este dispositivo se quedaron sin guardar, y después se guardaron otras:</p>
      <ul class="mt-3">${dobles.slice(0, NOMBRADOS).map(renglon)}${otros > 0 ? html`<li>y ${pluralizar(otros, 'alumno', 'alumnos')} más</li>` : ''}</ul>`,
    confirmar: 'Conservar las guardadas',
    alternativa: usarLasDeAqui,
    cancelar: 'Revisarlas',
  });
  if (confirmado) return 'guardadas';
  return alternativa ? 'deAqui' : undefined;
}
