/*
 * Answers the reports on attendance at the gate and in lessons, worked out from the store at each
 * request. The query gives a class and a period; these select the students, then their days or
 * marks, and what belongs to another class is dropped before a view function counts it. Gate
 * counts and lesson counts are registered through one wrapper each, which fixes the permission and
 * the way of gathering. Exports go through a third, which answers with data or with a spreadsheet
 * built from the same query.
 */
import { setImmediate } from 'node:timers/promises';
import { agrupar } from '../../../src/runtime/agrupar';
import { coincide } from '../../../src/runtime/formato/busqueda';
import type { Area } from '../../area';
import type { Alumno, Dia } from '../../modelo/tipos';
import { sumarDias } from '../../reloj';
import { datos } from '../../respuestas';
import { type DiaEnPuerta, diasEnPuerta } from '../../tienda/asistencia/jornada';
import { type MarcaEnClase, marcasEnClase } from '../../tienda/asistencia/marcas-en-clase';
import { enOrdenDeLista } from '../../tienda/tienda';
import { enviarHoja, type Hoja, seAbre } from '../../vistas/personal/hoja-asistencia';
import {
  type RegistroDeAsistencia,
  registroDeClase,
  registroDePlantel,
  resumirRegistros,
} from '../../vistas/personal/registros-asistencia';
import {
  estadosDeClases,
  generalesDeClases,
  materiasDeClases,
  metodosDeClases,
  profesoresDeClases,
  rankingDeClases,
  tendenciaDeClases,
} from '../../vistas/personal/reportes-clases';
import {
  generalesDePlantel,
  gruposDePlantel,
  llegadasPorFranja,
  metodosDePlantel,
  rankingDePlantel,
  semanaDePlantel,
  tendenciaDePlantel,
} from '../../vistas/personal/reportes-plantel';
import { deLaClasePedida, leerAlumnos, leerDias, textoDe } from '../leer';

type Consulta = Record<string, string | undefined>;

/**
 * A limit of '10' keeps the first ten rows. A missing limit, '0' or a text that is no number
 * becomes undefined, and slice then returns the whole list.
 */
const primeros = <Uno>(lista: Uno[], { limite }: Consulta) => lista.slice(0, Number(limite) || undefined);

/** Rows after which others are answered: a large school's month has hundreds of thousands. */
const DE_UNA_VEZ = 1000;

/**
 * Makes the rows in order, letting the event loop run before rows 0, 1000, 2000 and so on, so 2500
 * rows pause three times. Only the making of rows is split up: the caller has already built the
 * list in one go.
 */
async function enPartes<Uno, Fila>(lista: Uno[], hacerFila: (uno: Uno) => Fila): Promise<Fila[]> {
  const filas: Fila[] = [];
  for (const uno of lista) {
    if (filas.length % DE_UNA_VEZ === 0) await setImmediate();
    filas.push(hacerFila(uno));
  }
  return filas;
}

