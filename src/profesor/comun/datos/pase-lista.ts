// The roll of a class on one day: marks, who is out of the room, and who has come to school.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { negativaDe } from '../../../runtime/pendientes/negativa';
import { conHora } from '../../../runtime/peticiones/con-hora';
import { type Contestacion, intentar } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, registroDe, sinNulos, texto } from '../../../runtime/registro';
import type { EstadoAsistencia, MetodoCaptura } from '../../../runtime/tipos/asistencia';
import { copias, encolar } from '../dispositivo';
import { hayMarcasAjenas, puedeLlegarOtra, seAcabaLaPaciencia, seguirEnvio } from '../marcas';
import type { ClasePrevia } from './clases';
import { type ClaseEnSuDia, pedirEnSuDia } from './listas';

const ASISTENCIA = '/api/profesor-asistencia';

/** A mark. `TEMPORAL` is the plain list's word for who is out of the room for a while. */
export type EstadoMarcado = EstadoAsistencia | 'TEMPORAL';

export type MarcaPuesta<Estado = EstadoAsistencia> = {
  id_alumnado: string;
  estado: Estado;
  /** When it was made, by this device's clock, else when it is sent. Of two marks the server keeps the newer one. */
  timestamp_captura?: number;
};

export type Marca<Estado = EstadoAsistencia> = MarcaPuesta<Estado> & {
  observaciones: string | null;
  /** It was given to many at once, and yields to any mark that the student has. */
  solo_sin_marca?: true;
};

/** Marks of one class on one day, as the server takes them and as they wait on the device. */
export type Lote<Estado = EstadoAsistencia> = {
  id_horario_clase: string | number;
  fecha: string;
  asistencias: Marca<Estado>[];
};

/**
 * Where the marks are now. `vigentes`: newer marks that the school has kept in place of some of these; `alLlegar` gives
 * them if the answer comes after the timeout. `seNiega`: the server doesn't let this teacher mark the class. `rechazo`:
 * the marks are refused for good.
 */
export type Entrega =
  | { fin: 'servidor'; vigentes: MarcaPuesta[] }
  | { fin: 'dispositivo'; seNiega?: boolean; alLlegar?: Promise<MarcaPuesta[]> }
  | { fin: 'ninguna parte' }
  | { fin: 'rechazo'; motivo: string };

/** Marks wait in the outbox although there is a network: the server's next good answer has it flushed. */
let quedanEnCola = false;

/** Requests that have run into the timeout, and may still be answered. Their marks are in the outbox, too. */
const rezagadas = new Set<Promise<void>>();

/** Waits for late answers: what the server is asked next may count those marks. */
export const esperarRezagadas = () => Promise.all(rezagadas);

/**
 * Sends marks to the school. Where that fails or takes more than 3 seconds, the device's outbox takes them; a late
 * answer removes them from there.
 */
export async function entregarMarcas(
  lote: Lote<EstadoMarcado>,
  avisos: { notificar_tutores?: boolean } = {},
): Promise<Entrega> {
  const turno = window.TesmorOffline?.DB.tomarTurno();
  const apartadas = await apartarMarcas(lote, turno);
  if (apartadas) return apartadas;
  const peticion = mandar(lote, avisos);
  const hayRespuesta = await Promise.race([peticion.then(() => true), seAcabaLaPaciencia()]);
  const captura = !hayRespuesta && (await dejarEnDispositivo(lote, turno));
  if (captura) {
    seguirRezagada(peticion, captura.id);
    return { fin: 'dispositivo', alLlegar: peticion.then((tardia) => leerVigentes(lote, tardia)) };
  }
  const respuesta = await peticion;
  if (respuesta?.datos) {
    if (quedanEnCola) void window.TesmorOffline?.sincronizar();
    quedanEnCola = false;
    return { fin: 'servidor', vigentes: leerVigentes(lote, respuesta) };
  }
  if (respuesta && negativaDe(respuesta.estado) === 'definitiva') {
    return { fin: 'rechazo', motivo: respuesta.mensaje || 'El servidor no aceptó la marca' };
  }
  if (!(await dejarEnDispositivo(lote, turno))) return { fin: 'ninguna parte' };
  quedanEnCola = true;
  return { fin: 'dispositivo', seNiega: respuesta?.estado === 403 };
}

/**
 * Puts marks into the outbox without trying to send them: if there is no network, if another request has just run into
 * the timeout, or if older marks must arrive first. Undefined where they are to be sent.
 */
async function apartarMarcas(lote: Lote<EstadoMarcado>, turno?: number): Promise<Entrega | undefined> {
  const motor = window.TesmorOffline;
  if (!motor) return undefined;
  const hayRed = motor.Env.isOnline();
  // Ana's absence waits in the outbox, or is on its way. Her presence, sent now, could arrive first, and be undone.
  const tocaDespues = puedeLlegarOtra(lote) || (await motor.DB.hayAnterioresEnCola('asistencia', lote));
  if (hayRed && !rezagadas.size && !tocaDespues) return undefined;
  const captura = await dejarEnDispositivo(lote, turno);
  if (hayRed) void motor.sincronizar();
  if (captura) return { fin: 'dispositivo' };
  return tocaDespues ? { fin: 'ninguna parte' } : undefined;
}

const mandar = (lote: Lote<EstadoMarcado>, avisos: object) =>
  registrarMarcas(lote, avisos).catch((error) =>
    console.warn('[Asistencia] Marcas sin respuesta del servidor:', error),
  );

