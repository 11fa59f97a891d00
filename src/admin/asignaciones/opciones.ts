// Options of the filters and the editor.
import { porId } from '../../runtime/elementos';
import { elegir, type Opcion, ofrecer } from '../../runtime/formulario/opciones';
import { nombreDeCiclo } from '../comun/ciclos';
import type { Materia } from '../comun/datos/materias';
import { estaDeBaja, type Profesor } from '../comun/datos/profesores';
import { ciclos, materias, profesores } from './listas';

const nombreDeMateria = ({ id, nombre, clave }: Materia) => `${nombre || id}${clave ? ` (${clave})` : ''}`;

const comoOpcion = (uno: Profesor): Opcion => ({
  id: uno.id,
  nombre: estaDeBaja(uno) ? `${uno.nombre} (Inactivo)` : uno.nombre,
  distintivo: uno.numero || uno.correo,
});

/** Offers all teachers. Who has left comes last, and is told apart. */
export function opcionesDeProfesor(): Opcion[] {
  const todos = profesores.filas() ?? [];
  return [...todos.filter((uno) => !estaDeBaja(uno)), ...todos.filter(estaDeBaja)].map(comoOpcion);
}

/** Offers the subjects of a grade, or all. */
export const opcionesDeMateria = (grado = ''): Opcion[] =>
  (materias.filas() ?? [])
    .filter(({ idGrado }) => !grado || idGrado === grado)
    .map((una) => ({ id: una.id, nombre: nombreDeMateria(una) }));

/** Offers the subjects of a grade, and chooses one of them. That of a record stays, whatever its grade. */
export function actualizarSelectMateriasSegunGrado(id: string, grado = '', elegida = '', nombre?: string): void {
  const materia = porId(id, HTMLSelectElement);
  materia.value = '';
  ofrecer(materia, opcionesDeMateria(grado));
  if (elegida) elegir(materia, elegida, nombre);
}

export const opcionesDeCiclo = (): Opcion[] =>
  (ciclos.filas() ?? []).map((uno) => ({ id: uno.id, nombre: nombreDeCiclo(uno, 'Actual') }));
