// Saves attendance marks for the roll call and the plain list: at the school, or on the device until the school has them.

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
 * Where the marks are now. `vigentes`: other marks that the school has in their place; `alLlegar` gives them once a late answer
 * says so. `seNiega`: the server doesn't let this teacher mark the class. `rechazo`: the marks are refused for good.
 */
export type Entrega =
  | { fin: 'servidor'; vigentes: MarcaPuesta[] }
  | { fin: 'dispositivo'; seNiega?: boolean; alLlegar?: Promise<MarcaPuesta[]> }
  | { fin: 'ninguna parte' }
  | { fin: 'rechazo'; motivo: string };

/** Marks wait on the device although there is a network. The server's next good answer has them sent. */
let quedanEnCola = false;

/** Requests without an answer yet, whose marks the device has meanwhile. */
const rezagadas = new Set<Promise<void>>();

/** Waits for those requests: what the server is asked next may count their marks. */
export const esperarRezagadas = () => Promise.all(rezagadas);

/** After this time without an answer the device takes the marks. */
const PACIENCIA_MS = 3000;

/** Waits as long as it makes sense to wait for an answer. A phone may end a page as soon as it is out of sight. */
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
 * Saves marks at the school, else on the device, which sends them later. When the answer takes too long the device has them
 * until it comes.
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

/** Stores marks on the device if they can't be sent now, or must not. Undefined where they can. */
async function apartarMarcas(lote: Lote<EstadoMarcado>, turno?: number): Promise<Entrega | undefined> {
  const motor = window.TesmorOffline;
  if (!motor) return undefined;
  const hayRed = motor.Env.isOnline();
  // Older marks wait on the device or are on their way: they would come later, and undo these.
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

/** Gives the marks that the school has in place of some of these. The teacher reads of those that he doesn't expect. */
function leerVigentes({ asistencias }: Lote<EstadoMarcado>, respuesta: Awaited<ReturnType<typeof mandar>>) {
  const vigentes = respuesta?.datos || [];
  if (hayMarcasAjenas(asistencias, vigentes)) mostrarNotificacion(respuesta?.mensaje ?? '', 'warning');
  return vigentes;
}

/** Deletes marks from the device if their late request has reached the server after all. */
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

/** Tells whether a capture is on its way. What the school has refused goes once more hours later, and its author knows. */
export const estaPorLlegar = ({ negadaEn }: { negadaEn?: number }): boolean => !negadaEn;

/** Gives the marks among them, by student. */
export const marcasDe = (capturas: Awaited<ReturnType<typeof capturasDe>>): Record<string, EstadoMarcado> =>
  Object.fromEntries(
    capturas
      .flatMap(({ asistencias }) => asistencias as unknown as Marca<EstadoMarcado>[])
      .map(({ id_alumnado, estado }) => [id_alumnado, estado]),
  );
