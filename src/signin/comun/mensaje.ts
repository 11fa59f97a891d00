import { mostrarFallo } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';

/** Fills the one line of a sign-in form that says what went wrong, or that a new password is ready. */
export function mostrarMensaje(texto: string, tono: 'is-bad' | 'is-ok' = 'is-bad'): void {
  const linea = porId('error-message');
  linea.classList.remove('is-bad', 'is-ok');
  linea.classList.add(tono);
  mostrarFallo('error-message', texto);
}
