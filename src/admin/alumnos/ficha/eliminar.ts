import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { type Expediente, eliminarAlumno } from '../../comun/datos/alumnos';

/** Asks first. A refusal is told in the question. */
export async function eliminar(alumno: Expediente, alEliminar: () => unknown): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: '¿Estás seguro?',
    texto: `Eliminar a ${alumno.nombre || 'este alumno'}, con No. de Control ${alumno.control}, cambiará su estado a "Eliminado".`,
    confirmar: 'Sí, eliminar',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: () => eliminarAlumno(alumno),
  });
  if (!confirmado) return;
  mostrarNotificacion('Eliminado', 'success', { texto: 'Alumno eliminado correctamente.' });
  void alEliminar();
}
