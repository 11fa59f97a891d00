// Tells families how a student attended a class: what stands when it is over, and anew where that is corrected.
import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { avisarAlumno, avisarFamilia, avisarTutores } from '../avisos/avisos';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { haTerminado, marcaDe } from './asistencia';
import { correccionPendiente, desmentidoPendiente, SIN_ENTRADA } from './corte-tolerancia';
import { idClase, partesDeId } from './historia';
import { esPresencia, REPOSO } from './marcas-en-clase';

/** What families know, and are still to hear, of one lesson on one day. */
interface Lista {
  ultimoCambio: number;
  /** Students whose marks have changed, and whether their families are to hear how they attended. */
  pendientes: Map<number, boolean>;
  /** The mark that each student's family has heard of last. */
  contadas: Map<number, EstadoMarca>;
}

const listasDe = registrosDeTema('avisos de clase', () => new Map<number, Lista>());

function listaDe(tienda: Tienda, horario: HorarioClase, fecha: Dia): Lista {
  const listas = listasDe(tienda);
  const id = idClase(horario.Id_Horario_Clase, fecha);
  const lista = listas.get(id) ?? { ultimoCambio: 0, pendientes: new Map(), contadas: new Map() };
  listas.set(id, lista);
  return lista;
}

/** Notes that marks have changed. Families hear of it when asked to, and always where they had heard otherwise. */
export function anotarCambios(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumnos: Alumno[],
  avisarFamilias: boolean,
): void {
  if (!alumnos.length) return;
  const lista = listaDe(tienda, horario, fecha);
  lista.ultimoCambio = tienda.reloj.ahora().getTime();
  for (const { Id_Alumnado: uno } of alumnos)
    lista.pendientes.set(uno, avisarFamilias || lista.contadas.has(uno) || lista.pendientes.get(uno) === true);
}

/** Has the families of a whole class hear how the students attended it, or not: also by marks that are there already. */
export function decidirAvisos(tienda: Tienda, horario: HorarioClase, fecha: Dia, avisarFamilias: boolean): void {
  const lista = listaDe(tienda, horario, fecha);
  lista.ultimoCambio = tienda.reloj.ahora().getTime();
  for (const { Id_Alumnado: uno } of tienda.alumnosEnClase(horario, fecha))
    lista.pendientes.set(uno, avisarFamilias || lista.contadas.has(uno));
}

/** Tells families of the classes that are over and whose roll rests. The school's clock calls it. */
export function avisarDeClasesTerminadas(tienda: Tienda): void {
  const ahora = tienda.reloj.ahora().getTime();
  for (const [id, { pendientes, ultimoCambio }] of listasDe(tienda)) {
    if (!pendientes.size || ahora < ultimoCambio + REPOSO * 60_000) continue;
    const { de, fecha } = partesDeId(id);
    const horario = tienda.horarioEn(de, fecha);
    if (horario && !haTerminado(tienda, horario, fecha)) continue;
    const cambiados = [...pendientes];
    pendientes.clear();
    for (const [uno, seCuenta] of cambiados) {
      const alumno = tienda.alumnos.get(uno);
      if (!horario || !alumno) continue;
      avisarDeQueEstuvo(tienda, horario, fecha, alumno);
      avisarDeQueFalta(tienda, horario, fecha, alumno, seCuenta);
      if (seCuenta) avisarDeLoQueQueda(tienda, horario, fecha, alumno);
    }
  }
}

/** Names a lesson by its subject, day and hour: people may read of it on another day. */
export const enClase = (tienda: Tienda, horario: HorarioClase, fecha: Dia) =>
  `${tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia)} (${escribirDiaYMes(fecha)}, ${horario.Hora_Inicio})`;

/** Gives a student's mark. Who is on a pass still has that from the room. */
function estadoEnAula(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): EstadoMarca | undefined {
  const marca = marcaDe(tienda, horario, fecha, alumno);
  return (marca?.enAula ?? marca)?.Estado_Asistencia;
}

