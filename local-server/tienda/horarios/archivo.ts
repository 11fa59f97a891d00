// A timetable that comes as a file: the week of its classes in one school year.
import { mismaClase, type Tienda } from '../tienda';
import { causasDe, type Leccion, leccionesDe, leccionesEnEspera } from './choques';
import { cicloPorPlanear } from './horario';

/** Lists the school years that a timetable may be meant for: the one that is on, and the next. */
export function ciclosPorPlanear(tienda: Tienda): string[] {
  const siguen = tienda.ciclos.filter(({ Id_Ciclo }) => !tienda.haTerminado({ Periodo_Escolar: Id_Ciclo }));
  siguen.sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio));
  return siguen.length > 1 ? siguen.slice(0, 2).map(({ Id_Ciclo }) => Id_Ciclo) : [cicloPorPlanear(tienda)];
}

export const estorba = (semana: readonly Leccion[], una: Leccion): boolean =>
  semana.some((nueva) => causasDe(nueva, una).length > 0);

/**
 * Lists what makes way for a week: what its classes have in that year, also what has made way already, and what others have
 * there with its teachers or rooms, once the year has begun also by last year's timetable.
 */
export function loQueCede(tienda: Tienda, semana: readonly Leccion[], periodo: string) {
  const haEmpezado = tienda.ciclosEn(tienda.reloj.hoy()).some(({ Id_Ciclo }) => Id_Ciclo === periodo);
  const esDelCiclo = ({ carga }: ReturnType<typeof leccionesDe>[number]) => carga.Periodo_Escolar === periodo;
  const esPropia = ({ carga }: Leccion) => semana.some((nueva) => mismaClase(nueva.carga, carga));
  const lecciones = leccionesDe(tienda);
  return {
    propias: [...lecciones, ...leccionesEnEspera(tienda)].filter((una) => esDelCiclo(una) && esPropia(una)),
    ajenas: lecciones.filter(
      (una) =>
        (esDelCiclo(una) || (haEmpezado && tienda.haTerminado(una.carga))) && !esPropia(una) && estorba(semana, una),
    ),
  };
}
