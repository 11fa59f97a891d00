import { cambiarIcono } from '../../../runtime/icono';

/** Lets the eye beside a password, by default the sign-in form's, show and hide what was typed. Gives what hides it. */
export function prepararClaveVisible(ojo: Element | null = document.getElementById('toggle-password')) {
  const campo = document.getElementById(ojo?.getAttribute('aria-controls') ?? '');
  const mostrar = (visible: boolean) => {
    if (!ojo || !(campo instanceof HTMLInputElement)) return;
    // Browsers send readable text to their spelling service; phones begin it with a capital letter, and correct it.
    campo.spellcheck = false;
    campo.autocapitalize = 'none';
    campo.autocorrect = false;
    campo.dataset.talCual = ''; // blanks belong to a password, seen or not
    campo.type = visible ? 'text' : 'password';
    ojo.setAttribute('aria-pressed', String(visible));
    cambiarIcono(ojo, visible ? 'visibility_off' : 'visibility');
  };
  ojo?.addEventListener('click', () => mostrar(ojo.getAttribute('aria-pressed') !== 'true'));
  return () => mostrar(false);
}
