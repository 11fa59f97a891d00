// For requests that build on what waits in the outbox: a class is closed with all its marks, for example.

import type { ClaseEnSuDia } from './datos/listas';
import { capturasDe, estaPorLlegar } from './marcas';

/** Flushes the outbox, and waits for a flush that is under way already. */
export async function enviarLoPendiente(): Promise<void> {
  await window.TesmorOffline?.sincronizar();
  await window.TesmorOffline?.entreEnvios(async () => {});
}

/** Tells whether the school is still to get marks of a class from this device. */
export const leFaltanMarcas = async (clase: ClaseEnSuDia): Promise<boolean> =>
  (await capturasDe(clase)).some((captura) => estaPorLlegar(captura) && captura.asistencias.length > 0);
