import { comoMuchoCada } from '../../../runtime/como-mucho-cada';
import { escucharEventos, seOyenEventos } from '../../../runtime/eventos';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { idDe } from '../../../runtime/registro';
import { seguirReloj } from '../../../runtime/reloj-pagina';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Eventos } from '../../../runtime/tipos/eventos';
import { copias, sinConexion } from '../../comun/dispositivo';
import { debeCerrarseSola } from '../clase/cierre';
import { cargarPresenciaPlantel } from '../clase/lista';
import { cargarClases } from '../dia/clases';
import { buscarAlumno, cambiar, estadoDe, state } from '../estado';
import { reacomodarAlumnos } from '../filas/lista';
import { momentos } from '../momentos';
import { ponerseAlDia } from '../recarga';
import { terminarSiVolvio } from '../salida-temporal/salida-temporal';
import { esDeHoy, type Sesion, sesionAbierta, sigueAbierta } from '../sesion';

/** Tells whether a mark can come from a student's own check-in. */
const esLlegada = (estado: string): estado is EstadoAsistencia => ['PRESENTE', 'RETARDO'].includes(estado);

/** Gives a mark as the roll call names it. Events have the families' word for an absence. */
const enLaLista = (estado: string) => (estado === 'FALTA' ? 'AUSENTE' : estado);

const faltaLaLista = (): boolean => state.alumnos.length === 0;

/** Gives the open class of today. Others may mark its students, also once it is concluded. */
function sesionDeHoy() {
  const sesion = sesionAbierta();
  return sesion && esDeHoy(sesion) ? sesion : undefined;
}

const esperaOtraMarca = ({ clase, fecha }: Sesion, id: string) =>
  copias()?.hayAnterioresEnCola('asistencia', {
    id_horario_clase: clase.id,
    fecha,
    asistencias: [{ id_alumnado: id }],
  });

/**
 * Shows a mark that was made elsewhere. An arrival appears at once; any other mark has the whole list loaded again. So
 * has an arrival that comes before the list, or while the teacher's own mark for that student waits to be saved: the
 * school knows which of the two counts.
 */
async function anotar(llegada: Partial<Eventos['asistencia_actualizada']> = {}): Promise<void> {
  const { idAlumnado, idHorarioClase, fecha, estadoFinal } = llegada;
  const sesion = sesionDeHoy();
  if (!sesion || !idAlumnado || !estadoFinal) return;
  if (idHorarioClase && idDe(idHorarioClase) !== sesion.idClase) return;
  if (fecha && formatearFechaInput(fecha) !== sesion.fecha) return;
  const esperaOtra = await esperaOtraMarca(sesion, idDe(idAlumnado));
  if (!sigueAbierta(sesion)) return;
  if (faltaLaLista()) return preguntarPorTodo();
  const alumno = buscarAlumno(idAlumnado);
  if (!alumno || estadoDe(alumno) === enLaLista(estadoFinal)) return;
  if (esperaOtra || state.asistenciaModificada[alumno.id] || !esLlegada(estadoFinal)) return preguntarPorTodo();
  const antes = alumno.estado;
  cambiar(alumno).estado = estadoFinal;
  terminarSiVolvio(sesion, alumno, antes);
  sesion.guardadas.set(alumno.id, { estado: estadoFinal, momento: Date.now() });
  reacomodarAlumnos();
}

// Throttled: in the morning each student who passes the gate is an event.
const preguntarPorLaPuerta = comoMuchoCada(cargarPresenciaPlantel);
const preguntarPorTodo = comoMuchoCada(ponerseAlDia);

/** Tells whether a mark changes when the office excuses a student, or no longer does. */
const dependeDeLaOficina = (estado: unknown) => estado === 'AUSENTE' || estado === 'JUSTIFICADO';

/** Loads what has changed at the gate, and the marks too where the office may have changed this student's. */
function seguirLaPuerta({ idAlumnado }: Partial<Eventos['asistencia_updated']> = {}): void {
  const alumno = idAlumnado ? buscarAlumno(idAlumnado) : undefined;
  if (!sesionDeHoy() || (idAlumnado && !alumno && !faltaLaLista())) return;
  if (dependeDeLaOficina(alumno?.estado)) preguntarPorTodo();
  else preguntarPorLaPuerta();
}

const preguntarPorElDia = (): void => void cargarClases();

/** Loads today's class again: another device may have marked students meanwhile, or opened it. */
function ponerAlDiaLaDeHoy(): void {
  if (sesionDeHoy() && !sinConexion()) preguntarPorTodo();
}

const esLaAbierta = ({ idHorarioClase }: Partial<Eventos['clase_cerrada']> = {}): boolean =>
  idHorarioClase !== undefined && idDe(idHorarioClase) === sesionAbierta()?.idClase;

/** Opens the class here that the teacher has opened on another device. */
function seguirActivacion(evento?: Partial<Eventos['clase_activada']>): void {
  if (esLaAbierta(evento) && !state.claseActiva && !state.activandoClase) preguntarPorTodo();
}

/** Closes the class here that the teacher has closed on another device. One past its time closes here by itself, and says so. */
async function seguirCierre(evento?: Partial<Eventos['clase_cerrada']>): Promise<void> {
  const sesion = sesionAbierta();
  if (sesion && esLaAbierta(evento) && state.claseActiva && !(await debeCerrarseSola(sesion))) preguntarPorTodo();
}

/** Follows marks that are made elsewhere: by the students' phones, at the school's gate, or in the office. */
export function seguirMarcasAjenas(): void {
  momentos.seNiegaLaClase.escuchar(preguntarPorElDia);
  escucharEventos(
    {
      asistencia_actualizada: anotar,
      asistencia_updated: seguirLaPuerta,
      clase_activada: seguirActivacion,
      clase_cerrada: seguirCierre,
      clases_updated: preguntarPorElDia,
    },
    { alVolver: ponerAlDiaLaDeHoy },
  );
  seguirReloj(() => seOyenEventos() || ponerAlDiaLaDeHoy());
}
