import { html } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { type EstadoDeCuenta, pedirEstadoDeCuenta } from '../../../runtime/datos/estado-cuenta';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import type { Expediente } from '../../comun/datos/alumnos';
import { paginaDeCuenta } from '../../comun/datos/cobranza/cuentas';
import { explicar } from './explicar';

const ULTIMOS = 5;

const dibujar = (id: string, { pagado, pendiente, vencidos, becas, pagos }: EstadoDeCuenta) => html`
  ${tiraDeCifras([
    { leyenda: 'Total Pagado', valor: pagado, unidad: '$' },
    { leyenda: 'Saldo Pendiente', valor: pendiente, unidad: '$' },
    { leyenda: 'Cargos Vencidos', valor: vencidos },
    { leyenda: 'Becas Activas', valor: becas.length },
  ])}
  <h3 class="mt-4 font-semibold">Últimos pagos</h3>
  ${
    pagos.length
      ? html`<ul class="divide-y divide-line">${pagos
          .slice(0, ULTIMOS)
          .map(
            ({ concepto, monto }) =>
              html`<li class="flex justify-between gap-4 py-2"><span class="wrap-anywhere">${concepto}</span><span class="num">${formatearMoneda(monto)}</span></li>`,
          )}</ul>`
      : html`<p>Sin pagos registrados</p>`
  }
  <a class="tesmor-btn mt-4" target="_blank" href=${paginaDeCuenta(id)}>Ver estado de cuenta completo →</a>`;

export const cargarFinanzas = (lugar: HTMLElement, { id }: Expediente): Promise<void> =>
  cargarEn(
    lugar,
    () => pedirEstadoDeCuenta(id).catch(explicar('No se pudieron cargar los datos financieros.')),
    (cuenta) => dibujar(id, cuenta),
  );
