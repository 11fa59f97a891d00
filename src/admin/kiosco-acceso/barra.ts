/*
 * Keeps the kiosk's header current: the school's time and date each second, and the network badge
 * whenever the browser reports a change. Nothing here is stopped, as it runs for as long as the
 * page is open.
 */
import { escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { formatearHora } from '../../runtime/formato/hora';

const fechaLarga = formatoDeFecha('EEEE, d de MMM de yyyy');

function ponerHora(): void {
  const ahora = enLaEscuela();
  escribir('kiosk-live-clock', formatearHora(ahora, { showSeconds: true }));
  escribir('kiosk-live-date', fechaLarga(ahora));
}

function decirConexion(hay: boolean): void {
  const insignia = porId('kiosk-network-badge');
  insignia.classList.toggle('is-ok', hay);
  insignia.classList.toggle('is-warn', !hay);
  escribir('kiosk-network-text', hay ? 'Online' : 'Modo offline');
}

/** Keeps the clock and the state of the network up to date. */
export function ponerEnMarcha(): void {
  // The interval first fires after a second; this call replaces the placeholders at once.
  ponerHora();
  setInterval(ponerHora, 1000);
  addEventListener('online', () => decirConexion(true));
  addEventListener('offline', () => decirConexion(false));
}
