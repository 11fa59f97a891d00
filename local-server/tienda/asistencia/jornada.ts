import { MARGEN_DE_SALIDA } from '../../../src/runtime/margen-de-salida';
import type { Acceso } from '../../modelo/asistencia';
import type { HorarioPlantel } from '../../modelo/horarios';
import { type Alumno, type Clase, type Dia, dejoLaEscuela, type Hora } from '../../modelo/tipos';
import { recordar } from '../../recordar';
import { dia, hora, horaDe, minutosDe } from '../../reloj';
import { seCapturaron } from '../horarios/horas-en-puerta';
import type { Tienda } from '../tienda';
import { accesoDe, marcaDe } from './asistencia';
import { pasoPorLaPuerta, ultimaPalabra } from './hechos';
import { justificarDia } from './justificaciones';
import {
  faltoSegunSusClases,
  leerDiaEnClase,
  leerFaltasSinMarca,
  loTuvo,
  vinoDeTodosModos,
  vinoSegunSusClases,
} from './marcas-en-clase';
import { tienePasado } from './pasado-simulado';

/**
 * A student's school day at the gate. `PENDIENTE` is that of who may still come on time, a day whose record was
 * deleted or of which nobody can tell, and the days up to the enrolment.
 */
export type Jornada = Acceso['Edo_de_asistencia'] | 'PENDIENTE';

export interface JornadaConRegistro {
  estado: Jornada;
  acceso: Acceso | null;
}

/** Tells whether at least half of a class passed the gate that day. Else it had no network, or nobody uses it. */
export function servioLaPuerta(tienda: Tienda, clase: Clase, fecha: Dia): boolean {
  const suyos = [...tienda.alumnos.values()].filter((uno) => tienda.estabaEn(clase, fecha, uno));
  const pasaron = suyos.filter((uno) => pasoPorLaPuerta(accesoDe(tienda, uno, fecha)));
  return pasaron.length >= Math.max(1, suyos.length / 2);
}

/** Minutes into a school day by which most first rolls have been taken: who came without a credential sits there. */
const PRIMERA_LISTA = 20;

/** Gives the hour from which on a student is missing who has not come. */
export const horaDeFalta = ({ Hra_Entrada, Tolerancia }: HorarioPlantel): Hora =>
  horaDe(minutosDe(Hra_Entrada) + Math.max(Tolerancia + 1, PRIMERA_LISTA));

/** Tells whether a student may still come on time today, or sit in his first class. */
export function puedeLlegar(tienda: Tienda, alumno: Alumno): boolean {
  const plantel = tienda.plantelDelDia(alumno, tienda.reloj.hoy());
  return plantel !== undefined && hora(tienda.reloj.ahora()) < horaDeFalta(plantel);
}

const horaDeSalir = ({ Hra_Salida }: HorarioPlantel): Hora => horaDe(minutosDe(Hra_Salida) - MARGEN_DE_SALIDA);

/**
 * Tells whether a student's school day had ended by an hour, also because it was called off. Lessons don't end it: some may be missing on
 * the timetable.
 */
export function terminoSuJornada(tienda: Tienda, alumno: Alumno, ahora: Date, cuando = hora(ahora)): boolean {
  const plantel = tienda.plantelDeLaManana(alumno, dia(ahora));
  if (!plantel) return false;
  const sigue = tienda.plantelDelDia(alumno, dia(ahora), cuando);
  return !sigue || (seCapturaron(sigue) && horaDeSalir(sigue) <= cuando);
}

/**
 * Reads a school day: how it went for each student, with his record. Whom the gate has missed may have been in class; where it
 * misses most of a class, only a teacher can tell who is absent. Days to come have none, days off only that of who had come by then.
 */
