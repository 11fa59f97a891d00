import { escribir } from '../../runtime/elementos';

export function mostrarConexion(): void {
  const punto = document.getElementById('desktop-connection-dot');
  punto?.classList.toggle('text-ok', navigator.onLine);
  punto?.classList.toggle('text-warn', !navigator.onLine);
  escribir('desktop-connection-text', navigator.onLine ? 'Servidor conectado' : 'Modo local (sin red)');
}

/** Shows whether the machine has a network, and follows it. */
export function prepararConexion(): void {
  mostrarConexion();
  for (const cambio of ['online', 'offline']) window.addEventListener(cambio, mostrarConexion);
}
