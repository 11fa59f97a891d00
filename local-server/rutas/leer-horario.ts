// Reads requests about either timetable.

import { mismoTexto } from '../../src/runtime/formato/busqueda';
import type { Clase, DiaSemana, Hora } from '../modelo/tipos';
import type { Lugar } from '../tienda/horarios/choques';
import type { Tienda } from '../tienda/tienda';
import { codigoEn, exigir, idDe, textoDe } from './leer';

/**
 * Sunday counts here, unlike in the list of the same name in horarios-plantel.ts.
 */
export const DIAS: DiaSemana[] = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado', 'Domingo'];

export function leerDia(valor: unknown): DiaSemana {
  // Returns the spelling of DIAS and not that of the request, so later comparisons by day can be
  // exact.
  const dia = DIAS.find((uno) => mismoTexto(uno, valor));
  exigir(dia, 'Elige un día de la semana.');
  return dia;
}

/** Reads a time of day, whatever date stands before it. */
export function leerHora(valor: unknown, nombre: string): Hora {
  // The time must end the text and may follow a T; seconds are matched but dropped, so '09:30:00'
  // gives 09:30.
  const [, hora] = /(?:^|T)(([01]\d|2[0-3]):[0-5]\d)(:\d{2})?$/.exec(textoDe(valor)) ?? [];
  exigir(hora, `Escribe la hora de ${nombre}.`);
  return hora;
}

/**
 * Throws at the first bad value, in the order day, start, end. The room is not required: without
 * one, Aula is empty text.
 */
export function leerLugar(dia: unknown, inicio: unknown, fin: unknown, aula: unknown): Lugar {
  const Dia_Semana = leerDia(dia);
  const Hora_Inicio = leerHora(inicio, 'inicio');
  const Hora_Fin = leerHora(fin, 'fin');
  // Works on text because both hours have two digits. A lesson of no length is refused too.
  exigir(Hora_Inicio < Hora_Fin, 'La hora de fin debe ser posterior a la de inicio.');
  return { Dia_Semana, Hora_Inicio, Hora_Fin, Aula: textoDe(aula) };
}

/**
 * The codes returned are those of the tables, blanks included, so they can serve as keys there.
 * Had the request's own text been kept, a code stored with blanks would not be found again.
 */
export function leerClase(tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Record<string, unknown>): Clase {
  const grado = codigoEn(tienda.grados, Id_Grado);
  const grupo = codigoEn(tienda.grupos, Id_Grupo);
  const turno = codigoEn(tienda.turnos, Id_Turno);
  exigir(grado && grupo && turno, 'Elige el grado, el grupo y el turno.');
  return { Id_Grado: grado, Id_Grupo: grupo, Id_Turno: turno };
}

/** Reads what makes way in a timetable for the entries of a file. What is gone already needs no more room. */
export const leerCeden = <Uno extends object>(horarios: ReadonlyMap<number, Uno>, { ceden }: Record<string, unknown>) =>
  (Array.isArray(ceden) ? ceden : []).flatMap((id): Uno | [] => horarios.get(idDe(id)) ?? []);
