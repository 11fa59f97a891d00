import { suscribirNavegador } from '../../runtime/push/suscripcion';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { enviarDispositivo } from './enviar';
import { registrarTelefono } from './telefono';

const ESPERA = 3000;

/** Sign-in pages have nobody to subscribe, and guardian pages subscribe by themselves. */
function registraAvisos(): boolean {
  const ruta = location.pathname.toLowerCase();
  return !['/', '/index.html'].includes(ruta) && !ruta.includes('login') && !ruta.includes('/tutor/');
}

async function subscribeToPush(): Promise<void> {
  try {
    const subscription = await suscribirNavegador();
    if (subscription) await enviarDispositivo({ subscription });
  } catch (error) {
    console.warn('Push subscription failed:', error);
  }
}

/** Teachers' phones get messages from the phone's own service; a browser may subscribe instead. */
const initProfesorNativePush = () =>
  registrarTelefono({
    portal: 'Profesor',
    enviar: enviarDispositivo,
    alPulsar({ data }) {
      const url = data?.url;
      if (typeof url === 'string' && url.startsWith('/profesor/')) location.href = url;
    },
  });

async function registrarDispositivo(): Promise<void> {
  if (sesionAsistida()) return; // the device is the administrator's, the messages would be another person's
  if (location.pathname.includes('/profesor/') && (await initProfesorNativePush())) return;
  if (!('Notification' in window)) return;
  const permiso =
    Notification.permission === 'default' ? await Notification.requestPermission() : Notification.permission;
  if (permiso === 'granted') await subscribeToPush();
}

/** Subscribes the device to push messages, some seconds after everything that the page needs first. */
export function initPushNotifications(): void {
  if (!registraAvisos()) return;
  const programar = () => setTimeout(registrarDispositivo, ESPERA);
  if (document.readyState === 'complete') programar();
  else window.addEventListener('load', programar, { once: true });
}
