// What only the roll call asks of the server. Classes, lists and files come from `comun/datos`.
import { type Contestacion, intentar, pedir } from '../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, sinNulos, texto } from '../../runtime/registro';
import type { EstadoAsistencia, MetodoCaptura } from '../../runtime/tipos/asistencia';
import type { ClasePrevia } from '../comun/datos/clases';
import { pedirEnSuDia } from '../comun/datos/listas';
import { seguirEnvio } from '../comun/en-camino';
import type { PorAlumno, PresenciaPlantel } from './estado';
import type { Sesion } from './sesion';

const ASISTENCIA = '/api/profesor-asistencia';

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

/** Has something done, also if the page is closed in the same moment. Gives what came of it; a refusal is an answer too. */
const enviar = (direccion: string, cuerpo: object): Promise<Contestacion<Registro>> =>
  intentar(direccion, { cuerpo, leer: ({ data }) => sinNulos(registroDe(data)), aunqueSeCierre: true });

export type Totales = Partial<
  Record<'totalAsistencias' | 'totalAsistenciasParciales' | 'totalRetardos' | 'totalInasistencias', number>
>;

/** The close button names the session of the server; a class that closes by itself does not. */
export const pedirCierre = ({ idClase }: Sesion, idDelServidor?: string | number): Promise<Contestacion<Totales>> =>
  enviar('/api/profesor-clases/cerrar', { idClase: idDelServidor, idHorarioClase: idClase });

export const copiarClaseAnterior = (
  { idClase, fecha }: Sesion,
  { id_horario_clase }: ClasePrevia,
): Promise<Contestacion<{ total_sincronizados?: number }>> =>
  enviar(`${ASISTENCIA}/sincronizar-clase-anterior`, {
    id_horario_clase_actual: idClase,
    id_horario_clase_origen: id_horario_clase,
    fecha,
  });

const atender = (peticion: string, { idClase }: Sesion, id_alumnado: string, ademas = {}) =>
  enviar(`${ASISTENCIA}/${peticion}`, { id_alumnado, id_horario_clase: idClase, ...ademas });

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

const marcaDe = (movimiento: Movimiento): EstadoAsistencia => {
  if (movimiento.tipo_movimiento === 'ENTRADA_INICIAL') return 'PRESENTE';
  return movimiento.tipo_movimiento === 'SALIDA_TEMPORAL' ? 'EN_PAUSA' : movimiento.estado_restaurar;
};

/** The server marks the student accordingly. */
export const enviarMovimiento = (sesion: Sesion, id_alumnado: string, movimiento: Movimiento) => {
  const asistencias = [{ id_alumnado, estado: marcaDe(movimiento) }];
  return seguirEnvio({ id_horario_clase: sesion.idClase, fecha: sesion.fecha, asistencias }, () =>
    atender('movimiento-alumno', sesion, id_alumnado, movimiento),
  );
};
