import { encabezado } from '../../../pages/encabezado';
import { barraDeFiltros, desplegable, masFiltros } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { NIVELES_DE_RIESGO } from '../../../pages/niveles-de-riesgo';
import { caminoDeSeguimiento } from '../comun/camino';
import { SEGUIMIENTO } from '../comun/direcciones';

const cabeza = encabezado({
  sobre: caminoDeSeguimiento('Alumnos riesgo'),
  titulo: 'Alumnos riesgo',
  insignia: { texto: 'Detección oportuna' },
  volver: { href: SEGUIMIENTO, ayuda: 'Volver a seguimiento ABC' },
});

const filtros = barraDeFiltros(
  'ews-filter-bar',
  [
    desplegable({
      id: 'filtro-nivel',
      nombre: 'nivel',
      todos: 'Todos los riesgos',
      opciones: NIVELES_DE_RIESGO,
    }),
    masFiltros([
      desplegable({ id: 'filtro-grado', nombre: 'idGrado', todos: 'Todos los grados', catalogo: 'grados' }),
      desplegable({ id: 'filtro-grupo', nombre: 'idGrupo', todos: 'Todos los grupos', catalogo: 'grupos' }),
      desplegable({ id: 'filtro-turno', nombre: 'idTurno', todos: 'Todos los turnos', catalogo: 'turnos' }),
      html`<label class="tesmor-chip"><input type="checkbox" id="filtro-sin-atencion" name="soloSinAtencion" value="1">Sin atención</label>`,
    ]),
  ],
  html`<button id="btn-buscar" class="tesmor-btn is-primary">${icono('search')}Buscar</button>`,
);

export const pantalla = html`
${cabeza}
<section class="tesmor-card is-list" aria-label="Alumnos por riesgo">
${filtros}
<div id="alumnos" data-cargando="Cargando..."></div>
</section>`;
