/*
 * Runs the portal picker: a chosen card hides the list and fills the phone, its tabs and the text
 * beside it. The phone's screens already stand in the page and are only shown or hidden, while
 * tabs and text are drawn with lit-html. No variable holds the choice; it lives in the classes and
 * in the click handlers.
 */
import { html, render } from 'lit-html';
import { escribir, mostrar } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { todos } from '../elegir';
import { type Portal, portales } from './portales';

const dibujarEn = (id: string, contenido: unknown): void => {
  const lugar = document.getElementById(id);
  if (lugar) render(contenido, lugar);
};

/** Shows one screen of the phone, and marks its tab. */
function verPantalla(pantallas: Portal['pantallas'], elegida?: string): void {
  // With elegida undefined, every screen that has an id is hidden.
  for (const pantalla of todos('.portal-phone-screen'))
    pantalla.classList.toggle('hidden', pantalla.dataset.portalScreen !== elegida);
  // A tab's handler calls verPantalla again with the same list, so the tabs are redrawn with the
  // new one marked.
  dibujarEn(
    'portalPhoneNav',
    pantallas.map(
      ({ id, nombre, icono: dibujo }) =>
        html`<button type="button" class="pp-nav-item ${id === elegida ? 'active' : ''}" data-target=${id} aria-pressed=${id === elegida} @click=${() => verPantalla(pantallas, id)}>${icono(dibujo)}<small>${nombre}</small></button>`,
    ),
  );
}

function abrirPortal(clave = ''): void {
  // An unknown key returns before anything is hidden, so the list stays in view.
  const portal = portales[clave];
  if (!portal) return;
  const { titulo, rol, tono, pantallas, info } = portal;
  mostrar(false, 'portalSelector');
  mostrar(true, 'portalExplorer');
  escribir('portalPhoneName', titulo);
  escribir('portalPhoneRole', rol);
  document.getElementById('portalPhoneRole')?.style.setProperty('--tono', `var(--color-${tono})`);
  verPantalla(pantallas, pantallas[0]?.id);
  dibujarEn(
    'portalPhoneInfo',
    html`<h3 class="pp-info-title">${info.titulo}</h3>
      <p class="pp-info-desc">${info.descripcion}</p>
      ${info.funciones.map((funcion) => html`<p class="pp-info-feature">${icono('check_circle')}${funcion}</p>`)}`,
  );
}

/**
 * Clears nothing in the phone, since the next abrirPortal writes its contents again.
 */
export function cerrarPortal(): void {
  mostrar(false, 'portalExplorer');
  mostrar(true, 'portalSelector');
}

/** Lets people choose one of four portals, each with a phone to look around in. */
export function prepararPortales(): void {
  for (const tarjeta of todos('.fm-portal-card'))
    tarjeta.addEventListener('click', () => abrirPortal(tarjeta.dataset.portal));
  document.getElementById('portalBackBtn')?.addEventListener('click', cerrarPortal);
}
