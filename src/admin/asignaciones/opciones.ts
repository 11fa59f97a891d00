// What filters and editor offer to choose from.
import type { Opcion } from '../../runtime/formulario/opciones';
import type { Ciclo } from '../comun/datos/ciclos';
import type { Materia } from '../comun/datos/materias';
import { ciclos, materias, profesores } from './listas';

const nombreDeMateria = ({ id, nombre, clave }: Materia) => `${nombre || id}${clave ? ` (${clave})` : ''}`;
const nombreDeCiclo = ({ id, nombre, activo }: Ciclo) => `${nombre || id}${activo ? ' (Actual)' : ''}`;

export const opcionesDeProfesor = (): Opcion[] => [...(profesores.filas() ?? [])];

/** Those of a grade, or all. */
export const opcionesDeMateria = (grado = ''): Opcion[] =>
  (materias.filas() ?? [])
    .filter(({ idGrado }) => !grado || idGrado === grado)
    .map((una) => ({ id: una.id, nombre: nombreDeMateria(una) }));

export const opcionesDeCiclo = (): Opcion[] =>
  (ciclos.filas() ?? []).map((uno) => ({ id: uno.id, nombre: nombreDeCiclo(uno) }));

/** The one that choices begin with. Where several are active it is the last. */
export const cicloActual = (): Ciclo | undefined =>
  ciclos
    .filas()
    ?.filter(({ activo }) => activo)
    .at(-1);
