// What the gradebook asks of the server. Its records keep the server's first names, for the device keeps them as they are.

import { comoDataUrl } from '../../runtime/archivos';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { intentar, pedir } from '../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto } from '../../runtime/registro';
import { filasDelPeriodo } from '../comun/datos/calificaciones-enviadas';
import type { Filtros } from './clases/eleccion';
import { calificacionFinal, leerCalificacion } from './notas/calificacion';

export const CALIFICACIONES = '/api/calificaciones';

/** A save is stored on the device when the server has not answered by then. */
export const PLAZO_MS = 12_000;

/** What the teacher reads when a record could not be written. */
interface Fallos {
  siSeNiega: string;
  sinRespuesta?: string;
}

async function escribir(
  direccion: string,
  envio: { metodo: 'POST' | 'PUT' | 'DELETE'; cuerpo?: object },
  { siSeNiega, sinRespuesta = 'Error de conexión' }: Fallos,
): Promise<void> {
  try {
    await pedir(`${CALIFICACIONES}/${direccion}`, { ...envio, siSeNiega });
  } catch (error) {
    throw error instanceof SinRespuesta ? new Error(sinRespuesta, { cause: error }) : error;
  }
}

type Coleccion = 'actividades' | 'criterios' | 'tipos-actividad';

/** Changes the record with this id; without one it is new. */
const guardarEn = (coleccion: Coleccion, id: string | number | undefined, cuerpo: object, fallos: Fallos) =>
  id === undefined
    ? escribir(coleccion, { metodo: 'POST', cuerpo }, fallos)
    : escribir(`${coleccion}/${id}`, { metodo: 'PUT', cuerpo }, fallos);

const eliminarDe = (coleccion: Coleccion, id: string | number, siSeNiega: string) =>
  escribir(`${coleccion}/${id}`, { metodo: 'DELETE' }, { siSeNiega });

export interface Periodo {
  Id_Periodo: string;
  Id_Ciclo: string;
  Nombre: string;
  Estado: 'PLANIFICADO' | 'ACTIVO' | 'EN_CAPTURA' | 'CERRADO' | (string & {});
}

export const leerPeriodo = (crudo: Registro): Periodo => ({
  Id_Periodo: idDe(crudo.Id_Periodo),
  Id_Ciclo: idDe(crudo.Id_Ciclo),
  Nombre: texto(crudo, 'Nombre'),
  Estado: texto(crudo, 'Estado'),
});

export interface TipoActividad {
  Id_Tipo: number;
  Nombre: string;
  Descripcion: string;
  /** Hexadecimal. */
  Color: string;
}

/** Of types that have none. */
const COLOR_COMUN = '#3B82F6';

export const leerTipo = (crudo: Registro): TipoActividad => ({
  Id_Tipo: numero(crudo, 'Id_Tipo', 'id') ?? 0,
  Nombre: texto(crudo, 'Nombre'),
  Descripcion: texto(crudo, 'Descripcion'),
  Color: texto(crudo, 'Color') || COLOR_COMUN,
});

export const guardarTipo = (id: number | undefined, { Nombre, Descripcion, Color }: Omit<TipoActividad, 'Id_Tipo'>) =>
  guardarEn(
    'tipos-actividad',
    id,
    { nombre: Nombre, descripcion: Descripcion || null, color: Color || COLOR_COMUN },
    { siSeNiega: 'Error al guardar tipo de actividad' },
  );

export const borrarTipo = ({ Id_Tipo }: TipoActividad) =>
  eliminarDe('tipos-actividad', Id_Tipo, 'Error al eliminar tipo de actividad');

export interface Materia {
  Id_Materia: string;
  NomMat: string;
}

export const leerMateria = (cruda: Registro): Materia => ({
  Id_Materia: idDe(cruda.Id_Materia),
  NomMat: texto(cruda, 'NomMat', 'Id_Materia'),
});

/** A subject that the teacher gives to a group. */
export interface Asignacion {
  Id_Materia: string;
  NomMat: string;
  Clave: string;
  Id_Grado: string;
  NomGrado: string;
  Id_Grupo: string;
  Grupo: string;
}

