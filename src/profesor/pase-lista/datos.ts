// What the roll call asks of the server. The device's copies of the same things come from `copias()`.
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { esLista, esRegistro, type Registro } from '../../runtime/registro';
import type { EstadoActivacion, EstadoAsistencia, MetodoCaptura } from '../../runtime/tipos/asistencia';
import { consultar, enviar, PeticionRechazada } from '../comun/pedir';
import { type Alumno, normalizarListaAlumnos } from './clase/alumno';
import { type ClaseDelDia, type ClasePrevia, leerClase, leerClasePrevia } from './dia/clase-del-dia';
import type { PorAlumno, PresenciaPlantel } from './estado';
import { type Expediente, leerExpediente } from './expediente/expediente-del-alumno';
import type { Sesion } from './sesion';

const ASISTENCIA = '/api/profesor-asistencia';
const CLASES = '/api/profesor-clases';

export async function pedirClases(fecha: string): Promise<ClaseDelDia[]> {
  const { success, data } = await consultar<Registro[]>(`${ASISTENCIA}/clases-del-dia?fecha=${fecha}`);
  return success && esLista(data) ? data.map(leerClase) : [];
}

export interface Evento {
  Titulo?: string;
  Tipo_Evento?: string;
  Fecha_Inicio?: string;
  Fecha_Fin?: string;
  Descripcion?: string;
  Afecta_Asistencia?: boolean | number;
}

/** The school calendar between two days. */
export async function pedirEventos(desde: Date, hasta: Date): Promise<Evento[]> {
  const dias = `desde=${formatearFechaInput(desde)}&hasta=${formatearFechaInput(hasta)}`;
  const { success, data } = await consultar<Evento[]>(`/api/calendario-escolar/eventos?${dias}`);
  return success && Array.isArray(data) ? data : [];
}

export interface Lista {
  alumnos: Alumno[];
  activacion: Partial<EstadoActivacion> | null;
  evasiones: number;
  clasePrevia: ClasePrevia | null;
}

const enSuDia = (camino: string, { idClase, fecha }: Pick<Sesion, 'idClase' | 'fecha'>) =>
  `${ASISTENCIA}/${camino}/${encodeURIComponent(idClase)}?fecha=${fecha}`;

/** A class's students and where it stands, or nothing where the server refuses them. */
export async function pedirLista(clase: Pick<Sesion, 'idClase' | 'fecha'>): Promise<Lista | undefined> {
  const { success, data } = await consultar<Registro>(enSuDia('smart-delta', clase)).catch((error) => {
    if (error instanceof PeticionRechazada) return consultar<Registro>(enSuDia('lista', clase));
    throw error;
  });
  if (!success || !data) return undefined;
  const alumnos = esLista(data) ? data : data.alumnos;
  const { evasiones_detectadas, clase_previa_consecutiva } = esRegistro(data.clase) ? data.clase : {};
  return {
    alumnos: normalizarListaAlumnos(esLista(alumnos) ? alumnos : []),
    activacion: esRegistro(data.estado_activacion) ? data.estado_activacion : null,
    evasiones: Number(evasiones_detectadas) || 0,
    clasePrevia: leerClasePrevia(clase_previa_consecutiva),
  };
}

/** Who has entered the school on the day of the class. */
export async function pedirPresencia(sesion: Sesion): Promise<PorAlumno<PresenciaPlantel> | undefined> {
  const { success, data } = await consultar<PorAlumno<PresenciaPlantel>>(enSuDia('presencia-plantel', sesion));
  return success ? data : undefined;
}

/** A student who entered the school but is not in class. */
export interface Evasion {
  id_alumnado: string | number;
  nombre_completo: string;
  nro_control: string;
  aula: string;
  foto: string | null;
  minutos_vagando: number;
  hora_acceso_plantel: string | null;
  tutor_telefono: string | null;
}

