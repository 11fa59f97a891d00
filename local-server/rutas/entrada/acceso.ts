import { randomUUID } from 'node:crypto';
import { esCurp } from '../../../src/runtime/formato/curp';
import { ocultar } from '../../acceso/codigos';
import { Intentos } from '../../acceso/contrasenas';
import {
  alumnoConCurp,
  correoDe,
  cuentasFamiliares,
  estaDeBaja,
  loTieneSoloEnLista,
  portalesDe,
} from '../../acceso/cuentas';
import { responderEntrada } from '../../acceso/entrada';
import { esDelTelefono, idDelEquipo, ponerGalletas, quitarGalletas, recordarEquipo } from '../../acceso/identidad';
import { PRIMERA_DEL_TUTOR } from '../../acceso/pin';
import { abreLaCuenta, estrenarConCurp, primerAcceso, tutorConCurp } from '../../acceso/primer-acceso';
import type { Area, Escuela, Peticion } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { exito, Rechazo } from '../../respuestas';
import { anotarContrasenaErronea, anotarEntrada } from '../../tienda/auditoria';
import { anotarCodigo } from '../../tienda/personas/telefonos';
import type { Tienda } from '../../tienda/tienda';

/** Refuses a name that several people sign in with, and says which one is theirs alone. */
export const pedirOtroNombre = ({ portal }: Cuenta): string =>
  portal === 'profesor'
    ? 'Otro docente usa el mismo teléfono. Escribe tu correo o tu número de empleado en su lugar.'
    : 'Alguien de tu familia usa el mismo correo o teléfono. Escribe tu CURP en su lugar.';

type Entrada = Pick<Peticion, 'cuerpo' | 'peticion' | 'respuesta'>;

/**
 * Asks a guardian for a name of his own: the child's CURP, which was the first password, names nobody in the family.
 */
export const CURP_DEL_HIJO =
  'Esta es la CURP de tu hijo/a. Escribe el teléfono o el correo con el que entras a tu cuenta.';

/** Finds what is meant for a CURP, perhaps with an O for a zero, or a letter too few. */
const PARECE_CURP = /^[A-ZÑ]{4}[A-ZÑ\d]{12,16}$/i;

/**
 * Says why nobody gets in. At first access the same CURP stands in both fields: one may be mistyped, or the school's.
 * In the phone app another school may have been chosen.
 */
function porQueNo(tienda: Tienda, tipo: string, identificador: string, contrasena: string): string {
  const [una = '', otra = ''] = [identificador, contrasena.trim()].map((escrita) => escrita.toUpperCase());
  const sonCurps = PARECE_CURP.test(una) && PARECE_CURP.test(otra);
  if (sonCurps && una !== otra)
    return 'Escribiste dos CURP distintas. Toca el ojo para ver la de la contraseña, y compáralas letra por letra.';
  const hijo = tipo === 'tutor' ? alumnoConCurp(tienda, una) : undefined;
  if (hijo && cuentasFamiliares(tienda, hijo).some(({ activada }) => activada))
    return `${CURP_DEL_HIJO} Si eres el alumno, elige arriba "Alumno".`;
  const conCurp = ['alumno', 'tutor'].includes(tipo) && PARECE_CURP.test(otra);
  if (conCurp && !alumnoConCurp(tienda, otra))
    return `En ${tienda.escuela.fullName} ningún alumno activo tiene esta CURP. Revísala letra por letra. Si está bien, pide en la escuela que corrijan la de su lista.`;
  return `Usuario o contraseña incorrectos.${conCurp && tipo === 'tutor' ? ` ${PRIMERA_DEL_TUTOR}` : ''}`;
}

const CERRADA = 'Esta cuenta está cerrada. Si es un error, pide en la escuela que la abran de nuevo.';

