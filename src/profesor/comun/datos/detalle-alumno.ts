// A student in the teacher's classes: attendance, grades, and explained absences.
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import { mensajeDelServidor } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto, unoDe } from '../../../runtime/registro';
import { leerDatosDeAlumno } from './grupos';

const leerJustificacion = (cruda: Registro) => ({
  motivo: texto(cruda, 'Principal_Motivo'),
  /** In the school's words: "Pendiente", "Aprobada por dirección". */
  estado: texto(cruda, 'Estado_justificacion'),
  fecha: texto(cruda, 'Fecha_justificada'),
  /** The last day, where it covers several. */
  hasta: texto(cruda, 'Fecha_Fin'),
  detalle: texto(cruda, 'Detalle_Justificacion'),
});

export type Justificacion = ReturnType<typeof leerJustificacion>;

const leerAsistencia = (cruda: Registro) => ({
  presentes: numero(cruda, 'presentes'),
  faltas: numero(cruda, 'faltas'),
  retardos: numero(cruda, 'retardos'),
  justificados: numero(cruda, 'justificados'),
  porcentaje: numero(cruda, 'porcentaje'),
});

export type AsistenciaDelAlumno = ReturnType<typeof leerAsistencia>;

const leerDetalle = (crudo: Registro) => ({
  alumno: unoDe(crudo.alumno, leerDatosDeAlumno),
  asistencia: unoDe(crudo.estadisticas, leerAsistencia),
  justificaciones: listaDe(crudo.justificaciones, leerJustificacion),
});

export type DetalleDelAlumno = ReturnType<typeof leerDetalle>;

export const direccionDeDetalle = (idAlumno: string) =>
  `/api/profesor-asistencia/alumno-detalle/${encodeURIComponent(idAlumno)}`;

export const pedirDetalle = (idAlumno: string): Promise<DetalleDelAlumno> =>
  pedir(direccionDeDetalle(idAlumno), {
    leer: ({ data }) => unoDe(data, leerDetalle),
  });

interface FaltaJustificada {
  id_alumnado: string;
  principal_motivo: string;
  detalle: string;
  /** `YYYY-MM-DD` */
  fecha_justificada: string;
}

/** Tells whether the school's record is the one that was sent. */
export function esLaMismaJustificacion(enviada: Registro, delServidor: Registro): boolean {
  const { motivo, detalle, fecha } = leerJustificacion(delServidor);
  return (
    motivo === texto(enviada, 'principal_motivo') &&
    detalle === texto(enviada, 'detalle') &&
    formatearFechaInput(fecha) === texto(enviada, 'fecha_justificada')
  );
}

/** Explains an absence. The staff decide about it. */
export const registrarJustificacion = (falta: FaltaJustificada): Promise<string> =>
  pedir('/api/profesor-asistencia/justificaciones', {
    cuerpo: falta,
    leer: mensajeDelServidor,
    siSeNiega: 'Error al guardar',
  });
