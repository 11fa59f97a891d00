import { getCurrentTenantId } from '../../signin/comun/institucion/entorno';
import { pedir } from '../../signin/comun/pedir';
import { prepararRecuperacion } from '../../signin/comun/recuperacion/recuperacion';
import { formulario, mostrarMensaje } from './formulario';
import { RECUPERACION } from './textos-recuperacion';

/** Who forgot the password gets a PIN by e-mail, chooses a new one and finds the form filled in. */
export function prepararContrasenaOlvidada(): void {
  const { identificador, clave, entrar } = formulario();
  prepararRecuperacion(RECUPERACION, {
    pedir,
    identificador,
    cuentaDe: (identifier) => ({ identifier, loginType: 'alumno', tenantId: getCurrentTenantId() }),
    alCambiar({ cuenta, nueva }) {
      identificador.value = cuenta.identifier;
      clave.value = nueva;
      clave.focus();
      mostrarMensaje(`Contraseña actualizada. Haz clic en "${entrar.textContent}".`, 'is-ok');
    },
  });
}