export async function pedirEvasiones(sesion: Sesion): Promise<Evasion[]> {
  const respuesta = await consultar<never, { evasiones: Evasion[] }>(enSuDia('radar-evasion', sesion));
  if (!respuesta.success) throw new PeticionRechazada(respuesta);
  return respuesta.evasiones ?? [];
}

/** All that the school knows of a student; his attendance in one subject where it is named. */
export async function pedirExpediente(idAlumnado: string, idMateria?: string): Promise<Expediente> {
  const materia = idMateria ? `?id_materia=${encodeURIComponent(idMateria)}` : '';
  const respuesta = await consultar<Registro>(
    `${ASISTENCIA}/expediente-360/${encodeURIComponent(idAlumnado)}${materia}`,
  );
  if (!respuesta.success || !respuesta.data) throw new PeticionRechazada(respuesta);
  return leerExpediente(respuesta.data);
}

export interface Canalizacion {
  idAlumnado: string;
  idHorarioClase?: string;
  destinatario: string;
  motivo: string;
  observaciones: string;
}

/** Refers a student to an area of the school, which follows the case up. */
export const canalizar = (canalizacion: Canalizacion) => enviar(`${ASISTENCIA}/canalizar`, canalizacion);

export interface ClaseActivada {
  idClase?: string | number;
  horaActivacion?: string;
  esRetardoDocente?: boolean;
  esAnticipado?: boolean;
  minutosDesfase?: number;
  toleranciaMinutos?: number;
}

export const pedirActivacion = ({ idClase }: Sesion) =>
  enviar<ClaseActivada>(`${CLASES}/activar`, { idHorarioClase: idClase });

export type Totales = Partial<
  Record<'totalAsistencias' | 'totalAsistenciasParciales' | 'totalRetardos' | 'totalInasistencias', number>
>;

/** The close button names the session of the server; a class that closes by itself does not. */
export const pedirCierre = ({ idClase }: Sesion, idDelServidor?: string | number) =>
  enviar<Totales>(`${CLASES}/cerrar`, { idClase: idDelServidor, idHorarioClase: idClase });

export const copiarClaseAnterior = ({ idClase, fecha }: Sesion, { id_horario_clase }: ClasePrevia) =>
  enviar<{ total_sincronizados?: number }>(`${ASISTENCIA}/sincronizar-clase-anterior`, {
    id_horario_clase_actual: idClase,
    id_horario_clase_origen: id_horario_clase,
    fecha,
  });

const atender = <Datos>(peticion: string, { idClase }: Sesion, id_alumnado: string, ademas = {}) =>
  enviar<Datos>(`${ASISTENCIA}/${peticion}`, { id_alumnado, id_horario_clase: idClase, ...ademas });

export const avisarInasistencia = (sesion: Sesion, id: string) => atender('notificar-inasistencia-plantel', sesion, id);

export const registrarEntradaTardia = (sesion: Sesion, id: string) =>
  atender<{ hora_ingreso?: string }>('marcar-retardo-plantel', sesion, id);

export const reportarHuerfano = (sesion: Sesion, id: string, motivo: string) =>
  atender('marcar-huerfano', sesion, id, { motivo });

/**
 * A student was recognised in the room, goes out or comes back. `estado_restaurar` is the mark that he has again on his
 * return.
 */
export type Movimiento =
  | { tipo_movimiento: 'ENTRADA_INICIAL'; metodo_verificacion: MetodoCaptura; observaciones: string }
  | ({ motivo: string; estado_restaurar: EstadoAsistencia } & (
      | { tipo_movimiento: 'SALIDA_TEMPORAL'; tiempo_tolerado: number }
      | { tipo_movimiento: 'REINGRESO'; duracion_segundos: number }
    ));

export const enviarMovimiento = ({ idClase }: Sesion, id_alumnado: string, movimiento: Movimiento) =>
  enviar(`${ASISTENCIA}/movimiento-alumno`, { id_horario_clase: idClase, id_alumnado, ...movimiento });
