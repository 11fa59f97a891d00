import { INSTITUCION_PREDETERMINADA } from '../../runtime/ajustes';
import { type Cabeceras, comoBearer, institucionGuardada, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { credencialDelPortal } from '../../runtime/peticiones/credencial';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/** Gives scripts that ask the server by themselves their headers. None can speak for another school or teacher. */
export const getAuthHeaders = (propias: Cabeceras = {}): Cabeceras =>
  unirCabeceras({}, { 'X-Device-Id': leerLocal(CLAVE.dispositivo) }, propias, {
    Authorization: comoBearer(credencialDelPortal().token),
    'X-Tenant-ID': institucionGuardada() || INSTITUCION_PREDETERMINADA,
  });
