import { agrupar } from '../../src/runtime/agrupar';
import { redondear } from '../../src/runtime/formato/redondear';
import { promediar } from '../agrupar';
import type { Alumno } from '../modelo/tipos';
import { alumnosDelAmbito, TODO_HOY } from '../tienda/ambito';
import { contarJornadas } from '../tienda/asistencia/jornada';
import { boletaDe } from '../tienda/calificaciones';
import { mitadDe } from '../tienda/periodos';
import type { Tienda } from '../tienda/tienda';
import { porcentajeAsistido } from './recuentos';

const APROBATORIA = 6;
const MEJORES = 5;

const promedio = (notas: { calificacion: number }[]) => promediar(notas.map(({ calificacion }) => calificacion));

/**
 * Gives the published grades of the period that today belongs to or, in its first half and until it has any, of the
 * last in that school year that has some: a period's grades come in on its last days, and are looked at in the weeks
 * after, though a teacher has published one of the next by then.
 */
function notasDelPeriodo(tienda: Tienda) {
  const actual = tienda.periodoActivo();
  const notas = [...tienda.alumnos.values()].flatMap((alumno) =>
    boletaDe(tienda, alumno).map((nota) => ({ ...nota, alumno })),
  );
  const avanzados = [...new Set(notas.map((nota) => nota.periodo))]
    .filter((uno) => uno.Id_Ciclo === actual?.Id_Ciclo && mitadDe(uno) <= tienda.reloj.hoy())
    .sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio));
  const periodo = avanzados.at(-1) ?? actual;
  const suyas = notas.filter((nota) => nota.periodo === periodo && nota.clase.Estado_Alu === 'Activo');
  return { periodo, notas: suyas };
}

/**
 * Gives the results of all who were in class in the period, in figures and by subject, and how many of these students
 * came today.
 */
export function vistaRendimiento(tienda: Tienda, alumnos: Alumno[]) {
  const { periodo, notas } = notasDelPeriodo(tienda);
  const reprobadas = notas.filter(({ calificacion }) => calificacion < APROBATORIA);
  const alumnosDe = (suyas: typeof notas) => new Set(suyas.map(({ alumno }) => alumno)).size;
  const { FALTA, total, PENDIENTE } = contarJornadas(tienda, alumnos, [tienda.reloj.hoy()]);
  const deMateria = ({ materia }: (typeof notas)[number]) => materia.Nombre_Materia;
  return {
    resumen: {
      Periodo: periodo?.Nombre ?? null,
      Alumnos_Calificados: alumnosDe(notas),
      Total_Alumnos: alumnosDelAmbito(tienda, { ...TODO_HOY, periodo }).length,
      Promedio_General: promedio(notas),
      Total_Reprobados: alumnosDe(reprobadas),
      Promedio_Asistencia: porcentajeAsistido(FALTA, total - PENDIENTE),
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
