// Works out which hours a class's week has rows for, and what stands in each of them.
import { minutosDeHorario } from '../../../runtime/formato/hora-escolar';
import { porClave } from '../../../runtime/orden';
import type { HorarioClase, Semana } from '../../comun/datos/horarios-clases';
import { diasDe } from '../../comun/horarios/dias';

const MATUTINO = [7, 14] as const;
const VESPERTINO = [14, 21] as const;

const horaDe = (hora: string) => Math.floor(minutosDeHorario(hora) / 60);

/** Gives the hours of the shift, and as many more as the school's hours and the classes need. */
export function horasDe({ clases, entrada, salida }: Semana, turno: string): number[] {
  const [desde, hasta] = /vesp/i.test(turno) ? VESPERTINO : MATUTINO;
  const conHoras = clases.filter(({ inicio, fin }) => inicio && fin);
  const primera = Math.min(desde, ...[entrada, ...conHoras.map(({ inicio }) => inicio)].filter(Boolean).map(horaDe));
  const ultimas = conHoras.map(({ fin }) => Math.ceil(minutosDeHorario(fin) / 60));
  const ultima = Math.max(hasta, salida ? horaDe(salida) + 1 : 0, ...ultimas);
  return Array.from({ length: ultima - primera }, (_, lugar) => primera + lugar);
}

/** Classes of one hour on one day: those that begin in it, and those that still go on. */
export interface Celda {
  dia: string;
  empiezan: HorarioClase[];
  siguen: HorarioClase[];
}

export function celdasDe(clases: readonly HorarioClase[], hora: number): Celda[] {
  const [desde, hasta] = [hora * 60, (hora + 1) * 60];
  const deLaHora = clases
    .filter(({ inicio, fin }) => inicio && minutosDeHorario(inicio) < hasta && minutosDeHorario(fin) > desde)
    .sort((una, otra) => porClave(una.inicio, otra.inicio));
  const empieza = ({ inicio }: HorarioClase) => minutosDeHorario(inicio) >= desde;
  return diasDe(clases).map((dia) => {
    const suyas = deLaHora.filter((clase) => clase.dia === dia);
    return { dia, empiezan: suyas.filter(empieza), siguen: suyas.filter((clase) => !empieza(clase)) };
  });
}
