// Loads a page anew when another person goes back to it. On a shared phone the browser would show it as the one before
// left it, with all that was typed.
import { CLAVE } from '../sesion/claves';
import { leerLocal } from '../sesion/local';
import { alVolver } from './al-volver';

/** Writes into the browser's history whose visit this is. Whatever else changes `history.state` must keep `persona`. */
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
