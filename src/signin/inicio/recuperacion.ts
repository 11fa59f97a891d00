import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { campo } from '../../runtime/elementos';
import type { ModoAcceso } from '../../runtime/tipos/usuario';
import { getCurrentTenantId } from '../comun/institucion/entorno';
import { pedir } from '../comun/peticion';
import { prepararRecuperacion } from '../comun/recuperacion/recuperacion';
import { RECUPERACION } from './textos-recuperacion';

/** Who forgot the password gets a new one by e-mail, and finds the form filled in. */
export function prepararContrasenaOlvidada(modo: () => ModoAcceso): void {
  const identificador = campo('identifier');
  const contrasena = campo('password');
  prepararRecuperacion(RECUPERACION, {
    pedir,
    identificador,
    cuentaDe(escrito) {
      const identifier = escrito.toLowerCase();
      return { email: identifier, identifier, loginType: modo(), tenantId: getCurrentTenantId() };
    },
    alCambiar(cambio) {
      identificador.value = cambio.identificador;
      contrasena.value = cambio.nueva;
      contrasena.focus();
      void abrirDialogo({
        icono: 'success',
        titulo: 'Contraseña restablecida',
        texto: 'Tu contraseña ha sido actualizada exitosamente. Ya puedes iniciar sesión con tus nuevas credenciales.',
      });
    },
  });
}
