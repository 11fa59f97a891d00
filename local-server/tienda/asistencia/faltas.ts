import type { Alumno, Dia } from '../../modelo/tipos';
import type { Tienda } from '../tienda';
import { diasEnPuerta, vino } from './jornada';
import { recorrerMarcas } from './marcas-en-clase';

const DIAS = 30;

export interface Falta {
  fecha: Dia;
  /** The lesson that was missed on a day at school. */
  materia?: string;
}

/** Lists what a student has missed in the last weeks and nobody has excused, the latest first. */
export function faltasSinJustificar(tienda: Tienda, alumno: Alumno): Falta[] {
  const fechas = tienda.reloj.ultimosDias(DIAS);
  const dias = diasEnPuerta(tienda, [alumno], fechas);
  const enPlantel = new Set(dias.filter(vino).map(({ fecha }) => fecha));
  const faltas: Falta[] = dias.filter(({ estado }) => estado === 'FALTA').map(({ fecha }) => ({ fecha }));
  recorrerMarcas(tienda, [alumno], fechas, (_, estado, fecha, horario) => {
    if (estado === 'AUSENTE' && enPlantel.has(fecha))
      faltas.push({ fecha, materia: tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia) });
  });
  return faltas.sort((una, otra) => otra.fecha.localeCompare(una.fecha));
}
