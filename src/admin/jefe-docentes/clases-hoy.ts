// Today's classes, as the radar and the roster need them.
import { formatearHora } from '../../runtime/formato/hora';
import { porClave } from '../../runtime/orden';
import type { Asignacion } from '../comun/datos/asignaciones';
import type { HorarioClase } from '../comun/datos/horarios-clases';
import { tienePase } from '../comun/datos/jefatura';
import type { ClaseVigilada } from '../comun/datos/monitoreo';

export interface SesionDelRadar {
  asignacion: Asignacion;
  clase: ClaseVigilada;
  completada: boolean;
}

/** Gives the assignments whose class has begun today, each with its most urgent one. Missing roll calls come first. */
export function sesionesDe(
  asignaciones: Asignacion[],
  clases: ClaseVigilada[],
  horarios: Pick<HorarioClase, 'id' | 'idAsignacion'>[],
): SesionDelRadar[] {
  const asignacionDe = new Map(horarios.map(({ id, idAsignacion }) => [id, idAsignacion]));
  return asignaciones
    .flatMap((asignacion) => {
      const clase = clases.find(({ idHorarioClase }) => asignacionDe.get(idHorarioClase) === asignacion.id);
      return clase ? { asignacion, clase, completada: tienePase(clase) } : [];
    })
    .sort((una, otra) => Number(una.completada) - Number(otra.completada));
}

/** Gives a teacher's share of roll calls today, and his last one. Before his first class there is no share. */
export function jornadaDe(idProfesor: string, clases: ClaseVigilada[]) {
  const suyas = clases.filter((clase) => clase.idProfesor === idProfesor);
  const conPase = suyas.filter(tienePase);
  const [ultima] = conPase.sort((una, otra) => porClave(otra.horaInicio, una.horaInicio));
  return {
    cumplimiento: suyas.length ? Math.round((100 * conPase.length) / suyas.length) : undefined,
    ultimoPase: ultima && `${formatearHora(ultima.horaInicio)} · ${ultima.materia}`,
  };
}
