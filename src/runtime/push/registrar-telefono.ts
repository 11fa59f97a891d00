import {
  type Escucha,
  enTelefono,
  type NotificacionPush,
  type Push,
  push,
  seguridadDePantalla,
  sistemaDelTelefono,
} from '../plataforma/telefono';
import { tomarRegistro } from './dueno-del-telefono';

export interface Avisos {
  /** Name of the portal, for the console. */
  portal: string;
  /** Tells the server which phone this is. */
  enviar: (dispositivo: { deviceToken: string; platform: string }) => Promise<unknown>;
  /** Runs when a message comes while the app is open. */
  alLlegar: (aviso: NotificacionPush) => void;
  alPulsar: (aviso: NotificacionPush) => void;
  /** Registers also when the app does not say whether a push service stands behind it. */
  aunqueCalle?: boolean;
}

/** Whether a push service stands behind this build of the app: without one, registering fails hard. */
async function tieneServicio({ portal, aunqueCalle = false }: Avisos): Promise<boolean> {
  const seguridad = seguridadDePantalla();
  if (!seguridad?.isPushReady) return true;
  const { ready } = await seguridad.isPushReady().catch((error) => {
    console.warn(`[Push ${portal}] La app no dice si tiene servicio de avisos:`, error);
    return { ready: aunqueCalle };
  });
  if (ready !== true) console.info(`[Push ${portal}] Esta versión de la app no tiene servicio de avisos`);
  return ready === true;
}

async function tienePermiso(telefono: Push): Promise<boolean> {
  const { receive } = await telefono.checkPermissions();
  const sinPreguntar = receive === 'prompt' || receive === 'prompt-with-rationale';
  return (sinPreguntar ? (await telefono.requestPermissions()).receive : receive) === 'granted';
}

/** The listeners of the last try. Another one takes their place: no message is told twice. */
let oyentes: Escucha[] = [];

/** Listens, then registers: the phone reports its token at once. */
async function registrar(telefono: Push, { portal, enviar, alLlegar, alPulsar }: Avisos): Promise<void> {
  await Promise.all(oyentes.map((oyente) => oyente.remove()));
  oyentes = await Promise.all([
    telefono.addListener('registration', ({ value }) => {
      const platform = (sistemaDelTelefono() || 'android').toLowerCase();
      enviar({ deviceToken: value, platform }).catch((error) =>
        console.warn(`[Push ${portal}] Error enviando token nativo:`, error),
      );
    }),
    telefono.addListener('registrationError', (error) => console.warn(`[Push ${portal}] Registro fallido:`, error)),
    telefono.addListener('pushNotificationReceived', alLlegar),
    telefono.addListener('pushNotificationActionPerformed', ({ notification }) => alPulsar(notification)),
  ]);
  await tomarRegistro();
  await telefono.register();
}

/** Registers the phone app for push messages. False where that can't be, or its owner doesn't want them. */
export async function registrarTelefono(avisos: Avisos): Promise<boolean> {
  const telefono = enTelefono() && push();
  if (!telefono) return false;
  try {
    if (!(await tieneServicio(avisos)) || !(await tienePermiso(telefono))) return false;
    await registrar(telefono, avisos);
    return true;
  } catch (error) {
    console.warn(`[Push ${avisos.portal}] No se pudo registrar el teléfono:`, error);
    return false;
  }
}
