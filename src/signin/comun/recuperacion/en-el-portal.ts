import { boton } from '../../../runtime/elementos';
import { getCurrentTenantId } from '../institucion/entorno';
import { mostrarMensaje } from '../mensaje';
import { pedir } from '../pedir';
import { type PaginaConRecuperacion, prepararRecuperacion } from './recuperacion';

interface Formulario {
  identificador: HTMLInputElement;
  clave: HTMLInputElement;
  entrar: HTMLButtonElement;
}

/** Other pages lead here, to the dialog itself. A reload doesn't open it again. */
function abrirSiLoPide(): void {
  const direccion = new URL(location.href);
  if (!direccion.searchParams.has('recuperar')) return;
  direccion.searchParams.delete('recuperar');
  history.replaceState(history.state, '', direccion);
  boton('forgot-password-link').click();
}

/** Who forgot the password gets a PIN by e-mail, chooses a new one and finds the portal's own form filled in. */
export function prepararContrasenaOlvidada(
  pagina: PaginaConRecuperacion,
  loginType: string,
  { identificador, clave, entrar }: Formulario,
): void {
  prepararRecuperacion(pagina, {
    pedir,
    identificador,
    cuentaDe: (identifier) => ({ identifier, loginType, tenantId: getCurrentTenantId() }),
    alCambiar({ cuenta, nueva }) {
      identificador.value = cuenta.identifier;
      clave.value = nueva;
      clave.focus();
      mostrarMensaje(`Contraseña actualizada. Haz clic en "${entrar.textContent}".`, 'is-ok');
    },
  });
  abrirSiLoPide();
}
