// What the roll call asks of the server. The device's copies of the same things come from `copias()`.
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { PeticionRechazada, type SinRespuesta } from '../../runtime/peticiones/contestacion';
import { intentar, pedir } from '../../runtime/peticiones/pedir';
import {
  esLista,
  esRegistro,
  listaDe,
  numero,
  type Registro,
  registroDe,
  sinNulos,
  texto,
  unoDe,
} from '../../runtime/registro';
import type { EstadoActivacion, EstadoAsistencia, MetodoCaptura } from '../../runtime/tipos/asistencia';
import { type Alumno, normalizarListaAlumnos } from './clase/alumno';
import { type ClaseDelDia, type ClasePrevia, leerClase, leerClasePrevia } from './dia/clase-del-dia';
import type { PorAlumno, PresenciaPlantel } from './estado';
import { type Expediente, leerExpediente } from './expediente/expediente-del-alumno';
import type { Sesion } from './sesion';

const ASISTENCIA = '/api/profesor-asistencia';
const CLASES = '/api/profesor-clases';

export const pedirClases = (fecha: string): Promise<ClaseDelDia[]> =>
  pedir(`${ASISTENCIA}/clases-del-dia`, { filtros: { fecha }, leer: ({ data }) => listaDe(data, leerClase) });

export interface Evento {
  Titulo?: string;
  Tipo_Evento?: string;
  Fecha_Inicio?: string;
  Fecha_Fin?: string;
  Descripcion?: string;
  Afecta_Asistencia?: boolean | number;
}

/** The school calendar between two days. */
export const pedirEventos = (desde: Date, hasta: Date): Promise<Evento[]> =>
  pedir('/api/calendario-escolar/eventos', {
    filtros: { desde: formatearFechaInput(desde), hasta: formatearFechaInput(hasta) },
    leer: ({ data }) => listaDe<Evento>(data, sinNulos),
  });

export interface Lista {
  alumnos: Alumno[];
  activacion: Partial<EstadoActivacion> | null;
  evasiones: number;
  clasePrevia: ClasePrevia | null;
}

/** Asks something of a class on its day. */
const pedirEnSuDia = <Dato>(
  camino: string,
  { idClase, fecha }: Pick<Sesion, 'idClase' | 'fecha'>,
  leer: (respuesta: Registro) => Dato,
) => pedir(`${ASISTENCIA}/${camino}/${encodeURIComponent(idClase)}`, { filtros: { fecha }, leer });

function leerLista({ data }: Registro): Lista | undefined {
  if (!esRegistro(data)) return undefined;
  const clase = registroDe(data.clase);
  return {
    alumnos: normalizarListaAlumnos(listaDe(esLista(data) ? data : data.alumnos, (alumno) => alumno)),
    activacion: esRegistro(data.estado_activacion) ? data.estado_activacion : null,
    evasiones: numero(clase, 'evasiones_detectadas') ?? 0,
    clasePrevia: leerClasePrevia(clase.clase_previa_consecutiva),
  };
}

const siFallaElPrimero = (otro: () => Promise<Lista | undefined>) => (error: SinRespuesta | PeticionRechazada) => {
  if (error.estado && error.estado >= 400) return otro();
  throw error;
};

const siNoHay = (error: unknown) => {
  if (error instanceof PeticionRechazada && error.estado < 400) return undefined;
  throw error;
};

/** A class's students and where it stands, or nothing where the server has no list of it. */
export const pedirLista = (clase: Pick<Sesion, 'idClase' | 'fecha'>): Promise<Lista | undefined> =>
  pedirEnSuDia('smart-delta', clase, leerLista)
    .catch(siFallaElPrimero(() => pedirEnSuDia('lista', clase, leerLista)))
    .catch(siNoHay);

/** Who has entered the school on the day of the class. */
export const pedirPresencia = (sesion: Sesion) =>
  pedirEnSuDia('presencia-plantel', sesion, ({ data }): PorAlumno<PresenciaPlantel> => sinNulos(registroDe(data)));

/** A student who entered the school but is not in class. */
export interface Evasion {
  id_alumnado: string;
  nombre_completo: string;
  nro_control: string;
  aula: string;
  foto: string;
  minutos_vagando: number;
  hora_acceso_plantel: string;
  tutor_telefono: string;
}

