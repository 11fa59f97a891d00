import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { horaDeMinutos } from '../../runtime/formato/hora-escolar';
import { MARGEN_DE_SALIDA } from '../../runtime/margen-de-salida';
import { type DiaDelPlantel, diaDeSemana, pedirSemana } from '../comun/datos/horario';

/** Longest time that a student at the gate waits for the timetable. */
const PACIENCIA_MS = 3000;

/** Gives the reason why a student can't leave yet, if there is one. Days without a readable time have none. */
export function salidaAnticipada(semana: Pick<DiaDelPlantel, 'dia' | 'salida'>[], ahora: Date): string | undefined {
  const hoy = semana.find(({ dia }) => diaDeSemana(dia) === diaDeSemana(ahora));
  const [hora = Number.NaN, minuto = Number.NaN] = (hoy?.salida ?? '')
    .split(':')
    .map((cifras) => Number.parseInt(cifras, 10));
  const permitida = hora * 60 + minuto - MARGEN_DE_SALIDA;
  if (!(ahora.getHours() * 60 + ahora.getMinutes() < permitida)) return undefined;
  return `No puedes marcar tu salida aún. Tu hora de salida es a las ${hoy?.salida}. Podrás registrarla a partir de las ${horaDeMinutos(permitida)}.`;
}

export async function revisarSalida(): Promise<string | undefined> {
  try {
    return salidaAnticipada((await pedirSemana(PACIENCIA_MS)).plantel, enLaEscuela());
  } catch (error) {
    console.warn('[Escáner] Sin horario no se retiene la salida:', error);
    return undefined;
  }
}
