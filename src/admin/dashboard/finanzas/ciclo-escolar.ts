import { html } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { escribir } from '../../../runtime/elementos';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { type Balance, pedirBalanceDelCiclo } from '../../comun/datos/finanzas';
import { mostrarSiHayDatos } from '../tablero/lienzo';
import { esNegativa, llenar } from '../tablero/llenar';

const mostrarTarjeta = (hay: boolean) => mostrarSiHayDatos('dash_resumen_financiero', hay);

/** Without a balance the card leaves the board; where the server just won't say, it stays as it is. */
async function pedir() {
  try {
    const balance = await pedirBalanceDelCiclo();
    mostrarTarjeta(balance !== undefined);
    return balance;
  } catch (error) {
    if (!esNegativa(error)) mostrarTarjeta(false);
    throw error;
  }
}

function dibujar(balance?: Balance) {
  if (!balance) return '';
  const { ciclo, esperado, recaudado, pendiente, alumnos, cargos, pagados, parciales, pendientes, avance } = balance;
  escribir('finanzas-ciclo-nombre', ciclo);
  return html`
    ${tiraDeCifras([
      {
        valor: formatearMoneda(esperado),
        leyenda: 'Total esperado',
        detalle: `${alumnos} alumnos · ${cargos} cargos`,
      },
      { valor: formatearMoneda(recaudado), leyenda: 'Total recaudado', detalle: `${pagados} pagados` },
      {
        valor: formatearMoneda(pendiente),
        leyenda: 'Pendiente',
        detalle: `${parciales} parciales · ${pendientes} pendientes`,
      },
      { valor: escribirPorcentaje(avance), leyenda: '% Recaudación' },
    ])}
    <div class="tesmor-progress mt-3 text-ok"><span style="width:${Math.min(100, avance)}%"></span></div>`;
}

export const cargarResumenFinanciero = () =>
  llenar({
    id: 'resumen-financiero',
    pedir,
    dibujar,
    siFalla: 'No se pudo cargar el resumen financiero.',
  });
