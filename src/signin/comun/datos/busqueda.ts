import { comoCurp, leerCurp } from '../../../runtime/formato/curp';
import { seNego } from '../../../runtime/pendientes/negativa';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { listaDe, type Registro } from '../../../runtime/registro';
import { pedir } from '../pedir';

export interface Hallado {
  id: string;
  nombre: string;
  /** Opens the account. It is only here if somebody has typed the whole of it: a search by name doesn't give it. */
  curp: string;
}

/** Looks for students of the school's lists, before anybody is signed in. Fails when nobody can search now. */
export async function buscarEnLista<Alumno extends Hallado>(
  direccion: string,
  cuerpo: { query: string } | { termino: string },
  leer: (crudo: Registro) => Alumno,
): Promise<Alumno[]> {
  const escrita = leerCurp(Object.values(cuerpo).join());
  const leerHallado = (crudo: Registro): Alumno => {
    const alumno = leer(crudo);
    return { ...alumno, curp: comoCurp(leerCurp(alumno.curp)) === escrita ? escrita : '' };
  };
  try {
    return await pedir(direccion, { cuerpo, leer: ({ alumnos }) => listaDe(alumnos, leerHallado) });
  } catch (error) {
    if (error instanceof PeticionRechazada && seNego(error.estado)) return [];
    throw error;
  }
}
