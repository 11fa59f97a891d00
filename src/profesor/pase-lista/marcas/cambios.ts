import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { estadoDe, state } from '../estado';

/** Writes how many marks would be replaced if the whole class got new ones; empty where none would. */
export function marcasQueCambian(nueva: (alumno: Alumno) => EstadoAsistencia): string {
  const { length: cambian } = state.alumnos.filter((alumno) => ![null, nueva(alumno)].includes(estadoDe(alumno)));
  if (!cambian) return '';
  return cambian === 1 ? 'Cambiará 1 marca ya registrada.' : `Cambiarán ${cambian} marcas ya registradas.`;
}
