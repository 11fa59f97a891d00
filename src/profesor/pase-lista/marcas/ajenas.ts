import { debounce } from '../../../runtime/debounce';
import { escucharEventos } from '../../../runtime/eventos';
import { idDe } from '../../../runtime/registro';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Eventos } from '../../../runtime/tipos/eventos';
import { copias } from '../../comun/dispositivo';
import { cargarPresenciaPlantel } from '../clase/lista';
import { cargarClases } from '../dia/clases';
import { buscarAlumno, sePuedeMarcar, state } from '../estado';
import { actualizarAlumnos } from '../filas/lista';
import { momentos } from '../momentos';
import { ponerseAlDia } from '../recarga';
import { esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';

/** What a student's own check-in can make of him. */
const esLlegada = (estado = ''): estado is EstadoAsistencia => ['PRESENTE', 'RETARDO'].includes(estado);

/** The open class, while others can still mark its students. */
function sesionViva() {
  const sesion = sesionAbierta();
  return sesion && esDeHoy(sesion) && sePuedeMarcar() ? sesion : undefined;
}

const esperaOtraMarca = ({ clase, fecha }: Sesion, id: string) =>
  copias()?.hayAnterioresEnCola('asistencia', {
    id_horario_clase: clase.Id_Horario_Clase,
    fecha,
    asistencias: [{ id_alumnado: id }],
  });

/**
 * A mark of the teacher's own that is on its way, or waits on the device, counts for more: it is newer to whoever looks at
 * this screen. What has just arrived may be an older one of them.
 */
async function anotar(llegada: Partial<Eventos['asistencia_actualizada']> = {}): Promise<void> {
  const { idAlumnado, idHorarioClase, estadoFinal } = llegada;
  const sesion = sesionViva();
  if (!sesion || !idAlumnado || !esLlegada(estadoFinal)) return;
  if (idHorarioClase && idDe(idHorarioClase) !== sesion.idClase) return;
  const esperaOtra = await esperaOtraMarca(sesion, idDe(idAlumnado));
  const alumno = sigueAbierta(sesion) && buscarAlumno(idAlumnado);
  if (esperaOtra || !alumno) return;
  if (state.asistenciaModificada[alumno.Id_Alumnado] || alumno.Estado_Asistencia === estadoFinal) return;
  alumno.Estado_Asistencia = estadoFinal;
  delete state.noEnAula[alumno.Id_Alumnado];
  sesion.guardadas.set(alumno.Id_Alumnado, { estado: estadoFinal, momento: Date.now() });
  actualizarAlumnos();
}

/** Students come through the gate in groups: it is asked once for all of them. */
const preguntarPorLaPuerta = debounce(cargarPresenciaPlantel, 1000);

const preguntarPorTodo = debounce(ponerseAlDia, 1000);

/** The day of somebody who is missing in class has changed: the office may have excused him. */
function seguirLaPuerta({ idAlumnado }: Partial<Eventos['asistencia_updated']> = {}): void {
  const sesion = sesionAbierta();
  const alumno = idAlumnado ? buscarAlumno(idAlumnado) : undefined;
  if (!sesion || !esDeHoy(sesion) || (idAlumnado && !alumno)) return;
  if (alumno?.Estado_Asistencia === 'AUSENTE' && sesionViva()) preguntarPorTodo();
  else preguntarPorLaPuerta();
}

const preguntarPorElDia = (): void => void cargarClases();

/**
 * Students also register by the code on the classroom's computer, or with their phones, and late ones come through the
 * school's gate: the list follows at once.
 */
export function seguirMarcasAjenas(): void {
  momentos.seNiegaLaClase.escuchar(preguntarPorElDia);
  escucharEventos(
    { asistencia_actualizada: anotar, asistencia_updated: seguirLaPuerta, clases_updated: preguntarPorElDia },
    { alVolver: () => void (sesionViva() && ponerseAlDia()) },
  );
}
