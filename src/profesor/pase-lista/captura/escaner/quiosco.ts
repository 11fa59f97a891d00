import { escribir, porId } from '../../../../runtime/elementos';
import { estadoDe, state } from '../../estado';

/** Shows how many of the class are in. Who is justified stays away, and who is out on a pass will come back. */
export function actualizarProgresoQuiosco(): void {
  const { length: todos } = state.alumnos;
  if (!todos) return;
  const dentro = state.alumnos.filter((alumno) => ['PRESENTE', 'RETARDO'].includes(estadoDe(alumno) ?? '')).length;
  const parte = Math.round((100 * dentro) / todos);
  escribir('quiosco-counter-badge', `${dentro} / ${todos} (${parte}%)`);
  porId('quiosco-progress-bar-fill').style.width = `${parte}%`;
}
