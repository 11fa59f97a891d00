import type { Datos } from '../../runtime/formulario/campos';
import { parseTimeToMinutes } from '../comun/horarios/horas';

/** Without a tolerance of its own a school day has this one, in minutes. */
const TOLERANCIA = 15;

/** What is wrong with a school day's times: the field, and why. Only the first fault is told. */
export function fallaDeHoras({
  entrada,
  salida,
  tolerancia,
  limite,
}: Datos): readonly [campo: string, motivo: string] | undefined {
  const [entra, sale, tolera, cierra] = [entrada, salida, tolerancia, limite].map(parseTimeToMinutes) as [
    number,
    number,
    number,
    number,
  ];
  if (!entrada || !salida) return [entrada ? 'salida' : 'entrada', 'Debe especificar hora de entrada y salida'];
  if (entra >= sale) return ['salida', 'La hora de entrada debe ser menor que la de salida'];
  if (tolerancia && tolera <= entra) return ['tolerancia', 'La tolerancia debe ser posterior a la hora de entrada'];
  if (limite && cierra <= (tolerancia ? tolera : entra + TOLERANCIA))
    return ['limite', 'La hora límite debe ser posterior a la tolerancia'];
  return undefined;
}
