import { html, render } from 'lit-html';
import { pluralizar } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import type { Colas } from '../almacen/colas';
import type { SyncManager } from '../envio/sync-manager';

const ID = 'tesmor-offline-sync-pill';
const ID_TEXTO = 'tesmor-sync-pill-text';
const ID_BOTON = 'tesmor-sync-pill-btn';

const HASTA_DESVANECER_MS = 4000;

const porId = (id: string) => document.getElementById(id);

function mostrar(texto: string, conBoton = false): void {
  const lugar = porId(ID_TEXTO);
  if (lugar) lugar.textContent = texto;
  porId(ID_BOTON)?.classList.toggle('hidden', !conBoton);
}

/** Whether this page has told of anything but that all is well. */
let huboNovedad = false;

/** Has the page make room for the pill while it has news: that all is well is none where nothing else was said. */
function hacerSitio(clases: DOMTokenList): void {
  const todoBien = clases.contains('is-online') && !clases.contains('is-syncing');
  huboNovedad ||= !todoBien;
  document.body.classList.toggle('con-pildora', huboNovedad && !(todoBien && clases.contains('is-idle')));
}

/** Shows whether the device is offline, and how many captures wait. */
export async function actualizarPildora(almacen: Colas): Promise<void> {
  const clases = porId(ID)?.classList;
  if (!clases) return;
  const pendientes = await almacen.contarPorEnviar();
  clases.remove('is-offline', 'is-syncing', 'has-pending', 'is-online');
  if (!navigator.onLine) {
    clases.add('is-offline');
    mostrar(pendientes ? `Modo offline (${pluralizar(pendientes, 'pendiente', 'pendientes')})` : 'Modo offline');
  } else if (pendientes) {
    clases.add('has-pending');
    mostrar(`${pendientes} cambio(s) pendientes`, true);
  } else {
    clases.add('is-online');
    mostrar('Sincronizado');
    setTimeout(() => {
      if (navigator.onLine && clases.contains('is-online')) clases.add('is-idle');
      hacerSitio(clases);
    }, HASTA_DESVANECER_MS);
  }
  hacerSitio(clases);
}

function seguirEnvio(pildora: HTMLElement, almacen: Colas, envio: SyncManager): void {
  envio.onStatusChange((estado) => {
    if (estado.state !== 'syncing') return void actualizarPildora(almacen);
    pildora.classList.remove('is-idle');
    pildora.classList.add('is-syncing');
    hacerSitio(pildora.classList);
    mostrar(`Sincronizando (${estado.pendientes})...`);
  });
  window.addEventListener('online', () => void actualizarPildora(almacen));
  window.addEventListener('offline', () => void actualizarPildora(almacen));
}

/** Puts the pill on a teacher's page: how the captures stand, with a button to send them now. */
export function ponerPildora(almacen: Colas, envio: SyncManager): void {
  if (porId(ID)) return;
  const forzar = async () => {
    const flechas = porId(ID_BOTON)?.firstElementChild; // a button that turns takes no presses on the words beside it
    flechas?.classList.add('animate-spin');
    await envio.sincronizarTodo({ explicaTodo: true });
    setTimeout(() => flechas?.classList.remove('animate-spin'), 1000);
  };
  const pildora = document.createElement('div');
  pildora.id = ID;
  pildora.className = 'tesmor-offline-pill';
  render(
    html`<div class="pill-content">
      <span class="pill-dot"></span>
      <span id=${ID_TEXTO} class="pill-text" role="status">Conectado</span>
      <button
        type="button"
        id=${ID_BOTON}
        class="pill-sync-btn hidden"
        title="Forzar sincronización ahora"
        aria-label="Forzar sincronización ahora"
        @click=${forzar}
      >
        ${icono('sync')}
      </button>
    </div>`,
    pildora,
  );
  document.body.append(pildora);
  seguirEnvio(pildora, almacen, envio);
  void actualizarPildora(almacen);
}
