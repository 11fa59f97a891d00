// A timetable that comes as a file: the week of its classes in one school year.
import { mismaClase, type Tienda } from '../tienda';
import { estorban, type Leccion, leccionesDe, leccionesEnEspera } from './choques';
import { cicloPorPlanear } from './horario';

/** Lists the school years that a timetable may be meant for: the one that is on, and the next. */
export function ciclosPorPlanear(tienda: Tienda): string[] {
  const siguen = tienda.ciclos.filter(({ Id_Ciclo }) => !tienda.haTerminado({ Periodo_Escolar: Id_Ciclo }));
  siguen.sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio));
  return siguen.length > 1 ? siguen.slice(0, 2).map(({ Id_Ciclo }) => Id_Ciclo) : [cicloPorPlanear(tienda)];
}

/**
 * Lists what makes way for a week in a school year: all that its classes have, also what has made way already, and what others have
 * at its hours with its teachers or rooms. Once the year has begun, last year's lessons that still go on are among them.
 */
export function loQueCede(tienda: Tienda, semana: readonly Leccion[], periodo: string) {
  const haEmpezado = tienda.ciclosEn(tienda.reloj.hoy()).some(({ Id_Ciclo }) => Id_Ciclo === periodo);
  const esDeEntonces = ({ carga }: ReturnType<typeof leccionesDe>[number]) =>
    carga.Periodo_Escolar === periodo || (haEmpezado && tienda.haTerminado(carga));
  const esPropia = ({ carga }: Leccion) => semana.some((nueva) => mismaClase(nueva.carga, carga));
  const lecciones = leccionesDe(tienda).filter(esDeEntonces);
  return {
    propias: [...lecciones, ...leccionesEnEspera(tienda).filter(esDeEntonces)].filter(esPropia),
    ajenas: lecciones.filter((una) => !esPropia(una) && estorban(semana, una)),
  };
}
