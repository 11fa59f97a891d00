// What waits on the device, for requests that follow from it: a class that closes counts its marks, and only an open one has a code.

import type { ClaseEnSuDia } from './datos/listas';
import { capturasDe, estaPorLlegar } from './marcas';

/** Has the school get what waits here. */
export async function enviarLoPendiente(): Promise<void> {
  await window.TesmorOffline?.sincronizar();
  await window.TesmorOffline?.entreEnvios(async () => {}); // what was on its way already
}

/** Tells whether the school is still to get marks of a class from this device. */
export const leFaltanMarcas = async (clase: ClaseEnSuDia): Promise<boolean> =>
  (await capturasDe(clase)).some((captura) => estaPorLlegar(captura) && captura.asistencias.length > 0);
