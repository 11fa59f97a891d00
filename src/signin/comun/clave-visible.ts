import { direccionDeIcono } from '../../estilos/iconos';

/** The eye beside the sign-in password shows what was typed, and hides it again. */
export function prepararClaveVisible(): void {
  const ojo = document.getElementById('toggle-password');
  const campo = document.getElementById(ojo?.getAttribute('aria-controls') ?? '');
  if (!ojo || !(campo instanceof HTMLInputElement)) return;
  ojo.addEventListener('click', () => {
    const visible = campo.type === 'password';
    campo.type = visible ? 'text' : 'password';
    ojo.setAttribute('aria-pressed', String(visible));
    ojo.querySelector('use')?.setAttribute('href', direccionDeIcono(visible ? 'visibility_off' : 'visibility'));
  });
}
