import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/**
 * Names this device in every request that may let somebody in. A device without a name gets a new one, and whoever used
 * it before could no longer check in with it.
 */
export const esteEquipo = () => ({ deviceId: leerLocal(CLAVE.dispositivo) || undefined });
