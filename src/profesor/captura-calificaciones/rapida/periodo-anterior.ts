// Leads to the period before: where the class lacks grades that the school still takes, or where the page is still empty, so
// that nobody takes the grades of last week for lost.
import { html, render } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { claseCargada, sinFinales } from '../clases/clase-cargada';
import { elegir } from '../clases/eleccion-de-clase';

export function dibujarPeriodoAnterior(): void {
  const clase = claseCargada();
  const anterior = clase?.anterior;
  render(
    clase && anterior?.texto && (anterior.quedaAlgo || (sinFinales(clase) && !clase.actividades.length))
      ? html`<p class="tesmor-notice ${anterior.quedaAlgo ? 'is-warn' : ''} mx-4 mt-3 flex-wrap"><span class="contents narrow:hidden">${icono('info')}</span><span class="grow basis-36">${anterior.texto}</span>
          <button type="button" class="tesmor-btn" @click=${() => elegir({ idPeriodo: anterior.id })}>Ir a ${anterior.nombre}</button></p>`
      : null,
    porId('periodo-anterior'),
  );
}
