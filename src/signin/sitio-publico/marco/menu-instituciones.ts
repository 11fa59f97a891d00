/*
 * Opens, closes and filters the menu of schools in the public bar. The class active on button and
 * menu is the only record of whether it is open, and opening and closing both run through abrir.
 */
import { coincide } from '../../../runtime/formato/busqueda';
import { todos } from '../elegir';
import { cerrarAlSalir } from './cerrar-al-salir';

/**
 * A hidden field can't take the focus, so the menu gets time to appear first.
 */
const ESPERA_FOCO_MS = 100;

export function prepararInstituciones(): void {
  const boton = document.getElementById('institutionBtn');
  const menu = document.getElementById('institutionMenu');
  const buscar = document.getElementById('institutionSearch');
  if (!boton || !menu || !(buscar instanceof HTMLInputElement)) return;

  const abrir = (abierto: boolean) => {
    for (const elemento of [boton, menu]) elemento.classList.toggle('active', abierto);
    boton.setAttribute('aria-expanded', String(abierto));
    if (abierto) setTimeout(() => buscar.focus(), ESPERA_FOCO_MS);
  };
  boton.addEventListener('click', () => abrir(!menu.classList.contains('active')));
  cerrarAlSalir(boton, menu, () => abrir(false));
  buscar.addEventListener('input', () => {
    for (const opcion of todos('#institutionList li')) opcion.hidden = !coincide(buscar.value, opcion.textContent);
  });
}
