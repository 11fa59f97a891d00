import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { campoPorId } from '../../runtime/elementos';
import { prepararRecuperacion } from '../comun/recuperacion/recuperacion';
import { pedirEn } from './pedir';
import { plantelActual, servidorDelPlantel } from './plantel';
import { RECUPERACION } from './textos-recuperacion';

export function prepararContrasenaOlvidada(): void {
  const identificador = campoPorId('identifier');
  const contrasena = campoPorId('password');
  prepararRecuperacion(RECUPERACION, {
    pedir: pedirEn(servidorDelPlantel),
    identificador,
    cuentaDe: (identifier) => ({ identifier, loginType: 'personal', tenantId: plantelActual() }),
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
