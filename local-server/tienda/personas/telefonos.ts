import type { Telefono } from '../../modelo/telefonos';
import type { Alumno, Momento } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';

export type DatosTelefono = Pick<Telefono, 'deviceId' | 'deviceName' | 'modelo' | 'plataforma'>;

const telefonosDe = (tienda: Tienda, { Id_Alumnado }: Alumno) =>
  tienda.telefonos.filter((telefono) => telefono.Id_Alumnado === Id_Alumnado);

export const telefonoAutorizado = (tienda: Tienda, alumno: Alumno): Telefono | undefined =>
  telefonosDe(tienda, alumno).find(({ autorizado }) => autorizado);

function reconocer(tienda: Tienda, alumno: Alumno, datos: DatosTelefono): Telefono {
  const ultimoUso = momento(tienda.reloj.ahora());
  const conocido = telefonosDe(tienda, alumno).find(({ deviceId }) => deviceId === datos.deviceId);
  if (conocido) return Object.assign(conocido, datos, { ultimoUso });
  const nuevo = {
    Id_Dispositivo: tienda.nuevoId(),
    Id_Alumnado: alumno.Id_Alumnado,
    ...datos,
    autorizado: false,
    ultimoUso,
  };
  tienda.telefonos.push(nuevo);
  return nuevo;
}

/** Tells whether this phone may register attendance. The first one that a student ever uses may. */
export function comprobarTelefono(tienda: Tienda, alumno: Alumno, datos: DatosTelefono): boolean {
  const telefono = reconocer(tienda, alumno, datos);
  if (!telefonoAutorizado(tienda, alumno)) telefono.autorizado = true;
  return telefono.autorizado;
}

/** Moves the right to this phone; the former one loses it. */
export function autorizarTelefono(tienda: Tienda, alumno: Alumno, datos: DatosTelefono): Telefono {
  const elegido = reconocer(tienda, alumno, datos);
  for (const telefono of telefonosDe(tienda, alumno)) telefono.autorizado = telefono === elegido;
  return elegido;
}

/** Devices on which a student has typed the code of the sign-in, and when, by session. */
const conCodigo = registrosDeTema(
  'teléfonos con código',
  () => new Map<string, { deviceId: string; cuando: Momento }>(),
);

export const anotarCodigo = (tienda: Tienda, sesion: string, deviceId: string) =>
  conCodigo(tienda).set(sesion, { deviceId, cuando: momento(tienda.reloj.ahora()) });

/** Tells whether a student has typed a mailed code since then, to sign in on this device or to check in with one. */
export const escribioCodigo = (tienda: Tienda, alumno: Alumno, sesion: string, desde: Momento): boolean =>
  [conCodigo(tienda).get(sesion)?.cuando, telefonoAutorizado(tienda, alumno)?.relevo].some(
    (cuando = '') => desde < cuando,
  );

/** Moves the right to the phone that a student links after the code of the sign-in: that one is enough. */
export function autorizarAlVincular(tienda: Tienda, alumno: Alumno, sesion: string): void {
  const deviceId = conCodigo(tienda).get(sesion)?.deviceId;
  if (!deviceId || !conCodigo(tienda).delete(sesion)) return;
  const conocido = telefonosDe(tienda, alumno).find((telefono) => telefono.deviceId === deviceId);
  autorizarTelefono(
    tienda,
    alumno,
    conocido ?? { deviceId, deviceName: 'Otro teléfono', modelo: '', plataforma: 'WEB' },
  );
}
