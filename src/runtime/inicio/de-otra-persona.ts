// Browsers fill in a page that somebody comes back to as it was left, or show it whole. On a shared phone that may be
// somebody else: for them the page comes anew.
import { CLAVE } from '../sesion/claves';
import { leerLocal } from '../sesion/local';
import { alVolver } from './al-volver';

/** The browser's history keeps it with the visit. Whoever changes what it keeps there leaves this in it. */
const anotar = (visita = history.state): void =>
  history.replaceState({ ...visita, persona: leerLocal(CLAVE.cambioDePersona) }, '');

function revisar(): void {
  const esDeOtra = history.state && history.state.persona !== leerLocal(CLAVE.cambioDePersona);
  anotar(esDeOtra ? null : history.state);
  if (!esDeOtra) return;
  document.documentElement.hidden = true;
  location.replace(location.pathname + location.search); // reloaded, some browsers would fill it in again
}

revisar();
alVolver(revisar);
addEventListener('hashchange', () => anotar());
