import { volverAlCampo } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { getCurrentTenantId } from '../institucion/entorno';
import { mostrarMensaje } from '../mensaje';
import { pedir } from '../pedir';
import { type PaginaConRecuperacion, prepararRecuperacion } from './recuperacion';

interface Formulario {
  identificador: HTMLInputElement;
  clave: HTMLInputElement;
  entrar: HTMLButtonElement;
}

/** Opens the dialog for people whom another page has sent to it. A reload doesn't open it again. */
function abrirSiLoPide(): void {
  const direccion = new URL(location.href);
  if (!direccion.searchParams.has('recuperar')) return;
  direccion.searchParams.delete('recuperar');
  history.replaceState(history.state, '', direccion);
  botonPorId('forgot-password-link').click();
}

/** Helps who forgot the password: with a PIN from their e-mail they choose a new one, and the form is filled in. */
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
      volverAlCampo(clave);
      mostrarMensaje(`Contraseña actualizada. Haz clic en "${entrar.textContent}".`, 'is-ok');
    },
  });
  abrirSiLoPide();
}
