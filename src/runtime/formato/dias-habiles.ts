import { enLaEscuela } from './en-la-escuela';
import { type Fecha, formatearFechaInput, parseFechaSegura } from './fecha';

interface DiasHabiles {
  totales: number;
  /** Days that have begun, today included. */
  transcurridos: number;
  /** Whole per cent. */
  porcentaje: number;
}

const [DOMINGO, SABADO] = [0, 6];

/** Counts the days from Monday to Friday between two days, both included. Holidays count too. */
export function calcularDiasHabiles(inicio: Fecha, fin: Fecha, hoy: Fecha = enLaEscuela()): DiasHabiles {
  const [dia, ultimo, esteDia] = [inicio, fin, formatearFechaInput(hoy)].map(parseFechaSegura);
  let [totales, transcurridos] = [0, 0];
  if (dia && ultimo && esteDia)
    for (const uno = new Date(dia); uno <= ultimo; uno.setDate(uno.getDate() + 1)) {
      if (uno.getDay() === DOMINGO || uno.getDay() === SABADO) continue;
      totales++;
      if (uno <= esteDia) transcurridos++;
    }
  return { totales, transcurridos, porcentaje: totales ? Math.round((transcurridos / totales) * 100) : 0 };
}
