// Gives the same points to all students that the drawer shows.
import { html } from 'lit-html';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { porId } from '../../../../runtime/elementos';
import { leerPuntos } from '../../../comun/calificacion';
import { preguntarNota } from '../../notas/preguntar-nota';
import { cajonAbierto, calificarVisibles } from './abierto';

const maximoDeLaActividad = () => cajonAbierto()?.actividad.valorMaximo ?? 0;

async function asignarNota(): Promise<void> {
  const maximo = maximoDeLaActividad();
  const escrita = await preguntarNota({
    titulo: 'Asignar calificación a todos',
    pregunta: html`Ingresa la nota a asignar a los alumnos visibles (escala 0 a <b>${maximo}</b> puntos):`,
    confirmar: 'Asignar nota',
    sugerida: String(maximo),
  });
  if (!escrita) return;
  const puntos = leerPuntos(escrita) ?? -1;
  if (puntos < 0 || puntos > maximo) mostrarNotificacion(`Ingresa una nota válida (0 a ${maximo})`, 'warning');
  else calificarVisibles(String(puntos));
}

export function prepararATodos(): void {
  porId('btn-maximo-a-todos').addEventListener('click', () => calificarVisibles(String(maximoDeLaActividad())));
  porId('btn-cero-a-todos').addEventListener('click', () => calificarVisibles('0'));
  porId('btn-nota-a-todos').addEventListener('click', asignarNota);
}
