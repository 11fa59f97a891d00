import { html, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import type { Cargo } from '../../runtime/datos/estado-cuenta';
import { porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { formatoDeDia } from '../../runtime/formato/forma-propia';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { redibujar } from '../../runtime/listas/cargar-en';
import { abrirLote } from '../../runtime/listas/lote';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import { estadoActual, estaVencido } from './estado';
import { estaEnProceso } from './pagos-en-camino';

const dia = formatoDeDia('d MMM yyyy');
const clave = ({ id }: Cargo) => id;

/** Charges that the guardian has ticked. */
export const marcados = abrirLote<Cargo>(
  { nombre: ({ concepto }) => concepto, seMarca: (cargo) => !estaEnProceso(cargo) },
  clave,
  () => redibujar(porId('cuenta')),
);

const vencimiento = (cargo: Cargo) =>
  estaVencido(cargo)
    ? html`<span class="text-bad-ink">${dia(cargo.vence)} ${insignia('Vencido', 'bad')}</span>`
    : dia(cargo.vence);

const COLUMNAS: readonly Columna<Cargo>[] = [
  {
    papel: 'nombre',
    titulo: 'Concepto',
    celda: ({ concepto, descripcion }) =>
      html`<span>${concepto || 'Concepto'}<span class="block text-sm font-normal text-ink-2">${descripcion || 'Cargo ordinario'}</span></span>`,
  },
  { titulo: 'Vencimiento', celda: vencimiento },
  { papel: 'cifra', titulo: 'Monto', celda: ({ monto }) => formatearMoneda(monto) },
  { papel: 'cifra', titulo: 'Saldo', celda: ({ saldo }) => html`<strong>${formatearMoneda(saldo)}</strong>` },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: (cargo) => (estaEnProceso(cargo) ? insignia('Pago en proceso', 'info') : insignia('Pendiente')),
  },
];

/** Ticks a row's box wherever the row is pressed, by the same click: it may be the second of a double one. */
function marcarFila(evento: MouseEvent): void {
  const { target } = evento;
  if (!(target instanceof Element) || target.closest('input, label, button')) return;
  target.closest('tbody tr')?.querySelector('.tick input:enabled')?.dispatchEvent(new MouseEvent('click', evento));
}

/**
 * Lists what the child owes. Nothing can be ticked while a payment is prepared. The few rows are laid out at once: a
 * phone would need longer to find out first which of them are in view.
 */
export const listaDeCargos = (cargos: readonly Cargo[]): TemplateResult =>
  cargos.length
    ? html`
        <fieldset id="tabla-adeudos" class="min-w-0 [&_tr]:[content-visibility:visible]" ?disabled=${estadoActual().pagando !== undefined} @click=${marcarFila}>
          ${tabla({ columnas: [marcados.columna(cargos), ...COLUMNAS], filas: cargos, clave })}
        </fieldset>`
    : vacio({
        icon: icono('check_circle'),
        title: 'Cuenta al Corriente',
        description: 'No se encontraron cargos pendientes de pago',
      });
