// The students whom the signed-in guardian looks after.
import { type Alumno, leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../runtime/registro';

/** Reads a child. Answers to guardians call its id and name just `id` and `nombre`. */
export function leerHijo(crudo: Registro): Alumno {
  const alumno = leerAlumno(crudo);
  return { ...alumno, id: texto(crudo, 'id') || alumno.id, nombre: texto(crudo, 'nombre') || alumno.nombre };
}

export const pedirHijos = (): Promise<Alumno[]> =>
  pedir('/api/tutor/alumnos', { leer: ({ alumnos }) => listaDe(alumnos, leerHijo) });
