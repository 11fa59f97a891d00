import type { EstadoMarca } from '../../modelo/asistencia';
import type { Asignacion, HorarioClase, Periodo } from '../../modelo/horarios';
import { type Alumno, claveDeClase, type Dia } from '../../modelo/tipos';
import { diaSemana, sumarDias } from '../../reloj';
import { esDeLaCarga } from '../calificaciones';
import { primeroPrevisto } from '../periodos';
import { mismaClase, type Tienda } from '../tienda';
import { leccionDada, leerLista } from './asistencia';
import { clasesEntre } from './marcas-en-clase';

/** A student's attendance in a subject. */
export interface Resumen {
  /** Lessons that the subject has in the whole period. */
  previstas: number;
  clases: number;
  asistencias: number;
  retardos: number;
  faltas: number;
  justificadas: number;
  /** Absences in a row up to the last lesson. */
  seguidas: number;
}

export const SIN_CLASES: Readonly<Resumen> = {
  previstas: 0,
  clases: 0,
  asistencias: 0,
  retardos: 0,
  faltas: 0,
  justificadas: 0,
  seguidas: 0,
};

export function sumarResumenes(resumenes: readonly Resumen[]): Resumen {
  const total: Resumen = { ...SIN_CLASES };
  for (const resumen of resumenes)
    for (const cuenta of Object.keys(total) as (keyof Resumen)[]) total[cuenta] += resumen[cuenta];
  return total;
}

/** Leaves each subject of a class once. */
const sinRepetir = (asignaciones: Asignacion[]): Asignacion[] =>
  asignaciones.filter((una, lugar) => lugar === asignaciones.findIndex((otra) => esDeLaCarga(una, otra)));

/** Lists what a student's classes have been taught, also those that he had before. */
export function asignacionesDelAlumno(tienda: Tienda, alumno: Alumno): Asignacion[] {
  const situaciones = tienda.situacionesEntre(alumno, '', tienda.reloj.hoy());
  return [...tienda.asignaciones.values()].filter((una) => situaciones.some((suya) => mismaClase(suya, una)));
}

/** Sums up how a student has attended what these assignments give, each subject of a class once. */
export const resumenDe = (tienda: Tienda, { Id_Alumnado }: Alumno, asignaciones: Asignacion[]): Resumen =>
  sumarResumenes(sinRepetir(asignaciones).flatMap((una) => resumenMateria(tienda, una).get(Id_Alumnado) ?? []));

/**
 * Reads how these students of a class have attended the subject of an assignment in the active period, also in the class that
 * they had before. Absences in a row are those in this one.
 */
export function leerResumenes(tienda: Tienda, asignacion: Asignacion, alumnos: Alumno[]): (alumno: Alumno) => Resumen {
  const { Fecha_Inicio } = tramoQueCuenta(tienda);
  const hoy = tienda.reloj.hoy();
  const clases = new Set(alumnos.flatMap((alumno) => clasesEntre(tienda, alumno, Fecha_Inicio, hoy)));
  const deLaMateria = [...tienda.asignaciones.values()].filter(
    (una) => una.Id_Materia === asignacion.Id_Materia && clases.has(claveDeClase(una)),
  );
  const porClase = sinRepetir([asignacion, ...deLaMateria]).map((una) => resumenMateria(tienda, una));
  return ({ Id_Alumnado }) => {
    const suyos = porClase.map((resumenes) => resumenes.get(Id_Alumnado) ?? SIN_CLASES);
    return { ...sumarResumenes(suyos), seguidas: suyos[0]?.seguidas ?? 0 };
  };
}

/**
 * Counts how each student has attended the subject of an assignment in the active period while he was in the class, whoever
 * gave it: last year's assignment may have gone on for weeks.
 */
