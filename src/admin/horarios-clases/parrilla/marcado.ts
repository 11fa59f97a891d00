import { desplegable } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

export const parrilla = html`
<form id="parrilla-grupo" class="tesmor-filters" autocomplete="off">${[
  desplegable({ nombre: 'idGrado', todos: 'Seleccione grado...', catalogo: 'grados' }),
  desplegable({ nombre: 'idGrupo', todos: 'Seleccione grupo...', catalogo: 'grupos' }),
  desplegable({ nombre: 'idTurno', todos: 'Seleccione turno...', catalogo: 'turnos' }),
]}
<div class="buttons"><button id="ver-semana" class="tesmor-btn is-primary">${icono('search')}Ver horario semanal</button></div>
</form>
<div id="parrilla"><p class="tesmor-empty text-sm">Seleccione Grado, Grupo y Turno para visualizar la matriz de clases semanal.</p></div>`;
