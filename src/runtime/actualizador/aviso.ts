// The banner that offers a new version on every page until it is installed or put off.
import { html, render } from 'lit-html';
import { icono } from '../icono';
import { showUpdateModal } from './ventana';
import { limpiarVersion, type VersionPublicada } from './version';

const ID = 'tesmor-floating-update-banner';
const CLAVE_DESCARTADA = 'tesmor_update_banner_dismissed';
const UN_DIA_MS = 24 * 60 * 60_000;

const claveDeVersion = (nombre: string) => `${CLAVE_DESCARTADA}_${nombre}`;

const fueDescartada = (nombre: string) =>
  sessionStorage.getItem(CLAVE_DESCARTADA) === nombre ||
  Date.now() - Number(localStorage.getItem(claveDeVersion(nombre))) < UN_DIA_MS;

function descartar(nombre: string) {
  try {
    sessionStorage.setItem(CLAVE_DESCARTADA, nombre);
    localStorage.setItem(claveDeVersion(nombre), String(Date.now()));
  } catch (error) {
    console.debug('[TesmorUpdater] No se recordará el descarte:', error);
  }
}

export function quitarAviso(): void {
  document.getElementById(ID)?.remove();
  document.body.classList.remove('con-aviso-de-version');
}

export function mostrarAviso({ latestVersionName: nombre }: VersionPublicada): void {
  if (!nombre || document.getElementById(ID) || fueDescartada(nombre)) return;
  const aviso = document.createElement('div');
  aviso.id = ID;
  aviso.className = 'tesmor-floating-banner';
  aviso.role = 'status';
  const retirar = () => {
    aviso.classList.remove('show');
    setTimeout(quitarAviso, 300);
  };
  const actualizar = () => {
    retirar();
    void showUpdateModal();
  };
  const cerrar = () => {
    descartar(nombre);
    retirar();
  };
  render(
    html`${icono('download')}
      <span><strong>Actualización TESMOR v${limpiarVersion(nombre)}</strong><span class="block max-sm:sr-only">Nuevas funciones y mejoras disponibles</span></span>
      <button type="button" class="tesmor-btn is-primary" @click=${actualizar}>Actualizar</button>
      <button type="button" class="tesmor-btn is-quiet is-icon" aria-label="Cerrar aviso" @click=${cerrar}>×</button>`,
    aviso,
  );
  document.body.append(aviso);
  document.body.classList.add('con-aviso-de-version');
  requestAnimationFrame(() => aviso.classList.add('show'));
}
