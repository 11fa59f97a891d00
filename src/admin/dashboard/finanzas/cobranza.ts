/*
 * Fills the collection card with the month's figures, a bar chart of income by day and the
 * concepts that brought in most. One answer feeds all three parts, but the figures also depend on
 * earlier answers: they are kept in this module between loads.
 */
import { html } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { conMiles } from '../../../runtime/formato/texto';
import { grafica } from '../../../runtime/grafica/grafica';
import { type Cobranza, pedirCobranza } from '../../comun/datos/cobranza/ingresos';
import { llenar } from '../tablero/llenar';

/**
 * The list is cut at this length in the order received; nothing is sorted here.
 */
const CONCEPTOS = 5;

const nombrarDia = formatoDeDia('EEE d', '--');

/** Figures of the last answer that had any: an answer may come without them. */
let ultimas: Cobranza['estadisticas'];

function cifras({ estadisticas }: Cobranza) {
  // An answer without figures leaves the former ones in place. Until some have come, `ultimas` is
  // undefined, and so are the values passed on.
  ultimas = estadisticas ?? ultimas;
  // An unknown number of debtors counts as 0 here, which merely leaves the detail empty.
  const deudores = ultimas?.alumnosConAdeudo ?? 0;
  return tiraDeCifras([
    { valor: ultimas?.recaudado, unidad: '$', leyenda: 'Total recaudado (mes)' },
    {
      valor: ultimas?.vencido,
      unidad: '$',
      leyenda: 'Adeudos vencidos',
      detalle: deudores > 0 ? `${conMiles(deudores)} alumno(s) con adeudo vencido` : '',
    },
    {
      valor: ultimas?.indice === undefined ? undefined : escribirPorcentaje(ultimas.indice),
      leyenda: 'Índice de cobranza',
      detalle: 'Cobrado vs Facturado',
    },
  ]);
}

/**
 * Names and values come from the same array, so a bar and its day match by position.
 */
const ingresos = ({ dias }: Cobranza) =>
  grafica({
    id: 'chartIngresosCobranza',
    tipo: 'barras',
    nombres: dias.map(({ fecha }) => nombrarDia(fecha)),
    series: [{ nombre: 'Ingresos', valores: dias.map(({ total }) => total), color: 3 }],
    unidad: '$',
  });

const conceptos = ({ conceptos }: Cobranza) =>
  conceptos.length
    ? html`<ol class="conceptos">${conceptos
        .slice(0, CONCEPTOS)
        .map(
          ({ nombre, total }, lugar) =>
            html`<li><span>${lugar + 1}. ${nombre}</span><b>${formatearMoneda(total)}</b></li>`,
        )}</ol>`
    : html`<p class="tesmor-chart-empty">Sin datos disponibles</p>`;

export const cargarCobranza = () =>
  llenar({
    id: 'cobranza',
    pedir: pedirCobranza,
    siFalla: 'No se pudieron cargar los datos de cobranza.',
    // The figures come from what `cifras` remembers, the chart and the concepts from this answer
    // alone.
    dibujar: (cobranza) => html`
      ${cifras(cobranza)}
      <div class="mitades">
        <section><h3>Ingresos últimos 7 días</h3>${ingresos(cobranza)}</section>
        <section><h3>Top conceptos del mes</h3>${conceptos(cobranza)}</section>
      </div>`,
  });
