import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { campo } from '../../runtime/elementos';
import { prepararRecuperacion } from '../comun/recuperacion/recuperacion';
import { pedirEn } from './pedir';
import { getApiBaseUrl, getResolvedTenant } from './plantel';
import { RECUPERACION } from './textos-recuperacion';

export function prepararContrasenaOlvidada(): void {
  const identificador = campo('identifier');
  const contrasena = campo('password');
  prepararRecuperacion(RECUPERACION, {
    pedir: pedirEn(getApiBaseUrl),
    identificador,
    cuentaDe: (identifier) => ({ identifier, loginType: 'personal', tenantId: getResolvedTenant() }),
    alCambiar({ cuenta, mensaje }) {
      identificador.value = cuenta.identifier;
      contrasena.value = '';
      contrasena.focus();
      void abrirDialogo({
        icono: 'success',
        titulo: 'Contraseña actualizada',
        texto: mensaje || 'Tu contraseña ha sido restablecida. Ya puedes iniciar sesión.',
      });
    },
  });
}
