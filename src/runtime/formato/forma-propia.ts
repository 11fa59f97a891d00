// Dates in a form of the screen's own, and what stands there where there is none.
import { formatoDeFecha } from './es-mx';
import { escritorDe, leerMomento, parseFechaSegura } from './fecha';

/** `formatoDeDia('d MMM yyyy', '—')` gives what writes calendar days like "9 oct 2026". */
export const formatoDeDia = (forma: string, siNoHay?: string) =>
  escritorDe(parseFechaSegura, formatoDeFecha(forma), siNoHay);

/** `formatoDeMomento('d MMM, HH:mm', '—')` gives what writes moments like "9 oct, 08:30". */
export const formatoDeMomento = (forma: string, siNoHay?: string) =>
  escritorDe(leerMomento, formatoDeFecha(forma), siNoHay);
