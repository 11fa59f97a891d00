// Attendance reports: of a class over some days, and of one class as it was held.
import { leerAlumno } from '../../../runtime/datos/alumno';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, listaDe, numero, type Registro, siNo, texto, unoDe } from '../../../runtime/registro';

/** Reads a part of a report. Fails where it is missing: without it the report would tell less than the truth. */
function parteDe<Dato>(valor: unknown, leer: (crudo: Registro) => Dato): Dato[] {
  if (!esLista(valor)) throw new TypeError('Al reporte le falta una parte.');
  return listaDe(valor, leer);
}

/** Reads a student's counts, which the server writes with a capital. */
const leerCuentas = (crudo: Registro) => ({
  presentes: numero(crudo, 'presentes', 'Presentes') ?? 0,
  ausentes: numero(crudo, 'ausentes', 'Ausentes') ?? 0,
  retardos: numero(crudo, 'retardos', 'Retardos') ?? 0,
  justificados: numero(crudo, 'justificados', 'Justificados') ?? 0,
});

export type Cuentas = ReturnType<typeof leerCuentas>;

const leerReporte = (crudo: Registro) => ({
  totales: unoDe(crudo.estadisticas, leerCuentas),
  dias: parteDe(crudo.tendencia, (dia) => ({
    fecha: texto(dia, 'fecha'),
    porcentaje: numero(dia, 'porcentaje_asistencia'),
  })),
  alumnos: parteDe(crudo.alumnos, (alumno) => ({
    ...leerAlumno(alumno),
    porcentaje: numero(alumno, 'Porcentaje') ?? 0,
    ...leerCuentas(alumno),
  })),
});

export type DatosDelReporte = ReturnType<typeof leerReporte>;
export type AlumnoDelReporte = DatosDelReporte['alumnos'][number];

/** Asks for a class's report between two days, `YYYY-MM-DD`. */
export const pedirReporte = (idClase: string, desde: string, hasta: string): Promise<DatosDelReporte> =>
  pedir(`/api/profesor-asistencia/reporte/${encodeURIComponent(idClase)}`, {
    filtros: { fecha_inicio: desde, fecha_fin: hasta },
    leer: ({ data }) => unoDe(data, leerReporte),
  });

const leerSesion = (crudo: Registro) => ({
  clase: unoDe(crudo.clase, (clase) => ({
    materia: texto(clase, 'materia'),
    grupo: texto(clase, 'grupo'),
    profesor: texto(clase, 'profesor'),
    fecha: texto(clase, 'fecha'),
    horaInicio: formatearHoraCorta(texto(clase, 'horaInicio')),
    horaFin: formatearHoraCorta(texto(clase, 'horaFin')),
    aula: texto(clase, 'aula'),
  })),
  resumen: unoDe(crudo.resumen, (resumen) => ({
    total: numero(resumen, 'totalAlumnos') ?? 0,
    asistencias: numero(resumen, 'asistencias') ?? 0,
    parciales: numero(resumen, 'asistenciasParciales') ?? 0,
    inasistencias: numero(resumen, 'inasistencias') ?? 0,
    retardos: numero(resumen, 'retardos') ?? 0,
    porcentaje: numero(resumen, 'porcentajeAsistencia') ?? 0,
  })),
  alumnos: parteDe(crudo.alumnos, (alumno) => ({
    ...leerAlumno(alumno),
    entrada: formatearHoraCorta(texto(alumno, 'horaEntrada')),
    salida: formatearHoraCorta(texto(alumno, 'horaSalida')),
    minutosAusente: numero(alumno, 'minutosAusente') ?? 0,
    /** `ASISTENCIA`, `ASISTENCIA_PARCIAL`, `INASISTENCIA`, or what else the server writes. */
    estado: texto(alumno, 'estadoFinal'),
    retardo: siNo(alumno, 'retardo'),
  })),
});

/** The report of one class as it was held. */
export type Sesion = ReturnType<typeof leerSesion>;

/** Asks for that report. `idClase`: the id that the class got when it was activated. */
export const pedirSesion = (idClase: string): Promise<Sesion> =>
  pedir(`/api/profesor-reportes/clase/${encodeURIComponent(idClase)}`, {
    leer: ({ data }) => unoDe(data, leerSesion),
    siSeNiega: 'Error al obtener reporte',
  });
