import { html } from 'lit-html';
import { escribir, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { type Caja, pedirCajaAbierta, pedirCajaDeHoy } from '../../comun/datos/cobranza/caja';
import { llenar } from '../tablero/llenar';

/** Writes an amount; "—", not zero, where nobody told it. */
const importe = (pesos: number | undefined): string => (pesos === undefined ? '—' : formatearMoneda(pesos));

/** Writes the card's front, and gives its back. */
function dibujar({ ingresosDeHoy, pagosDeHoy, ingresosDelMes, adeudos }: Caja) {
  escribir('cob-ingresos-hoy', importe(ingresosDeHoy));
  escribir('cob-pagos-hoy', pagosDeHoy ?? '—');
  return html`
    <dl>
      <div><dt>Ingresos del mes</dt><dd>${importe(ingresosDelMes)}</dd></div>
      <div><dt>Total adeudos</dt><dd>${importe(adeudos)}</dd></div>
    </dl>`;
}

/** Shows whether the cash desk is open. Not everybody who sees the day's income may ask for that. */
const mostrarCaja = async () =>
  porId('cob-caja').classList.toggle('invisible', !(await pedirCajaAbierta().catch(() => undefined)));

export const cargarCobranzaDelDia = () =>
  Promise.all([
    llenar({
      id: 'cob-balance',
      pedir: pedirCajaDeHoy,
      dibujar,
      siFalla: 'No se pudieron cargar los datos de cobranza.',
    }),
    mostrarCaja(),
  ]);
