// A timetable that comes as a file: the week of its classes in one school year.
import type { HorarioClase } from '../../modelo/horarios';
import { mismaClase, type Tienda } from '../tienda';
import { causasDe, type Leccion, leccionesDe } from './choques';
import { cicloPorPlanear, type LeccionNueva, programar, quitarClase } from './horario';

/** Lists the school years that a timetable may be meant for: the one that is on, and the next. */
export function ciclosPorPlanear(tienda: Tienda): string[] {
  const siguen = tienda.ciclos.filter(({ Id_Ciclo }) => !tienda.haTerminado({ Periodo_Escolar: Id_Ciclo }));
  siguen.sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio));
  return siguen.length > 1 ? siguen.slice(0, 2).map(({ Id_Ciclo }) => Id_Ciclo) : [cicloPorPlanear(tienda)];
}

export const estorba = (semana: readonly Leccion[], una: Leccion): boolean =>
  semana.some((nueva) => causasDe(nueva, una).length > 0);

/**
 * Lists what makes way for a week: what its classes have in that year, and what others have there with its teachers or rooms,
 * once the year has begun also by last year's timetable.
 */
export function loQueCede(tienda: Tienda, semana: readonly Leccion[], periodo: string) {
  const haEmpezado = tienda.ciclosEn(tienda.reloj.hoy()).some(({ Id_Ciclo }) => Id_Ciclo === periodo);
  const lecciones = leccionesDe(tienda);
  const esPropia = ({ carga }: Leccion) => semana.some((nueva) => mismaClase(nueva.carga, carga));
  return {
    propias: lecciones.filter((una) => una.carga.Periodo_Escolar === periodo && esPropia(una)),
    ajenas: lecciones.filter(
      (una) =>
        (una.carga.Periodo_Escolar === periodo || (haEmpezado && tienda.haTerminado(una.carga))) &&
        !esPropia(una) &&
        estorba(semana, una),
    ),
  };
}

/** Plans a week. Of what makes way for it, the lessons of other classes come back once their place is free again. */
export function programarSemana(
  tienda: Tienda,
  semana: readonly LeccionNueva[],
  periodo: string,
  ceden: readonly HorarioClase[],
): HorarioClase[] {
  if (!ceden.length) return programar(tienda, semana, periodo);
  for (const una of tienda.horariosClase.values())
    if (una.CedioA && semana.some(({ carga }) => mismaClase(carga, tienda.asignacionDe(una)))) delete una.CedioA;
  const nuevas = programar(tienda, semana, periodo, ceden);
  const regresaron = loQueCede(tienda, semana, periodo).ajenas.map(({ lugar }) => lugar);
  for (const una of regresaron) quitarClase(tienda, una);
  for (const una of [...ceden, ...regresaron]) {
    const leccion = { carga: tienda.asignacionDe(una), lugar: una };
    if (una.Hasta && !semana.some(({ carga }) => mismaClase(carga, leccion.carga)))
      una.CedioA = nuevas.find(
        (lugar) => causasDe({ carga: tienda.asignacionDe(lugar), lugar }, leccion).length,
      )?.Id_Horario_Clase;
  }
  return nuevas;
}
