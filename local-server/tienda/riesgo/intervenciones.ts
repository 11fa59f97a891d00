import { AREAS, MOTIVOS } from '../../../src/profesor/pase-lista/canalizacion/opciones';
import type { Aviso } from '../../modelo/avisos';
import type { Intervencion } from '../../modelo/riesgo';
import type { Alumno, Profesor } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { archivarAviso, avisarPersonal, avisarTutores } from '../avisos/avisos';
import type { Tienda } from '../tienda';

const ACTIVAS: Intervencion['Estado'][] = ['ABIERTA', 'EN_SEGUIMIENTO'];

export const esActiva = ({ Estado }: Intervencion) => ACTIVAS.includes(Estado);

/** Lists a student's interventions, the newest first. */
export const intervencionesDe = (tienda: Tienda, { Id_Alumnado }: Alumno) =>
  tienda.intervenciones.filter((una) => una.Id_Alumnado === Id_Alumnado);

/** Tells whether somebody has asked for help for the student and nobody has followed it up. */
export const esperaApoyo = (tienda: Tienda, alumno: Alumno) =>
  intervencionesDe(tienda, alumno).some((una) => una.esPeticion && una.Estado === 'ABIERTA');

const llegoElDia = ({ reloj }: Tienda, { proximaFecha }: Intervencion) =>
  proximaFecha !== null && proximaFecha <= reloj.hoy();

/** Tells whether the day has come on which staff wanted to see to the student again. */
export const tocaSeguimiento = (tienda: Tienda, alumno: Alumno) =>
  intervencionesDe(tienda, alumno).some((una) => esActiva(una) && llegoElDia(tienda, una));

/** Tells whether staff are seeing to the student. That somebody has asked for it isn't enough. */
export const tieneIntervencionActiva = (tienda: Tienda, alumno: Alumno) =>
  intervencionesDe(tienda, alumno).some((una) => esActiva(una) && (!una.esPeticion || una.Estado === 'EN_SEGUIMIENTO'));

type Peticion = Pick<Intervencion, 'Tipo_Intervencion' | 'Motivo_Intervencion' | 'Descripcion_Accion' | 'Id_Bitacora'>;
type Accion = Peticion & Pick<Intervencion, 'proximaFecha' | 'esPeticion'>;

function abrirIntervencion(tienda: Tienda, { Id_Alumnado }: Alumno, accion: Accion): Intervencion {
  const intervencion: Intervencion = {
    Id: tienda.nuevoId(),
    Id_Alumnado,
    Estado: 'ABIERTA',
    Fecha_Registro: momento(tienda.reloj.ahora()),
    seguimientos: [],
    Resultado_Final: null,
    observacionesCierre: null,
    ...accion,
  };
  tienda.intervenciones.unshift(intervencion);
  return intervencion;
}

/** Kinds of actions in which a student may tell something about his guardians. */
const CONFIDENCIALES = ['ENTREVISTA', 'CANALIZACION'];

/** Tells whether what is done for a student may follow from what he has told in confidence, also long ago. */
const esReservado = (tienda: Tienda, alumno: Alumno): boolean =>
  intervencionesDe(tienda, alumno).some(
    ({ esPeticion, Tipo_Intervencion }) => esPeticion || CONFIDENCIALES.includes(Tipo_Intervencion),
  );

/** Staff see to a student. He hears of it, and his guardians unless it is for the staff to tell them. */
export function intervenir(tienda: Tienda, alumno: Alumno, accion: Accion): void {
  abrirIntervencion(tienda, alumno, accion);
  const { Id_Alumnado, Nombre_Completo } = alumno;
  const aviso = {
    Id_Alumnado,
    Tipo: 'EWS_INTERVENCION',
    Titulo: 'Plan de apoyo escolar',
    Mensaje: `El plantel inició un plan de apoyo para ${Nombre_Completo}. Orientación te dará los detalles.`,
    Origen_Rol: 'DIRECTIVO',
  } as const;
  archivarAviso(tienda, { portal: 'alumno', destinatario: Id_Alumnado }, aviso);
  if (!esReservado(tienda, alumno)) avisarTutores(tienda, Id_Alumnado, aviso);
}

/** A phone sends again what it got no answer to. Later the same words are another call for help. */
const SE_REPITE_MS = 10 * 60_000;