const leerEvasion = (cruda: Registro): Evasion => ({
  id_alumnado: texto(cruda, 'id_alumnado'),
  nombre_completo: texto(cruda, 'nombre_completo'),
  nro_control: texto(cruda, 'nro_control'),
  aula: texto(cruda, 'aula'),
  foto: texto(cruda, 'foto'),
  minutos_vagando: numero(cruda, 'minutos_vagando') ?? 0,
  hora_acceso_plantel: texto(cruda, 'hora_acceso_plantel'),
  tutor_telefono: texto(cruda, 'tutor_telefono'),
});

export const pedirEvasiones = (sesion: Sesion): Promise<Evasion[]> =>
  pedirEnSuDia('radar-evasion', sesion, ({ evasiones }) => listaDe(evasiones, leerEvasion));

/** All that the school knows of a student; his attendance in one subject where it is named. */
export const pedirExpediente = (idAlumnado: string, idMateria?: string): Promise<Expediente> =>
  pedir(`${ASISTENCIA}/expediente-360/${encodeURIComponent(idAlumnado)}`, {
    filtros: { id_materia: idMateria },
    leer: ({ data }) => unoDe(data, leerExpediente),
  });

/** Has something done, also if the page is closed in the same moment. A refusal is an answer too. */
const enviar = <Leer extends (respuesta: Registro) => unknown>(direccion: string, cuerpo: object, leer: Leer) =>
  intentar(direccion, { cuerpo, leer, aunqueSeCierre: true });

export interface Canalizacion {
  idAlumnado: string;
  idHorarioClase?: string;
  destinatario: string;
  motivo: string;
  observaciones: string;
}

/** Refers a student to an area of the school, which follows the case up. */
export const canalizar = (canalizacion: Canalizacion) =>
  pedir(`${ASISTENCIA}/canalizar`, { cuerpo: canalizacion, aunqueSeCierre: true });

export interface ClaseActivada {
  idClase?: string | number;
  horaActivacion?: string;
  esRetardoDocente?: boolean;
  esAnticipado?: boolean;
  minutosDesfase?: number;
  toleranciaMinutos?: number;
}

export const pedirActivacion = ({ idClase }: Sesion) =>
  enviar(`${CLASES}/activar`, { idHorarioClase: idClase }, ({ data }): ClaseActivada => sinNulos(registroDe(data)));

export type Totales = Partial<
  Record<'totalAsistencias' | 'totalAsistenciasParciales' | 'totalRetardos' | 'totalInasistencias', number>
>;

/** The close button names the session of the server; a class that closes by itself does not. */
export const pedirCierre = ({ idClase }: Sesion, idDelServidor?: string | number) =>
  enviar(
    `${CLASES}/cerrar`,
    { idClase: idDelServidor, idHorarioClase: idClase },
    ({ data }): Totales => sinNulos(registroDe(data)),
  );

/** Tells how many marks were copied, where the server says it. */
export const copiarClaseAnterior = ({ idClase, fecha }: Sesion, { id_horario_clase }: ClasePrevia) =>
  enviar(
    `${ASISTENCIA}/sincronizar-clase-anterior`,
    { id_horario_clase_actual: idClase, id_horario_clase_origen: id_horario_clase, fecha },
    ({ data }) => numero(registroDe(data), 'total_sincronizados'),
  );

const atender = (peticion: string, { idClase }: Sesion, id_alumnado: string, ademas = {}) =>
  enviar(`${ASISTENCIA}/${peticion}`, { id_alumnado, id_horario_clase: idClase, ...ademas }, ({ data }) =>
    registroDe(data),
  );

export const avisarInasistencia = (sesion: Sesion, id: string) => atender('notificar-inasistencia-plantel', sesion, id);

export const registrarEntradaTardia = (sesion: Sesion, id: string) => atender('marcar-retardo-plantel', sesion, id);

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

export const enviarMovimiento = (sesion: Sesion, id_alumnado: string, movimiento: Movimiento) =>
  atender('movimiento-alumno', sesion, id_alumnado, movimiento);
