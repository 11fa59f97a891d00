// Says whether the page shows the server's data or the device's copy.
import { html, render } from 'lit-html';
import { cuandoSeGuardo } from '../../runtime/copias';
import { escribir, porId } from '../../runtime/elementos';

export function mostrarConexion(enLinea: boolean, sinSesion: boolean): void {
  const [tono, texto] = enLinea ? ['is-ok', 'En línea'] : ['is-warn', sinSesion ? 'Sesión terminada' : 'Modo Local'];
  render(html`<span class="tesmor-badge ${tono}"><span class="tesmor-dot"></span>${texto}</span>`, porId('conexion'));
}

/** Says from when the figures are, if they are a copy. */
export const mostrarCache = (deCuando?: Date): void =>
  escribir('cache', deCuando ? `Caché: ${cuandoSeGuardo(deCuando)}` : '');
