import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { listaDe, type Registro } from '../../../runtime/registro';
import { seNego } from '../negativa';
import { pedir } from '../pedir';

/** Looks for students of the school's lists, before anybody is signed in. Fails when nobody can search now. */
export async function buscarEnLista<Alumno>(
  direccion: string,
  cuerpo: object,
  leer: (crudo: Registro) => Alumno,
): Promise<Alumno[]> {
  try {
    return await pedir(direccion, { cuerpo, leer: ({ alumnos }) => listaDe(alumnos, leer) });
  } catch (error) {
    if (error instanceof PeticionRechazada && seNego(error.estado)) return [];
    throw error;
  }
}