/** Tells guardians that a teacher saw the student, if they had heard that the gate did not. */
function avisarDeQueEstuvo(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): void {
  const estado = estadoEnAula(tienda, horario, fecha, alumno);
  const interno = correccionPendiente(tienda, alumno, fecha);
  if (!interno || !esPresencia(estado)) return;
  const { Id_Alumnado, Nombre_Completo } = alumno;
  listaDe(tienda, horario, fecha).contadas.set(Id_Alumnado, estado);
  avisarTutores(tienda, Id_Alumnado, {
    ...ASISTENCIA,
    Mensaje: `${Nombre_Completo} no tiene registro de entrada, pero su docente le puso asistencia en ${enClase(tienda, horario, fecha)}.`,
    Origen_Rol: 'PROFESOR',
    interno,
  });
}

/**
 * Tells guardians that a class has missed the student, if they know only from an earlier one that he came. He hears of it as of
 * any absence.
 */
function avisarDeQueFalta(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno, seCuenta: boolean): void {
  const estado = estadoEnAula(tienda, horario, fecha, alumno);
  const interno = desmentidoPendiente(tienda, alumno, fecha, horario.Hora_Fin);
  if (!interno || estado !== 'AUSENTE') return;
  const { Id_Alumnado, Nombre_Completo } = alumno;
  if (seCuenta) avisar(tienda, horario, fecha, alumno, estado, FALTA, avisarAlumno);
  listaDe(tienda, horario, fecha).contadas.set(Id_Alumnado, estado);
  avisarTutores(tienda, Id_Alumnado, {
    Tipo: SIN_ENTRADA,
    Titulo: FALTA.Titulo,
    Mensaje: `${Nombre_Completo} no tiene registro de entrada y no asistió a ${enClase(tienda, horario, fecha)}.`,
    Prioridad: 'high',
    Origen_Rol: 'PROFESOR',
    interno,
  });
}

interface Hecho {
  Tipo: string;
  Titulo: string;
  hecho: string;
}

const FALTA: Hecho = { Tipo: 'CLASE_FALTA', Titulo: 'Inasistencia a clase', hecho: 'no asistió a' };
const HECHOS: Partial<Record<EstadoMarca, Hecho>> = {
  AUSENTE: FALTA,
  RETARDO: { Tipo: 'CLASE_RETARDO', Titulo: 'Retardo en clase', hecho: 'llegó tarde a' },
};
const ASISTENCIA = { Tipo: 'ASISTENCIA_AULA', Titulo: 'Asistencia registrada' };

function avisarDeLoQueQueda(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): void {
  const estado = estadoEnAula(tienda, horario, fecha, alumno);
  const contada = listaDe(tienda, horario, fecha).contadas.get(alumno.Id_Alumnado);
  if (!estado || estado === contada || !tienda.estaEnLista(horario, fecha, alumno)) return;
  const asistio = contada && estado === 'PRESENTE';
  const hecho = asistio
    ? { ...ASISTENCIA, hecho: contada === 'RETARDO' ? 'llegó a tiempo a' : 'sí asistió a' }
    : HECHOS[estado];
  if (hecho)
    avisar(tienda, horario, fecha, alumno, estado, contada ? { ...hecho, Titulo: 'Asistencia corregida' } : hecho);
}

/** Tells the family at once of a student who was recognised in the room. */
export function avisarDeReconocido(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumno: Alumno,
  estado: EstadoMarca,
): void {
  const enAula = { ...ASISTENCIA, hecho: haTerminado(tienda, horario, fecha) ? 'asistió a' : 'está en' };
  avisar(tienda, horario, fecha, alumno, estado, HECHOS[estado] ?? enAula);
}

function avisar(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumno: Alumno,
  estado: EstadoMarca,
  { hecho, ...titular }: Hecho,
  decir = avisarFamilia,
): void {
  listaDe(tienda, horario, fecha).contadas.set(alumno.Id_Alumnado, estado);
  decir(tienda, alumno.Id_Alumnado, {
    ...titular,
    Mensaje: `${alumno.Nombre_Completo} ${hecho} ${enClase(tienda, horario, fecha)}.`,
    Origen_Rol: 'PROFESOR',
  });
}
