import { html, render } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { conservarFoco } from '../../../runtime/listas/foco';
import { CATALOGO, type EntradaDelCatalogo } from '../tablero/catalogo';
import { estaPermitida } from '../tablero/lienzo';
import { alPulsar, anadirTarjeta, estaEnLaLista } from './tarjetas';

const ficha = ({ clave, titulo, dibujo }: EntradaDelCatalogo) => html`
  <button type="button" class="tesmor-chip" title="Añadir tarjeta al lienzo" @click=${alPulsar(() => anadirTarjeta(clave))}>${icono(dibujo)}+ ${titulo}</button>`;

/** Offers at the end of the board, while it is arranged, every card that isn't on it. */
export function ofrecerTarjetas(): void {
  if (!document.body.classList.contains('card-editing-mode')) return;
  const lugar = porId('slot-actions-canvas');
  const faltan = CATALOGO.filter(({ clave }) => estaPermitida(clave) && !estaEnLaLista(clave));
  conservarFoco(lugar, () =>
    render(
      faltan.length
        ? faltan.map(ficha)
        : html`<p>${icono('check')} Todos los módulos disponibles están activos en tu panel</p>`,
      lugar,
    ),
  );
}
