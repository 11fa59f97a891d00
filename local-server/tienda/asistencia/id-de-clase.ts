import type { Dia } from '../../modelo/tipos';
import { recordar } from '../../recordar';
import { sumarDias } from '../../reloj';

/** Gives the days since 1970, to count with. */
export const numeroDia = recordar(
  (fecha: Dia) => Date.UTC(+fecha.slice(0, 4), +fecha.slice(5, 7) - 1, +fecha.slice(8)) / 86_400_000,
);

/** Gives the id that a lesson, or a student's attendance, has on one day. */
export const idClase = (idHorario: number, fecha: Dia) => idHorario * 100_000 + numeroDia(fecha);

export const partesDeId = (id: number) => ({
  de: Math.floor(id / 100_000),
  fecha: sumarDias('1970-01-01', id % 100_000),
});
