import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import type { SesionAsistida } from '../../../runtime/sesion/asistencia';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarSesionPropia, restaurarSesionPropia, terminarEnServidor } from '../../../runtime/sesion/sesion-propia';
import { destinoPermitido } from '../../../signin/comun/destino-permitido';
import { pedirSesionDe } from '../../comun/datos/usuarios';

const INICIO = '/admin/dashboard.html';
const BLOQUEADA =
  'El navegador no dejó abrir la pestaña del portal. Permite las ventanas emergentes de este sitio e inténtalo de nuevo.';

/** Leaves the colleague's session where a sign-in does, so that their pages find it. */
function ponerSesion(token: string, cookieName: string, colega: SesionAsistida): void {
  const claves = [CLAVE.token, cookieName].filter(Boolean);
  guardarSesionPropia(claves, colega);
  for (const clave of claves) localStorage.setItem(clave, token);
}

async function entrar(portal: Window, userId: string, userName: string, userRole: string): Promise<void> {
  const { token, cookieName, redirectUrl } = await pedirSesionDe(userId);
  if (portal.closed) {
    if (!(await terminarEnServidor()))
      throw new Error('El servidor no respondió. Recarga la página para volver a tu propia sesión.');
    restaurarSesionPropia();
    return mostrarNotificacion(`Cerraste la pestaña: no se entró al portal de ${userName}.`);
  }
  if (token) ponerSesion(token, cookieName, { nombre: userName, rol: userRole });
  portal.location.href = destinoPermitido(redirectUrl, INICIO);
  mostrarNotificacion(`Sesión validada para ${userName} (${userRole}). Redirigiendo a su portal...`, 'success');
}

/** Whether a portal is being opened. A second request would go out with the colleague's session. */
let seEntra = false;

/**
 * Opens a colleague's portal in a tab of its own, to help them there. The tab is opened before anything is asked, or
 * the browser would block it, and knows this one: the way back closes it.
 */
export async function irAPortalUsuario(userId: string | number, userName: string, userRole = ''): Promise<void> {
  if (!userId || seEntra) return;
  const portal = window.open('about:blank');
  if (!portal) return mostrarNotificacion(BLOQUEADA, 'warning', { dura: 8000 });
  mostrarNotificacion(`Validando sesión directa para ${userName}...`);
  seEntra = true;
  try {
    await entrar(portal, String(userId), userName, userRole || 'Usuario');
  } catch (error) {
    portal.close();
    mostrarNotificacion(mensajeDe(error), 'error', { dura: 6000 });
  } finally {
    seEntra = false;
  }
}
