import { agrupar } from '../../src/runtime/agrupar';
import { redondear } from '../../src/runtime/formato/redondear';
import { promediar } from '../agrupar';
import { huella, suerte } from '../azar';
import type { Actividad, Calificacion } from '../modelo/calificaciones';
import type { Asignacion, Materia, Periodo } from '../modelo/horarios';
import type { Alumno, Clase, Dia, Situacion } from '../modelo/tipos';
import { captura, esAnterior } from './asistencia/capturas';
import { type Conducta, conductaDe } from './asistencia/conducta';
import { avisarFamilia, retirarAvisos } from './avisos/avisos';
import { mitadDe, type Tramo } from './periodos';
import { esLaNombrada } from './personas/tutorias';
import { enOrdenDeLista, mismaClase, type Tienda } from './tienda';

/** The grade around which a student's own lie. */
const NIVEL: Record<Conducta, number> = {
  puntual: 9,
  regular: 8,
  irregular: 6.9,
  ausente: 5.6,
  evasivo: 5.9,
  tardio: 7.6,
  sinChecar: 8.6,
};

export const claveCalificacion = (una: Pick<Calificacion, 'Id_Alumnado' | 'Id_Materia' | 'Id_Periodo'>) =>
  `${una.Id_Alumnado}/${una.Id_Materia}/${una.Id_Periodo}`;

export const claveDeNota = (idActividad: number, idAlumnado: number): string => `${idActividad}/${idAlumnado}`;

/**
 * Gives the days that say in which class a student is graded in a period: where he came after it, what he has had of
 * its year.
 */
function diasQueCuentan(tienda: Tienda, { Id_Alumnado }: Alumno, periodo: Periodo): Tramo {
  const inscrito = tienda.inscripciones.get(Id_Alumnado) ?? '';
  const { Fecha_Fin = '' } = tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === periodo.Id_Ciclo) ?? {};
  return periodo.Fecha_Fin < inscrito && inscrito <= Fecha_Fin ? { Fecha_Inicio: inscrito, Fecha_Fin } : periodo;
}

/**
 * Gives the class in which a student is graded in a period: his last one there, in the grade that he was in until then.
 * Schools promote their groups, and let the oldest go, before the last period is over. Who was elsewhere on that day by
 * mistake, and came back to his class of halfway, is graded there. Who came after halfway and has left is in no class.
 */
export function claseCalificada(tienda: Tienda, alumno: Alumno, periodo: Periodo): Situacion {
  if (!tienda.situacionesAnteriores.has(alumno.Id_Alumnado)) return alumno;
  const tramo = diasQueCuentan(tienda, alumno, periodo);
  const { Fecha_Inicio, Fecha_Fin } = tramo;
  const [inicio, mitad, final] = [
    tienda.situacionEn(alumno, Fecha_Inicio),
    tienda.situacionEn(alumno, mitadDe(tramo)),
    tienda.situacionEn(alumno, Fecha_Fin),
  ];
  const deVuelta = tienda
    .situacionesEntre(alumno, Fecha_Fin, '9999')
    .find((una) => una.Estado_Alu === 'Activo' && mismaClase(una, mitad));
  const sigue = final.Estado_Alu === 'Activo' && [inicio.Id_Grado, mitad.Id_Grado].includes(final.Id_Grado);
  const estuvoDePaso =
    final.Estado_Alu !== 'Activo' && mitadDe(tramo) < (tienda.inscripciones.get(alumno.Id_Alumnado) ?? '');
  return deVuelta ?? (sigue || estuvoDePaso ? final : mitad);
}

/** Lists the students whom a class has to be graded in a period, in the order of its list. */
export const calificadosDe = (tienda: Tienda, clase: Clase, periodo: Periodo): Alumno[] =>
  enOrdenDeLista(
    [...tienda.alumnos.values()].filter((alumno) => {
      const suya = claseCalificada(tienda, alumno, periodo);
      return suya.Estado_Alu === 'Activo' && mismaClase(suya, clase);
    }),
  );

type MateriaDeClase = Clase & Pick<Asignacion, 'Id_Materia'>;

/** Tells whether graded work, or another assignment, is of the subject and the class that an assignment names. */
export const esDeLaCarga = (una: MateriaDeClase, asignacion: MateriaDeClase): boolean =>
  una.Id_Materia === asignacion.Id_Materia && mismaClase(una, asignacion);

/**
 * Lists what a teacher had on that day and has given to a colleague, at the earliest on it: he may be in the middle of
 * grading.
 */
export const entregadas = (tienda: Tienda, idProfesor: string, fecha = tienda.reloj.hoy()): Asignacion[] =>
  [...tienda.asignaciones.values()].filter((una) => una.Activo && tienda.laDaba(una, idProfesor, fecha));

/**
 * Tells whether the class of an activity was a teacher's for some of its period. What he wrote then may still be on his
 * phone.
 */
