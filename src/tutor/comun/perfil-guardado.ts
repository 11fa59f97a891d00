// The guardian whom this device remembers, also without a network and after the session has ended.
import { leerRegistro } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { leerTutor, type Tutor } from './datos/perfil';

/** Sign-in pages and older versions kept the record alone, or the whole answer around it. */
export function perfilGuardado(): Tutor | undefined {
  const guardado = leerRegistro(leerPrimera(CLAVE.tutor, CLAVE.usuario));
  return guardado ? leerTutor(guardado) : undefined;
}

/** Whose things wait on this device. */
export const duenoDeLaSesion = (): string | undefined => perfilGuardado()?.id || undefined;
