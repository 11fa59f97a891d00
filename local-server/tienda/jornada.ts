import type { Acceso } from '../modelo/asistencia';
import type { Alumno, Dia } from '../modelo/tipos';
import { hora, horaDe, minutosDe } from '../reloj';
import { accesoDe } from './asistencia';
import type { Tienda } from './tienda';

/** How a student's school day went at the gate. Who may still come on time is `PENDIENTE`. */
export type Jornada = Acceso['Edo_de_asistencia'] | 'PENDIENTE';

/** Nothing where the student has no school that day. */
function jornadaDe(tienda: Tienda, alumno: Alumno, fecha: Dia): Jornada | undefined {
  const plantel = tienda.plantelDelDia(alumno, fecha);
  const hoy = tienda.reloj.hoy();
  if (!plantel || fecha > hoy) return undefined;
  const estado = accesoDe(tienda, alumno, fecha)?.Edo_de_asistencia;
  if (estado) return estado;
  const limite = horaDe(minutosDe(plantel.Hra_Entrada) + plantel.Tolerancia);
  return fecha === hoy && hora(tienda.reloj.ahora()) <= limite ? 'PENDIENTE' : 'FALTA';
}

/** A school day that is decided: whoever may still come on time has none yet. */
export interface DiaEnPuerta {
  alumno: Alumno;
  fecha: Dia;
  estado: Acceso['Edo_de_asistencia'];
  acceso: Acceso | null;
}

/** The students' days at the gate, the oldest first. */
export const diasEnPuerta = (tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): DiaEnPuerta[] =>
  fechas.flatMap((fecha) =>
    alumnos.flatMap((alumno) => {
      const estado = jornadaDe(tienda, alumno, fecha);
      return estado && estado !== 'PENDIENTE'
        ? [{ alumno, fecha, estado, acceso: accesoDe(tienda, alumno, fecha) }]
        : [];
    }),
  );

/** How many students had which day, all days together. */
export function contarJornadas(tienda: Tienda, alumnos: Alumno[], fechas: Dia[]) {
  const cuentas: Record<Jornada, number> = { ASISTENCIA: 0, RETARDO: 0, FALTA: 0, JUSTIFICADO: 0, PENDIENTE: 0 };
  for (const fecha of fechas)
    for (const alumno of alumnos) {
      const jornada = jornadaDe(tienda, alumno, fecha);
      if (jornada) cuentas[jornada]++;
    }
  const total = Object.values(cuentas).reduce((suma, cuantos) => suma + cuantos, 0);
  return { ...cuentas, vinieron: cuentas.ASISTENCIA + cuentas.RETARDO, total };
}