/** Gives the newer marks that the school has kept in place of these. The teacher reads of those of other people. */
function leerVigentes({ asistencias }: Lote<EstadoMarcado>, respuesta: Awaited<ReturnType<typeof mandar>>) {
  const vigentes = respuesta?.datos || [];
  if (hayMarcasAjenas(asistencias, vigentes)) mostrarNotificacion(respuesta?.mensaje ?? '', 'warning');
  return vigentes;
}

/** Removes marks from the outbox if the answer comes after the timeout. */
function seguirRezagada(peticion: ReturnType<typeof mandar>, idCaptura: string): void {
  const motor = window.TesmorOffline;
  const rezagada = peticion
    .then(async (respuesta) => {
      if (respuesta?.datos) await motor?.DB.eliminarDeColaAsistencia(idCaptura);
      if (respuesta) await motor?.sincronizar();
    })
    .catch((error) => console.warn('[Asistencia] Las marcas se enviarán otra vez:', error))
    .finally(() => rezagadas.delete(rezagada));
  rezagadas.add(rezagada);
}

const dejarEnDispositivo = (lote: Lote<EstadoMarcado>, turno?: number) =>
  encolar(() => copias()?.encolarAsistencia(lote, turno));

/** After this time without an answer the marks wait on the device. */
const PLAZO_MS = 12_000;

const leerVigente = ({ id_alumnado, estado }: Registro): MarcaPuesta => ({
  id_alumnado: idDe(id_alumnado),
  estado: estado as EstadoAsistencia,
});

/** Saves marks at the server, which answers with newer ones that it has in the place of some of these. */
export const registrarMarcas = (lote: Lote<EstadoMarcado>, avisos: { notificar_tutores?: boolean }) =>
  seguirEnvio(lote, () =>
    intentar(`${ASISTENCIA}/registrar-masivo`, {
      cuerpo: conHora({ ...lote, ...avisos }),
      leer: ({ success, data }) => success === true && listaDe(registroDe(data).marcas_vigentes, leerVigente),
      plazo: PLAZO_MS,
      aunqueSeCierre: true,
    }),
  );

/** A student's way through the school gate on the day of the class. */
export type PresenciaPlantel = Readonly<{
  presencia_plantel?: 'EN_PLANTEL' | (string & {});
  hora_ingreso?: string | null;
  hora_salida?: string | null;
  edo_asistencia?: string | null;
}>;

const leerPresencia = (cruda: Registro): PresenciaPlantel => ({
  presencia_plantel: texto(cruda, 'presencia_plantel'),
  hora_ingreso: texto(cruda, 'hora_ingreso'),
  hora_salida: texto(cruda, 'hora_salida'),
  edo_asistencia: texto(cruda, 'edo_asistencia'),
});

/** Asks who has entered the school on the day of the class. */
export const pedirPresencia = (clase: ClaseEnSuDia) =>
  pedirEnSuDia(
    'presencia-plantel',
    clase,
    ({ data }): Record<string, PresenciaPlantel> =>
      Object.fromEntries(Object.entries(registroDe(data)).map(([id, cruda]) => [id, leerPresencia(registroDe(cruda))])),
  );

/** Sends something, also if the page is closed in the same moment. A refusal is an answer, too. */
const enviar = (direccion: string, cuerpo: object): Promise<Contestacion<Registro>> =>
  intentar(direccion, { cuerpo, leer: ({ data }) => sinNulos(registroDe(data)), aunqueSeCierre: true });

export type Totales = Partial<
  Record<'totalAsistencias' | 'totalAsistenciasParciales' | 'totalRetardos' | 'totalInasistencias', number>
>;

/** Closes a class. `idDelServidor`: the id that the class got when it was activated. */
export const pedirCierre = (
  { idClase }: ClaseEnSuDia,
  idDelServidor?: string | number,
): Promise<Contestacion<Totales>> =>
  enviar('/api/profesor-clases/cerrar', { idClase: idDelServidor, idHorarioClase: idClase });

export const copiarClaseAnterior = (
  { idClase, fecha }: ClaseEnSuDia,
  { id }: ClasePrevia,
): Promise<Contestacion<{ total_sincronizados?: number }>> =>
  enviar(
    `${ASISTENCIA}/sincronizar-clase-anterior`,
    conHora({ id_horario_clase_actual: idClase, id_horario_clase_origen: id, fecha }),
  );

/** Sends something about one student of the class. */
export const atender = (peticion: string, { idClase }: ClaseEnSuDia, id_alumnado: string, ademas = {}) =>
  enviar(`${ASISTENCIA}/${peticion}`, { id_alumnado, id_horario_clase: idClase, ...ademas });

/** A student is recognised in the room, goes out or comes back. `estado_restaurar`: his mark after his return. */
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

/** Has the server mark the student accordingly, unless he has got a newer mark since `timestamp_captura`. */
export const enviarMovimiento = (
  clase: ClaseEnSuDia,
  id_alumnado: string,
  movimiento: Movimiento,
  timestamp_captura = Date.now(),
) => {
  const asistencias = [{ id_alumnado, estado: marcaDe(movimiento) }];
  return seguirEnvio({ id_horario_clase: clase.idClase, fecha: clase.fecha, asistencias }, () =>
    atender('movimiento-alumno', clase, id_alumnado, conHora({ ...movimiento, timestamp_captura })),
  );
};
