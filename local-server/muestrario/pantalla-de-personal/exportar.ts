import { mostrarNotificacion } from '../../../src/runtime/avisos/notificacion';
import { descargarHoja } from '../../../src/runtime/hoja';
import type { Alumno } from './datos';

/** Hands over what the filters leave, of all pages. */
export async function exportar(alumnos: readonly Alumno[]): Promise<void> {
  if (!alumnos.length) return mostrarNotificacion('No hay alumnos que exportar', 'warning');
  await descargarHoja({
    archivo: 'alumnos.xlsx',
    nombre: 'Alumnos',
    filas: [
      ['Padrón de alumnos'],
      ['No. control', 'Nombre', 'Adeudo'],
      ...alumnos.map(({ control, nombre, saldo }) => [control, nombre, saldo]),
    ],
    encabezado: 2,
    anchos: [14, 40, 12],
  });
}
