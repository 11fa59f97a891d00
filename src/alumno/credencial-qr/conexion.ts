import { escribir, porId } from '../../runtime/elementos';

export function mostrarConexion(): void {
  escribir('conn-status-text', navigator.onLine ? 'Online' : 'Modo Offline');
  porId('conn-status-badge').classList.toggle('is-offline', !navigator.onLine);
}
