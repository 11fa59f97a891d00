import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { volverAlCampo } from '../../runtime/controles';
import { campoPorId } from '../../runtime/elementos';
import { getCurrentTenantId } from '../comun/institucion/entorno';
import { pedir } from '../comun/pedir';
import { prepararRecuperacion } from '../comun/recuperacion/recuperacion';
import { modoActual, ponerModo } from './modos';
import type { Modo } from './textos-modos';
import { RECUPERACION } from './textos-recuperacion';

/** Helps who forgot the password: they choose a new one with a code from their e-mail, and find the form filled in. */
export function prepararContrasenaOlvidada(): void {
  const identificador = campoPorId('identifier');
  const contrasena = campoPorId('password');
  prepararRecuperacion(RECUPERACION, {
    pedir,
    identificador,
    cuentaDe(escrito) {
      const identifier = escrito.toLowerCase();
      return { email: identifier, identifier, loginType: modoActual(), tenantId: getCurrentTenantId() };
    },
    alCambiar({ cuenta, nueva }) {
      ponerModo(cuenta.loginType as Modo, true);
      identificador.value = cuenta.identifier;
      contrasena.value = nueva;
      volverAlCampo(contrasena);
      void abrirDialogo({
        icono: 'success',
        titulo: 'Contraseña restablecida',
        texto: 'Tu contraseña ha sido actualizada exitosamente. Ya puedes iniciar sesión con tus nuevas credenciales.',
      });
    },
  });
}
