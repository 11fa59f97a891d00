// Saves attendance marks for the roll call and the plain list: at the school, or else in the device's outbox.

import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { negativaDe } from '../../runtime/pendientes/negativa';
import { idDe } from '../../runtime/registro';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';
import type { ClaseEnSuDia } from './datos/listas';
import {
  type EstadoMarcado,
  hayMarcasAjenas,
  type Lote,
  type Marca,
  type MarcaPuesta,
  registrarMarcas,
} from './datos/pase-lista';
import { copias, encolar } from './dispositivo';
import { puedeLlegarOtra } from './en-camino';

/** Gives a mark as the roll call names it. */
export const enPaseDeLista = (estado: EstadoMarcado): EstadoAsistencia => (estado === 'TEMPORAL' ? 'EN_PAUSA' : estado);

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

const PACIENCIA_MS = 3000;

/** The timeout of a save: 3 seconds, or less if the page is hidden, since a phone may end it then. */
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

/** Gives what waits on the device of a class: its marks, and that it was opened. */
export const capturasDe = async ({ idClase, fecha }: ClaseEnSuDia) =>
  ((await copias()?.obtenerColaAsistencia()) ?? []).filter(
    (captura) => idDe(captura.id_horario_clase) === idClase && captura.fecha === fecha,
  );

/** Tells whether a capture is sent with the next flush. One that the school has refused waits for hours. */
export const estaPorLlegar = ({ negadaEn }: { negadaEn?: number }): boolean => !negadaEn;

/** Gives the marks of these captures by student. */
export const marcasDe = (capturas: Awaited<ReturnType<typeof capturasDe>>): Record<string, EstadoMarcado> =>
  Object.fromEntries(
    capturas
      .flatMap(({ asistencias }) => asistencias as unknown as Marca<EstadoMarcado>[])
      .map(({ id_alumnado, estado }) => [id_alumnado, estado]),
  );
