import { MARCA_TELEFONO } from '../ajustes';
import { esAppMovil } from '../direcciones/anfitrion';
import { type Cabeceras, comoBearer, unirCabeceras } from '../peticiones/cabeceras';
import { almacen } from './almacen';
import { CLAVE } from './claves';
import { getTenantId } from './institucion';
import { leerLocal } from './local';

const TOKENS = [
  CLAVE.tokenAcceso,
  CLAVE.token,
  CLAVE.tokenAlumno,
  CLAVE.tokenProfesor,
  CLAVE.tokenTutor,
  CLAVE.tokenPersonal,
];

export async function getAccessToken(): Promise<string | null> {
  for (const clave of TOKENS) {
    const token = await almacen.get(clave);
    if (token) return token;
  }
  return null;
}

export const getRefreshToken = () => almacen.get(CLAVE.tokenRenovacion);

/** Gives the headers of the session's own requests, which also name the device. */
export async function getAuthHeaders(propias: Cabeceras = {}, rol?: string): Promise<Cabeceras> {
  return unirCabeceras({ 'Content-Type': 'application/json', 'X-Tenant-ID': getTenantId() }, propias, {
    'X-Client-Platform': esAppMovil() ? MARCA_TELEFONO : '',
    'X-Portal-Role': rol || leerLocal(CLAVE.rol),
    'X-Device-Id': (await almacen.get(CLAVE.dispositivo)) ?? '',
    Authorization: comoBearer((await getAccessToken()) ?? ''),
  });
}
