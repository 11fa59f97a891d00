// Writes dates in a form of the screen's own.
import { formatoDeFecha } from './es-mx';
import { escritorDe, leerMomento, parseFechaSegura } from './fecha';

/** Gives a function that writes calendar days: `formatoDeDia('d MMM yyyy', '—')` like "9 oct 2026". */
export const formatoDeDia = (forma: string, siNoHay?: string) =>
  escritorDe(parseFechaSegura, formatoDeFecha(forma), siNoHay);

/** Gives a function that writes moments: `formatoDeMomento('d MMM, HH:mm', '—')` like "9 oct, 08:30". */
export const formatoDeMomento = (forma: string, siNoHay?: string) =>
  escritorDe(leerMomento, formatoDeFecha(forma), siNoHay);
