import { esperar } from '../../../runtime/esperar';
import { reposo } from '../../../runtime/inicio/reposo';
import { idDe } from '../../../runtime/registro';
import { copiarAlumno } from '../../comun/datos/alumnos';
import type { ClaseDelDia } from '../../comun/datos/clases';
import { pedirLista } from '../../comun/datos/listas';
import { copias } from '../../comun/dispositivo';

const PAUSA_MS = 350;

type Copias = NonNullable<ReturnType<typeof copias>>;

async function guardarLista(db: Copias, idClase: string, fecha: string): Promise<void> {
  const falta = async () => !(await db.obtenerAlumnosClase(idClase, fecha))?.length;
  if (!(await falta())) return;
  const lista = await pedirLista({ idClase, fecha });
  // A class that was opened meanwhile has a copy with its marks.
  if (lista?.alumnos.length && (await falta()))
    await db.guardarAlumnosClase(idClase, lista.alumnos.map(copiarAlumno), fecha);
  await esperar(PAUSA_MS);
}

/** Stores the students of all classes of the day on the device, so that each class opens without a network later. */
export async function guardarListasDelDia(clases: ClaseDelDia[], fecha: string): Promise<void> {
  await reposo();
  const db = copias();
  for (const idClase of clases.map(({ id }) => idDe(id)))
    try {
      if (db && idClase) await guardarLista(db, idClase, fecha);
    } catch (error) {
      console.warn(`[Pase de lista] La clase ${idClase} no quedó guardada en el dispositivo:`, error);
    }
}
