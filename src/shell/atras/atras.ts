import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { aplicacion, enTelefono } from '../../runtime/plataforma/telefono';
import { inicioDelPortal } from '../inicio-del-portal';
import { buscarCierre } from './elemento-abierto';

/** Time for the second press: as long as the notice stands. */
const PLAZO_PARA_SALIR = 2500;
const RAIZ = /(^|\/(dashboard|index|login)\.html|\/dashboard|^\/(admin|profesor|tutor|alumnos))$/;

let ultimoIntento = 0;

export const esPaginaRaiz = (ruta: string) => RAIZ.test(ruta.toLowerCase().replace(/\/$/, ''));

async function laPantallaLoAtiende(): Promise<boolean> {
  try {
    return Boolean(await window._tesmorCustomBackHandler?.());
  } catch (error) {
    console.error('[AndroidBackButton] Error en custom handler:', error);
    return false;
  }
}

/** Leaves the app at the second of two presses soon after each other; at the first it says so. */
async function salirOAvisar() {
  const ahora = Date.now();
  if (ahora - ultimoIntento < PLAZO_PARA_SALIR) {
    await aplicacion()?.exitApp?.();
    return;
  }
  ultimoIntento = ahora;
  mostrarNotificacion('Presiona nuevamente para salir de Tesmor', 'info', { dura: PLAZO_PARA_SALIR, alPie: true });
}

/** Takes one step back at a press of the phone's back button: on the screen, out of a dialog, or to the page before. */
export async function darPasoAtras(): Promise<void> {
  if (await laPantallaLoAtiende()) return;
  const cerrar = buscarCierre();
  if (cerrar) cerrar();
  else if (esPaginaRaiz(location.pathname)) await salirOAvisar();
  else if (history.length > 1) history.back();
  else location.href = inicioDelPortal();
}

export const registerBackHandler = (atender: Window['_tesmorCustomBackHandler']) => {
  window._tesmorCustomBackHandler = atender;
};

/** Listens for the button. The app's plugin may come up after the page: it is polled for, twelve times in all. */
async function escucharBoton(intentos = 12): Promise<void> {
  try {
    const complemento = aplicacion();
    if (!complemento) throw new Error('el complemento no está listo');
    await complemento.addListener('backButton', () => void darPasoAtras());
  } catch (error) {
    if (intentos > 1) setTimeout(escucharBoton, 200, intentos - 1);
    else console.error('[AndroidBackButton] Error al inicializar navegación hacia atrás:', error);
  }
}

/** Answers the button from now on, once: some pages bring two frames. */
export function atenderBotonAtras(): void {
  if (window._tesmorAtrasAtendido) return;
  window._tesmorAtrasAtendido = true;
  if (enTelefono() || aplicacion()) void escucharBoton();
  addEventListener('popstate', () => buscarCierre()?.());
}