/** Attendance at the gate and in class, counted and listed for any period. */
export const reportes: Area = ({ ruta, tienda }) => {
  const PLANTEL = 'personal:estadisticas_plantel';
  const CLASES = 'personal:estadisticas_clases';

  const claseDe = ({ idGrado: grado, idGrupo: grupo, idTurno: turno }: Consulta) => ({ grado, grupo, turno });
  /** Lists whom the class asked for had in the days asked for. */
  const alumnosDe = (consulta: Consulta) =>
    enOrdenDeLista(leerAlumnos(tienda, claseDe(consulta), leerDias(tienda, consulta)));
  /** Lists whom it still had on the last of them. */
  const inscritosEn = (consulta: Consulta) =>
    leerAlumnos(tienda, claseDe(consulta), leerDias(tienda, consulta).slice(-1));
  /** Leaves out the days that a student spent in another class. */
  const deSuClase = <Uno extends { alumno: Alumno; fecha: Dia }>(registros: Uno[], consulta: Consulta) => {
    // Each day is judged by the student's class on that date. Someone in A until the 7th and in B
    // from the 8th is listed for both classes, but a report on A keeps only the days up to the
    // 7th.
    const esPedida = deLaClasePedida(claseDe(consulta));
    return registros.filter(({ alumno, fecha }) => esPedida(tienda.situacionEn(alumno, fecha)));
  };
  /** Finds the students of a search. A whole control number means that student alone. */
  const buscados = (consulta: Consulta) => {
    const { busquedaAlumno = '' } = consulta;
    // Searches every class, whatever class the query names. The query's class still counts later,
    // when enPuerta drops the days spent elsewhere.
    const todos = enOrdenDeLista(leerAlumnos(tienda, {}, leerDias(tienda, consulta)));
    // Exact matches are tried first because a number may also occur inside another student's text.
    // Only when there are none does the looser search by name or number apply.
    const suyo = todos.filter(({ Nro_de_Control }) => Nro_de_Control === textoDe(busquedaAlumno));
    return suyo.length
      ? suyo
      : todos.filter((alumno) => coincide(busquedaAlumno, alumno.Nombre_Completo, alumno.Nro_de_Control));
  };
  const enPuerta = (alumnos: Alumno[], consulta: Consulta) =>
    deSuClase(diasEnPuerta(tienda, alumnos, leerDias(tienda, consulta)), consulta);

  // The counting function gets days already narrowed to the class, and the query as a second
  // argument. Functions passed by name below receive that query too, so giving one of them a new
  // second parameter would change what it gets.
  const dePlantel = (camino: string, contar: (dias: DiaEnPuerta[], consulta: Consulta) => unknown) =>
    ruta('GET', camino, PLANTEL, ({ consulta }) => datos(contar(enPuerta(alumnosDe(consulta), consulta), consulta)));
  // Enrolment is passed separately because the days cannot tell it: they also include students who
  // left before the period ended.
  dePlantel('/api/reportes/estadisticas-generales', (dias, consulta) =>
    generalesDePlantel(dias, inscritosEn(consulta)),
  );
  dePlantel('/api/reportes/tendencia-diaria', tendenciaDePlantel);
  dePlantel('/api/reportes/comparativa-grupos', (dias) => gruposDePlantel(tienda, dias));
  dePlantel('/api/reportes/desglose-metodo', metodosDePlantel);
  dePlantel('/api/reportes/distribucion-llegada', llegadasPorFranja);
  dePlantel('/api/reportes/ranking-faltas', (dias, consulta) => primeros(rankingDePlantel(tienda, dias), consulta));
  dePlantel('/api/reportes/tendencias-semanal', semanaDePlantel);

  /** Lists the marks of the class asked for. Who left it on the first day began that day there. */
  const enClase = (consulta: Consulta) => {
    const dias = leerDias(tienda, consulta);
    // Slicing instead of taking the first day gives an empty list when the period is empty. For a
    // period from 2026-10-01 the eve is 2026-09-30.
    const vispera = dias.slice(0, 1).map((dia) => sumarDias(dia, -1));
    // The eve only widens the choice of students. The marks below are still gathered for the
    // period's own days.
    const alumnos = enOrdenDeLista(leerAlumnos(tienda, claseDe(consulta), [...vispera, ...dias]));
    const esPedida = deLaClasePedida(claseDe(consulta));
    // Judged by the assignment of the lesson, not by the student's class on that date as at the
    // gate. This also removes the lessons that the students listed had with another class.
    return marcasEnClase(tienda, alumnos, dias).filter(({ horario }) => esPedida(tienda.asignacionDe(horario)));
  };
  // The lesson counterpart of dePlantel: the same shape, but with marks in place of days and its
  // own permission.
  const deClases = (camino: string, contar: (marcas: MarcaEnClase[], consulta: Consulta) => unknown) =>
    ruta('GET', camino, CLASES, ({ consulta }) => datos(contar(enClase(consulta), consulta)));
  deClases('/api/reportes/clases/estadisticas-generales', generalesDeClases);
  deClases('/api/reportes/clases/tendencia-diaria', tendenciaDeClases);
  deClases('/api/reportes/clases/ranking-inasistencias', (marcas, consulta) =>
    primeros(rankingDeClases(tienda, marcas), consulta),
  );
  deClases('/api/reportes/clases/comparativa-materias', (marcas) => materiasDeClases(tienda, marcas));
  deClases('/api/reportes/clases/desglose-metodo', (marcas) => metodosDeClases(tienda, marcas));
  deClases('/api/reportes/clases/asistencia-por-profesor', (marcas) => profesoresDeClases(tienda, marcas));
  deClases('/api/reportes/clases/distribucion-estados', estadosDeClases);

  // One row for each day at the gate, used for the sheets and also as the input of the summaries
  // below.
  const registros = (alumnos: Alumno[], consulta: Consulta) =>
    enPuerta(alumnos, consulta).map((dia) => registroDePlantel(tienda, dia));

  /** Readers of each report. A student's record counts his rows. */
  const LECTORES = { clases: CLASES, alumno: [PLANTEL, 'personal:alumnos'], grupo: PLANTEL, general: PLANTEL } as const;
  /** Serves a report: scripts get the data, and whoever opens or downloads the address gets a spreadsheet. */
  const exportar = (
    camino: string,
    hoja: Hoja,
    reunir: (consulta: Consulta) => RegistroDeAsistencia[] | Promise<RegistroDeAsistencia[]>,
    contestar: (consulta: Consulta) => unknown = reunir,
  ) =>
    ruta('GET', camino, LECTORES[hoja], async (peticion) =>
      seAbre(peticion)
        ? enviarHoja(tienda, peticion, hoja, await reunir(peticion.consulta))
        : datos(await contestar(peticion.consulta)),
    );
  const deAlumnos = (consulta: Consulta) => registros(buscados(consulta), consulta);
  const deGrupos = (consulta: Consulta) => registros(alumnosDe(consulta), consulta);

  // This export and the one for a classroom gather the same rows; they differ in the kind of
  // sheet.
  exportar('/api/reportes/datos-exportacion-general', 'general', deGrupos);
  exportar('/api/reportes/datos-exportacion-alumno', 'alumno', deAlumnos);
  exportar('/api/reportes/datos-exportacion-aula', 'grupo', deGrupos);
  // Lessons give far more rows than days do, so this export alone makes them in parts.
  exportar('/api/reportes/clases/datos-exportacion', 'clases', (consulta) =>
    enPartes(enClase(consulta), (marca) => registroDeClase(tienda, marca)),
  );
  // The spreadsheet lists day by day, while scripts get one summary per student. Starting from the
  // students and not from their rows keeps in the answer someone who has no days in the period.
  exportar('/api/reportes/estadisticas-alumno', 'alumno', deAlumnos, (consulta) =>
    buscados(consulta).map((alumno) => ({
      Nombre_Completo: alumno.Nombre_Completo,
      Nro_de_Control: alumno.Nro_de_Control,
      ...resumirRegistros(registros([alumno], consulta)),
    })),
  );
  // The shift is part of the key, so the morning and evening groups of one letter stay apart. All
  // rows of a group share these three values, which is why the first row can supply them. A class
  // without rows does not appear.
  exportar('/api/reportes/estadisticas-aula', 'grupo', deGrupos, (consulta) =>
    agrupar(deGrupos(consulta), ({ Grado, Grupo, Turno }) => [Grado, Grupo, Turno].join()).map(([, suyos]) => ({
      NomGrado: suyos[0]?.Grado,
      Grupo: suyos[0]?.Grupo,
      Turno: suyos[0]?.Turno,
      ...resumirRegistros(suyos),
    })),
  );
};
