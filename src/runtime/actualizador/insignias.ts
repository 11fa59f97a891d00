// The parts of the frames that lead to the update dialog: menu entries, buttons and version badges.
import { showUpdateModal } from './ventana';

const MENU = '.tesmor-user-dropdown-menu';
const ENTRADAS = `${MENU} [id="sidebar-app-update-btn"], .tesmor-user-dropdown-item[id="sidebar-app-update-btn"]`;
const BOTONES = '[id="sidebar-app-update-btn"], .btn-app-update-trigger';
const INSIGNIAS = '[id="sidebar-update-badge"], .sidebar-update-badge';
const AJENOS = `:is(${BOTONES}):not(.tesmor-user-dropdown-item), ${INSIGNIAS}, #app-updater-card`;

export const PARTES_DEL_MARCO = [
  ...['sidebar', 'sidebar-container', 'app-updater-card', 'tesmor-floating-update-banner'].map((id) => `#${id}`),
  '.tesmor-hero-header',
  MENU,
  BOTONES,
  INSIGNIAS,
].join(', ');

const todos = (selector: string) => document.querySelectorAll<HTMLElement>(selector);

function mostrar(elemento: HTMLElement, display: string) {
  elemento.classList.remove('hidden');
  elemento.style.display = display;
}

function ocultar(elemento: HTMLElement) {
  elemento.classList.add('hidden');
  elemento.style.display = 'none';
}

/** Shows the button and has it open the dialog, in place of what the page had on it. */
function atar(boton: HTMLElement & { _tesmorUpdateBound?: boolean }) {
  mostrar(boton, 'flex');
  if (boton._tesmorUpdateBound) return;
  boton._tesmorUpdateBound = true;
  boton.onclick = null;
  boton.addEventListener('click', (evento) => {
    evento.preventDefault();
    void showUpdateModal();
  });
}

export const atarBotones = (): void => todos(BOTONES).forEach(atar);

/** Hides all but the user menu's entry, which alone is of use outside of the Android app. */
export function dejarSoloElMenu(): void {
  for (const elemento of todos(AJENOS)) if (!elemento.closest(MENU)) ocultar(elemento);
  todos(ENTRADAS).forEach(atar);
}

export function mostrarInsignias(version: string): void {
  for (const insignia of todos(INSIGNIAS)) {
    mostrar(insignia, 'inline-flex');
    insignia.textContent = `v${version}`;
  }
}

export const ocultarInsignias = (): void => todos(INSIGNIAS).forEach(ocultar);
