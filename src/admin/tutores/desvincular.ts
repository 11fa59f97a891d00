import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { desvincularAlumno } from '../comun/datos/tutores';

/** Asks, then ends that a guardian answers for a student. Tells whether it was done; a refusal is told in the question. */
export async function desvincular(idTutor: string, idAlumnado: string): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Desvincular alumno?',
    texto: 'Se eliminara la vinculacion de este alumno con el tutor',
    confirmar: 'Si, desvincular',
    cancelar: 'Cancelar',
    tono: 'peligro',
    async alConfirmar() {
      try {
        await desvincularAlumno(idTutor, idAlumnado);
      } catch (error) {
        throw new Error(`No se pudo desvincular: ${mensajeDe(error)}`);
      }
    },
  });
  if (confirmado) mostrarNotificacion('Alumno desvinculado', 'success');
  return confirmado;
}
