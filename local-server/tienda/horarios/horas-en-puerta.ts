// The hours of a class at the gate: those that the school has entered, or else what its lessons make of a day.
import { porClave } from '../../../src/runtime/orden';
import type { HorarioClase, HorarioPlantel } from '../../modelo/horarios';
import type { Clase, Dia } from '../../modelo/tipos';
import { horaDe, minutosDe } from '../../reloj';

/** Tells whether they held already when that day began: the past goes by those that it had then. */
export const regia = ({ Desde = '', Hasta, Hra_Entrada }: HorarioPlantel, fecha: Dia): boolean =>
  Desde <= `${fecha}T${Hra_Entrada}` && (Hasta === undefined || fecha < Hasta);

/** Those that follow from lessons have no id. */
export const seCapturaron = ({ Id_Horario }: HorarioPlantel): boolean => Id_Horario > 0;

/** Minutes without a lesson after which a class begins anew, as for a workshop in the afternoon. */
const OTRO_COMIENZO = 120;

const TOLERANCIA = 15;

/** Gives the school day of a class without hours at the gate: its longest run of lessons. */
export function segunSusLecciones(clase: Clase, lecciones: [HorarioClase, ...HorarioClase[]]): HorarioPlantel {
  const enOrden = lecciones.toSorted((una, otra) => porClave(una.Hora_Inicio, otra.Hora_Inicio));
  const tramos: { inicio: number; fin: number }[] = [];
  for (const { Hora_Inicio, Hora_Fin } of enOrden) {
    const [inicio, fin, tramo] = [minutosDe(Hora_Inicio), minutosDe(Hora_Fin), tramos.at(-1)];
    if (tramo && inicio - tramo.fin < OTRO_COMIENZO) tramo.fin = Math.max(tramo.fin, fin);
    else tramos.push({ inicio, fin });
  }
  const { inicio, fin } = tramos.reduce((uno, otro) => (otro.fin - otro.inicio > uno.fin - uno.inicio ? otro : uno));
  return {
    Id_Horario: 0,
    Id_Grado: clase.Id_Grado,
    Id_Grupo: clase.Id_Grupo,
    Id_Turno: clase.Id_Turno,
    Dia_Semana: lecciones[0].Dia_Semana,
    Hra_Entrada: horaDe(inicio),
    Tolerancia: TOLERANCIA,
    Hra_Limite: horaDe(inicio + TOLERANCIA),
    Hra_Salida: horaDe(fin),
  };
}
