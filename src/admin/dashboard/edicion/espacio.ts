import { html, render } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { conservarFoco } from '../../../runtime/listas/foco';
import { type EntradaDelCatalogo, WIDGET_CATALOG } from '../tablero/catalogo';
import { estaPermitida } from '../tablero/lienzo';
import { alPulsar, estaEnLaLista, showWidgetOnDashboard } from './tarjetas';

const ficha = ({ key, title, icon }: EntradaDelCatalogo) => html`
  <button type="button" class="tesmor-chip" title="Añadir tarjeta al lienzo" @click=${alPulsar(() => showWidgetOnDashboard(key))}>${icono(icon)}+ ${title}</button>`;

/** Offers at the end of the board, while it is arranged, every card that isn't on it. */
export function renderCanvasSlotChips(): void {
  if (!document.body.classList.contains('card-editing-mode')) return;
  const lugar = porId('slot-actions-canvas');
  const faltan = WIDGET_CATALOG.filter(({ key }) => estaPermitida(key) && !estaEnLaLista(key));
  conservarFoco(lugar, () =>
    render(
      faltan.length
        ? faltan.map(ficha)
        : html`<p>${icono('check')} Todos los módulos disponibles están activos en tu panel</p>`,
      lugar,
    ),
  );
}
