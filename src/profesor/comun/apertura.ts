// Opens a class at the school. Like a mark, that waits on the device until the school has it: as a roll without marks.

import { hoy } from '../../runtime/formato/fecha';
import { seNego } from '../../runtime/pendientes/negativa';
import { terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { activarClase } from './datos/clases';
import type { ClaseEnSuDia } from './datos/listas';
import { copias, encolar, sinConexion } from './dispositivo';
import { capturasDe, estaPorLlegar, seAcabaLaPaciencia } from './marcas';

/** Notes on the device that a class was opened now. What waits of it already says since when it is open. */
export async function apuntarApertura(clase: ClaseEnSuDia): Promise<void> {
  const { idClase: id_horario_clase, fecha } = clase;
  if ((await capturasDe(clase)).some(estaPorLlegar)) return;
  await encolar(() => copias()?.encolarAsistencia({ id_horario_clase, fecha, asistencias: [] }));
}

/** Takes that back: the school has said how the class stands. */
export async function olvidarApertura(clase: ClaseEnSuDia): Promise<void> {
  for (const { id, asistencias } of await capturasDe(clase))
    if (!asistencias.length) await encolar(() => copias()?.eliminarDeColaAsistencia(id));
}

export type Respuesta = Awaited<ReturnType<typeof activarClase>>;

/** Tells whether the school has decided. A server in trouble has refused nothing, nor has one that does not know who is asking. */
const decidio = (respuesta: Respuesta): boolean =>
  respuesta.aceptada || (seNego(respuesta.estado) && !terminoLaSesion(respuesta));

/** Gives the school's decision, if there is one. */
async function preguntar({ idClase }: ClaseEnSuDia): Promise<Respuesta | undefined> {
  const respuesta = sinConexion() ? undefined : await activarClase(idClase).catch(() => undefined);
  return respuesta && decidio(respuesta) ? respuesta : undefined;
}

/**
 * Asks the school to open a class. Where it doesn't decide soon, one of today is open on the device meanwhile; `tardia` gives the
 * decision that comes after all.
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
