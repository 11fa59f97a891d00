import { isNativeHost } from '../direcciones/anfitrion';
import { enTelefono } from '../plataforma/telefono';
import { portalDeLaPagina } from '../portal';
import { sesionAsistida } from '../sesion/asistencia';
import { tienePermiso } from './permiso';

const ESPERA = 3000;

/** Whether the frame subscribes here: sign-in pages have nobody to subscribe, and guardian pages do it themselves. */
function registraAvisos(): boolean {
  const portal = portalDeLaPagina();
  return portal !== undefined && portal !== 'tutor' && !location.pathname.includes('login');
}

async function registrarDispositivo(): Promise<void> {
  if (sesionAsistida()) return; // the device is the administrator's, the messages would be another person's
  const esTelefonoDocente = portalDeLaPagina() === 'profesor' && enTelefono();
  // Elsewhere the apps take no messages: nobody need be asked.
  if (!esTelefonoDocente && (isNativeHost() || !(await tienePermiso()))) return;
  try {
    const { registrarTelefonoDelProfesor, registrarNavegador } = await import('./registrar');
    await (esTelefonoDocente ? registrarTelefonoDelProfesor() : registrarNavegador());
  } catch (error) {
    console.warn('Push subscription failed:', error);
  }
}

/** Subscribes the device to push messages, some seconds after everything that the page needs first. */
export function prepararAvisosPush(): void {
  if (!registraAvisos()) return;
  const programar = () => setTimeout(registrarDispositivo, ESPERA);
  if (document.readyState === 'complete') programar();
  else window.addEventListener('load', programar, { once: true });
}
