import { html, render } from 'lit-html';
import { escucharEscritorio, type MensajesDelEscritorio } from '../plataforma/escritorio';

const ID = 'tesmor-desktop-status-pill';
const ID_TEXTO = 'tesmor-desktop-pill-text';

function escribir(texto: string): void {
  const lugar = document.getElementById(ID_TEXTO);
  if (lugar) lugar.textContent = texto;
}

function mostrarConexion(pastilla: HTMLElement): void {
  pastilla.classList.toggle('is-disconnected', !navigator.onLine);
  escribir(navigator.onLine ? 'Conectado a la nube' : 'Modo local sin red');
}

function textoDeSincronizacion({ pendientes = 0, estado }: MensajesDelEscritorio['SYNC_STATUS_UPDATE']): string {
  if (pendientes > 0) return `Pendientes por subir: ${pendientes}`;
  return estado === 'Offline' ? 'Modo local (Offline)' : 'Sincronizado';
}

/** Says in a corner whether the page reaches the cloud and, in the Windows app, what still waits on this machine. */
export function ponerPastilla(): void {
  escucharEscritorio(
    'SYNC_STATUS_UPDATE',
    (estado) => {
      escribir(textoDeSincronizacion(estado));
      document.getElementById(ID)?.classList.toggle('has-pending', Number(estado.pendientes) > 0);
    },
    (error) => console.warn('[TesmorDesktopClient] Mensaje ilegible mientras se esperaba SYNC_STATUS_UPDATE:', error),
  );
  if (document.getElementById(ID)) return;

  const pastilla = document.createElement('div');
  pastilla.id = ID;
  pastilla.className = 'tesmor-desktop-pill';
  pastilla.role = 'status';
  render(html`<span id="tesmor-desktop-pill-dot" class="pill-dot"></span><span id=${ID_TEXTO}></span>`, pastilla);
  document.body.append(pastilla);
  mostrarConexion(pastilla);
  for (const cambio of ['online', 'offline']) window.addEventListener(cambio, () => mostrarConexion(pastilla));
}