export const leerAsignacion = (cruda: Registro): Asignacion => ({
  Id_Materia: idDe(cruda.Id_Materia),
  NomMat: texto(cruda, 'NomMat', 'Clave') || `Materia ${idDe(cruda.Id_Materia)}`,
  Clave: texto(cruda, 'Clave'),
  Id_Grado: idDe(cruda.Id_Grado),
  NomGrado: texto(cruda, 'NomGrado') || `Grado ${idDe(cruda.Id_Grado)}`,
  Id_Grupo: idDe(cruda.Id_Grupo),
  Grupo: texto(cruda, 'Grupo', 'Id_Grupo'),
});

/** Something that students are graded for: homework, an exam. */
export interface Actividad {
  Id_Actividad: string;
  Nombre: string;
  Descripcion: string;
  Instrucciones: string;
  Id_Tipo?: number;
  Tipo_Nombre: string;
  Id_Criterio?: number;
  Criterio_Nombre: string;
  /** Points. */
  Valor_Maximo: number;
  Fecha_Asignacion: string;
  Fecha_Entrega: string;
  Permite_Entrega_Tardia: boolean;
  /** Per cent. */
  Penalizacion_Tardia: number;
  Es_Visible_Alumno: boolean;
  Estado: string;
  /** How many students have a mark. */
  Total_Calificaciones: number;
}

export const leerActividad = (cruda: Registro): Actividad => ({
  Id_Actividad: idDe(cruda.Id_Actividad),
  Nombre: texto(cruda, 'Nombre'),
  Descripcion: texto(cruda, 'Descripcion'),
  Instrucciones: texto(cruda, 'Instrucciones'),
  Id_Tipo: numero(cruda, 'Id_Tipo'),
  Tipo_Nombre: texto(cruda, 'Tipo_Nombre'),
  Id_Criterio: numero(cruda, 'Id_Criterio'),
  Criterio_Nombre: texto(cruda, 'Criterio_Nombre'),
  Valor_Maximo: numero(cruda, 'Valor_Maximo') || 100,
  Fecha_Asignacion: texto(cruda, 'Fecha_Asignacion'),
  Fecha_Entrega: texto(cruda, 'Fecha_Entrega'),
  Permite_Entrega_Tardia: siNo(cruda, 'Permite_Entrega_Tardia'),
  Penalizacion_Tardia: numero(cruda, 'Penalizacion_Tardia') ?? 10,
  Es_Visible_Alumno: texto(cruda, 'Es_Visible_Alumno') === '' || siNo(cruda, 'Es_Visible_Alumno'),
  Estado: texto(cruda, 'Estado'),
  Total_Calificaciones: numero(cruda, 'Total_Calificaciones') ?? 0,
});

/** What a teacher settles of an activity. */
export type ActividadEscrita = Omit<
  Actividad,
  'Id_Actividad' | 'Tipo_Nombre' | 'Criterio_Nombre' | 'Estado' | 'Total_Calificaciones'
>;

/** It belongs to this class, whatever else is chosen meanwhile. */
export const guardarActividad = (
  id: string | undefined,
  escrita: ActividadEscrita,
  { idPeriodo, idMateria, idGrado, idGrupo }: Filtros,
  idProfesor: string,
) =>
  guardarEn(
    'actividades',
    id,
    {
      nombre: escrita.Nombre,
      idTipo: escrita.Id_Tipo ?? null,
      idCriterio: escrita.Id_Criterio ?? null,
      valorMaximo: escrita.Valor_Maximo,
      fechaAsignacion: escrita.Fecha_Asignacion || null,
      fechaEntrega: escrita.Fecha_Entrega || null,
      permiteEntregaTardia: escrita.Permite_Entrega_Tardia,
      penalizacionTardia: escrita.Penalizacion_Tardia,
      esVisibleAlumno: escrita.Es_Visible_Alumno,
      descripcion: escrita.Descripcion || null,
      instrucciones: escrita.Instrucciones || null,
      idPeriodo: Number(idPeriodo) || null,
      idMateria,
      idProfesor,
      idGrado: idGrado || null,
      idGrupo: idGrupo || null,
    },
    { siSeNiega: 'Error al guardar actividad', sinRespuesta: 'Error de conexión con el servidor' },
  );

export const borrarActividad = ({ Id_Actividad }: Actividad) => eliminarDe('actividades', Id_Actividad, 'Error');

