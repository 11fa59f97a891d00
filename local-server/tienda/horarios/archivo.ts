// A timetable that comes as a file: the week of its classes in one school year.
import { agrupar } from '../../../src/runtime/agrupar';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { claveDeClase } from '../../modelo/tipos';
import { masTarde } from '../../reloj';
import { mismaClase, type Tienda } from '../tienda';
import { type Carga, esLaMisma, estorban, type Leccion, leccionesDe } from './choques';
import {
  asignacionDe,
  asignacionPara,
  enSuLugar,
  exigirLugar,
  type LeccionNueva,
  programar,
  quitarClase,
} from './horario';
import { semanaPropia } from './vigencia';

/** Lists the school years that a timetable may be meant for. */
export const ciclosPorPlanear = (tienda: Tienda): string[] =>
  tienda.ciclos
    .filter(({ Id_Ciclo }) => !tienda.haTerminado({ Periodo_Escolar: Id_Ciclo }))
    .sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio))
    .map(({ Id_Ciclo }) => Id_Ciclo);

/**
 * Tells class by class what a week replaces in a school year: what its own classes have at its hours, and what others have with its
 * teachers or rooms. Last year's lessons that go on into that year are among them.
 */
export function loQueReemplaza(tienda: Tienda, semana: readonly Leccion[], periodo: string) {
  const enCurso = tienda.ciclosEn(masTarde(tienda.reloj.hoy(), tienda.cicloEnCurso()?.Fecha_Inicio));
  const esElEnCurso = enCurso.some(({ Id_Ciclo }) => Id_Ciclo === periodo);
  const lecciones = leccionesDe(tienda).filter(
    ({ carga }) => carga.Periodo_Escolar === periodo || (esElEnCurso && tienda.haTerminado(carga)),
  );
  const relevaSuMateria = ({ carga }: (typeof lecciones)[number]) =>
    tienda.haTerminado(carga) &&
    semana.some((nueva) => nueva.carga.Id_Materia === carga.Id_Materia && mismaClase(nueva.carga, carga));
  const seVan = lecciones.filter((una) => estorban(semana, una) || relevaSuMateria(una));
  const clases = new Map([...semana, ...seVan].map(({ carga }) => [claveDeClase(carga), carga]));
  return [...clases.values()].map((clase) => {
    const suyas = lecciones.filter(({ carga }) => mismaClase(carga, clase));
    return {
      clase,
      nuevas: semana.filter(({ carga }) => mismaClase(carga, clase)).length,
      reemplazadas: suyas.filter((una) => seVan.includes(una)),
      restantes: suyas.filter((una) => !seVan.includes(una)),
    };
  });
}

/** Finds the lesson that stands already as it is planned. */
function laQueSigue(tienda: Tienda, { carga, lugar }: Leccion, periodo: string, actuales: readonly HorarioClase[]) {
  const asignacion = asignacionDe(tienda, carga, periodo);
  const nueva = asignacion && enSuLugar(tienda, asignacion, lugar);
  return actuales.find(
    (una) =>
      nueva && esLaMisma(una, nueva) && una.Aula === nueva.Aula && una.Id_Horario === nueva.Id_Horario && !una.original,
  );
}

/**
 * Gives subjects to whom a week names for them, as by hand: rolls and graded work go along. Who has no lesson of one any more hands
 * it over to somebody who has none yet.
 */
function relevar(tienda: Tienda, semana: readonly Leccion[], periodo: string, ceden: readonly HorarioClase[]): void {
  const semanaDe = (una?: Asignacion) => (una ? semanaPropia(tienda, una) : []);
  const anteriores = [...ceden, ...tienda.horariosClase.values()].map((una) => tienda.asignacionDe(una));
  const deQuien = ({ carga }: Leccion) => `${carga.Id_Profesor} ${carga.Id_Materia} ${claveDeClase(carga)}`;
  for (const [, [{ carga }]] of agrupar(semana, deQuien)) {
    if (semanaDe(asignacionDe(tienda, carga, periodo)).length) continue;
    const esLaMateria = (una: Carga) => una.Id_Materia === carga.Id_Materia && mismaClase(una, carga);
    const siguen = semana.flatMap((una) => (esLaMateria(una.carga) ? una.carga.Id_Profesor : []));
    const anterior = anteriores.find(
      (una) =>
        esLaMateria(una) &&
        una.Activo &&
        una.Periodo_Escolar === periodo &&
        !siguen.includes(una.Id_Profesor) &&
        semanaDe(una).every((suya) => ceden.includes(suya)),
    );
    if (anterior) asignacionPara(tienda, carga, periodo, anterior);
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
  ceden: readonly HorarioClase[],
): HorarioClase[] {
  exigirLugar(tienda, semana, periodo, ceden);
  const siguen = semana.map((leccion) => laQueSigue(tienda, leccion, periodo, ceden));
  relevar(tienda, semana, periodo, ceden);
  for (const una of ceden) {
    const suya = tienda.asignacionDe(una);
    const esPropia = semana.some(({ carga }) => mismaClase(carga, suya));
    if (tienda.esVigente(una) && !siguen.includes(una) && (esPropia || !tienda.haTerminado(suya)))
      quitarClase(tienda, una);
  }
  const nuevas = programar(
    tienda,
    semana.filter((_, cual) => !siguen[cual]),
    periodo,
  );
  return [...siguen.filter((una) => una !== undefined), ...nuevas];
}
