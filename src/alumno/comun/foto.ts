// The photo of the student's credential. One that the school has not taken yet waits on the device, with its owner.
import type { OpcionesDialogo } from '../../runtime/avisos/dialogo';
import { intentar } from '../../runtime/peticiones/pedir';
import { guardarPropio, leerPropio } from './datos-propios';
import { actualizarAlumnoGuardado, duenoDeLaSesion } from './perfil-guardado';

export type Desenlace = 'enviada' | 'en el dispositivo' | { rechazo: string };

export const rechazada = (texto: string): OpcionesDialogo => ({
  icono: 'error',
  titulo: 'Tu foto no fue aceptada',
  texto,
});

/** One at a time in all tabs. */
const enTurno = <T>(hacer: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request('tesmor-alumno-foto', hacer) : hacer();

async function enviar(dueno: string | undefined): Promise<Desenlace | undefined> {
  const foto = leerPropio('foto_pendiente', dueno);
  if (!foto || !navigator.onLine || dueno !== duenoDeLaSesion()) return undefined;
  const respuesta = await intentar('/api/alumno-config/foto', { cuerpo: { foto } }).catch(() => undefined);
  // No answer, a server in trouble and a session that ran out say nothing of the photo.
  if (!respuesta || respuesta.estado >= 500 || respuesta.estado === 401) return undefined;
  const { aceptada, mensaje } = respuesta;
  if (aceptada) {
    guardarPropio('foto', foto, dueno);
    if (dueno === duenoDeLaSesion()) actualizarAlumnoGuardado({ Foto: foto });
  }
  if (leerPropio('foto_pendiente', dueno) === foto) guardarPropio('foto_pendiente', '', dueno);
  return aceptada ? 'enviada' : { rechazo: mensaje || 'La escuela no aceptó la fotografía.' };
}

/** Sends the photo that waits, if any. Gives the school's reason when it refuses it: the former one then counts again. */
export async function enviarFotoPendiente(): Promise<string | undefined> {
  const desenlace = await enTurno(() => enviar(duenoDeLaSesion()));
  return typeof desenlace === 'object' ? desenlace.rechazo : undefined;
}

/** Gives the student a new photo. Fails when neither the school nor the device has room for it. */
export async function guardarFoto(foto: string): Promise<Desenlace> {
  const dueno = duenoDeLaSesion();
  if (!guardarPropio('foto_pendiente', foto, dueno))
    throw new Error('La fotografía no cupo en tu dispositivo. Libera espacio e inténtalo de nuevo.');
  return (await enTurno(() => enviar(dueno))) ?? 'en el dispositivo';
}
