// How many absences are left: what the student's home says, so that both say the same.
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { COPIA_DEL_RESUMEN, pedirResumen, type ResumenAsistencia } from '../comun/datos/resumen';
import { claveDelAlumno } from '../comun/sesion';

let margen: number | undefined;

/** Missing while neither the school nor the device says it. */
export const faltasQueQuedan = (): number | undefined => margen;

/** As the device remembers it, then as the school has it. `alSaberlo` hears of a new answer. */
export async function traerMargen(alSaberlo: () => unknown): Promise<void> {
  const clave = claveDelAlumno(COPIA_DEL_RESUMEN);
  margen = leerCopia<ResumenAsistencia>(clave)?.datos.margen;
  try {
    const resumen = await pedirResumen();
    guardarCopia(clave, resumen);
    margen = resumen.margen;
    alSaberlo();
  } catch (error) {
    console.warn('[EWS] Sin margen de faltas:', error);
  }
}