export function tuvoSuClase(tienda: Tienda, idProfesor: string, actividad: Actividad): boolean {
  const { Fecha_Inicio = '' } = tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === actividad.Id_Periodo) ?? {};
  return [...tienda.asignaciones.values()].some(
    (una) =>
      esDeLaCarga(actividad, una) &&
      una.Anteriores?.some(({ Id_Profesor, hasta }) => Id_Profesor === idProfesor && Fecha_Inicio <= hasta),
  );
}

/** Tells whether a class that nobody gives a subject any more has graded work of it in a period. */
const dejoTrabajos = (tienda: Tienda, una: Asignacion, { Id_Periodo }: Periodo): boolean =>
  [...tienda.actividades.values()].some((cada) => cada.Id_Periodo === Id_Periodo && esDeLaCarga(cada, una)) &&
  ![...tienda.asignaciones.values()].some(
    (otra) => otra.Activo && otra.Periodo_Escolar === una.Periodo_Escolar && esDeLaCarga(otra, una),
  );

/**
 * Lists the classes that a teacher grades in a period: what was his halfway through it, or is now, and what he has
 * given to a colleague since the period ended, or since the day of the period on which he wrote the grade; and what he
 * gave last, where its graded work would be out of reach. An assignment of another cycle counts only where that
 * period's own is gone, as one does that was carried over into the new year.
 */
export function cargasCalificadas(
  tienda: Tienda,
  idProfesor: string,
  periodo: Periodo,
  escrita = tienda.reloj.hoy(),
): Asignacion[] {
  const delCiclo = [...tienda.asignaciones.values()].filter((una) => una.Periodo_Escolar === periodo.Id_Ciclo);
  const laSuya = (una: Asignacion) => delCiclo.find((otra) => esDeLaCarga(otra, una));
  return [
    ...tienda.asignacionesDe(idProfesor, mitadDe(periodo)),
    ...tienda.asignacionesDe(idProfesor, periodo.Fecha_Inicio).filter((una) => dejoTrabajos(tienda, una, periodo)),
    ...entregadas(tienda, idProfesor, periodo.Fecha_Fin),
    ...(escrita < periodo.Fecha_Inicio ? [] : entregadas(tienda, idProfesor, escrita)),
  ].filter((una) => una.Periodo_Escolar === periodo.Id_Ciclo || !laSuya(una));
}

/** Tells whether a teacher grades the class of an activity in its period: then the activity is his, whoever wrote it. */
export function laCalifica(tienda: Tienda, idProfesor: string, actividad: Actividad): boolean {
  const periodo = tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === actividad.Id_Periodo);
  const suyas = periodo ? cargasCalificadas(tienda, idProfesor, periodo) : [];
  return suyas.some((una) => esDeLaCarga(actividad, una));
}

/** A class as teachers' pages name it. */
interface ClaseNombrada {
  idMateria: string;
  idGrado?: string;
  idGrupo: string;
}

export function alumnosPorCalificar(
  tienda: Tienda,
  idProfesor: string,
  periodo: Periodo,
  { idMateria, idGrado, idGrupo }: ClaseNombrada,
  escrita?: Dia,
): Alumno[] {
  const suyas = cargasCalificadas(tienda, idProfesor, periodo, escrita).filter(
    (una) => una.Id_Materia === idMateria && esLaNombrada(una, idGrupo) && (!idGrado || una.Id_Grado === idGrado),
  );
  return [...new Set(suyas.flatMap((una) => calificadosDe(tienda, una, periodo)))];
}

/** Works out a grade of a period that was over when this school was laid out: such a past is not stored. */
function calificacionPasada(tienda: Tienda, alumno: Alumno, idMateria: string, periodo: Periodo) {
  const { Id_Alumnado } = alumno;
  if (periodo.Fecha_Fin >= tienda.diaDeSiembra || tienda.inscripciones.has(Id_Alumnado)) return null;
  if (claseCalificada(tienda, alumno, periodo).Id_Grado !== tienda.materias.get(idMateria)?.Id_Grado) return null;
  const azar = suerte(tienda.azar, Id_Alumnado, huella(idMateria), periodo.Id_Periodo);
  const nivel = NIVEL[conductaDe(tienda, Id_Alumnado)] + (azar - 0.5) * 2.4;
  return Math.round(Math.min(10, Math.max(5, nivel)) * 10) / 10;
}

const buscar = (tienda: Tienda, { Id_Alumnado }: Alumno, Id_Materia: string, { Id_Periodo }: Periodo) =>
  tienda.calificaciones.get(claveCalificacion({ Id_Alumnado, Id_Materia, Id_Periodo }));

/** Gives the final grade as its teacher sees it, published or not. */
export function capturadaDe(tienda: Tienda, alumno: Alumno, idMateria: string, periodo: Periodo) {
  const capturada = buscar(tienda, alumno, idMateria, periodo);
  return {
    calificacion: capturada?.Calificacion_Final ?? calificacionPasada(tienda, alumno, idMateria, periodo),
    observaciones: capturada?.Observaciones || null,
  };
}

