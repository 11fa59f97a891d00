import { html } from 'lit-html';
import { escribir } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { insignias } from '../../../runtime/insignia';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import type { Expediente } from '../../comun/datos/alumnos';
import { type Movimiento, pedirMovimientos } from '../../comun/datos/cobranza/cuentas';
import { explicar } from './explicar';

const A_LA_VISTA = 30;

const tipoDe = insignias({ PAGO: ['PAGO', 'ok'], CARGO: ['CARGO', 'bad'], AJUSTE: ['AJUSTE', 'warn'] });

const escribirDia = formatoDeDia('dd MMM yyyy', '—');

const renglon = (movimiento: Movimiento) => html`
  <li class="flex items-start gap-3 py-3">
    ${tipoDe(movimiento.tipo)}
    <span class="min-w-0 grow wrap-anywhere">${movimiento.descripcion || '—'}<span class="block text-sm text-ink-2">${escribirDia(movimiento.fecha)} · ${movimiento.folio}</span></span>
    <span class="num font-semibold ${movimiento.monto < 0 ? 'text-bad-ink' : 'text-ok-ink'}">${formatearMoneda(movimiento.monto)}</span>
  </li>`;

const dibujar = (movimientos: Movimiento[]) => html`
  <h3 class="font-semibold">Últimos 30 movimientos financieros</h3>
  ${
    movimientos.length
      ? html`<ul class="divide-y divide-line">${movimientos.slice(0, A_LA_VISTA).map(renglon)}</ul>`
      : html`<p>Sin movimientos registrados</p>`
  }`;

export const cargarMovimientos = (lugar: HTMLElement, { id }: Expediente): Promise<void> =>
  cargarEn(
    lugar,
    () => pedirMovimientos(id).catch(explicar('No se pudo cargar el historial de movimientos.')),
    (movimientos) => {
      if (lugar.isConnected) escribir('historial-count', movimientos.length);
      return dibujar(movimientos);
    },
  );
