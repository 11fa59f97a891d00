import { alumnoConCurp, portalesDe } from '../../acceso/cuentas';
import { cambiarConPin, enviarPin } from '../../acceso/pin';
import { lasQueNombra } from '../../acceso/quien-entra';
import type { Area, Peticion } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { exito, Rechazo } from '../../respuestas';
import { textoDe } from '../leer';
import { CURP_DEL_HIJO, pedirOtroNombre } from './acceso';

const SIN_CUENTA = 'No encontramos una cuenta activa con esos datos.';
/** The start page asks for an e-mail, and few guardians' accounts have one. */
const SIN_CUENTA_FAMILIAR = `${SIN_CUENTA} Escribe el teléfono con el que entras. Si ya no es el tuyo, pide ayuda en la escuela.`;

/** Forgotten passwords: a code by e-mail, then a new password. */
export const contrasenas: Area = (escuela) => {
  const { ruta, tienda, codigos, tanteos } = escuela;
  const buscar = ({ cuerpo, peticion: { ip } }: Pick<Peticion, 'cuerpo' | 'peticion'>) => {
    const identificador = textoDe(cuerpo.identifier);
    tanteos.exigirPaciencia(ip, identificador);
    const nombradas = tienda.cuentasDe(identificador, ...portalesDe(cuerpo.loginType));
    const [cuenta, otra] = lasQueNombra(nombradas, identificador);
    if (otra?.activada) throw new Rechazo('CONFLICTO', pedirOtroNombre(otra));
    // The office knows the guardians' addresses: a code that arrives there is as good as an activation.
    const puedeEntrar = cuenta?.activada || cuenta?.portal === 'tutor';
    if (!cuenta || !puedeEntrar) {
      tanteos.anotarFallido(ip, identificador);
      if (cuerpo.loginType !== 'tutor') throw new Rechazo('NO_ENCONTRADO', SIN_CUENTA);
      throw new Rechazo('NO_ENCONTRADO', alumnoConCurp(tienda, identificador) ? CURP_DEL_HIJO : SIN_CUENTA_FAMILIAR);
    }
    return cuenta;
  };

  /** Tells who works in the office and also teaches whose password changes: one e-mail names both accounts. */
  const cualDeDos = ({ portal }: Cuenta, { identifier, loginType }: Record<string, unknown>) =>
    portal === 'personal' &&
    portalesDe(loginType).includes('profesor') &&
    tienda.cuentaDe(textoDe(identifier), 'profesor')
      ? ' Cambiará tu contraseña de la oficina. Para la de tus clases, cancela y escribe tu teléfono o tu número de empleado.'
      : '';

  ruta('POST', '/api/auth/recover/solicitar', 'publico', (pedida) => {
    const cuenta = buscar(pedida);
    const correo = enviarPin(codigos, cuenta);
    return exito(`Enviamos un código de verificación a ${correo}.${cualDeDos(cuenta, pedida.cuerpo)}`);
  });

  ruta('POST', '/api/auth/recover/verificar', 'publico', (pedida) => {
    cambiarConPin(escuela, buscar(pedida), pedida);
    return exito('Tu contraseña fue actualizada.');
  });
};