/** Files among a student's interventions that somebody asks for help for him, and tells the staff. */
function pedirIntervencion(
  tienda: Tienda,
  alumno: Alumno,
  peticion: Peticion,
  aviso: Pick<Aviso, 'Titulo' | 'Mensaje' | 'Origen_Rol'> & Partial<Aviso>,
): void {
  const desde = momento(new Date(tienda.reloj.ahora().getTime() - SE_REPITE_MS));
  const yaEsta = intervencionesDe(tienda, alumno).some(
    (una) =>
      una.Fecha_Registro >= desde &&
      una.Id_Bitacora === peticion.Id_Bitacora &&
      una.Motivo_Intervencion === peticion.Motivo_Intervencion &&
      una.Descripcion_Accion === peticion.Descripcion_Accion,
  );
  if (yaEsta) return;
  abrirIntervencion(tienda, alumno, { ...peticion, proximaFecha: null, esPeticion: true });
  avisarPersonal(tienda, alumno, { Tipo: 'EWS_INTERVENCION', Prioridad: 'high', ...aviso });
}

/** The student asks for help. */
export const pedirApoyo = (tienda: Tienda, alumno: Alumno, motivo: string): void =>
  pedirIntervencion(
    tienda,
    alumno,
    { Tipo_Intervencion: 'APOYO_ACADEMICO', Motivo_Intervencion: motivo, Descripcion_Accion: null },
    { Titulo: 'Un alumno solicita apoyo', Mensaje: `${alumno.Nombre_Completo}: ${motivo}`, Origen_Rol: 'ALUMNO' },
  );

interface Canalizacion {
  /** Codes of the area and of the reason. */
  destinatario: string;
  motivo: string;
  observaciones: string;
  Id_Bitacora?: number;
}

const nombreEn = (opciones: readonly (readonly [codigo: string, nombre: string])[], buscado: string) =>
  opciones.find(([codigo]) => codigo === buscado)?.[1] ?? buscado;

/** A teacher refers the student to an area of the school. */
export function canalizar(
  tienda: Tienda,
  alumno: Alumno,
  { Id_Profesor, Nombre_Completo }: Profesor,
  { destinatario, motivo, observaciones, Id_Bitacora }: Canalizacion,
): void {
  const area = nombreEn(AREAS, destinatario);
  const porque = nombreEn(MOTIVOS, motivo);
  pedirIntervencion(
    tienda,
    alumno,
    {
      Tipo_Intervencion: 'CANALIZACION',
      Motivo_Intervencion: `${area}: ${porque}`,
      Descripcion_Accion: [`Lo canalizó ${Nombre_Completo}.`, observaciones].join('\n').trim(),
      Id_Bitacora,
    },
    {
      Titulo: `Alumno canalizado a ${area}`,
      Mensaje: `${Nombre_Completo} canalizó a ${alumno.Nombre_Completo}. ${porque}. ${observaciones}`.trim(),
      Origen_Rol: 'PROFESOR',
      Id_Profesor,
      interno: { Id_Bitacora },
    },
  );
}

/**
 * A teacher has deleted the log entry by which he referred the student. It may have been another student's, or he only
 * tidies up, and the student still waits for help: the case stays, and staff ask him.
 */
export function dudarDeCanalizacion(
  tienda: Tienda,
  alumno: Alumno,
  { Id_Profesor, Nombre_Completo }: Profesor,
  Id_Bitacora: number,
): void {
  const caso = tienda.intervenciones.find((una) => una.Id_Bitacora === Id_Bitacora && esActiva(una));
  if (!caso) return;
  const Mensaje = `${Nombre_Completo} eliminó el registro por el que canalizó a ${alumno.Nombre_Completo}. Pregúntale si fue un error.`;
  caso.seguimientos.push({ fecha: momento(tienda.reloj.ahora()), descripcion: Mensaje, avance: '' });
  avisarPersonal(tienda, alumno, {
    Tipo: 'EWS_INTERVENCION',
    Titulo: 'Canalización por confirmar',
    Mensaje,
    Prioridad: 'high',
    Origen_Rol: 'PROFESOR',
    Id_Profesor,
  });
}

/** Adds what was done since. The day of the next look stays until it has come, or another is named. */
export function seguirIntervencion(
  tienda: Tienda,
  intervencion: Intervencion,
  { proximaFecha, ...seguimiento }: { descripcion: string; avance: string } & Pick<Intervencion, 'proximaFecha'>,
): void {
  intervencion.seguimientos.push({ fecha: momento(tienda.reloj.ahora()), ...seguimiento });
  intervencion.Estado = 'EN_SEGUIMIENTO';
  if (proximaFecha || llegoElDia(tienda, intervencion)) intervencion.proximaFecha = proximaFecha;
}

/** State of an intervention by what has become of the student. */
export const ESTADO_DE_RESULTADO: Record<string, Intervencion['Estado']> = {
  RETENIDO: 'RESUELTA',
  DESERTO: 'ABANDONADA',
  TRANSFERIDO: 'CERRADA_SIN_EXITO',
  CANCELADA: 'CERRADA_SIN_EXITO',
};
