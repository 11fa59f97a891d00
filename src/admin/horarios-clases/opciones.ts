// The week's classes, and the subjects, teachers and assignments that the page offers to choose from.

import { porId } from '../../runtime/elementos';
import type { Opcion } from '../../runtime/formulario/opciones';
import { pedirAsignacionesDelHorario } from '../comun/datos/asignaciones';
import { pedirHorariosClases } from '../comun/datos/horarios-clases';
import { pedirMateriasDelHorario } from '../comun/datos/materias';
import { pedirProfesoresDelHorario } from '../comun/datos/profesores';
import { ofrecerLoCreado, type PorCrear } from '../comun/por-crear';
import { recordar } from '../comun/recordar';

export const semana = recordar(pedirHorariosClases);
export const materias = recordar(pedirMateriasDelHorario);
export const profesores = recordar(pedirProfesoresDelHorario);
export const asignaciones = recordar(pedirAsignacionesDelHorario);

const TODAS = [materias, profesores, asignaciones];

/** Asks anew for all lists. One that does not come stays as it was known; gives the reason, where that happened. */
export async function traerOpciones(): Promise<unknown> {
  const llegadas = await Promise.allSettled(TODAS.map(({ traer }) => traer()));
  return llegadas.find((una) => una.status === 'rejected')?.reason;
}

/** Waits only for lists that are not known at all. */
export const esperarOpciones = () => Promise.allSettled(TODAS.map(({ completar }) => completar()));

/** Fills a select with a list whenever that comes. */
export function ofrecerSiempre<Una extends Opcion>(
  id: string,
  que: PorCrear,
  lista: Pick<ReturnType<typeof recordar<Una>>, 'alLlegar' | 'filas'>,
  llamar = ({ nombre }: Una) => nombre,
): void {
  const lugar = porId(id, HTMLSelectElement);
  lista.alLlegar(() => {
    const opciones = lista.filas() ?? [];
    ofrecerLoCreado(
      que,
      lugar,
      opciones.map((una) => ({ id: una.id, nombre: llamar(una) })),
    );
  });
}
