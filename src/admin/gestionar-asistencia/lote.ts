import { mostrarEspera } from '../../runtime/avisos/carga';
import { confirmar } from '../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { type AccionDeLote, type DiaDeAlumno, marcarLote } from '../comun/datos/asistencia-diaria';

const PREGUNTAS = {
  marcar: { que: 'asistencia', icono: 'question', tono: 'normal' },
  falta: { que: 'falta', icono: 'warning', tono: 'peligro' },
} as const;

/** Marks everybody who is listed, after a question that names their number: those, whatever the list holds afterwards. */
export async function handleBatchAction(
  accion: AccionDeLote,
  listados: readonly DiaDeAlumno[],
  alTerminar: () => unknown,
): Promise<void> {
  const dias = listados.filter(({ fecha }) => fecha);
  if (!dias.length) return mostrarNotificacion('No hay alumnos en la lista para aplicar la acción', 'warning');
  const { que, icono, tono } = PREGUNTAS[accion];
  const si = await confirmar({
    titulo: `Marcar ${que} a todos`,
    texto: `Se registrará ${que} de ingreso para los ${dias.length} alumnos mostrados en la lista actual.`,
    icono,
    tono,
    confirmar: `Sí, marcar ${que}`,
  });
  if (!si) return;
  const terminar = mostrarEspera('Procesando...', 'Registrando cambios en el servidor');
  try {
    const mensaje = await marcarLote(accion, dias);
    mostrarNotificacion(mensaje || 'Operación completada con éxito', 'success');
  } catch (error) {
    mostrarNotificacion(mensajeDe(error), 'error');
  } finally {
    terminar();
  }
  alTerminar();
}
