import { descargarHoja } from '../../../src/runtime/descargas';
import type { Alumno } from './datos';

export const exportar = (alumnos: readonly Alumno[]) =>
  descargarHoja({
    archivo: 'alumnos.xlsx',
    nombre: 'Alumnos',
    filas: [
      ['Padrón de alumnos'],
      ['No. control', 'Nombre', 'Adeudo'],
      ...alumnos.map(({ control, nombre, saldo }) => [control, nombre, saldo]),
    ],
    anchos: [14, 40, 12],
  });
