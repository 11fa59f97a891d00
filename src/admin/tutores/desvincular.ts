import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { desvincularAlumno, type Hijo, type Tutor } from '../comun/datos/tutores';

/** Asks, then ends that a guardian answers for a student. Tells whether it was done; a refusal is told in the question. */
export async function desvincular(tutor: Tutor, hijo: Pick<Hijo, 'id' | 'nombre'>): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Desvincular alumno?',
    texto: `Se eliminará la vinculación de ${hijo.nombre || 'este alumno'} con ${tutor.completo || 'el tutor'}`,
    confirmar: 'Si, desvincular',
    cancelar: 'Cancelar',
    tono: 'peligro',
    async alConfirmar() {
      try {
        await desvincularAlumno(tutor.id, hijo.id);
      } catch (error) {
        throw new Error(`No se pudo desvincular: ${mensajeDe(error)}`);
      }
    },
  });
  if (confirmado) mostrarNotificacion('Alumno desvinculado', 'success');
  return confirmado;
}
