import { html } from 'lit-html';
import { escribir, porId } from '../../../runtime/elementos';
import { type Caja, pedirCajaDeHoy } from '../../comun/datos/cobranza/caja';
import { llenar } from '../tablero/llenar';
import { importe } from './importe';

/** Writes the card's front, and gives what stands on its back. */
function dibujar({ ingresosDeHoy, pagosDeHoy, ingresosDelMes, adeudos }: Caja) {
  escribir('cob-ingresos-hoy', importe(ingresosDeHoy));
  escribir('cob-pagos-hoy', pagosDeHoy ?? '—');
  porId('cob-caja').classList.toggle('invisible', ingresosDeHoy === undefined);
  return html`
    <dl>
      <div><dt>Ingresos del mes</dt><dd>${importe(ingresosDelMes)}</dd></div>
      <div><dt>Total adeudos</dt><dd>${importe(adeudos)}</dd></div>
    </dl>`;
}

export const cargarCobranzaDashboard = () =>
  llenar({
    id: 'cob-balance',
    pedir: pedirCajaDeHoy,
    dibujar,
    siFalla: 'No se pudieron cargar los datos de cobranza.',
  });
