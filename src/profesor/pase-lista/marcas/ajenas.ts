import { escucharEventos } from '../../../runtime/eventos';
import { idDe } from '../../../runtime/registro';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Eventos } from '../../../runtime/tipos/eventos';
import { buscarAlumno, sePuedeMarcar, state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { ponerseAlDia } from '../recarga';
import { esDeHoy, sesionAbierta } from '../sesion';

/** What a student's own check-in can make of him. */
const esLlegada = (estado = ''): estado is EstadoAsistencia => ['PRESENTE', 'RETARDO'].includes(estado);

/** The open class, while others can still mark its students. */
function sesionViva() {
  const sesion = sesionAbierta();
  return sesion && esDeHoy(sesion) && sePuedeMarcar() ? sesion : undefined;
}

/** A mark of the teacher's own that is on its way counts for more: it is newer to whoever looks at this screen. */
function anotar({ idAlumnado, idHorarioClase, estadoFinal }: Partial<Eventos['asistencia_actualizada']> = {}): void {
  const sesion = sesionViva();
  const alumno = idAlumnado && buscarAlumno(idAlumnado);
  if (!sesion || !alumno || !esLlegada(estadoFinal)) return;
  if (idHorarioClase && idDe(idHorarioClase) !== sesion.idClase) return;
  if (state.asistenciaModificada[alumno.Id_Alumnado] || alumno.Estado_Asistencia === estadoFinal) return;
  alumno.Estado_Asistencia = estadoFinal;
  sesion.guardadas.set(alumno.Id_Alumnado, { estado: estadoFinal, momento: Date.now() });
  actualizarAlumnos();
}

/** Students also register by the code on the classroom's computer, or with their phones: the list follows at once. */
export const seguirMarcasAjenas = () =>
  escucharEventos({ asistencia_actualizada: anotar }, { alVolver: () => void (sesionViva() && ponerseAlDia()) });
