// What the records of both timetables have in common: the classes of the week, and the school's own hours.
import { parseTimeToMinutes } from '../../../runtime/formato/hora-escolar';
import { idDe, type Registro, siNo, texto } from '../../../runtime/registro';
import { type Clase, leerClase } from './clase';

/** What belongs to a class on one day of the week. */
export interface Horario extends Clase {
  id: string;
  dia: string;
  /** Its times are other ones for a while. */
  ajustado: boolean;
}

export const leerHorario = (crudo: Registro, id: string): Horario => ({
  ...leerClase(crudo),
  id: idDe(crudo[id]),
  dia: texto(crudo, 'Dia_Semana'),
  ajustado: siNo(crudo, 'Tiene_Adelantos'),
});

/** What of today ends next. */
export interface Proximo {
  estado: string;
  /** Until it ends, less than 0 since then. */
  minutos?: number;
  /** The same in the server's words, where it has any. */
  restante: string;
}

/** Reads what every one of them has, whatever the server calls its minutes. */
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
  /** What holds now. */
  vigente: Par;
  ajustado: boolean;
}

/** Reads how a record stands, whatever the server calls its times: `Hora_Inicio` and `Hora_Fin`. */
export function leerEstado(crudo: Registro, id: string, [inicio, fin]: readonly [string, string]): EstadoDeHorario {
  const par = (cuales: 'Original' | 'Actual') => {
    const minutos = (hora: string) => parseTimeToMinutes(texto(crudo, `${hora}_${cuales}`, `${hora}_Actual`));
    return { inicio: minutos(inicio), fin: minutos(fin) };
  };
  return { id, propio: par('Original'), vigente: par('Actual'), ajustado: siNo(crudo, 'Tiene_Cambios_Aplicados') };
}
