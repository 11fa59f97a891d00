import { formatearMoneda } from '../../../runtime/formato/dinero';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { type AlumnoEnRiesgo, perfilDeRiesgo } from '../../comun/datos/alumnos-en-riesgo';
import type { AdeudoVencido } from '../../comun/datos/cobranza/adeudos';
import { paginaDeCuenta } from '../../comun/datos/cobranza/cuentas';

/** Matter that somebody of the staff should see to today. */
export interface Tarea {
  id: string;
  tipo: 'riesgo' | 'adeudo';
  /** What is the matter, and with whom. */
  asunto: string;
  nombre: string;
  detalle: string;
  /** Screen where it is seen to. */
  href: string;
}

/** Number of tasks of each kind: the worst ones. */
const DE_CADA_UNA = 5;
const FALTAS = 3;
const ADEUDO = 500;

/** Makes the day's tasks, the urgent ones first. */
export const reunirTareas = (alumnos: AlumnoEnRiesgo[], adeudos: AdeudoVencido[]): Tarea[] => [
  ...alumnos
    .slice(0, DE_CADA_UNA)
    .filter(({ faltas }) => faltas >= FALTAS)
    .map(({ id, nombre, faltas, ...clase }) => ({
      id: `riesgo-${id}`,
      tipo: 'riesgo' as const,
      asunto: 'Alumno en riesgo por faltas',
      nombre,
      detalle: `Grupo: ${nombrarGrupoYTurno(clase)} • ${faltas} faltas en 30 días.`,
      href: perfilDeRiesgo(id),
    })),
  ...adeudos
    .slice(0, DE_CADA_UNA)
    .filter(({ total }) => total > ADEUDO)
    .map(({ id, nombre, total, ...clase }) => ({
      id: `adeudo-${id}`,
      tipo: 'adeudo' as const,
      asunto: 'Adeudo vencido',
      nombre,
      detalle: `Grupo: ${nombrarGrupoYTurno(clase)} • Deuda: ${formatearMoneda(total)}`,
      href: paginaDeCuenta(id),
    })),
];

/** Parts the tasks that were ticked from the others. */
export function repartir(tareas: Tarea[], hechas: string[]): { pendientes: Tarea[]; resueltas: Tarea[] } {
  const estaHecha = ({ id }: Tarea) => hechas.includes(id);
  return { pendientes: tareas.filter((una) => !estaHecha(una)), resueltas: tareas.filter(estaHecha) };
}
