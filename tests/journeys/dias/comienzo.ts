import type { Azar } from '../../../local-server/azar';
import { horaDe, sumarDias } from '../../../local-server/reloj';

const SEMANA = 7;
const FIN_DE_ANO = '2026-12-31';

const dosCifras = (numero: number) => String(numero).padStart(2, '0');

/** Days on which much begins or ends, by what is special about them. */
const FECHAS: ((azar: Azar) => string)[] = [
  (azar) => sumarDias(FIN_DE_ANO, azar.entero(1, 365)),
  (azar) => sumarDias(`2027-${dosCifras(azar.entero(1, 12))}-01`, -1),
  () => '2026-12-25',
  (azar) => `2027-07-${azar.entero(10, 31)}`,
];

/** Weeks since the school was as the demo school begins: its marking period ends after three, its cycle after 13. */
const SEMANAS = [0, 0, 0, 3, 13];

function elegir(azar: Azar) {
  const fecha = azar.uno(FECHAS)(azar);
  return [fecha, azar.numero() < 0.3 ? '23:50' : horaDe(azar.entero(0, 24 * 60 - 1))];
}

/** Gives the moment at which a day begins, `fijo` or any, and the one at which its school is laid out. */
export function comienzoDe(azar: Azar, fijo?: string) {
  const [fecha = '', hora = ''] = fijo?.split('T') ?? elegir(azar);
  const siembra = sumarDias(fecha, -SEMANA * azar.uno(SEMANAS));
  return { comienzo: `${fecha}T${hora}:00`, siembra: `${siembra}T${hora}:00` };
}

const ZONAS = ['America/Mexico_City', 'America/Tijuana', 'America/Cancun', 'America/New_York'];

/** Minutes by which clocks are fast: most are right. */
const ADELANTOS = [0, 0, 0, 1, -5, -30, 24 * 60];

/** Gives the time zone and the clock of somebody's device. */
export const aparatoDe = (azar: Azar) => ({ timezoneId: azar.uno(ZONAS), adelanto: azar.uno(ADELANTOS) });
