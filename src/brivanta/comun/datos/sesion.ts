// The course's session. Its accounts have nothing to do with the portals'.
import { seNego } from '../../../runtime/pendientes/negativa';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { leerRegistro, type Registro, registroDe, texto } from '../../../runtime/registro';
import { guardar, leerGuardado, olvidar, viveSoloEnPagina } from '../almacen';

const TOKEN = 'tesmor_curso_token';
const PARTICIPANTE = 'tesmor_curso_user';

/** Longest time that signing out waits for the server. */
const PLAZO_AL_SALIR = 4000;

/** A participant under the server's own names, which the browser keeps. */
export interface Participante extends Registro {
  email?: string;
  nombre?: string;
  /** "PUBLICO" for accounts that belong to no school. */
  tipoAcceso?: string;
  institucion?: string;
}

export const tokenDelCurso = (): string => leerGuardado(TOKEN);

export const cabecerasDelCurso = (token = tokenDelCurso()): Record<string, string> =>
  token ? { Authorization: `Bearer ${token}` } : {};

export const participanteActual = (): Participante => leerRegistro(leerGuardado(PARTICIPANTE)) ?? {};

/** Gives the key that keeps apart the exams of accounts in one browser: the e-mail in small letters, or nothing. */
export const cuentaDe = ({ email }: Participante): string =>
  typeof email === 'string' ? email.trim().toLowerCase() : '';

export const cuentaActual = (): string => cuentaDe(participanteActual());

export const guardarParticipante = (participante: Registro): void =>
  guardar(PARTICIPANTE, JSON.stringify(participante), '[Brivanta] El participante solo se recuerda en esta página:');

export function olvidarSesion(): void {
  olvidar(TOKEN);
  olvidar(PARTICIPANTE);
}

/** Signs in. Fails with a text for the person: to a refusal as such, forms add the way to a portal's sign-in. */
export async function entrar(email: string, password: string): Promise<void> {
  const { aceptada, estado, mensaje, datos } = await intentar('/api/curso/auth/login', {
    cuerpo: { email, password },
    leer: (respuesta) => ({ token: texto(respuesta, 'token'), user: registroDe(respuesta.user) }),
  });
  if (!aceptada && !seNego(estado)) throw new SinRespuesta(estado, mensaje);
  if (!aceptada) throw new Error(mensaje || 'El correo o la contraseña no son correctos.');
  const { token, user } = datos;
  guardar(TOKEN, token, '[Brivanta] La sesión solo se recuerda en esta página:');
  guardarParticipante(user);
  if (viveSoloEnPagina(TOKEN))
    throw new Error('Este navegador no permite guardar tu sesión. Libera espacio o entra desde otro navegador.');
}

/** Ends the session here, and at the server if it can be reached. */
export async function salir(): Promise<void> {
  await pedir('/api/curso/auth/logout', { metodo: 'POST', plazo: PLAZO_AL_SALIR, aunqueSeCierre: true }).catch(
    (error) => console.debug('[Brivanta Aula] Error notificando endpoint logout:', error),
  );
  olvidarSesion();
}
