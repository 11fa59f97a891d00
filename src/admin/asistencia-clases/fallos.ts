import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { recargarMesa } from './recarga';

const ANTES_DE_REINTENTAR = 5000;

/** Tells of errors that nothing else has caught, and goes on: the desk stands open all day. */
export function vigilarFallos(): void {
  addEventListener('error', ({ error }) => {
    if (!error) return; // browsers report also that a chart's size changed twice
    console.error('Error global:', error);
    mostrarNotificacion('Se ha producido un error inesperado. El sistema seguirá funcionando.', 'warning');
  });
  addEventListener('unhandledrejection', ({ reason }) => {
    console.error('Promise rechazada no manejada:', reason);
    mostrarNotificacion('Error de conexión detectado. Reintentando...', 'warning');
    setTimeout(recargarMesa, ANTES_DE_REINTENTAR);
  });
}
