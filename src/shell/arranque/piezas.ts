import { icono } from '../../pages/icono';
import { adoptar } from '../adoptar';

/** Puts up a button that opens the menu, for pages without a top panel to hold it. */
export function ponerBotonFlotante(visible: boolean): void {
  if (document.getElementById('mobile-menu-btn')) return;
  const boton = document.createElement('button');
  boton.type = 'button';
  boton.id = 'mobile-menu-btn';
  boton.className = 'mobile-menu-btn';
  boton.ariaLabel = 'Abrir menú de navegación';
  boton.style.display = visible ? 'inline-flex' : 'none';
  boton.append(...adoptar(icono('menu').markup));
  document.body.append(boton);
}

/** Puts up the layer behind the open drawer. */
export function ponerVelo(): void {
  if (document.getElementById('sidebar-overlay')) return;
  const velo = document.createElement('div');
  velo.id = 'sidebar-overlay';
  velo.className = 'sidebar-overlay';
  document.body.append(velo);
}
