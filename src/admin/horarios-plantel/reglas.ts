import { leerHoraEscrita, minutosDeHorario } from '../../runtime/formato/hora-escolar';
import type { Datos } from '../../runtime/formulario/campos';
import type { HorarioPlantel } from '../comun/datos/horarios-plantel';

/** Minutes of tolerance where a school day has none of its own. */
const TOLERANCIA = 15;

/** Minutes of tolerance that are most often a slip: "10" is meant for ten minutes, and is ten o'clock. */
const DEMASIADA = 60;

/** Said of a tolerance that long. */
export const MIENTRAS_TOLERA =
  'Hasta esa hora nadie llega tarde, y ninguna familia recibe aviso de que su hijo no ha llegado.';

const minutosDe = (escrito = '') => minutosDeHorario(leerHoraEscrita(escrito));

type Margen = Partial<Pick<HorarioPlantel, 'entrada' | 'tolerancia'>>;

const margenDe = ({ entrada, tolerancia }: Margen) => (tolerancia ? minutosDe(tolerancia) - minutosDe(entrada) : 0);

/** Whether a school day tolerates an hour or more, and did not do so before. */
export const toleraDemasiado = (horas: Margen, antes: Margen = {}): boolean =>
  margenDe(horas) >= DEMASIADA && margenDe(horas) !== margenDe(antes);

/** Finds the first thing that is wrong with a school day's times: the field, and why. */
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
