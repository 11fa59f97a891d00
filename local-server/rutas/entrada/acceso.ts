import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { comoCurp, esCurp } from '../../../src/runtime/formato/curp';
import { ocultar } from '../../acceso/codigos';
import {
  alumnoConCurp,
  comoSeCompara,
  correoDe,
  cuentasFamiliares,
  estaDeBaja,
  idDe,
  portalesDe,
} from '../../acceso/cuentas';
import { responderEntrada } from '../../acceso/entrada';
import { esDelTelefono, idDelEquipo, ponerGalletas, quitarGalletas, recordarEquipo } from '../../acceso/identidad';
import { PRIMERA_DEL_TUTOR } from '../../acceso/pin';
import { hijoPorActivar, primerAcceso } from '../../acceso/primer-acceso';
import { abreLaCuenta, alumnoEnAmbos, cuentasQueAbre, type Llegada } from '../../acceso/quien-entra';
import type { Area, Escuela, Peticion } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { exito, Rechazo } from '../../respuestas';
import { anotarContrasenaErronea, anotarEntrada } from '../../tienda/auditoria';
import { ponerContrasena } from '../../tienda/personas/cuentas';
import { anotarCodigo } from '../../tienda/personas/telefonos';
import type { Tienda } from '../../tienda/tienda';

/** Refuses a name that several people sign in with, and says what is theirs alone. The school has few guardians' CURPs. */
export const pedirOtroNombre = ({ portal }: Cuenta): string => {
  if (portal === 'profesor')
    return 'Otro docente usa el mismo teléfono. Escribe tu correo o tu número de empleado en su lugar.';
  const loComparten = 'Alguien de tu familia usa el mismo correo o teléfono.';
  return portal === 'tutor'
    ? `${loComparten} Escribe el otro, o pide en la escuela una contraseña para ti.`
    : `${loComparten} Escribe tu CURP en su lugar.`;
};

type Entrada = Pick<Peticion, 'cuerpo' | 'peticion' | 'respuesta'>;

/**
 * Asks a guardian for a name of his own: the child's CURP, which was the first password, names nobody in the family.
 */
export const CURP_DEL_HIJO =
  'Esta es la CURP de tu hijo/a. Escribe el teléfono o el correo con el que entras a tu cuenta.';

const INCORRECTOS = 'Usuario o contraseña incorrectos.';

/** Finds what is meant for a CURP, perhaps with an O for a zero, or a letter too few. */
const PARECE_CURP = /^[A-ZÑ]{4}[A-ZÑ\d]{12,16}$/i;

/**
 * Says why nobody gets in. At first access the same CURP stands in both fields: one may be mistyped, or the school's.
 * In the phone app another school may have been chosen.
 */
function porQueNo(tienda: Tienda, tipo: string, llegada: Llegada): string {
  const { nombre: identificador, contrasena } = llegada;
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
  if (!conCurp || tipo !== 'tutor') return INCORRECTOS;
  if (hijoPorActivar(tienda, llegada))
    return `Ningún tutor entra con ${identificador}. Si es tu primer acceso, escribe la CURP de tu hijo/a en los dos campos. Si eres el alumno, elige arriba "Alumno".`;
  return tienda.cuentaDe(identificador, 'tutor')
    ? `${INCORRECTOS} ${PRIMERA_DEL_TUTOR}`
    : `Ningún tutor entra con ${identificador}. Revísalo. Si es tuyo, pide en la escuela que te agreguen. Si eres el alumno, elige arriba "Alumno".`;
}

const CERRADA = 'Esta cuenta está cerrada. Si es un error, pide en la escuela que la abran de nuevo.';

