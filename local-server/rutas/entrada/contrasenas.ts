import { estaDeBaja, portalesDe } from '../../acceso/cuentas';
import { cambiarConPin, enviarPin } from '../../acceso/pin';
import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { textoDe } from '../leer';

/** Forgotten passwords: a code by e-mail, then a new password. */
export const contrasenas: Area = ({ ruta, tienda, codigos }) => {
  const buscar = ({ identifier, loginType }: Record<string, unknown>) => {
    const cuenta = tienda.cuentaDe(textoDe(identifier), ...portalesDe(loginType));
    // The office knows the guardians' addresses: a code that arrives there is as good as an activation.
    const puedeEntrar = cuenta?.activada || cuenta?.portal === 'tutor';
    if (!cuenta || !puedeEntrar || estaDeBaja(cuenta))
      throw new Rechazo('NO_ENCONTRADO', 'No encontramos una cuenta activa con esos datos.');
    return cuenta;
  };

  ruta('POST', '/api/auth/recover/solicitar', 'publico', ({ cuerpo }) =>
    exito(`Enviamos un código de verificación a ${enviarPin(codigos, buscar(cuerpo))}.`),
  );

  ruta('POST', '/api/auth/recover/verificar', 'publico', ({ cuerpo }) => {
    cambiarConPin(codigos, buscar(cuerpo), cuerpo);
    return exito('Tu contraseña fue actualizada.');
  });
};
