// Since when a class's hours at the gate hold: the past goes by those that it had then.
import type { HorarioPlantel } from '../../modelo/horarios';
import type { Dia, Hora } from '../../modelo/tipos';

export const regia = ({ Desde = '', Hasta }: HorarioPlantel, fecha: Dia): boolean =>
  Desde.slice(0, fecha.length) <= fecha && (Hasta === undefined || fecha < Hasta);

/** Tells whether they held at that hour already: before, nobody could keep to them. */
export const yaRegia = ({ Desde = '' }: HorarioPlantel, fecha: Dia, aLas: Hora): boolean => Desde <= `${fecha}T${aLas}`;