export function leerJornadas(tienda: Tienda, fecha: Dia): (alumno: Alumno) => JornadaConRegistro | undefined {
  // Most days need none of these.
  const marcasEn = recordar((dia: Dia) => leerDiaEnClase(tienda, dia));
  const sinMarcaEn = recordar((dia: Dia) => leerFaltasSinMarca(tienda, dia));
  const sirvio = recordar((plantel: HorarioPlantel) => servioLaPuerta(tienda, plantel, fecha));

  /**
   * Tells whether a student had this shift when its day began. Who had been moved out of it by then, or has come to the school since, was
   * to be there at no hour.
   */
  function loEsperaban(alumno: Alumno, { Hra_Entrada, Id_Turno }: HorarioPlantel): boolean {
    const situacion = tienda.situacionEn(alumno, fecha, Hra_Entrada);
    return situacion.Id_Turno === Id_Turno && !dejoLaEscuela(situacion);
  }

  /** Lists a student's marks in the lessons that began after the office had last spoken of him. */
  function marcasDespues(alumno: Alumno) {
    const { momento = '' } = ultimaPalabra(tienda, alumno, fecha) ?? {};
    return marcasEn(fecha)(alumno).filter(({ horario }) => momento < `${fecha}T${horario.Hora_Inicio}`);
  }

  /** Tells how the day went for somebody whom neither gate nor office has seen, or whose record was deleted. */
  function segunSusClases(alumno: Alumno, plantel: HorarioPlantel): Jornada {
    if (!tienePasado(tienda, alumno, fecha)) return 'PENDIENTE';
    const loTuvieron = vinoSegunSusClases(marcasDespues(alumno));
    if (loTuvieron) return 'ASISTENCIA';
    if (!loEsperaban(alumno, plantel) || (fecha === tienda.reloj.hoy() && puedeLlegar(tienda, alumno)))
      return 'PENDIENTE';
    if (loTuvieron === false) return 'FALTA';
    if (ultimaPalabra(tienda, alumno, fecha)?.tipo === 'BORRADO') return 'PENDIENTE';
    return sirvio(plantel) || sinMarcaEn(fecha)(plantel).has(alumno) ? 'FALTA' : 'PENDIENTE';
  }

  /** Gives the hour since which a student was there who has read a class's code: earlier lessons may have had him by hand. */
  function desdeCuando(alumno: Alumno, { Hora_ingreso }: Acceso): Hora | null {
    const primera = marcasEn(fecha)(alumno).find(loTuvo);
    const enClase = primera && marcaDe(tienda, primera.horario, fecha, alumno)?.hora;
    return enClase && Hora_ingreso && enClase < Hora_ingreso ? enClase : Hora_ingreso;
  }

  /**
   * Corrects the record of who came late by his lessons until then: he was there before the gate saw him, or has missed the day and only
   * hands in a paper after school.
   */
  function corregirRetardo(alumno: Alumno, plantel: HorarioPlantel, acceso: Acceso | null): Acceso | null {
    if (acceso?.Edo_de_asistencia !== 'RETARDO' || !acceso.Hora_ingreso) return acceso;
    const marcas = marcasEn(fecha)(alumno, acceso.Hora_ingreso);
    if (vinoSegunSusClases(marcas)) return { ...acceso, Edo_de_asistencia: 'ASISTENCIA', Retrasos: 0 };
    if (acceso.Hora_ingreso < horaDeSalir(plantel) || !faltoSegunSusClases(marcas)) return acceso;
    return justificarDia(tienda, alumno, fecha, { ...acceso, Edo_de_asistencia: 'FALTA', Retrasos: 0 });
  }

  function leer(alumno: Alumno, plantel: HorarioPlantel): JornadaConRegistro {
    const acceso = corregirRetardo(alumno, plantel, accesoDe(tienda, alumno, fecha));
    if (!acceso) return { estado: segunSusClases(alumno, plantel), acceso };
    const { Edo_de_asistencia: estado, llegada } = acceso;
    if (llegada === 'CLASE') return { estado, acceso: { ...acceso, Hora_ingreso: desdeCuando(alumno, acceso) } };
    const falto = estado === 'FALTA' || estado === 'JUSTIFICADO';
    return { estado: falto && vinoDeTodosModos(marcasDespues(alumno)) ? 'ASISTENCIA' : estado, acceso };
  }

  return (alumno) => {
    const plantel = tienda.plantelPrevisto(alumno, fecha);
    const jornada = plantel && fecha <= tienda.reloj.hoy() ? leer(alumno, plantel) : undefined;
    return jornada && (vino(jornada) || tienda.plantelDelDia(alumno, fecha)) ? jornada : undefined;
  };
}

/** Gives how a school day went for one student. */
export const jornadaDe = (tienda: Tienda, alumno: Alumno, fecha: Dia): JornadaConRegistro | undefined =>
  leerJornadas(tienda, fecha)(alumno);

/** Reads a day's records at the gate, by which nobody is late whom his classes had before. */
export function leerAccesos(tienda: Tienda, fecha: Dia): (alumno: Alumno) => Acceso | null {
  const leer = leerJornadas(tienda, fecha);
  return (alumno) => leer(alumno)?.acceso ?? accesoDe(tienda, alumno, fecha);
}

/** A school day that is decided. Whoever may still come on time has none yet. */
export interface DiaEnPuerta {
  alumno: Alumno;
  fecha: Dia;
  estado: Acceso['Edo_de_asistencia'];
  acceso: Acceso | null;
}

/** Tells whether the student came. Who is excused neither came nor missed the day. */
export const vino = ({ estado }: Pick<JornadaConRegistro, 'estado'>) => estado === 'ASISTENCIA' || estado === 'RETARDO';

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
