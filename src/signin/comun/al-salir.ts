import { conEspera } from '../../runtime/controles';
import { esperar } from '../../runtime/esperar';
import { botonPrincipal } from '../../runtime/formulario/formulario';
import { recargarAlVolver } from '../../runtime/inicio/al-volver';

/** How long the next page may take: after that it never comes. */
const LLEGADA_MS = 15_000;

/**
 * Prepares a sign-in form for when its page is left. On a bad line the next one takes a while: until then the button
 * says so, and nobody signs in twice. A page that the browser keeps for the back button keeps no password.
 */
export function prepararSalida(clave: HTMLInputElement): void {
  const { form } = clave;
  addEventListener('beforeunload', () => {
    // The button changes a moment later: whoever leaves may still hold it.
    if (form) setTimeout(() => conEspera(botonPrincipal(form), 'Abriendo...', () => esperar(LLEGADA_MS)));
  });
  addEventListener('pagehide', () => {
    clave.value = '';
  });
  recargarAlVolver();
}
