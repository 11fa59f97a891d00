import { type Registro, sinNulos } from '../../runtime/registro';
import type { Respuesta } from '../../runtime/tipos/respuesta';
import type { ModoAcceso } from '../../runtime/tipos/usuario';
import { normalizar } from './normalizar';

interface Persona {
  id?: string | number;
  nombre?: string;
  curp?: string;
  role?: string;
  rol?: string;
}

interface CamposDeAcceso {
  // Steps that are missing before somebody is signed in
  requiresTermsAcceptance: boolean;
  requiresOtp: boolean;
  accountAlreadyActivated: boolean;
  requiresProfileCompletion: boolean;
  requiresTutorActivation: boolean;
  requiresWebAuthn: boolean;
  activationToken: string;
  /** Says who is in the middle of signing in. Goes back with the next step and is never stored. */
  preAuthToken: string;
  identifier: string;
  loginType: string;
  email: string;
  emailHint: string;
  isFirstTime: boolean;
  /** True where the student moves the right to check in to this phone. */
  transferDevice: boolean;

  // The session
  accessToken: string;
  token: string;
  refreshToken: string;
  sessionId: string;
  deviceId: string;
  tenant: string;

  // The person
  userType: string;
  role: string | number;
  roleId: string | number;
  user: Persona;
  alumno: Persona;
  profesor: Persona;
  tutor: Persona;

  // After the sign-in
  encuestaCompletada: boolean;
  hasWebAuthn: boolean;
  /** Last two digits of the telephone that gets a guardian's messages, where the account has another. */
  telefonoDeAvisos: string;
  directCurpLogin: boolean;
  welcomeMessage: string;
  redirect: string;
  redirectUrl: string;

  /** Some answers have these fields here. */
  data: Partial<
    Pick<CamposDeAcceso, 'activationToken' | 'tenant' | 'alumno' | 'profesor' | 'tutor'> & { tutorName: string }
  >;
}

/** The answer to a sign-in, a code, a key or an activation. Each leaves most fields out. */
export type RespuestaAcceso = Respuesta<unknown, CamposDeAcceso>;

/** Reads an answer without its empty fields, so that answers of several steps can be laid one over the other. */
export const leerAcceso = (respuesta: Registro): RespuestaAcceso => ({
  ...sinNulos(respuesta),
  success: respuesta.success === true,
});

/** Gives a role's name, or a staff role's number. */
export const rolDe = ({ role, roleId, user }: RespuestaAcceso): string =>
  [role, roleId, user?.rol, user?.role].map(normalizar).find(Boolean) ?? '';

export const tokenDe = ({ accessToken, token }: RespuestaAcceso): string => accessToken || token || '';

const TIPO_POR_ROL: Record<string, ModoAcceso> = {
  4: 'profesor',
  docente: 'profesor',
  profesor: 'profesor',
  alumno: 'alumno',
  tutor: 'tutor',
};

/**
 * Tells what kind of person has signed in, for the record and for the landing page alike. The server's word comes
 * first, then the door that was used, as far as it names a portal: teachers also enter through the staff's.
 */
export function tipoDePersona(respuesta: RespuestaAcceso, tipoEnviado = ''): ModoAcceso {
  const tipo = normalizar(respuesta.userType) || normalizar(tipoEnviado);
  if (tipo === 'alumno' || tipo === 'profesor' || tipo === 'tutor') return tipo;
  return TIPO_POR_ROL[rolDe(respuesta)] ?? 'personal';
}
