import { html } from 'lit-html';
import { porId } from '../../runtime/elementos';
import { insignia } from '../../runtime/insignia';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { pedirTiposDeEvento, type TipoDeEvento } from '../comun/datos/calendario';

const renglon = ({ nombre, color, afectaAsistencia }: TipoDeEvento) => html`
  <li class="flex items-center gap-3 py-2">
    <span class="tesmor-dot" style="color:${color}"></span><span class="min-w-0 grow wrap-anywhere">${nombre}</span>
    ${afectaAsistencia ? insignia('No laboral', 'bad') : ''}
  </li>`;

/** Loads the types of events, which explain the calendar's colours. */
export const cargarTipos = (alLlegar: (tipos: TipoDeEvento[]) => void): Promise<void> =>
  cargarEn(porId('tipos-evento'), pedirTiposDeEvento, (tipos) => {
    alLlegar(tipos);
    return html`<ul>${tipos.map(renglon)}</ul>`;
  });