/** Signing in: the password, then whatever the account still owes, one step per answer. */
export const acceso: Area = (escuela) => {
  const { ruta, tienda, codigos, tanteos, reloj } = escuela;
  const intentos = new Intentos(reloj);

  function entrar(tipo: string, entrada: Entrada) {
    const { cuerpo, peticion } = entrada;
    const identificador = String(cuerpo.identifier ?? '').trim();
    const contrasena = String(cuerpo.password ?? '');
    const nombre = `${tipo} ${identificador.toLowerCase()}`;
    intentos.exigirPaciencia(nombre);
    // Who guesses the password of one account keeps nobody else at school out.
    const esUnaCuenta = !esCurp(identificador) && tienda.cuentaDe(identificador, ...portalesDe(tipo));
    const conexion = esUnaCuenta ? `${peticion.ip} ${nombre}` : peticion.ip;
    tanteos.exigirPaciencia(conexion, contrasena);

    const equipo = idDelEquipo(peticion, cuerpo.deviceId);
    const familiar = tipo === 'tutor' && tutorConCurp(escuela, identificador, contrasena);
    if (familiar) {
      const dentro = recibir(escuela, familiar, entrada);
      return { ...dentro, directCurpLogin: true, welcomeMessage: dentro.message };
    }
    const pendiente = primerAcceso(escuela, tipo, identificador, contrasena);
    if (pendiente) return pendiente;
    // Who works in the office and also teaches has an account for each: the password tells which one opens.
    const suyas = portalesDe(tipo)
      .flatMap((portal) => tienda.cuentasDe(identificador, portal))
      .filter((una) => una.activada && abreLaCuenta(escuela, una, contrasena));
    const deEsteEquipo = suyas.filter(({ equipos }) => equipos.has(equipo));
    // A mother's telephone on the list may be the father's: he has or gets an account of his own.
    const conSuNumero = suyas.filter((una) => !loTieneSoloEnLista(una, identificador));
    const [suya, otra] = [deEsteEquipo, conSuNumero, suyas].find(({ length }) => length) ?? [];
    if (otra && otra.portal === suya?.portal) throw new Rechazo('CREDENCIALES_INVALIDAS', pedirOtroNombre(otra));
    const posibles = tienda.cuentasDe(identificador, ...portalesDe(tipo));
    const nueva = conSuNumero.length ? undefined : estrenarConCurp(tienda, posibles, contrasena, equipo);
    const cuenta = nueva ?? suya;
    if (!cuenta) {
      intentos.anotarFallido(nombre);
      tanteos.anotarFallido(conexion, contrasena);
      anotarContrasenaErronea(tienda, identificador);
      const tuvoCuenta = tienda
        .cuentasCerradas(identificador, ...portalesDe(tipo))
        .some((una) => una.activada && abreLaCuenta(escuela, una, contrasena));
      throw new Rechazo(
        'CREDENCIALES_INVALIDAS',
        tuvoCuenta ? CERRADA : porQueNo(tienda, tipo, identificador, contrasena),
      );
    }
    intentos.olvidar(nombre);
    return loQueDebe(cuenta, identificador, entrada) ?? recibir(escuela, cuenta, entrada);
  }

  function loQueDebe(cuenta: Cuenta, identifier: string, { cuerpo, peticion }: Entrada) {
    if (cuerpo.terminosAceptados === true) cuenta.terminosAceptados = true;
    if (!cuenta.terminosAceptados)
      return {
        success: false,
        requiresTermsAcceptance: true,
        message: 'Acepta los términos y el aviso de privacidad para continuar.',
      };
    if (!cuenta.pideCodigo || cuenta.equipos.has(idDelEquipo(peticion, cuerpo.deviceId))) return undefined;
    const tramite = codigos.abrir('equipo', cuenta);
    const transferDevice = cuenta.portal === 'alumno' && escuela.llavero.de(cuenta).length > 0;
    return {
      ...enviarCodigo(escuela, tramite.token),
      requiresOtp: true,
      isFirstTime: false,
      transferDevice,
      identifier,
    };
  }

  for (const tipo of ['personal', 'profesor', 'alumno', 'tutor'] as const)
    ruta('POST', `/api/v2/auth/${tipo}`, 'publico', (entrada) => entrar(tipo, entrada));
  ruta('POST', '/api/login/unified', 'publico', (entrada) => entrar(String(entrada.cuerpo.loginType), entrada));

  ruta('POST', '/api/login/unified/request-device-otp', 'publico', ({ cuerpo }) => ({
    ...enviarCodigo(escuela, cuerpo.preAuthToken),
    success: true,
  }));
  ruta('POST', '/api/login/unified/verify-otp', 'publico', (entrada) => {
    const tramite = codigos.tramite('equipo', entrada.cuerpo.preAuthToken);
    codigos.comprobar(tramite, entrada.cuerpo.otp);
    const dentro = recibir(escuela, tramite.cuenta, entrada, true);
    if (tramite.cuenta.portal === 'alumno') anotarCodigo(tienda, dentro.sessionId, dentro.deviceId);
    return dentro;
  });

  ruta('GET', '/api/tenants', 'publico', () => ({
    success: true,
    tenants: escuela.escuelas.instituciones.filter(({ active }) => active),
  }));

  ruta('POST', '/api/leads', 'publico', ({ cuerpo }) => {
    const { NombreInstitucion, NombreContacto, Email, Telefono, ...resto } = cuerpo;
    if (!NombreInstitucion || !NombreContacto) throw new Rechazo('DATOS_INVALIDOS', 'Faltan datos de contacto.');
    escuela.bandeja.enviar({
      escuela: tienda.escuela.id,
      medio: 'contacto',
      para: 'Ventas',
      asunto: `${NombreInstitucion}: ${NombreContacto}`,
      texto: [Email, Telefono, ...Object.values(resto).flat()].filter(Boolean).join(' · '),
    });
    return exito('Gracias. Un asesor se pondrá en contacto contigo.');
  });
};

