// Evaluation periods, cycles and whatever else of the school year lasts from one day to another.
import { campo } from '../../runtime/elementos';

/** In which a period can be: what the server stores, and what people read. */
export const ESTADOS_DE_PERIODO = [
  ['PLANIFICADO', 'Planificado'],
  ['ACTIVO', 'Activo'],
  ['EN_CAPTURA', 'En Captura'],
  ['CERRADO', 'Cerrado'],
] as const;

/** The form of these two date fields is sent only when the last day comes after the first one. */
export function exigirFinPosterior(inicio: string, fin: string): void {
  const [desde, hasta] = [campo(inicio), campo(fin)];
  const comparar = () => {
    const alReves = desde.value && hasta.value && hasta.value <= desde.value;
    hasta.setCustomValidity(alReves ? 'La fecha de fin debe ser posterior a la fecha de inicio' : '');
  };
  desde.form?.addEventListener('submit', comparar, true); // before the form looks at its fields
}
