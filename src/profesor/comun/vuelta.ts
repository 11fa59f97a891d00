// Leads a teacher back to the screen that sent them here, with a flash message that says there how it went.
import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';

const RESULTADO = 'tesmor_resultado_de_vuelta';

/** Tells whether the teacher came from that page of the portal. */
export const vieneDe = (pagina: string): boolean => new URL(document.referrer, location.href).pathname === pagina;

export function volverCon(mensaje: string, tipo: TipoNotificacion): void {
  sessionStorage.setItem(RESULTADO, JSON.stringify({ mensaje, tipo }));
  history.back();
}

function decirResultado() {
  const { mensaje, tipo } = JSON.parse(sessionStorage.getItem(RESULTADO) ?? '{}');
  sessionStorage.removeItem(RESULTADO);
  if (mensaje) mostrarNotificacion(mensaje, tipo);
}

/**
 * Shows the result that another screen has left for this one, also where the browser brings the page back as it was.
 */
export function recibirDeVuelta(): void {
  decirResultado();
  addEventListener('pageshow', decirResultado);
}