/** Those that count: a deleted one stays on the server as `INACTIVA`. */
export const activas = (actividades: Actividad[]): Actividad[] =>
  actividades.filter(({ Estado }) => Estado !== 'INACTIVA');

/** A part of the subject's final grade. */
export interface Criterio {
  Id_Criterio: number;
  Nombre: string;
  /** Its weight, in per cent. */
  Porcentaje: number;
  Descripcion: string;
  /** The server works it out from the roll calls. */
  Es_Asistencia: boolean;
}

export const leerCriterio = (crudo: Registro): Criterio => ({
  Id_Criterio: numero(crudo, 'Id_Criterio') ?? 0,
  Nombre: texto(crudo, 'Nombre'),
  Porcentaje: numero(crudo, 'Porcentaje') ?? 0,
  Descripcion: texto(crudo, 'Descripcion'),
  Es_Asistencia: siNo(crudo, 'Es_Asistencia'),
});

export const guardarCriterio = (
  id: number | undefined,
  { Nombre, Porcentaje, Descripcion, Es_Asistencia }: Omit<Criterio, 'Id_Criterio'>,
  idMateria: string,
) =>
  guardarEn(
    'criterios',
    id,
    {
      nombre: Nombre,
      porcentaje: Porcentaje,
      descripcion: Descripcion || null,
      esAsistencia: Es_Asistencia,
      idMateria,
      permiteActividades: true,
    },
    { siSeNiega: 'Error al guardar criterio' },
  );

export const borrarCriterio = ({ Id_Criterio }: Criterio) =>
  eliminarDe('criterios', Id_Criterio, 'Error al eliminar criterio');

/** A student with what the period has brought so far. */
export interface AlumnoCalificado {
  Id_Alumnado: string;
  Nombre_Completo: string;
  Nro_de_Control: string;
  /** From 0 to 10, with one decimal. */
  Calificacion_Final?: number;
  Observaciones: string;
  /** Points in each activity. */
  calificaciones: { Id_Actividad: string; Valor?: number }[];
}

export function leerAlumno(crudo: Registro): AlumnoCalificado {
  const final = numero(crudo, 'Calificacion_Final');
  return {
    Id_Alumnado: texto(crudo, 'Id_Alumnado', 'id_alumnado'),
    Nombre_Completo: texto(crudo, 'Nombre_Completo', 'NombreCompleto'),
    Nro_de_Control: texto(crudo, 'Nro_de_Control', 'NumeroControl'),
    Calificacion_Final: final === undefined ? undefined : calificacionFinal(final),
    Observaciones: texto(crudo, 'Observaciones'),
    calificaciones: listaDe(crudo.calificaciones, (nota) => ({
      Id_Actividad: idDe(nota.Id_Actividad),
      Valor: numero(nota, 'Valor'),
    })),
  };
}

/** A student's mark in an activity, if there is one. */
export const puntosEn = ({ calificaciones }: AlumnoCalificado, { Id_Actividad }: Actividad): number | undefined =>
  calificaciones.find((una) => una.Id_Actividad === Id_Actividad)?.Valor;

const lista =
  <Dato>(leer: (crudo: Registro) => Dato) =>
  ({ data }: Registro): Dato[] =>
    listaDe(data, leer);

export const pedirPeriodos = () => pedir(`${CALIFICACIONES}/periodos`, { leer: lista(leerPeriodo) });

export const pedirTipos = () => pedir(`${CALIFICACIONES}/tipos-actividad`, { leer: lista(leerTipo) });

export const pedirAsignaciones = () =>
  pedir('/api/profesor-dashboard/mis-asignaciones', {
    leer({ data }) {
      const { materias, asignaciones } = registroDe(data);
      return { materias: listaDe(materias, leerMateria), asignaciones: listaDe(asignaciones, leerAsignacion) };
    },
  });

/** Those of one group: the same subject has others in the next room. */
export const pedirActividades = (filtros: Filtros, idProfesor: string) =>
  pedir(`${CALIFICACIONES}/actividades`, { filtros: { ...filtros, idProfesor }, leer: lista(leerActividad) });

export const pedirCriterios = (idMateria: string) =>
  pedir(`${CALIFICACIONES}/criterios`, { filtros: { idMateria }, leer: lista(leerCriterio) });

