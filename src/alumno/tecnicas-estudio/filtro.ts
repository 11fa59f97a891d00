import { escucharSegmentos } from '../../runtime/segmentos';
import { abrirTarjeta } from '../comun/contenido/acordeon';

/** Prepares the filter by kind of technique. Cards that it hides are closed. */
export function prepararFiltro(): void {
  const tarjetas = document.querySelectorAll<HTMLElement>('.te-card');
  escucharSegmentos('te-filtros', (_, { dataset: { filter } }) => {
    for (const tarjeta of tarjetas) {
      const queda = filter === 'all' || tarjeta.dataset.category === filter;
      tarjeta.classList.toggle('te-card-hidden', !queda);
      if (!queda) abrirTarjeta(tarjeta, false);
    }
  });
}
