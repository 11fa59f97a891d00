import { conEspera } from '../../runtime/controles';
import { esperar } from '../../runtime/esperar';
import { botonPrincipal } from '../../runtime/formulario/formulario';
import { recargarAlVolver } from '../../runtime/inicio/al-volver';

/** By then the next page has come, or it never will. */
const LLEGADA_MS = 15_000;

/**
 * What a sign-in form does when its page is left. On a bad line the next one takes a while: until then the button says so,
 * and nobody signs in twice. A page that the browser keeps for the back button keeps no password.
 */
export function prepararSalida(clave: HTMLInputElement): void {
  const { form } = clave;
  addEventListener('beforeunload', () => {
    // Whoever leaves may still hold the button.
    if (form) setTimeout(() => conEspera(botonPrincipal(form), 'Abriendo...', () => esperar(LLEGADA_MS)));
  });
  addEventListener('pagehide', () => {
    clave.value = '';
  });
  recargarAlVolver();
}
