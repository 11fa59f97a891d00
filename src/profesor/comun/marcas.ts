// Attendance marks on their way to the server, on whichever screen they were made.

import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { idDe } from '../../runtime/registro';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';
import type { ClaseEnSuDia } from './datos/listas';
import { type EstadoMarcado, type Lote, type Marca, type MarcaPuesta, registrarMarcas } from './datos/pase-lista';
import { copias } from './dispositivo';
import { puedeLlegarOtra } from './en-camino';

/** Refusals that stay the same however often the marks are sent. */
const DEFINITIVOS = [400, 422];

/** The same as the roll call knows it. */
export const enPaseDeLista = (estado: EstadoMarcado): EstadoAsistencia => (estado === 'TEMPORAL' ? 'EN_PAUSA' : estado);

/**
 * Where the marks are now, and which newer ones stand in their place. A refusal is for good, and says why. `seNiega`: the
 * server doesn't let this teacher mark the class, for now or for ever.
 */
export type Entrega =
  | { fin: 'servidor'; vigentes: MarcaPuesta[] }
  | { fin: 'dispositivo'; seNiega?: boolean }
  | { fin: 'ninguna parte' }
  | { fin: 'rechazo'; motivo: string };

/** Marks wait on the device although there is a network: the next good answer of the server sends them. */
let quedanEnCola = false;

/** Requests that the teacher no longer waits for. */
const rezagadas = new Set<Promise<void>>();

/** Ends when the server has the marks that could be sent: what is asked of it next may count them. */
export const esperarRezagadas = () => Promise.all(rezagadas);

/** How long a teacher waits for the server. */
const PACIENCIA_MS = 3000;

/** Ends when it makes no sense to go on waiting for an answer. A phone may end a page as soon as it is out of sight. */
export const seAcabaLaPaciencia = (): Promise<false> =>
  new Promise((listo) => {
    const acabar = () => {
      clearTimeout(plazo);
      document.removeEventListener('visibilitychange', acabar);
      listo(false);
    };
    const plazo = setTimeout(acabar, document.hidden ? 0 : PACIENCIA_MS);
    document.addEventListener('visibilitychange', acabar);
  });

/**
 * Brings marks to safety, if there is a way: to the server, or onto the device, which sends them later. When the answer
 * takes too long the device has them too, until it comes.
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
    return { fin: 'dispositivo' };
  }
  const respuesta = await peticion;
  if (respuesta?.datos) {
    if (quedanEnCola) void window.TesmorOffline?.sincronizar();
    quedanEnCola = false;
    if (respuesta.datos.length) mostrarNotificacion(respuesta.mensaje, 'warning');
    return { fin: 'servidor', vigentes: respuesta.datos };
  }
  if (respuesta && DEFINITIVOS.includes(respuesta.estado)) {
    return { fin: 'rechazo', motivo: respuesta.mensaje || 'El servidor no aceptó la marca' };
  }
  if (!(await dejarEnDispositivo(lote, turno))) return { fin: 'ninguna parte' };
  quedanEnCola = true;
  return { fin: 'dispositivo', seNiega: respuesta?.estado === 403 };
}

/** Leaves marks on the device that cannot go now, or must not. Nothing where they can be sent. */
async function apartarMarcas(lote: Lote<EstadoMarcado>, turno?: number): Promise<Entrega | undefined> {
  const motor = window.TesmorOffline;
  if (!motor) return undefined;
  const hayRed = motor.Env.isOnline();
  // Sent now, they would be undone by older ones that wait on the device, or are on their way.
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

/** Once the server has the marks after all, the device need not send them. */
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

async function dejarEnDispositivo(lote: Lote<EstadoMarcado>, turno?: number) {
  try {
    const captura = await window.TesmorOffline?.DB.encolarAsistencia(lote, turno);
    void window.TesmorOffline?.actualizarBadgesTabbar();
    return captura;
  } catch (error) {
    console.error('[Asistencia] El dispositivo no guardó las marcas:', error);
    return undefined;
  }
}

/** Marks of a class that wait on the device, by student: the server does not know them yet. */
export async function marcasEnCola({ idClase, fecha }: ClaseEnSuDia): Promise<Record<string, EstadoMarcado>> {
  const capturas = (await copias()?.obtenerColaAsistencia()) ?? [];
  const marcas = capturas
    .filter((captura) => idDe(captura.id_horario_clase) === idClase && captura.fecha === fecha)
    .flatMap(({ asistencias }) => asistencias as unknown as Marca<EstadoMarcado>[]);
  return Object.fromEntries(marcas.map(({ id_alumnado, estado }) => [id_alumnado, estado]));
}
