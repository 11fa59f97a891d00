import { agrupar } from '../../src/runtime/agrupar';
import { redondear } from '../../src/runtime/formato/redondear';
import { promediar } from '../agrupar';
import type { Alumno } from '../modelo/tipos';
import { alumnosDelAmbito, TODO_HOY } from '../tienda/ambito';
import { contarJornadas } from '../tienda/asistencia/jornada';
import { boletaDe } from '../tienda/calificaciones';
import type { Tienda } from '../tienda/tienda';
import { porcentaje } from './recuentos';

const APROBATORIA = 6;
const MEJORES = 5;

const promedio = (notas: { calificacion: number }[]) => promediar(notas.map(({ calificacion }) => calificacion));

const alumnosDe = (notas: { alumno: Alumno }[]) => new Set(notas.map(({ alumno }) => alumno)).size;

/**
 * Gives the published grades of the period that today belongs to or, until half as many students have one there, of the last
 * before it in that school year: a period's grades come in on its last days, and are looked at in the weeks after, when some
 * teacher has published the next one's first.
 */
function notasDelPeriodo(tienda: Tienda) {
  const actual = tienda.periodoActivo();
  const notas = [...tienda.alumnos.values()].flatMap((alumno) =>
    boletaDe(tienda, alumno).map((nota) => ({ ...nota, alumno })),
  );
  const delCiclo = notas.filter(
    ({ periodo, clase }) =>
      clase.Estado_Alu === 'Activo' &&
      periodo.Id_Ciclo === actual?.Id_Ciclo &&
      periodo.Fecha_Inicio <= actual.Fecha_Inicio,
  );
  const suyas = agrupar(delCiclo, ({ periodo }) => periodo.Fecha_Inicio)
    .sort(([uno], [otro]) => uno.localeCompare(otro))
    .map(([, deUno]) => deUno)
    .reduce<typeof notas>((antes, deUno) => (2 * alumnosDe(deUno) < alumnosDe(antes) ? antes : deUno), []);
  return { periodo: suyas[0]?.periodo ?? actual, notas: suyas };
}

/** Gives the results of all who were in class in the period, in figures and by subject, and how many of these students came today. */
export function vistaRendimiento(tienda: Tienda, alumnos: Alumno[]) {
  const { periodo, notas } = notasDelPeriodo(tienda);
  const reprobadas = notas.filter(({ calificacion }) => calificacion < APROBATORIA);
  const { vinieron, total, PENDIENTE } = contarJornadas(tienda, alumnos, [tienda.reloj.hoy()]);
  const deMateria = ({ materia }: (typeof notas)[number]) => materia.Nombre_Materia;
  return {
    resumen: {
      Periodo: periodo?.Nombre ?? null,
      Alumnos_Calificados: alumnosDe(notas),
      Total_Alumnos: alumnosDelAmbito(tienda, { ...TODO_HOY, periodo }).length,
      Promedio_General: promedio(notas),
      Total_Reprobados: alumnosDe(reprobadas),
      Promedio_Asistencia: porcentaje(vinieron, total - PENDIENTE),
    },
    mejoresPromedios: agrupar(notas, deMateria)
      .map(([Materia, suyas]) => ({ Materia, Promedio: redondear(promedio(suyas) ?? 0) }))
      .sort((una, otra) => otra.Promedio - una.Promedio)
      .slice(0, MEJORES),
    masReprobados: agrupar(reprobadas, deMateria)
      .map(([Materia, suyas]) => ({ Materia, Reprobados: suyas.length }))
      .sort((una, otra) => otra.Reprobados - una.Reprobados)
      .slice(0, MEJORES),
  };
}
