// Dates in a form of the screen's own, and what stands there where there is none.
import { formatoDeFecha } from './es-mx';
import { type Fecha, leerMomento, parseFechaSegura } from './fecha';

const escritorDe =
  (leer: (fecha: NonNullable<Fecha>) => Date | null) =>
  (forma: string, siNoHay = '') => {
    const escribir = formatoDeFecha(forma);
    return (fecha: Fecha): string => {
      const leida = fecha ? leer(fecha) : null;
      return leida && !Number.isNaN(leida.getTime()) ? escribir(leida) : siNoHay;
    };
  };

/** `formatoDeDia('d MMM yyyy', '—')` gives what writes calendar days like "9 oct 2026". */
export const formatoDeDia = escritorDe(parseFechaSegura);

/** `formatoDeMomento('d MMM, HH:mm', '—')` gives what writes moments like "9 oct, 08:30". */
export const formatoDeMomento = escritorDe(leerMomento);
