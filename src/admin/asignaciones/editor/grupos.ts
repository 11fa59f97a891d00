import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { porId } from '../../../runtime/elementos';
import { escribirGrado, nombrarGrupo } from '../../../runtime/formato/grado';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { cargarEn, recargar, redibujar } from '../../../runtime/listas/cargar-en';
import { pedirCatalogo } from '../../comun/catalogos';
import { faltaCrear } from '../../comun/por-crear';

const LUGAR = 'contenedor-chips-grupos';

let grupos: readonly Opcion[] = [];
let elegidos = new Set<string>();
/** Groups that the editor opened with. */
let propuestos = new Set<string>();
let grado = '';

const chip = ({ id, nombre }: Opcion) => html`
  <label class="tesmor-chip min-w-11 justify-center"><input type="checkbox" .checked=${live(elegidos.has(id))}
    @change=${() => elegidos.delete(id) || elegidos.add(id)}>${nombrarGrupo({ grado: escribirGrado(grado), grupo: nombre })}</label>`;

/** Gives the chosen groups in the order in which they are offered. */
export const gruposElegidos = (): string[] => grupos.map(({ id }) => id).filter((id) => elegidos.has(id));

function elegirGrupos(ids: readonly string[]): void {
  elegidos = new Set(ids);
  redibujar(porId(LUGAR));
}

/** Chooses the groups with which the editor opens. */
export function proponerGrupos(ids: readonly string[]): void {
  propuestos = new Set(ids);
  elegirGrupos(ids);
}

/** Takes the groups as they are by now. What this person has changed stays. */
export function ponerGruposAlDia(ids: readonly string[]): void {
  const quedan = grupos
    .map(({ id }) => id)
    .filter((id) => (elegidos.has(id) === propuestos.has(id) ? ids.includes(id) : elegidos.has(id)));
  proponerGrupos(ids);
  elegirGrupos(quedan);
}

export const toggleTodosGrupos = (todos: boolean): void => elegirGrupos(todos ? grupos.map(({ id }) => id) : []);

/** Names the groups by their grade. All of them can be chosen, whatever the grade, and what is chosen stays. */
export function actualizarChipsGruposSegunGrado(nuevo = ''): void {
  grado = nuevo.trim();
  redibujar(porId(LUGAR));
}

export const cargarGrupos = (): Promise<void> =>
  cargarEn(
    porId(LUGAR),
    () => pedirCatalogo('grupos'),
    (llegados) => {
      grupos = llegados;
      return grupos.length
        ? html`<div class="tesmor-chips">${grupos.map(chip)}</div>`
        : html`<p>${faltaCrear('grupos')}</p>`;
    },
  );

/** Asks for the groups again when the editor opens, if they failed to come. */
export const completarGrupos = () => grupos.length || recargar(porId(LUGAR));
