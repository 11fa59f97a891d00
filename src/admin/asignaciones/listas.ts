// What the page has heard from the server, for everything on it that shows, counts or offers it.
import { pedirAsignaciones } from '../comun/datos/asignaciones';
import { pedirCiclos } from '../comun/datos/ciclos';
import { pedirMaterias } from '../comun/datos/materias';
import { pedirProfesores } from '../comun/datos/profesores';

function lista<Uno>(pedir: () => Promise<Uno[]>) {
  let conocidas: Uno[] | undefined;
  let pedidas: Promise<Uno[]> | undefined;
  const oyentes: (() => void)[] = [];
  async function traer(): Promise<Uno[]> {
    const estas = pedir();
    pedidas = estas;
    try {
      const llegadas = await estas;
      if (pedidas === estas) {
        conocidas = llegadas;
        for (const avisar of oyentes) avisar();
      }
      return llegadas;
    } finally {
      if (pedidas === estas) pedidas = undefined;
    }
  }
  return {
    /** As last heard; nothing while nobody knows. */
    filas: (): readonly Uno[] | undefined => conocidas,
    traer,
    /** Asks only where nothing is known, nor on its way. */
    completar: async () => conocidas ?? pedidas ?? traer(),
    alLlegar: (avisar: () => void) => void oyentes.push(avisar),
  };
}

export const asignaciones = lista(pedirAsignaciones);
export const profesores = lista(pedirProfesores);
export const materias = lista(pedirMaterias);
export const ciclos = lista(pedirCiclos);

interface ConId {
  id: string;
}

/** Finds a record by its id, however that is written. */
export const conId = <Uno extends ConId>(filas: readonly Uno[] | undefined, id: string | number | undefined) =>
  filas?.find((una) => una.id === String(id ?? '').trim());

/** Asks again for what the editor offers, where it did not come. */
export const completarOpciones = () =>
  Promise.allSettled([profesores.completar(), materias.completar(), ciclos.completar()]);
