import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { minutosDeHorario } from '../../runtime/formato/hora-escolar';
import type { HorarioClase } from '../comun/datos/horarios-clases';
import { DIAS, type Dia } from '../comun/horarios/dias';

const DIA = 24 * 60;
const SEMANA = 7 * DIA;

/** Sorts the week's classes by when they end next: first what goes on now, last what has just ended. */
export function desdeAhora<Una extends Pick<HorarioClase, 'dia' | 'fin'>>(
  clases: readonly Una[],
  ahora = enLaEscuela(),
) {
  const momento = (ahora.getDay() - 1) * DIA + ahora.getHours() * 60 + ahora.getMinutes();
  const faltan = ({ dia, fin }: Una) => {
    const termina = DIAS.indexOf(dia as Dia) * DIA + minutosDeHorario(fin);
    return (termina - momento - 1 + SEMANA) % SEMANA;
  };
  return [...clases].sort((una, otra) => faltan(una) - faltan(otra));
}
