import {
  enTelefono,
  type Push,
  push,
  seguridadDePantalla,
  sistemaDelTelefono,
} from '../../runtime/plataforma/telefono';
import { enviarDispositivo } from './enviar';

/** Some builds of the app have no push service behind them, and registering there fails hard. */
async function tieneServicio(): Promise<boolean> {
  const seguridad = seguridadDePantalla();
  if (!seguridad?.isPushReady) return true;
  const { ready } = await seguridad.isPushReady().catch(() => ({ ready: false }));
  if (ready !== true) console.info('[Push Profesor] Esta versión de la app no tiene servicio de avisos');
  return ready === true;
}

async function tienePermiso(telefono: Push): Promise<boolean> {
  const { receive } = await telefono.checkPermissions();
  const sinPreguntar = receive === 'prompt' || receive === 'prompt-with-rationale';
  return (sinPreguntar ? (await telefono.requestPermissions()).receive : receive) === 'granted';
}

async function registrar(telefono: Push): Promise<void> {
  await telefono.addListener('registration', ({ value }) => {
    const platform = (sistemaDelTelefono() || 'android').toLowerCase();
    enviarDispositivo({ deviceToken: value, platform }).catch((error) =>
      console.warn('[Push Profesor] Error enviando token nativo:', error),
    );
  });
  await telefono.addListener('registrationError', (error) => console.warn('[Push Profesor] Registro fallido:', error));
  await telefono.addListener('pushNotificationActionPerformed', ({ notification }) => {
    const url = notification.data?.url;
    if (typeof url === 'string' && url.startsWith('/profesor/')) location.href = url;
  });
  await telefono.register();
}

/** Registers the teachers' phone app. False where there is no phone around the page: a browser may subscribe then. */
export async function initProfesorNativePush(): Promise<boolean> {
  if (!enTelefono()) return false;
  try {
    const telefono = push();
    if (telefono && (await tieneServicio()) && (await tienePermiso(telefono))) await registrar(telefono);
  } catch (error) {
    console.warn('[Push Profesor] No se pudo registrar el teléfono:', error);
  }
  return true;
}
