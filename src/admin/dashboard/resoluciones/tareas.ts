import { formatearMoneda } from '../../../runtime/formato/dinero';
import { type AlumnoEnRiesgo, perfilDeRiesgo } from '../../comun/datos/alumnos-en-riesgo';
import type { AdeudoVencido } from '../../comun/datos/cobranza/adeudos';
import { paginaDeCuenta } from '../../comun/datos/cobranza/cuentas';

/** Something that somebody of the staff should see to today. */
export interface Tarea {
  id: string;
  tipo: 'riesgo' | 'adeudo';
  titulo: string;
  detalle: string;
  /** Where it is seen to. */
  href: string;
}

/** So many of each kind, the worst of them. */
const DE_CADA_UNA = 5;
const FALTAS = 3;
const ADEUDO = 500;

/** What there is to do, the urgent first. */
export const reunirTareas = (alumnos: AlumnoEnRiesgo[], adeudos: AdeudoVencido[]): Tarea[] => [
  ...alumnos
    .slice(0, DE_CADA_UNA)
    .filter(({ faltas }) => faltas >= FALTAS)
    .map(({ id, nombre, grupo, faltas }) => ({
      id: `riesgo-${id}`,
      tipo: 'riesgo' as const,
      titulo: `Alumno en riesgo por faltas: ${nombre}`,
      detalle: `Grupo: ${grupo} • ${faltas} faltas en 30 días.`,
      href: perfilDeRiesgo(id),
    })),
  ...adeudos
    .slice(0, DE_CADA_UNA)
    .filter(({ total }) => total > ADEUDO)
    .map(({ id, nombre, grupo, total }) => ({
      id: `adeudo-${id}`,
      tipo: 'adeudo' as const,
      titulo: `Adeudo vencido: ${nombre}`,
      detalle: `Grupo: ${grupo} • Deuda: ${formatearMoneda(total)}`,
      href: paginaDeCuenta(id),
    })),
];

/** What is done goes to the end. */
export function repartir(tareas: Tarea[], hechas: string[]): { pendientes: Tarea[]; resueltas: Tarea[] } {
  const estaHecha = ({ id }: Tarea) => hechas.includes(id);
  return { pendientes: tareas.filter((una) => !estaHecha(una)), resueltas: tareas.filter(estaHecha) };
}
