import { escribir, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { zonaDeLaEscuela } from '../../../runtime/sesion/hora-de-la-escuela';

const hora = formatoDeFecha('HH:mm:ss');
const fecha = formatoDeFecha('EEEE, d de MMMM de yyyy');

/** Says how far a zone's clocks are from the world's: "UTC-6", "UTC+5.5". */
export const escribirDesfase = (milisegundos: number): string =>
  `UTC${milisegundos < 0 ? '' : '+'}${milisegundos / 3_600_000}`;

/** Shows the school's time and day, also to those who look from elsewhere. */
export function iniciarReloj(): void {
  const { zona, desfase } = zonaDeLaEscuela();
  porId('fecha-tiempo-real').title = `Zona horaria: ${zona} (${escribirDesfase(desfase)})`;
  const dibujar = () => {
    const ahora = enLaEscuela();
    escribir('reloj-tiempo-real', hora(ahora));
    escribir('fecha-tiempo-real', fecha(ahora));
  };
  dibujar();
  setInterval(dibujar, 1000);
}
