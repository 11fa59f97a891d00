import { html, render } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { icono } from '../../runtime/icono';
import { inicioDelPortal } from '../inicio-del-portal';
import type { Permisos } from './permisos';

const aviso = () =>
  vacio({
    icon: icono('lock'),
    title: 'Esta sección no está disponible para tu cuenta',
    description: 'Si la necesitas para tu trabajo, pide el permiso a la administración de tu plantel.',
    acciones: html`<a class="tesmor-btn is-primary" href=${inicioDelPortal()}>Ir al inicio</a>`,
  });

/** Who opens a page by its address without being allowed to use it reads so in place of what the server refuses. */
export function cerrarPaginaAjena(permisos: Permisos): void {
  const pagina = document.querySelector<HTMLElement>('main[data-permiso]');
  if (!pagina || permisos.hasAlguno(pagina.dataset.permiso ?? '')) return;
  for (const parte of pagina.querySelectorAll<HTMLElement>(':scope > :not(#tesmor-top-panel)'))
    parte.style.display = 'none';
  const lugar = document.createElement('section');
  lugar.className = 'tesmor-card';
  render(aviso(), lugar);
  pagina.append(lugar);
}
