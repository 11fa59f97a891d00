import { html, render } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { pedirSesionAbierta } from '../../comun/datos/cobranza/caja';

const letrero = (abierta: boolean) => html`
  <span class="tesmor-badge ${abierta ? 'is-ok' : 'is-warn'}"><span class="size-2 rounded-full bg-current ${abierta ? 'animate-pulse' : ''}"></span>${abierta ? 'Caja abierta' : 'Sin caja abierta'}</span>`;

/** Says whether the cash desk takes payments now, where that is known. */
export async function mostrarCaja(): Promise<void> {
  try {
    render(letrero((await pedirSesionAbierta()) !== undefined), porId('caja'));
  } catch (error) {
    console.warn('[Estado de cuenta] Caja sin consultar:', error);
    render('', porId('caja'));
  }
}
