// Whether the page shows what the server says, or what this device remembers of it.
import { html, render } from 'lit-html';
import { cuandoSeGuardo } from '../../runtime/copias';
import { escribir, porId } from '../../runtime/elementos';

export function actualizarBadgeConexion(enLinea: boolean, sinSesion: boolean): void {
  const [tono, texto] = enLinea ? ['is-ok', 'En línea'] : ['is-warn', sinSesion ? 'Sesión terminada' : 'Modo Local'];
  render(html`<span class="tesmor-badge ${tono}"><span class="tesmor-dot"></span>${texto}</span>`, porId('conexion'));
}

/** When the figures came that are a copy. */
export const mostrarCache = (deCuando?: Date): void =>
  escribir('cache', deCuando ? `Caché: ${cuandoSeGuardo(deCuando)}` : '');
