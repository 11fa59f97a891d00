// The guardian whom this device remembers, also without a network and after the session has ended.
import { leerRegistro } from '../../runtime/registro';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { CLAVE } from '../../runtime/sesion/claves';
import { getTenantId } from '../../runtime/sesion/institucion';
import { leerPrimera } from '../../runtime/sesion/local';
import { leerTutor, type Tutor } from './datos/perfil';

/** Gives the guardian's record. Sign-in pages and older versions kept it alone, or the whole answer around it. */
export function perfilGuardado(): Tutor | undefined {
  const guardado = leerRegistro(leerPrimera(CLAVE.tutor, CLAVE.usuario));
  return guardado ? leerTutor(guardado) : undefined;
}

/** Names the session's owner by school and guardian: what waits on the device is sent and shown for nobody else. */
export function duenoDeLaSesion(): string | undefined {
  const propio = !sesionAsistida() && perfilGuardado()?.id;
  return propio ? `${getTenantId()}_${propio}` : undefined;
}
