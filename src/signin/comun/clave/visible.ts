import { cambiarIcono } from '../../../runtime/icono';

/** The eye beside a password, by default the sign-in form's, shows what was typed, and hides it again. */
export function prepararClaveVisible(ojo: Element | null = document.getElementById('toggle-password')): void {
  const campo = document.getElementById(ojo?.getAttribute('aria-controls') ?? '');
  if (!ojo || !(campo instanceof HTMLInputElement)) return;
  ojo.addEventListener('click', () => {
    const visible = campo.type === 'password';
    campo.type = visible ? 'text' : 'password';
    ojo.setAttribute('aria-pressed', String(visible));
    cambiarIcono(ojo, visible ? 'visibility_off' : 'visibility');
  });
}
