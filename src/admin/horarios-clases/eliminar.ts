import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { borrarClase, type HorarioClase } from '../comun/datos/horarios-clases';
import { formatTime } from '../comun/horarios/horas';
import { llamar } from './lista';

/** Asks first. A refusal is told in the question. */
export async function eliminar(clase: HorarioClase, alEliminar: () => unknown): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: '¿Eliminar este horario de clase?',
    texto: `${llamar(clase)}, de ${formatTime(clase.inicio)} a ${formatTime(clase.fin)}. Las demás clases de la semana se quedan.`,
    confirmar: 'Sí, eliminar',
    cancelar: 'Cancelar',
    tono: 'peligro',
    async alConfirmar() {
      await borrarClase(clase.id).catch((error) => {
        throw new Error(`Error: ${mensajeDe(error)}`);
      });
    },
  });
  if (!confirmado) return;
  mostrarNotificacion('Horario de clase eliminado correctamente', 'success');
  alEliminar();
}
