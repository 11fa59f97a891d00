import { isNativeHost } from '../direcciones/anfitrion';
import { esperar } from '../esperar';
import { enTelefono } from '../plataforma/telefono';
import { portalDeLaPagina } from '../portal';

/** Time that registering leaves to everything that the page needs first. */
const ESPERA = 3000;

/** Whether the frame subscribes here: sign-in pages have nobody to subscribe, and guardian pages do it themselves. */
function registraAvisos(): boolean {
  const portal = portalDeLaPagina();
  return portal !== undefined && portal !== 'tutor' && !location.pathname.includes('login');
}

async function registrarDispositivo(): Promise<void> {
  const esTelefonoDocente = portalDeLaPagina() === 'profesor' && enTelefono();
  if (!esTelefonoDocente && isNativeHost()) return; // elsewhere the apps take no messages: nobody need be asked
  const espera = esperar(ESPERA);
  try {
    const { registrar } = await (esTelefonoDocente ? import('./registrar-docente') : import('./registrar'));
    await registrar(espera);
  } catch (error) {
    console.warn('Push subscription failed:', error);
  }
}

/** Subscribes the device to push messages once the page is there. */
export function prepararAvisosPush(): void {
  if (!registraAvisos()) return;
  if (document.readyState === 'complete') void registrarDispositivo();
  else window.addEventListener('load', registrarDispositivo, { once: true });
}
