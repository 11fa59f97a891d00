import { atenderPulsacionTemprana } from '../../runtime/inicio/pulsacion-temprana';
import { esSegundoClic } from '../../runtime/segundo-clic';
import { primeraVez } from '../primera-vez';
import { alternarGrupo, prepararRiel } from './grupos';

/** Ids that cached menus of earlier versions share with the top panel. */
const IDS_REPETIDOS = [
  ['a#sidebar-notifications-btn', 'nav-prof-notifications-link'],
  ['#sidebar-notif-badge', 'nav-prof-notif-badge'],
  ['#tutor-notif-badge', 'nav-tutor-notif-badge'],
  ['#alumno-notif-badge', 'nav-alumno-notif-badge'],
] as const;

function atenderBotonDeGrupo(boton: HTMLElement): void {
  if (!primeraVez(boton, 'dropdownClickBound')) return;
  boton.addEventListener('click', (evento) => {
    evento.preventDefault();
    evento.stopPropagation();
    if (!esSegundoClic(evento)) alternarGrupo(boton);
  });
}

function punto(clase: string): HTMLElement {
  const elemento = document.createElement('span');
  elemento.className = clase;
  return elemento;
}

function decorarOpcion(opcion: HTMLElement) {
  const texto = (opcion.querySelector('.sidebar-text') ?? opcion).textContent?.trim();
  if (!opcion.dataset.tooltip && texto) opcion.dataset.tooltip = texto;
  if (!opcion.ariaLabel && opcion.dataset.tooltip) opcion.setAttribute('aria-label', opcion.dataset.tooltip);
  if (!opcion.querySelector('.tesmor-nav-dot')) opcion.append(punto('tesmor-nav-dot'));
}

function cabeceraDelFlyout(boton: HTMLElement | null): HTMLElement {
  const cabecera = document.createElement('div');
  cabecera.className = 'tesmor-flyout-header';
  cabecera.textContent = boton?.dataset.tooltip?.trim() || boton?.textContent?.trim() || 'Módulo';
  return cabecera;
}

function decorarGrupo(grupo: HTMLElement) {
  const boton = grupo.querySelector<HTMLElement>('.sidebar-dropdown-btn');
  const menu = grupo.querySelector('.sidebar-dropdown-menu');
  if (menu && !menu.querySelector('.tesmor-flyout-header')) menu.prepend(cabeceraDelFlyout(boton));
  if (boton) {
    if (!boton.querySelector('.tesmor-nav-dot'))
      boton.insertBefore(punto('tesmor-nav-dot'), boton.querySelector(':scope > .sidebar-dropdown-arrow'));
    atenderBotonDeGrupo(boton);
  }
}

/** Completes the menu's entries and makes its groups answer. It can run again on the same menu. */
export function decorateSidebarNavigation(raiz: HTMLElement | null = document.getElementById('sidebar')): void {
  if (!raiz) return;
  const barra = raiz.closest('.tesmor-sidebar') ?? raiz;
  for (const pie of raiz.querySelectorAll('.sidebar-footer')) pie.remove();
  for (const [selector, id] of IDS_REPETIDOS) {
    const elemento = raiz.querySelector(selector);
    if (elemento) elemento.id = id;
  }
  for (const opcion of raiz.querySelectorAll<HTMLElement>('.sidebar-nav-item')) decorarOpcion(opcion);
  for (const subopcion of raiz.querySelectorAll('.sidebar-dropdown-item'))
    if (!subopcion.querySelector('.tesmor-sub-dot')) subopcion.append(punto('tesmor-sub-dot'));
  for (const grupo of raiz.querySelectorAll<HTMLElement>('.sidebar-dropdown')) decorarGrupo(grupo);
  atenderPulsacionTemprana('.sidebar-dropdown-btn');
  if (barra.classList.contains('collapsed')) void prepararRiel(barra);
}
