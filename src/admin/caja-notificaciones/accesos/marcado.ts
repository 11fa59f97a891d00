import { barraDeFiltros, buscador, desplegable, filtroRapido, masFiltros } from '../../../pages/filtros';
import { tarjetaDeGrafica } from '../../../pages/grafica';
import { html } from '../../../pages/html';

const feed = html`
<section class="tesmor-card is-list" aria-labelledby="feed-titulo">
<h2 id="feed-titulo" class="flex items-center gap-2 px-4 pt-4 text-lg">Feed de accesos en vivo <span id="total-accesos" class="tesmor-badge">—</span></h2>
${barraDeFiltros('filtros-accesos', [
  filtroRapido({
    nombre: 'severidad',
    leyenda: 'Severidad',
    opciones: [
      ['', 'Todas'],
      ['critical', 'Críticas'],
      ['warning', 'Advertencias'],
      ['info', 'Informativas'],
    ],
  }),
  buscador({ nombre: 'busqueda', ejemplo: 'Buscar alumno...' }),
  masFiltros([
    desplegable({ nombre: 'turno', id: 'turno-accesos', todos: 'Todos los turnos' }),
    desplegable({ nombre: 'tipo', id: 'tipo-accesos', todos: 'Todos los tipos' }),
  ]),
])}
<div id="feed-accesos" data-cargando="Cargando..."></div>
</section>`;

export const accesos = html`
<div id="cifras-accesos" class="mb-4" data-filas="2"></div>
<div class="grid grid-cols-1 items-start gap-4 xl:grid-cols-[minmax(0,3fr)_minmax(0,2fr)]">
${feed}
<div class="grid grid-cols-1 gap-4">
${tarjetaDeGrafica({ id: 'tipos-accesos', titulo: 'Distribución por tipo' })}
${tarjetaDeGrafica({ id: 'tendencia-accesos', titulo: 'Tendencia — últimos 7 días' })}
</div>
</div>`;
