import { aMinutos, leerHoraEscrita } from '../../runtime/formato/hora-escolar';
import type { Datos } from '../../runtime/formulario/campos';

/** Without a tolerance of its own a school day has this one, in minutes. */
const TOLERANCIA = 15;

const minutosDe = (escrito = '') => aMinutos(leerHoraEscrita(escrito));

/** What is wrong with a school day's times: the field, and why. Only the first fault is told. */
export function fallaDeHoras(horas: Datos): readonly [campo: string, motivo: string] | undefined {
  const { entrada, salida, tolerancia, limite } = horas;
  if (!entrada || !salida) return [entrada ? 'salida' : 'entrada', 'Debe especificar hora de entrada y salida'];
  const [entra, sale] = [minutosDe(entrada), minutosDe(salida)];
  if (entra >= sale) return ['salida', 'La hora de entrada debe ser menor que la de salida'];
  const tolera = tolerancia ? minutosDe(tolerancia) : entra + TOLERANCIA;
  if (tolera <= entra) return ['tolerancia', 'La tolerancia debe ser posterior a la hora de entrada'];
  if (limite && minutosDe(limite) <= tolera) return ['limite', 'La hora límite debe ser posterior a la tolerancia'];
  return undefined;
}
