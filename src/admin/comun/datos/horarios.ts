// The two timetables, that of the week's classes and that of the school's own hours: what their records have in common.
import { minutosDeHorario } from '../../../runtime/formato/hora-escolar';
import { idDe, type Registro, siNo, texto } from '../../../runtime/registro';
import { leerClase } from './clase';

export const leerHorario = (crudo: Registro, id: string) => ({
  ...leerClase(crudo),
  id: idDe(crudo[id]),
  dia: texto(crudo, 'Dia_Semana'),
  /** Its times have been moved for a while. */
  ajustado: siNo(crudo, 'Tiene_Adelantos'),
});

/** Entry of a timetable: what a class of students has on one day of the week. */
export type Horario = ReturnType<typeof leerHorario>;

/** Class or school day that ends next today. */
export interface Proximo {
  estado: string;
  /** Minutes until it ends; below 0 since it has. */
  minutos?: number;
  /** The same in the server's words, where it has any. */
  restante: string;
}

/** Reads what both kinds have, whatever the server calls state and minutes. */
export const leerProximo = (crudo: Registro, estado: string, minutos: string): Proximo => ({
  estado: texto(crudo, estado),
  minutos: crudo[minutos] === undefined ? undefined : Number(crudo[minutos]),
  restante: texto(crudo, 'Tiempo_Restante').replace(/^N\/A$/, ''),
});

/** Two times of a day, or how far each is moved, in minutes. */
export interface Par {
  inicio: number;
  fin: number;
}

export interface EstadoDeHorario {
  id: string;
  propio: Par;
  /** The times that hold now. */
  vigente: Par;
  ajustado: boolean;
}

/** Reads the times of an entry, its own and those that hold now, whatever the server calls them. */
export function leerEstado(crudo: Registro, id: string, [inicio, fin]: readonly [string, string]): EstadoDeHorario {
  const par = (cuales: 'Original' | 'Actual') => {
    const minutos = (hora: string) => minutosDeHorario(texto(crudo, `${hora}_${cuales}`, `${hora}_Actual`));
    return { inicio: minutos(inicio), fin: minutos(fin) };
  };
  return { id, propio: par('Original'), vigente: par('Actual'), ajustado: siNo(crudo, 'Tiene_Cambios_Aplicados') };
}
