// A timetable that comes as a file: the week of its classes in one school year.
import { agrupar } from '../../../src/runtime/agrupar';
import type { Asignacion, Ciclo, HorarioClase } from '../../modelo/horarios';
import { claveDeClase } from '../../modelo/tipos';
import { esDeLaCarga } from '../calificaciones';
import { mismaClase, type Tienda } from '../tienda';
import { estorban, type Leccion, leccionesDe } from './choques';
import {
  asignacionDe,
  asignacionPara,
  exigirLugar,
  type LeccionNueva,
  laQueEsta,
  programar,
  quitarClase,
} from './horario';
import { semanaPropia } from './vigencia';

/** Lists the school years that a timetable may be meant for. */
export const ciclosPorPlanear = (tienda: Tienda): Ciclo[] =>
  tienda.ciclos
    .filter(({ Id_Ciclo }) => !tienda.haTerminado({ Periodo_Escolar: Id_Ciclo }))
    .sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio));

const esLaMateria = ({ carga }: Pick<Leccion, 'carga'>, { carga: otra }: Pick<Leccion, 'carga'>): boolean =>
  esDeLaCarga(carga, otra);

/**
 * Tells class by class what a week replaces in a school year: what its own classes have at its hours, and what others have with its
 * teachers or rooms. What last year's timetable leaves to that year is among it, and goes with its subject.
 */
export function loQueReemplaza(tienda: Tienda, semana: readonly Leccion[], periodo: string) {
  const esElEnCurso = tienda.cicloEnCurso()?.Id_Ciclo === periodo;
  const quedo = ({ carga }: { carga: Asignacion }) => esElEnCurso && tienda.haTerminado(carga);
  const lecciones = leccionesDe(tienda).filter((una) => una.carga.Periodo_Escolar === periodo || quedo(una));
  const seVan = lecciones.filter(
    (una) => estorban(semana, una) || (quedo(una) && semana.some((nueva) => esLaMateria(nueva, una))),
  );
  const clases = new Map([...semana, ...seVan].map(({ carga }) => [claveDeClase(carga), carga]));
  return [...clases.values()].map((clase) => {
    const esSuya = ({ carga }: Leccion) => mismaClase(carga, clase);
    return {
      clase,
      nuevas: semana.filter(esSuya).length,
      reemplazadas: seVan.filter(esSuya),
      restantes: lecciones.filter((una) => esSuya(una) && !seVan.includes(una)),
    };
  });
}

/**
 * Gives subjects to whom a week names for them, as by hand. Who has no lesson of one any more hands it over to somebody who has none
 * yet.
 */
function relevar(tienda: Tienda, semana: readonly Leccion[], periodo: string, ceden: readonly HorarioClase[]): void {
  const semanaDe = (una?: Asignacion) => (una ? semanaPropia(tienda, una) : []);
  const anteriores = [...ceden, ...tienda.horariosClase.values()].map((una) => tienda.asignacionDe(una));
  const deQuien = ({ carga }: Leccion) => `${carga.Id_Profesor} ${carga.Id_Materia} ${claveDeClase(carga)}`;
  for (const [, [nueva]] of agrupar(semana, deQuien)) {
    if (semanaDe(asignacionDe(tienda, nueva.carga, periodo)).length) continue;
    const siguen = semana.filter((una) => esLaMateria(una, nueva)).map(({ carga }) => carga.Id_Profesor);
    const anterior = anteriores.find(
      (una) =>
        una.Activo &&
        una.Periodo_Escolar === periodo &&
        esLaMateria({ carga: una }, nueva) &&
        !siguen.includes(una.Id_Profesor) &&
        semanaDe(una).every((suya) => ceden.includes(suya)),
    );
    if (anterior) asignacionPara(tienda, nueva.carga, periodo, anterior);
  }
}

/**
 * Plans a week in the place of lessons that are taken off, or nothing. What stands already stays as it is. Last year's lessons of
 * other classes rest by themselves.
 */
export function implementar(
  tienda: Tienda,
  semana: readonly LeccionNueva[],
  periodo: string,
  ceden: HorarioClase[],
): HorarioClase[] {
  exigirLugar(tienda, semana, periodo, ceden);
  const siguen = semana.map((nueva) => {
    const una = laQueEsta(tienda, nueva, periodo);
    return una?.Aula === nueva.lugar.Aula && !una.original ? una : undefined;
  });
  relevar(tienda, semana, periodo, ceden);
  for (const una of ceden) {
    const suya = tienda.asignacionDe(una);
    const descansa = tienda.haTerminado(suya) && !semana.some(({ carga }) => mismaClase(carga, suya));
    if (tienda.esVigente(una) && !siguen.includes(una) && !descansa) quitarClase(tienda, una);
  }
  const nuevas = semana.filter((_, cual) => !siguen[cual]);
  return [...siguen.filter((una) => una !== undefined), ...programar(tienda, nuevas, periodo)];
}
