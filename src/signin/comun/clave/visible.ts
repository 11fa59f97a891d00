import { cambiarIcono } from '../../../runtime/icono';

/** The eye beside a password, by default the sign-in form's, shows what was typed, and hides it again. Gives what hides it. */
export function prepararClaveVisible(ojo: Element | null = document.getElementById('toggle-password')) {
  const campo = document.getElementById(ojo?.getAttribute('aria-controls') ?? '');
  const mostrar = (visible: boolean) => {
    if (!ojo || !(campo instanceof HTMLInputElement)) return;
    // What can be read, browsers send to their spelling service, and phones begin with a capital letter.
    campo.spellcheck = false;
    campo.autocapitalize = 'none';
    campo.dataset.talCual = ''; // blanks belong to a password, seen or not
    campo.type = visible ? 'text' : 'password';
    ojo.setAttribute('aria-pressed', String(visible));
    cambiarIcono(ojo, visible ? 'visibility_off' : 'visibility');
  };
  ojo?.addEventListener('click', () => mostrar(ojo.getAttribute('aria-pressed') !== 'true'));
  return () => mostrar(false);
}
