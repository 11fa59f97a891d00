import { estaDeBaja, portalesDe } from '../../acceso/cuentas';
import { cambiarConPin, enviarPin } from '../../acceso/pin';
import type { Area, Peticion } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { textoDe } from '../leer';
import { HAY_VARIAS } from './acceso';

/** Forgotten passwords: a code by e-mail, then a new password. */
export const contrasenas: Area = ({ ruta, tienda, codigos, tanteos }) => {
  const buscar = ({ cuerpo, peticion: { ip } }: Pick<Peticion, 'cuerpo' | 'peticion'>) => {
    const identificador = textoDe(cuerpo.identifier);
    tanteos.exigirPaciencia(ip, identificador);
    const [cuenta, otra] = tienda.cuentasDe(identificador, ...portalesDe(cuerpo.loginType));
    if (otra?.activada) throw new Rechazo('CONFLICTO', HAY_VARIAS);
    // The office knows the guardians' addresses: a code that arrives there is as good as an activation.
    const puedeEntrar = cuenta?.activada || cuenta?.portal === 'tutor';
    if (!cuenta || !puedeEntrar || estaDeBaja(cuenta)) {
      tanteos.anotarFallido(ip, identificador);
      throw new Rechazo('NO_ENCONTRADO', 'No encontramos una cuenta activa con esos datos.');
    }
    return cuenta;
  };

  ruta('POST', '/api/auth/recover/solicitar', 'publico', (pedida) =>
    exito(`Enviamos un código de verificación a ${enviarPin(codigos, buscar(pedida))}.`),
  );

  ruta('POST', '/api/auth/recover/verificar', 'publico', (pedida) => {
    cambiarConPin(codigos, buscar(pedida), pedida.cuerpo);
    return exito('Tu contraseña fue actualizada.');
  });
};