export function resumenMateria(tienda: Tienda, asignacion: Asignacion): Map<number, Resumen> {
  const { previstas, listas } = leccionesDe(tienda, asignacion);
  const [desde = tienda.reloj.hoy(), hasta = desde] = [previstas[0]?.fecha, previstas.at(-1)?.fecha];
  const inscritos = [...tienda.alumnos.values()].filter((alumno) =>
    clasesEntre(tienda, alumno, desde, hasta).includes(claveDeClase(asignacion)),
  );
  return new Map(
    inscritos.map((alumno) => {
      const suyas = previstas.filter(({ horario, fecha }) => tienda.leTocaba(horario, fecha, alumno));
      const resumen: Resumen = { ...SIN_CLASES, previstas: suyas.length };
      for (const leer of listas) contar(resumen, leer(alumno));
      return [alumno.Id_Alumnado, resumen] as const;
    }),
  );
}

function contar(resumen: Resumen, estado: EstadoMarca | null) {
  if (!estado) return;
  resumen.clases++;
  if (estado === 'AUSENTE') resumen.faltas++;
  else if (estado === 'RETARDO') resumen.retardos++;
  else if (estado === 'JUSTIFICADO') resumen.justificadas++;
  else resumen.asistencias++;
  resumen.seguidas = estado === 'AUSENTE' ? resumen.seguidas + 1 : 0;
}

/**
 * Gives the days that count: the active period's. Until a school year has its first one, it begins with that year and takes as
 * long as each of those that are planned.
 */
function tramoQueCuenta(tienda: Tienda): Pick<Periodo, 'Fecha_Inicio' | 'Fecha_Fin'> {
  const hoy = tienda.reloj.hoy();
  const periodo = tienda.periodoActivo() ?? { Fecha_Inicio: hoy, Fecha_Fin: hoy };
  const [ciclo] = tienda.ciclosEn(hoy);
  return !ciclo || periodo.Fecha_Inicio >= ciclo.Fecha_Inicio ? periodo : primeroPrevisto(ciclo);
}

/** Gives the subject's lessons in these days, and the rolls up to now, the oldest first. */
function leccionesDe(tienda: Tienda, asignacion: Asignacion) {
  const suyos = [...tienda.horariosClase.values()].filter((uno) => esDeLaCarga(tienda.asignacionDe(uno), asignacion));
  const hoy = tienda.reloj.hoy();
  const { Fecha_Inicio, Fecha_Fin } = tramoQueCuenta(tienda);
  const listas: ReturnType<typeof leerLista>[] = [];
  const previstas: { horario: HorarioClase; fecha: Dia }[] = [];
  for (let fecha = Fecha_Inicio; fecha <= Fecha_Fin || fecha <= hoy; fecha = sumarDias(fecha, 1)) {
    const semana = diaSemana(fecha);
    for (const horario of suyos) {
      if (horario.Dia_Semana !== semana) continue;
      if (tienda.esLectivo(horario, fecha)) previstas.push({ horario, fecha });
      if (leccionDada(tienda, horario, fecha)) listas.push(leerLista(tienda, horario, fecha));
    }
  }
  return { previstas, listas };
}

/** Gives attendance in per cent; who has had no class yet has missed none. */
export const porcentajeDe = ({ clases, faltas }: Resumen) =>
  clases ? Math.round((100 * (clases - faltas)) / clases) : 100;

/** The part of a subject's lessons that a student may miss. Who misses more fails it. */
const PARTE_PERMITIDA = 0.2;

/** The part of those absences at which teachers are warned. */
const SE_AVISA = 0.5;

/** Tells how a student stands against the rule that asks for 80 % of attendance. */
export function margenDeFaltas({ previstas, faltas }: Resumen) {
  const permitidas = Math.floor(PARTE_PERMITIDA * previstas);
  return {
    restantes: Math.max(0, permitidas - faltas),
    enRiesgo: faltas > 0 && faltas >= SE_AVISA * permitidas,
    reprobado: faltas > permitidas,
  };
}
