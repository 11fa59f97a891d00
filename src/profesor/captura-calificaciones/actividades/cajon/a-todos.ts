// Gives the same points to all students that the drawer shows.
import { html } from 'lit-html';
import { porId } from '../../../../runtime/elementos';
import { preguntarNota } from '../../notas/preguntar-nota';
import { cajonAbierto, calificarVisibles } from './abierto';

const maximoDeLaActividad = () => cajonAbierto()?.actividad.valorMaximo ?? 0;

async function asignarNota(): Promise<void> {
  const maximo = maximoDeLaActividad();
  const puntos = await preguntarNota({
    titulo: 'Asignar calificación a todos',
    pregunta: html`Ingresa la nota a asignar a los alumnos visibles (escala 0 a <b>${maximo}</b> puntos):`,
    confirmar: 'Asignar nota',
    sugerida: String(maximo),
    maximo,
    siNoVale: `Ingresa una nota válida (0 a ${maximo})`,
  });
  if (puntos !== undefined) calificarVisibles(String(puntos));
}

export function prepararATodos(): void {
  porId('btn-maximo-a-todos').addEventListener('click', () => calificarVisibles(String(maximoDeLaActividad())));
  porId('btn-cero-a-todos').addEventListener('click', () => calificarVisibles('0'));
  porId('btn-nota-a-todos').addEventListener('click', asignarNota);
}
