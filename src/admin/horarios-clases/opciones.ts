// What the page offers to choose from besides grades, groups and shifts.
import { pedirAsignacionesDelHorario } from '../comun/datos/asignaciones';
import { pedirMateriasDelHorario } from '../comun/datos/materias';
import { pedirProfesoresDelHorario } from '../comun/datos/profesores';
import { recordar } from '../comun/recordar';

export const materias = recordar(pedirMateriasDelHorario);
export const profesores = recordar(pedirProfesoresDelHorario);
export const asignaciones = recordar(pedirAsignacionesDelHorario);

const TODAS = [materias, profesores, asignaciones];

/** Asks anew for all of them. What does not come stays as it was known; gives why, where that happened. */
export async function traerOpciones(): Promise<unknown> {
  const llegadas = await Promise.allSettled(TODAS.map(({ traer }) => traer()));
  return llegadas.find((una) => una.status === 'rejected')?.reason;
}

/** Waits only for what is not known at all. */
export const esperarOpciones = () => Promise.allSettled(TODAS.map(({ completar }) => completar()));
