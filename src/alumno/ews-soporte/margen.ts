// The absences that the student has left: the dashboard's own figure, so that both pages say the same.
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { COPIA_DEL_RESUMEN, pedirResumen, type ResumenAsistencia } from '../comun/datos/resumen';
import { claveDelAlumno } from '../comun/sesion';

let margen: number | undefined;

/** Gives the absences that are left, if school or device have said it. */
export const faltasQueQuedan = (): number | undefined => margen;

/** Takes the figure from the device, then from the school, and calls `alSaberlo` when that has answered. */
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
