import { html } from 'lit-html';
import { escribir } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { type Caja, pedirCajaDeHoy } from '../../comun/datos/finanzas';
import { llenar } from '../tablero/llenar';

/** Writes the card's front, and gives what stands on its back. */
function dibujar({ ingresosDeHoy, pagosDeHoy, ingresosDelMes, adeudos }: Caja) {
  escribir('cob-ingresos-hoy', formatearMoneda(ingresosDeHoy));
  escribir('cob-pagos-hoy', pagosDeHoy);
  return html`
    <dl>
      <div><dt>Ingresos del mes</dt><dd>${formatearMoneda(ingresosDelMes)}</dd></div>
      <div><dt>Total adeudos</dt><dd>${formatearMoneda(adeudos)}</dd></div>
    </dl>`;
}

export const cargarCobranzaDashboard = () =>
  llenar({
    id: 'cob-balance',
    pedir: pedirCajaDeHoy,
    dibujar,
    siFalla: 'No se pudieron cargar los datos de cobranza.',
  });