/** Signing in: the password, then whatever the account still owes, one step per answer. */
export const acceso: Area = (escuela) => {
  const { ruta, tienda, codigos, tanteos, intentos } = escuela;

  function entrar(tipo: string, entrada: Entrada) {
    const { cuerpo, peticion } = entrada;
    const identificador = comoCurp(String(cuerpo.identifier ?? '').trim());
    const contrasena = comoCurp(String(cuerpo.password ?? ''));
    const nombre = `${tipo} ${comoSeCompara(identificador)}`;
    intentos.exigirPaciencia(nombre);
    // Who guesses the password of one account keeps nobody else at school out of theirs.
    const esUnaCuenta = !esCurp(identificador) && tienda.cuentaDe(identificador, ...portalesDe(tipo));
    const conexion = esUnaCuenta ? `${peticion.ip} ${nombre}` : peticion.ip;
    tanteos.exigirPaciencia(conexion, contrasena);

    const llegada = { nombre: identificador, contrasena, equipo: idDelEquipo(peticion, cuerpo.deviceId) };
    const [cuenta, otra] = cuentasQueAbre(escuela, tipo, llegada);
    if (!cuenta) {
      tanteos.anotarFallido(conexion, contrasena);
      // What follows tells whether a CURP is anybody's. Beside an account's name, or in its place, it is counted apart:
      // whoever mistypes his own keeps no classmate from the first access.
      const suelta = esUnaCuenta ? contrasena : identificador;
      const callar = (esUnaCuenta || !esCurp(contrasena)) && tanteos.contar(`${peticion.ip} aparte`, suelta);
      const pendiente = !callar && primerAcceso(escuela, tipo, llegada);
      if (pendiente) return pendiente;
      intentos.anotarFallido(nombre);
      anotarContrasenaErronea(tienda, identificador);
      const tuvoCuenta = tienda
        .cuentasCerradas(identificador, ...portalesDe(tipo))
        .some((una) => una.activada && abreLaCuenta(escuela, una, contrasena));
      const motivo = callar
        ? `${INCORRECTOS} Si escribiste una CURP, revísala letra por letra.`
        : porQueNo(tienda, tipo, llegada);
      throw new Rechazo('CREDENCIALES_INVALIDAS', tuvoCuenta ? CERRADA : motivo);
    }
    // Who works in the office and also teaches has an account for each: the office's opens.
    if (otra?.activada && otra.portal === cuenta.portal)
      throw new Rechazo('CREDENCIALES_INVALIDAS', pedirOtroNombre(otra));
    if (!cuenta.activada) ponerContrasena(cuenta, contrasena);
    intentos.olvidar(nombre);
    const debe = loQueDebe(cuenta, identificador, entrada) ?? pedirLlave(escuela, cuenta, entrada);
    if (debe) return debe;
    const dentro = recibir(escuela, cuenta, entrada);
    return alumnoEnAmbos(tienda, llegada)
      ? { ...dentro, directCurpLogin: true, welcomeMessage: dentro.message }
      : dentro;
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
    const dentro = recibir(escuela, tramite.cuenta, entrada);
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

/** Tells whether somebody can show a passkey here. A phone that is itself the key can't show it to a browser. */
const tieneLlave = ({ llavero }: Escuela, cuenta: Cuenta, peticion: FastifyRequest) =>
  llavero.de(cuenta).some(({ credencial }) => credencial || esDelTelefono(peticion));

/**
 * Asks staff and teachers who have a passkey for it, or for a mailed code. Only the phone app, which asks its owner by
 * itself, gets the session before.
 */
function pedirLlave(escuela: Escuela, cuenta: Cuenta, entrada: Entrada) {
  const { peticion } = entrada;
  if (!['personal', 'profesor'].includes(cuenta.portal) || !tieneLlave(escuela, cuenta, peticion)) return undefined;
  return {
    success: true,
    userType: cuenta.portal,
    user: { id: idDe(cuenta) },
    ...(esDelTelefono(peticion) && recibir(escuela, cuenta, entrada, false)),
    hasWebAuthn: true,
    requiresWebAuthn: true,
    preAuthToken: escuela.codigos.abrir('equipo', cuenta).token,
  };
}

/** Lets in somebody who has passed every step. */
export function recibir(
  escuela: Escuela,
  cuenta: Cuenta,
  { cuerpo, peticion, respuesta }: Entrada,
  conGalletas = true,
) {
  const { tienda } = escuela;
  if (estaDeBaja(cuenta)) throw new Rechazo('CREDENCIALES_INVALIDAS', CERRADA);
  const entrada = responderEntrada(escuela, tienda, cuenta);
  anotarEntrada(tienda, cuenta);
  const deviceId = idDelEquipo(peticion, cuerpo.deviceId) || randomUUID();
  recordarEquipo(respuesta, deviceId);
  cuenta.equipos.add(deviceId);
  if (conGalletas) {
    quitarGalletas(respuesta); // of whoever used this browser before
    ponerGalletas(respuesta, cuenta.portal, entrada.accessToken);
  }
  const hasWebAuthn = tieneLlave(escuela, cuenta, peticion);
  return { ...entrada, deviceId, ...((hasWebAuthn || cuenta.ofrecerLlave) && { hasWebAuthn }) };
}
