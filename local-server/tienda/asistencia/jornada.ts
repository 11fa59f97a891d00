import type { Acceso } from '../../modelo/asistencia';
import type { Alumno, Clase, Dia } from '../../modelo/tipos';
import { hora } from '../../reloj';
import { yaRegia } from '../horarios/horas-en-puerta';
import { finDeTolerancia, type Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { idClase, tienePasado } from './historia';
import { leerDiaEnClase, quienesEstanEnClase, vinoAunqueJustificado, vinoSegunSusClases } from './marcas-en-clase';

/**
 * A student's school day at the gate. `PENDIENTE` is that of who may still come on time, a day whose record was
 * deleted or of which nobody can tell, and the days up to the enrolment.
 */
export type Jornada = Acceso['Edo_de_asistencia'] | 'PENDIENTE';

export interface JornadaConRegistro {
  estado: Jornada;
  acceso: Acceso | null;
}

/** Gives a student's day as the gate alone knows it. Days to come have none, days off only that of who had come by then. */
export function jornadaEnPuerta(tienda: Tienda, alumno: Alumno, fecha: Dia): JornadaConRegistro | undefined {
  const plantel = tienda.plantelPrevisto(alumno, fecha);
  const hoy = tienda.reloj.hoy();
  if (!plantel || fecha > hoy) return undefined;
  const acceso = accesoDe(tienda, alumno, fecha);
  const paso = acceso?.Hora_ingreso ?? acceso?.Hora_salida;
  if (!paso && !tienda.plantelDelDia(alumno, fecha)) return undefined;
  if (acceso) return { estado: acceso.Edo_de_asistencia, acceso };
  const puedeLlegar = fecha === hoy && hora(tienda.reloj.ahora()) <= finDeTolerancia(plantel);
  const seBorro = tienda.accesosBorrados.has(idClase(alumno.Id_Alumnado, fecha));
  const debiaLlegar = yaRegia(plantel, fecha, finDeTolerancia(plantel));
  const falto = debiaLlegar && !puedeLlegar && !seBorro && tienePasado(tienda, alumno, fecha);
  return { estado: falto ? 'FALTA' : 'PENDIENTE', acceso };
}

/** Tells whether the gate has seen a student come. A class's code tells that he is there, and nothing of the gate. */
export const pasoPorLaPuerta = (acceso: Acceso | null): boolean =>
  Boolean(acceso?.Hora_ingreso) && acceso?.enClase === undefined;

/** Tells whether at least half of a class passed the gate that day. Else it had no network, or nobody uses it. */
export function servioLaPuerta(tienda: Tienda, clase: Clase, fecha: Dia): boolean {
  const suyos = [...tienda.alumnos.values()].filter((uno) => tienda.estabaEn(clase, fecha, uno));
  const pasaron = suyos.filter((uno) => pasoPorLaPuerta(accesoDe(tienda, uno, fecha)));
  return pasaron.length >= suyos.length / 2;
}

/**
 * Reads a school day: how it went for each student, with his record. Whom the gate has missed may have been in class; where it
 * misses most of a class, only a teacher can tell who is absent.
 */
export function leerJornadas(tienda: Tienda, fecha: Dia): (alumno: Alumno) => JornadaConRegistro | undefined {
  let marcasDe: ReturnType<typeof leerDiaEnClase> | undefined;
  let enClase: Set<number> | undefined;
  const servidas = new Map<Clase, boolean>();
  function sirvio(alumno: Alumno): boolean {
    const plantel = tienda.plantelPrevisto(alumno, fecha);
    if (!plantel) return false;
    const sabida = servidas.get(plantel) ?? servioLaPuerta(tienda, plantel, fecha);
    servidas.set(plantel, sabida);
    return sabida;
  }
  const leerMarcas = (alumno: Alumno) => {
    marcasDe ??= leerDiaEnClase(tienda, fecha);
    return marcasDe(alumno);
  };
  return (alumno) => {
    const jornada = jornadaEnPuerta(tienda, alumno, fecha);
    if (jornada?.estado === 'JUSTIFICADO' && vinoAunqueJustificado(leerMarcas(alumno)))
      return { ...jornada, estado: 'ASISTENCIA' };
    if (jornada?.estado !== 'FALTA' || (jornada.acceso && !jornada.acceso.porRobot)) return jornada;
    enClase ??= fecha === tienda.reloj.hoy() ? quienesEstanEnClase(tienda) : new Set();
    const vino = vinoSegunSusClases(leerMarcas(alumno)) ?? (enClase.has(alumno.Id_Alumnado) || undefined);
    if (vino) return { ...jornada, estado: 'ASISTENCIA' };
    const seSabe = vino === false || jornada.acceso || sirvio(alumno);
    return seSabe ? jornada : { ...jornada, estado: 'PENDIENTE' };
  };
}

/** Gives how a school day went for one student. */
export const jornadaDe = (tienda: Tienda, alumno: Alumno, fecha: Dia): JornadaConRegistro | undefined =>
  leerJornadas(tienda, fecha)(alumno);

/** A school day that is decided. Whoever may still come on time has none yet. */
export interface DiaEnPuerta {
  alumno: Alumno;
  fecha: Dia;
  estado: Acceso['Edo_de_asistencia'];
  acceso: Acceso | null;
}

/** Tells whether the student came. Who is excused neither came nor missed the day. */
export const vino = ({ estado }: Pick<DiaEnPuerta, 'estado'>) => estado === 'ASISTENCIA' || estado === 'RETARDO';

/** Lists the students' days at the gate, the oldest first. */
export function diasEnPuerta(tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): DiaEnPuerta[] {
  const dias: DiaEnPuerta[] = [];
  for (const fecha of fechas) {
    const leer = leerJornadas(tienda, fecha);
    for (const alumno of alumnos) {
      const { estado, acceso = null } = leer(alumno) ?? {};
      if (estado && estado !== 'PENDIENTE') dias.push({ alumno, fecha, estado, acceso });
    }
  }
  return dias;
}

/** Counts the students' days by how they went, all dates together. */
export function contarJornadas(tienda: Tienda, alumnos: Alumno[], fechas: Dia[]) {
  const cuentas: Record<Jornada, number> = { ASISTENCIA: 0, RETARDO: 0, FALTA: 0, JUSTIFICADO: 0, PENDIENTE: 0 };
  for (const fecha of fechas) {
    const leer = leerJornadas(tienda, fecha);
    for (const alumno of alumnos) {
      const jornada = leer(alumno);
      if (jornada) cuentas[jornada.estado]++;
    }
  }
  const total = Object.values(cuentas).reduce((suma, cuantos) => suma + cuantos, 0);
  return { ...cuentas, vinieron: cuentas.ASISTENCIA + cuentas.RETARDO, total };
}
