import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import {
  canalEscritorio,
  type MensajesDelEscritorio,
  preguntarAlEscritorio,
} from '../../runtime/plataforma/escritorio';
import { pedirEntrada as pedirEntradaAlServicio } from '../comun/datos/entrada';
import type { RespuestaAcceso } from '../comun/respuesta';
import { deEscritorio } from './pedir';
import { plantelActual } from './plantel';

const ESPERA_DEL_ANFITRION_MS = 8000;

interface Credenciales {
  identifier: string;
  password: string;
}

const deja = ({ success, requiresOtp, requiresWebAuthn }: RespuestaAcceso) =>
  success || requiresOtp || requiresWebAuthn;

async function preguntarAlServidor(base: string, credenciales: Credenciales): Promise<RespuestaAcceso> {
  const cuerpo = {
    ...credenciales,
    loginType: 'personal',
    clientPlatform: 'desktop',
    terminosAceptados: true,
  };
  const envio = { cuerpo, cabeceras: deEscritorio() };
  const { estado, mensaje, datos } = await pedirEntradaAlServicio(
    { portal: 'personal', servidor: base, ...envio },
    { ...envio, estados: [404, 502], sinRespuesta: false },
  );
  if (estado < 400 && deja(datos)) return datos;
  throw new Error(mensaje || 'Credenciales inválidas. Verifica tu usuario y contraseña.');
}

/** Reads the Windows app's answer, which has older names for some of the server's fields. */
function leerDelAnfitrion(dicho: MensajesDelEscritorio['LOGIN_RESULT']): RespuestaAcceso {
  const datos = dicho as RespuestaAcceso;
  const { requiereOtp, mensaje, otpPreAuthToken, otpIdentifier, otpLoginType } = dicho;
  return {
    ...datos,
    requiresOtp: datos.requiresOtp || requiereOtp,
    message: datos.message || mensaje,
    preAuthToken: datos.preAuthToken || otpPreAuthToken,
    identifier: datos.identifier || otpIdentifier,
    loginType: datos.loginType || otpLoginType,
  };
}

/** Asks the Windows app, which knows the people of its machine also when the server can't be reached. */
async function preguntarAlAnfitrion(credenciales: Credenciales): Promise<RespuestaAcceso> {
  const mensaje = await preguntarAlEscritorio(
    { accion: 'DO_LOGIN', ...credenciales, tenantId: plantelActual() },
    'LOGIN_RESULT',
    ESPERA_DEL_ANFITRION_MS,
  );
  if (!mensaje) throw new Error('Tiempo de espera agotado al conectar con el motor local.');
  const respuesta = leerDelAnfitrion(mensaje);
  if (deja(respuesta)) return respuesta;
  throw new Error(respuesta.message || 'Credenciales inválidas.');
}

/** Shows the password to the server and, where that doesn't let the person in, to the Windows app. */
export async function pedirEntrada(base: string, credenciales: Credenciales): Promise<RespuestaAcceso> {
  try {
    return await preguntarAlServidor(base, credenciales);
  } catch (error) {
    if (!canalEscritorio()) throw error;
    return preguntarAlAnfitrion(credenciales).catch((fallo) => {
      // The server's refusal is told, which says more than the app's.
      throw error instanceof SinRespuesta ? fallo : error;
    });
  }
}
