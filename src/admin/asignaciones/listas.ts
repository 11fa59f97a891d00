// The server's lists, for everything on the page that shows, counts or offers them.
import { pedirAsignaciones } from '../comun/datos/asignaciones';
import { pedirCiclos } from '../comun/datos/ciclos';
import { pedirMaterias } from '../comun/datos/materias';
import { pedirProfesores } from '../comun/datos/profesores';
import { recordar } from '../comun/recordar';

export const asignaciones = recordar(pedirAsignaciones);
export const profesores = recordar(pedirProfesores);
export const materias = recordar(pedirMaterias);
export const ciclos = recordar(pedirCiclos);

/** Asks for the cycles. Without them the page does what it can. */
export const cargarCiclos = (): Promise<unknown> =>
  ciclos.traer().catch((error) => console.warn('[Tesmor] Sin ciclos escolares:', error));

interface ConId {
  id: string;
}

/** Finds a record by its id, however that is written. */
export const conId = <Uno extends ConId>(filas: readonly Uno[] | undefined, id: string | number | undefined) =>
  filas?.find((una) => una.id === String(id ?? '').trim());

/** Asks again for what the editor offers, where it did not come. */
export const completarOpciones = () =>
  Promise.allSettled([profesores.completar(), materias.completar(), ciclos.completar()]);