export const pedirAlumnos = (filtros: Filtros) => pedir(filasDelPeriodo(filtros), { leer: lista(leerAlumno) });

/** Students' rows as the server spells them. That a class has nobody is no answer: grades are about to be sent for it. */
export async function pedirFilas(direccion: string): Promise<Registro[]> {
  const filas = await pedir(direccion, { plazo: PLAZO_MS, leer: lista((fila) => fila) });
  if (!filas.length) throw new SinRespuesta();
  return filas;
}

/** What was written of a student's final grade. What is missing is as the server has it. */
export interface CalificacionEscrita {
  idAlumnado: string;
  /** As typed: above 10 it is on the scale of 0 to 100. */
  calificacionFinal?: number;
  criterios: never[];
  observaciones?: string | null;
}

/** A class in a period, as the server publishes it. */
export interface ClaseEnviada {
  idPeriodo: number;
  idMateria: string;
  idGrupo: string;
  idProfesor: string;
}

export const enviarCaptura = (captura: ClaseEnviada & { calificaciones: Registro[] }) =>
  intentar(`${CALIFICACIONES}/captura`, { cuerpo: captura, plazo: PLAZO_MS });

/** Puts the captured grades into the report cards. */
export const consolidarPeriodo = (clase: ClaseEnviada) =>
  pedir(`${CALIFICACIONES}/consolidar-periodo`, { cuerpo: clase, plazo: PLAZO_MS });

/**
 * Makes the year's grades of a class out of its periods, and tells for how many students. The grade keeps the group of the
 * same letter next door open.
 */
export const cerrarCicloEscolar = ({ idCiclo, idMateria, idGrado, idGrupo }: Filtros & { idCiclo: string }) =>
  pedir(`${CALIFICACIONES}/cerrar-ciclo`, {
    cuerpo: { idCiclo, idMateria, idGrado, idGrupo },
    plazo: 60_000,
    siSeNiega: 'No se pudo cerrar el ciclo.',
    leer: ({ data }) => numero(registroDe(registroDe(data).resumen), 'procesados') ?? 0,
  });

/** A row of a teacher's own document. */
export interface RegistroExtraido {
  nroControl: string;
  nombre: string;
  /** From 0 to 10, with one decimal. Nothing where the document has no number. */
  calificacion?: number;
  observaciones: string;
}

const leerRegistroExtraido = (crudo: Registro): RegistroExtraido => ({
  nroControl: texto(crudo, 'nroControl'),
  nombre: texto(crudo, 'nombre'),
  calificacion: leerCalificacion(texto(crudo, 'calificacion')),
  observaciones: texto(crudo, 'observaciones'),
});

/** Nobody's extra points make this much of a 10, and nobody's best grade is so little of 100. */
const MAXIMO_SOBRE_DIEZ = 20;

/** All rows of a document are on one scale, which its best grade tells: beside an 85, a 9 is 9 of 100. */
export function leerDocumento({ registros }: Registro): RegistroExtraido[] {
  const extraidos = listaDe(registros, leerRegistroExtraido);
  const sobreCien = extraidos.some(({ calificacion = 0 }) => calificacion > MAXIMO_SOBRE_DIEZ);
  return extraidos.map(({ calificacion, ...registro }) => ({
    ...registro,
    calificacion:
      calificacion === undefined
        ? undefined
        : calificacionFinal(sobreCien ? calificacion / 10 : Math.min(10, calificacion)),
  }));
}

/** Has the service's AI read a spreadsheet or a PDF. That takes as long as the document. */
export async function extraerDocumento(archivo: File, corte: AbortSignal): Promise<RegistroExtraido[]> {
  const direccion = await comoDataUrl(archivo).catch(() => {
    throw new Error('Error al leer el archivo en el navegador');
  });
  return pedir(`${CALIFICACIONES}/import/extraer-documento`, {
    cuerpo: {
      base64: direccion.slice(direccion.indexOf(',') + 1),
      nombreArchivo: archivo.name,
      mimeType: archivo.type,
    },
    plazo: 180_000,
    corte,
    siSeNiega: 'Error al procesar el archivo con IA',
    leer: leerDocumento,
  });
}