/** Counts the grades of a period: one for each student and subject. */
export function contarCalificaciones(tienda: Tienda, periodo: Periodo): number {
  const materias = new Map(agrupar([...tienda.materias.values()], ({ Id_Grado }) => Id_Grado));
  const notas = [...tienda.alumnos.values()].flatMap((alumno) =>
    (materias.get(claseCalificada(tienda, alumno, periodo).Id_Grado ?? '') ?? []).map(
      ({ Id_Materia }) => capturadaDe(tienda, alumno, Id_Materia, periodo).calificacion,
    ),
  );
  return notas.filter((nota) => nota !== null).length;
}

/**
 * Gives what students see of a captured grade. A correction takes the old one's place when it is published, not before.
 */
export function enBoletaDe({ consolidada, enBoleta, Calificacion_Final, Observaciones }: Calificacion) {
  return consolidada ? { Calificacion_Final, Observaciones } : enBoleta;
}

/** Gives the final grade as students see it, 0 to 10: what a teacher has consolidated, else that of a past period. */
function publicadaDe(tienda: Tienda, alumno: Alumno, { Id_Materia }: Materia, periodo: Periodo) {
  const capturada = buscar(tienda, alumno, Id_Materia, periodo);
  const publicada = capturada && enBoletaDe(capturada);
  return publicada
    ? { calificacion: publicada.Calificacion_Final, observaciones: publicada.Observaciones || null }
    : { calificacion: calificacionPasada(tienda, alumno, Id_Materia, periodo), observaciones: null };
}

/** Gives a student's grade for the year: the mean of the cycle's periods that have one. */
export function calificacionAnual(tienda: Tienda, alumno: Alumno, materia: Materia, idCiclo: string): number | null {
  const notas = tienda.periodos
    .filter(({ Id_Ciclo }) => Id_Ciclo === idCiclo)
    .flatMap((periodo) => publicadaDe(tienda, alumno, materia, periodo).calificacion ?? []);
  const promedio = promediar(notas);
  return promedio && redondear(promedio);
}

/**
 * Makes the grades of these students visible to them and their guardians, as far as they were captured when that was
 * asked for, and tells them of what is new, in place of the grade that it corrects.
 */
export function publicarNotas(
  tienda: Tienda,
  alumnos: Alumno[],
  Id_Materia: string,
  Id_Periodo: number,
  pedida = captura(tienda),
): void {
  const materia = tienda.materiaDe(Id_Materia);
  const periodo = tienda.periodos.find((uno) => uno.Id_Periodo === Id_Periodo)?.Nombre;
  for (const alumno of alumnos) {
    const { Id_Alumnado } = alumno;
    const calificacion = tienda.calificaciones.get(claveCalificacion({ Id_Alumnado, Id_Materia, Id_Periodo }));
    if (!calificacion || calificacion.consolidada) continue;
    if (Object.values(calificacion.capturas ?? {}).some((una) => una && esAnterior(pedida, una))) continue;
    const contar = (nota: number) => `${alumno.Nombre_Completo} tiene ${nota.toFixed(1)} en ${materia}, ${periodo}.`;
    const { enBoleta, Calificacion_Final } = calificacion;
    const corregida = enBoleta && contar(enBoleta.Calificacion_Final);
    retirarAvisos(tienda, (uno) => uno.Id_Alumnado === Id_Alumnado && uno.Mensaje === corregida);
    calificacion.consolidada = true;
    avisarFamilia(tienda, Id_Alumnado, {
      Tipo: 'CALIFICACION_PUBLICADA',
      Titulo: corregida ? 'Calificación corregida' : 'Calificación publicada',
      Mensaje: contar(Calificacion_Final),
      Origen_Rol: 'PROFESOR',
    });
  }
}

/** Lists a student's grades of all cycles, subject by subject, with the class in which he got them. */
export function trayectoriaDe(tienda: Tienda, alumno: Alumno) {
  const cursados = tienda.periodos.map((periodo) => ({ periodo, clase: claseCalificada(tienda, alumno, periodo) }));
  return [...tienda.materias.values()].flatMap((materia) =>
    cursados.flatMap(({ periodo, clase }) => {
      if (clase.Id_Grado !== materia.Id_Grado) return [];
      const { calificacion, observaciones } = publicadaDe(tienda, alumno, materia, periodo);
      return calificacion === null ? [] : [{ materia, periodo, clase, calificacion, observaciones }];
    }),
  );
}

/** Lists a student's grades of the cycle or, before its first ones, of the last that has any. */
export function boletaDe(tienda: Tienda, alumno: Alumno) {
  const trayectoria = trayectoriaDe(tienda, alumno);
  const [ultimo] = trayectoria
    .map(({ periodo }) => periodo)
    .sort((uno, otro) => otro.Fecha_Inicio.localeCompare(uno.Fecha_Inicio));
  return trayectoria.filter(({ periodo }) => periodo.Id_Ciclo === ultimo?.Id_Ciclo);
}
