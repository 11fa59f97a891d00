// A student's change of e-mail and telephone that the server has not taken yet. There is one for each student of the device.

import { intentar } from '../../runtime/peticiones/pedir';
import { actualizarAlumnoGuardado, duenoDeLaSesion } from './perfil-guardado';

export interface Contacto {
  email: string;
  telefono: string;
}

export type Desenlace = 'enviado' | 'sin conexión' | 'sin respuesta';

const DIRECCION = '/api/alumno-config/contacto';
const RECHAZADO = 'No se pudieron actualizar tus datos de contacto.';

function claveDelPendiente(): string | undefined {
  const dueno = duenoDeLaSesion();
  return dueno && `tesmor_alumno_pending_contacto_${dueno}`;
}

/** One change at a time in all tabs: an older one never arrives after a newer one. */
const enTurno = <T>(hacer: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request('tesmor-alumno-contacto', hacer) : hacer();

function leerTexto(clave: string | undefined): string | null {
  try {
    return clave ? localStorage.getItem(clave) : null;
  } catch {
    return null;
  }
}

function leerContacto(texto: string | null): Contacto | undefined {
  try {
    const { email, telefono }: Partial<Contacto> = JSON.parse(texto ?? '{}') ?? {};
    return typeof email === 'string' && typeof telefono === 'string' ? { email, telefono } : undefined;
  } catch {
    return undefined;
  }
}

const olvidar = (clave: string | undefined) => clave && localStorage.removeItem(clave);

export const contactoPendiente = (): Contacto | undefined => leerContacto(leerTexto(claveDelPendiente()));

function conservar(contacto: Contacto): void {
  const clave = claveDelPendiente();
  try {
    if (!clave) throw new Error('El dispositivo no sabe de quién es la sesión');
    localStorage.setItem(clave, JSON.stringify({ ...contacto, timestamp: Date.now() }));
  } catch (error) {
    console.warn('[Alumno] El cambio de contacto no cupo en el dispositivo:', error);
    throw new Error('No hay conexión y tu dispositivo no pudo guardar los cambios. Inténtalo de nuevo más tarde.');
  }
  actualizarAlumnoGuardado(contacto);
}

interface Respuesta {
  aceptado: boolean;
  /** The student must sign in again; the change itself was not judged. */
  sinSesion: boolean;
  motivo: string;
}

/** What the server says to a change, or nothing when it could not judge it. */
async function mandar(contacto: Contacto): Promise<Respuesta | undefined> {
  const respuesta = await intentar(DIRECCION, { metodo: 'PUT', cuerpo: contacto }).catch(() => undefined);
  if (!respuesta || respuesta.estado >= 500) return undefined;
  const { aceptada, estado, mensaje } = respuesta;
  return { aceptado: aceptada, sinSesion: estado === 401, motivo: mensaje || RECHAZADO };
}

/** Changes the contact data, on the device while the server is out of reach. Fails with the server's reason. */
export async function guardarContacto(contacto: Contacto): Promise<Desenlace> {
  if (!navigator.onLine) {
    conservar(contacto);
    return 'sin conexión';
  }
  return enTurno(async () => {
    const respuesta = await mandar(contacto);
    if (!respuesta) {
      conservar(contacto);
      return 'sin respuesta';
    }
    if (!respuesta.aceptado) throw new Error(respuesta.motivo);
    olvidar(claveDelPendiente());
    actualizarAlumnoGuardado(contacto);
    return 'enviado';
  });
}

/** Sends the change that waits, if any. Gives the server's reason when it refuses it for good. */
export async function sincronizarContactoPendiente(): Promise<string | undefined> {
  if (!navigator.onLine) return undefined;
  return enTurno(async () => {
    const clave = claveDelPendiente();
    const texto = leerTexto(clave);
    const contacto = leerContacto(texto);
    const respuesta = contacto && (await mandar(contacto));
    if (!respuesta || respuesta.sinSesion) return undefined;
    if (leerTexto(clave) === texto) olvidar(clave);
    return respuesta.aceptado ? undefined : respuesta.motivo;
  });
}
