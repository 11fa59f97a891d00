import { ocultar } from '../acceso/codigos';
import { guardarContrasena, revisarNueva } from '../acceso/contrasenas';
import { correoDe, PORTALES_DE } from '../acceso/cuentas';
import { exito, Rechazo } from '../respuestas';
import type { Area } from '../servidor';
import { textoDe } from './leer';

/** Forgotten passwords: a code by e-mail, then a new password. */
export const contrasenas: Area = ({ ruta, tienda, codigos }) => {
  const buscar = ({ identifier, loginType }: Record<string, unknown>) => {
    const cuenta = tienda.cuentaDe(textoDe(identifier), ...(PORTALES_DE[textoDe(loginType)] ?? []));
    if (!cuenta?.activada) throw new Rechazo('NO_ENCONTRADO', 'No encontramos una cuenta activa con esos datos.');
    return cuenta;
  };

  ruta('POST', '/api/auth/recover/solicitar', 'publico', ({ cuerpo }) => {
    const cuenta = buscar(cuerpo);
    codigos.enviar(codigos.abrir('contrasena', cuenta), correoDe(cuenta));
    return exito(`Enviamos un código de verificación a ${ocultar(correoDe(cuenta))}.`);
  });

  ruta('POST', '/api/auth/recover/verificar', 'publico', ({ cuerpo }) => {
    const cuenta = buscar(cuerpo);
    const nueva = String(cuerpo.newPassword ?? '');
    revisarNueva(cuenta, nueva);
    codigos.comprobar(codigos.tramiteDe('contrasena', cuenta), cuerpo.pin);
    guardarContrasena(cuenta, nueva);
    return exito('Tu contraseña fue actualizada.');
  });
};
