// Opens a class at the school. Where that doesn't answer, a roll without marks waits in the outbox, and says the same.

import { hoy } from '../../runtime/formato/fecha';
import { seNego } from '../../runtime/pendientes/negativa';
import { terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { activarClase } from './datos/clases';
import type { ClaseEnSuDia } from './datos/listas';
import { copias, encolar, sinConexion } from './dispositivo';
import { capturasDe, estaPorLlegar, seAcabaLaPaciencia } from './marcas';

/** Notes in the outbox that a class was opened now, unless something waits there that says so already. */
export async function apuntarApertura(clase: ClaseEnSuDia): Promise<void> {
  const { idClase: id_horario_clase, fecha } = clase;
  if ((await capturasDe(clase)).some(estaPorLlegar)) return;
  await encolar(() => copias()?.encolarAsistencia({ id_horario_clase, fecha, asistencias: [] }));
}

/** Removes that note from the outbox, since the school has decided. */
export async function olvidarApertura(clase: ClaseEnSuDia): Promise<void> {
  for (const { id, asistencias } of await capturasDe(clase))
    if (!asistencias.length) await encolar(() => copias()?.eliminarDeColaAsistencia(id));
}

export type Respuesta = Awaited<ReturnType<typeof activarClase>>;

/** Tells whether the school has decided. A server in trouble has not, nor one that doesn't know who is asking. */
const decidio = (respuesta: Respuesta): boolean =>
  respuesta.aceptada || (seNego(respuesta.estado) && !terminoLaSesion(respuesta));

/** Gives the school's decision, if there is one. */
async function preguntar({ idClase }: ClaseEnSuDia): Promise<Respuesta | undefined> {
  const respuesta = sinConexion() ? undefined : await activarClase(idClase).catch(() => undefined);
  return respuesta && decidio(respuesta) ? respuesta : undefined;
}

/**
 * Asks the school to open a class. Where it doesn't decide within the timeout, one of today is open on the device
 * meanwhile, and `tardia` gives the late decision.
 */
export async function pedirApertura(
  clase: ClaseEnSuDia,
): Promise<{ respuesta?: Respuesta; tardia: Promise<Respuesta | undefined> }> {
  const decision = preguntar(clase);
  const esDeHoy = clase.fecha === hoy();
  const respuesta = await (esDeHoy ? Promise.race([decision, seAcabaLaPaciencia()]) : decision);
  if (respuesta || !esDeHoy) return { respuesta: respuesta || undefined, tardia: decision };
  await apuntarApertura(clase);
  if (respuesta === undefined) void window.TesmorOffline?.sincronizar(); // one answer may fail, and the next come
  return {
    tardia: decision.then(async (decidida) => {
      if (decidida) await olvidarApertura(clase);
      return decidida;
    }),
  };
}
