import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { porId } from '../../runtime/elementos';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { type Estadisticas, pedirEstadisticas } from '../comun/datos/estructura';

const mostrarCifras = ({ grados, grupos, turnos, niveles }: Partial<Estadisticas>) =>
  render(
    tiraDeCifras([
      { leyenda: 'Total grados', valor: grados },
      { leyenda: 'Total grupos', valor: grupos },
      { leyenda: 'Total turnos', valor: turnos },
      { leyenda: 'Niveles educativos', valor: niveles },
    ]),
    porId('cifras'),
  );

/** Loads the number of grades, groups and shifts, and the spread of grades over the levels. */
export function cargarResumen(): Promise<void> {
  mostrarCifras({});
  return cargarEn(porId('distribucion'), pedirEstadisticas, (estadisticas) => {
    mostrarCifras(estadisticas);
    return html`<ul class="mt-2 flex flex-wrap gap-x-6 gap-y-2">${estadisticas.porNivel.map(
      ({ nivel, grados, regimen }) => html`
        <li class="flex items-center gap-3"><strong class="text-2xl">${grados}</strong>
          <span class="text-sm">${nivel || 'N/A'}<span class="block text-ink-2">${regimen}</span></span></li>`,
    )}</ul>`;
  });
}
