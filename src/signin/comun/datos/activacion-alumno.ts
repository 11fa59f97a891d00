import { esteEquipo } from '../este-equipo';
import { getCurrentTenantId } from '../institucion/entorno';
import type { Pedir } from '../pedir';
import { plataforma } from '../plataforma';
import { leerAcceso } from '../respuesta';

/** Address and numbers of a student, and of the family for an emergency. */
export interface Contacto {
  idAlumnado: string;
  email: string;
  telefono: string;
  telefonoTutor: string;
}

/** An activation that waits for the code of the student's new address. */
export interface Pendiente extends Contacto {
  /** User name of the account from now on. */
  identifier: string;
  preAuthToken?: string;
  /** Where the code went, as the student should read it. */
  destino: string;
}

function mandar(pedir: Pedir, paso: string, cuerpo: object, siSeNiega: string) {
  const clientPlatform = plataforma();
  return pedir(`/api/v2/auth/alumno/${paso}`, {
    cuerpo: { ...cuerpo, ...esteEquipo(), clientPlatform, tenantId: getCurrentTenantId() },
    cabeceras: { 'X-Portal-Role': 'alumno', 'X-Client-Platform': clientPlatform },
    leer: leerAcceso,
    siSeNiega,
  });
}

/** Hands in the contact data. The server either asks for a code or has activated the account. */
export async function completarActivacion(
  pedir: Pedir,
  contacto: Contacto,
  llaves: { activationToken?: string; preAuthToken?: string },
) {
  const cuerpo = { ...contacto, ...llaves };
  const respuesta = await mandar(pedir, 'completar-activacion', cuerpo, 'Error al completar la activación.');
  if (!respuesta.requiresOtp) return { respuesta, pendiente: undefined };
  const { email = contacto.email, identifier = contacto.email, emailHint, preAuthToken } = respuesta;
  const pendiente: Pendiente = { ...contacto, email, identifier, preAuthToken, destino: emailHint || email };
  return { respuesta, pendiente };
}

export const verificarActivacion = (
  pedir: Pedir,
  { idAlumnado, identifier, email, preAuthToken }: Pendiente,
  otp: string,
) =>
  mandar(
    pedir,
    'verificar-activacion-otp',
    { idAlumnado, identifier, email, otp, preAuthToken },
    'Código de seguridad incorrecto o expirado.',
  );

export const reenviarCodigo = (pedir: Pedir, { idAlumnado, email, preAuthToken }: Pendiente) =>
  mandar(pedir, 'reenviar-activacion-otp', { idAlumnado, email, preAuthToken }, 'No se pudo reenviar el código.');
