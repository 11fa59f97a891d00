import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { recargarMesa } from './recarga';

const SIN_RED = html`
  <p class="tesmor-notice is-warn" role="status">${icono('cloud_off')}<span class="grow">Sin conexión a internet. Los datos mostrados pueden no estar actualizados.</span></p>`;

/** Says while there is no network that the figures may be old, and reloads them afterwards. */
export function vigilarConexion(): void {
  const mostrar = () => render(navigator.onLine ? '' : SIN_RED, porId('aviso-conexion'));
  addEventListener('offline', mostrar);
  addEventListener('online', () => {
    mostrar();
    mostrarNotificacion('Conexión restaurada. Sincronizando datos...', 'success');
    void recargarMesa();
  });
  mostrar();
}
