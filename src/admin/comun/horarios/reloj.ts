import { pedirUsuario } from '../../../runtime/datos/usuario';
import { escribir, porId } from '../../../runtime/elementos';

const HORA: Intl.DateTimeFormatOptions = { hour: '2-digit', minute: '2-digit', second: '2-digit', hourCycle: 'h23' };
const FECHA: Intl.DateTimeFormatOptions = { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' };

const delDispositivo = () => Intl.DateTimeFormat().resolvedOptions().timeZone || 'America/Mexico_City';

let zona: string | undefined;

/** Asks for the school's time zone, such as `America/Mexico_City`, if it has one. Fails where this device doesn't know it. */
async function pedirZonaHoraria(): Promise<string | undefined> {
  const { zonaHoraria } = await pedirUsuario();
  return zonaHoraria
    ? new Intl.DateTimeFormat('es-MX', { timeZone: zonaHoraria }).resolvedOptions().timeZone
    : undefined;
}

/** Gives the school's time zone, once the server has named it; until then the device's. */
const zonaActual = (): string => zona ?? delDispositivo();

/** Says how far a zone's clocks are from the world's at this moment: "UTC-6", "UTC+5.5". */
export function desfaseDe(timeZone: string, ahora = new Date()): string {
  const enZona = (otra: string) => Date.parse(ahora.toLocaleString('en-US', { timeZone: otra }));
  const horas = (enZona(timeZone) - enZona('UTC')) / 3_600_000;
  return `UTC${horas < 0 ? '' : '+'}${horas}`;
}

/** Gives what writes the time and the day of that zone into the page. */
function relojDe(timeZone: string): () => void {
  const hora = new Intl.DateTimeFormat('es-MX', { ...HORA, timeZone });
  const fecha = new Intl.DateTimeFormat('es-MX', { ...FECHA, timeZone });
  porId('fecha-tiempo-real').title = `Zona horaria: ${timeZone} (${desfaseDe(timeZone)})`;
  return () => {
    const ahora = new Date();
    escribir('reloj-tiempo-real', hora.format(ahora));
    escribir('fecha-tiempo-real', fecha.format(ahora));
  };
}

/** Shows the school's time and day, also to those who look from elsewhere. */
export function iniciarReloj(): void {
  let dibujar = relojDe(zonaActual());
  dibujar();
  setInterval(() => dibujar(), 1000);
  pedirZonaHoraria().then(
    (suya) => {
      zona = suya;
      dibujar = relojDe(zonaActual());
      dibujar();
    },
    (error) => console.warn('[Horarios] El reloj sigue con la zona del dispositivo:', error),
  );
}
