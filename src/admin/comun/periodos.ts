// Evaluation periods, cycles and whatever else of the school year lasts from one day to another.
import { campoPorId } from '../../runtime/elementos';

/** States of an evaluation period, as the server stores them and as people read them. */
export const ESTADOS_DE_PERIODO = [
  ['PLANIFICADO', 'Planificado'],
  ['ACTIVO', 'Activo'],
  ['EN_CAPTURA', 'En Captura'],
  ['CERRADO', 'Cerrado'],
] as const;

/** Keeps the form of two date fields from being sent unless the last day comes after the first one. */
export function exigirFinPosterior(inicio: string, fin: string): void {
  const [desde, hasta] = [campoPorId(inicio), campoPorId(fin)];
  const comparar = () => {
    const alReves = desde.value && hasta.value && hasta.value <= desde.value;
    hasta.setCustomValidity(alReves ? 'La fecha de fin debe ser posterior a la fecha de inicio' : '');
  };
  desde.form?.addEventListener('submit', comparar, true); // before the form looks at its fields
}
