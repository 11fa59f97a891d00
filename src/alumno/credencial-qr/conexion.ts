import { escribir, porId } from '../../runtime/elementos';

/** Says on the card whether the phone has a network. */
export function mostrarConexion(): void {
  escribir('conn-status-text', navigator.onLine ? 'Online' : 'Modo Offline');
  porId('conn-status-badge').classList.toggle('is-offline', !navigator.onLine);
}
