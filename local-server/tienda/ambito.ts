import type { Periodo } from '../modelo/horarios';
import { type Alumno, type Clase, claveDeClase, type Dia } from '../modelo/tipos';
import { diaSemana, sumarDias } from '../reloj';
import { claseCalificada } from './calificaciones';
import type { Tienda } from './tienda';

/** The part of the school, and of its time, that somebody looks at. */
export interface Ambito {
  turno: string;
  /** As `claveDeClase` names it. */
  clase: string;
  /** Without one, all periods of the cycle. */
  periodo: Periodo | undefined;
  rango: 'hoy' | 'semana' | 'parcial';
}

/** The whole school, today. */
export const TODO_HOY: Ambito = { turno: '', clase: '', periodo: undefined, rango: 'hoy' };

type DeClase = Pick<Alumno, keyof Clase>;

export const esDelTurno = ({ turno }: Ambito, { Id_Turno }: DeClase) => !turno || Id_Turno?.trim() === turno;

export const esDelAmbito = (ambito: Ambito, una: DeClase) =>
  esDelTurno(ambito, una) && (!ambito.clase || claveDeClase(una) === ambito.clase);

/** Lists its students: those of the period, where one was chosen. */
export const alumnosDelAmbito = (tienda: Tienda, ambito: Ambito): Alumno[] =>
  [...tienda.alumnos.values()].filter((alumno) => {
    const situacion = ambito.periodo ? claseCalificada(tienda, alumno, ambito.periodo) : alumno;
    return situacion.Estado_Alu === 'Activo' && esDelAmbito(ambito, situacion);
  });

/** Lists the days of it that have begun, the oldest first. */
export function fechasDe(tienda: Tienda, { rango, periodo = tienda.periodoActivo() }: Ambito): Dia[] {
  const hoy = tienda.reloj.hoy();
  if (rango === 'hoy') return [hoy];
  const fechas: Dia[] = [];
  const desde = rango === 'parcial' ? (periodo?.Fecha_Inicio ?? hoy) : '';
  const [hasta = hoy] = rango === 'parcial' ? [hoy, periodo?.Fecha_Fin ?? hoy].sort() : [hoy];
  for (let fecha = hasta; fecha >= desde; fecha = sumarDias(fecha, -1)) {
    fechas.unshift(fecha);
    if (rango === 'semana' && diaSemana(fecha) === 'Lunes') break;
  }
  return fechas;
}
