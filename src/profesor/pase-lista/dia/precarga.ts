import { idDe } from '../../offline/registro';
import { pedirLista } from '../datos';
import { copias } from '../dispositivo';
import type { ClaseDelDia } from './clase-del-dia';

const CALMA_MS = 3500;
const OCIO_MS = 6000;
const PAUSA_MS = 350;

const esperar = (ms: number) => new Promise((listo) => setTimeout(listo, ms));

const aQueElTelefonoDescanse = () =>
  new Promise<unknown>((listo) => {
    if ('requestIdleCallback' in window) requestIdleCallback(listo, { timeout: OCIO_MS });
    else listo(undefined);
  });

/** Keeps the students of every class of the day on the device, so that each class opens without a network later. */
export async function precachearAlumnosDeClases(clases: ClaseDelDia[], fecha: string): Promise<void> {
  await esperar(CALMA_MS);
  await aQueElTelefonoDescanse();
  const db = copias();
  for (const { Id_Horario_Clase } of clases) {
    const idClase = idDe(Id_Horario_Clase);
    if (!db || !idClase || (await db.obtenerAlumnosClase(idClase, fecha))?.length) continue;
    try {
      const lista = await pedirLista({ idClase, fecha });
      if (lista?.alumnos.length) await db.guardarAlumnosClase(idClase, lista.alumnos, fecha);
      await esperar(PAUSA_MS);
    } catch (error) {
      console.warn(`[Pase de lista] La clase ${idClase} no quedó guardada en el dispositivo:`, error);
    }
  }
}
