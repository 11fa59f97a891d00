import { boton, campo } from '../comun/controles';

/** What people fill in on the start page. */
export const formulario = () => ({
  identificador: campo('identifier'),
  clave: campo('password'),
  entrar: boton('login-button'),
});

/** Browsers keep the page as it was left, for the back button: by then it may be somebody else who presses it. */
export function olvidarClaveAlSalir(): void {
  addEventListener('pagehide', () => {
    formulario().clave.value = '';
  });
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted) location.reload();
  });
}
