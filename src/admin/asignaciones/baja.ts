import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';
import { desactivarAsignacion } from '../comun/datos/asignaciones';

/** Asks, then ends an assignment. A refusal is told in the question. */
export async function eliminarAsignacion(id: string): Promise<void> {
  if (!id) return;
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: '¿Desactivar asignación?',
    texto: 'La asignación quedará inactiva para el profesor y grupo.',
    confirmar: 'Sí, desactivar',
    cancelar: 'Cancelar',
    tono: 'peligro',
    alConfirmar: () => desactivarAsignacion(id),
  });
  if (!confirmado) return;
  mostrarNotificacion('Asignación desactivada', 'success');
  await recargar(porId('lista-asignaciones'));
}
