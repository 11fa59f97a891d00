import { html } from 'lit-html';
import { mostrar, porId } from '../../../runtime/elementos';
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { icono } from '../../../runtime/icono';
import type { Alumno } from '../../comun/datos/alumnos';

/** Gives the text in which the search looks for a student. */
export function textoDeBusqueda(alumno: Alumno, numero: string | number): string {
  const { nombre, nombres, apellidoPaterno, apellidoMaterno, control, curp, id } = alumno;
  const partes = [nombre, nombres, apellidoPaterno, apellidoMaterno, control, curp, id];
  return normalizarTextoBusqueda([...partes, `#${numero}`, numero].join(' '));
}

/** The notice after the students of a view, which shows when the search finds nobody there. */
export const sinResultados = (vista: 'lista' | 'mapa', titulo: string) => html`
  <div id="sin-resultados-busqueda-${vista}" class="tesmor-empty col-span-full" role="status" hidden>
    ${vista === 'lista' ? icono('search') : ''}
    <h2>${titulo}</h2>
    <p class="text-sm">Ningún alumno coincide con "<b></b>"</p>
  </div>`;

const caja = () => porId('buscar-alumno', HTMLInputElement);

export const hayBusqueda = (): boolean => caja().value !== '';

function filtrar(lugar: string, vista: 'lista' | 'mapa', palabras: string[]) {
  const elementos = [...porId(lugar).querySelectorAll<HTMLElement>('[data-search]')];
  for (const elemento of elementos)
    elemento.hidden = !palabras.every((palabra) => elemento.dataset.search?.includes(palabra));
  const aviso = document.getElementById(`sin-resultados-busqueda-${vista}`);
  if (!aviso) return;
  aviso.hidden = elementos.some(({ hidden }) => !hidden);
  aviso.querySelector('b')?.replaceChildren(caja().value.trim());
}

/** Shows only students whose text has all words of the search box, in any order. */
export function filtrarAlumnos(): void {
  const palabras = normalizarTextoBusqueda(caja().value).split(/\s+/).filter(Boolean);
  mostrar(palabras.length > 0, 'btn-limpiar-busqueda');
  porId('barra-lista').classList.toggle('buscando', palabras.length > 0);
  filtrar('lista-alumnos', 'lista', palabras);
  filtrar('mapa-aula-grid', 'mapa', palabras);
}

export function limpiarBusqueda(): void {
  caja().value = '';
  caja().focus();
  filtrarAlumnos();
}