function enviarCodigo({ codigos }: Escuela, token: unknown) {
  const tramite = codigos.tramite('equipo', token);
  const correo = correoDe(tramite.cuenta);
  codigos.enviar(tramite, correo);
  return {
    success: false,
    preAuthToken: tramite.token,
    loginType: tramite.cuenta.portal,
    emailHint: ocultar(correo),
    message: `Enviamos un código de 6 dígitos a ${ocultar(correo)}.`,
  };
}

/** Lets somebody in. Staff and teachers with a passkey confirm it before the browser gets its cookies. */
export function recibir(
  escuela: Escuela,
  cuenta: Cuenta,
  { cuerpo, peticion, respuesta }: Entrada,
  confirmado = false,
) {
  const { tienda, codigos, llavero } = escuela;
  if (estaDeBaja(cuenta)) throw new Rechazo('CREDENCIALES_INVALIDAS', CERRADA);
  const entrada = responderEntrada(escuela, tienda, cuenta);
  anotarEntrada(tienda, cuenta);
  const deviceId = idDelEquipo(peticion, cuerpo.deviceId) || randomUUID();
  recordarEquipo(respuesta, deviceId);
  if (confirmado || !cuenta.pideCodigo) cuenta.equipos.add(deviceId);

  // A phone that is itself the key can't show it to a browser.
  const conLlave = llavero.de(cuenta).some(({ credencial }) => credencial || esDelTelefono(peticion));
  const debeConfirmar = conLlave && !confirmado && ['personal', 'profesor'].includes(cuenta.portal);
  if (!debeConfirmar) {
    quitarGalletas(respuesta); // of whoever used this browser before
    ponerGalletas(respuesta, cuenta.portal, entrada.accessToken);
  }
  return {
    ...entrada,
    deviceId,
    ...((conLlave || cuenta.ofrecerLlave) && { hasWebAuthn: conLlave }),
    ...(debeConfirmar && { requiresWebAuthn: true, preAuthToken: codigos.abrir('equipo', cuenta).token }),
  };
}
