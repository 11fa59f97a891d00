import { dispositivo, preferencias } from '../../runtime/plataforma/telefono';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { esperarAlTelefono } from '../../runtime/sesion/espera';
import { leerLocal } from '../../runtime/sesion/local';

const guardado = () => leerLocal(CLAVE.dispositivo);

/** Stores the id in the browser and in the phone, which may empty the browser's store. */
export const anotarDispositivo = (id: string) => esperarAlTelefono(almacen.set(CLAVE.dispositivo, id));

async function preguntar(que: string, leer: () => Promise<string | null | undefined>): Promise<string> {
  try {
    return (await leer()) || '';
  } catch (error) {
    console.debug(`[AttendanceGuard] El teléfono no dio ${que}:`, error);
    return '';
  }
}

async function delTelefono(): Promise<string> {
  const conocido = await preguntar('su identificador', async () => preferencias()?.leer(CLAVE.dispositivo));
  if (conocido) return conocido;
  const propio = await preguntar('su número', async () => (await dispositivo()?.getId())?.identifier);
  return propio && `DEV_${propio}`;
}

const alAzar = () => crypto.randomUUID?.() ?? `dev_${Date.now()}_${Math.random().toString(36).slice(2, 11)}`;

async function crear(): Promise<string> {
  const id = (await delTelefono()) || `DEV_${alAzar()}`;
  // Meanwhile the sign-in or another tab may have written one.
  if (!guardado()) await anotarDispositivo(id);
  return guardado() || id;
}

let creando: Promise<string> | undefined;

/** Gives the id by which the school knows this device. Calls that come before there is one share a new one. */
export async function getDeviceId(): Promise<string> {
  if (guardado()) return guardado();
  creando ??= crear();
  return creando;
}
