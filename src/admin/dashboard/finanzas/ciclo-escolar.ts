/*
 * Fills the card that sums up the school cycle's money. On a load, llenar calls pedir, which also
 * decides whether the card stays on the board, and dibujar turns the balance into figures and a
 * bar.
 */
import { html } from 'lit-html';
import { barra } from '../../../runtime/barra';
import { tiraDeCifras } from '../../../runtime/cifras';
import { escribir } from '../../../runtime/elementos';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { conMiles } from '../../../runtime/formato/texto';
import { type Balance, pedirBalanceDelCiclo } from '../../comun/datos/cobranza/cargos';
import { mostrarSiHayDatos } from '../tablero/lienzo';
import { esNegativa, llenar } from '../tablero/llenar';

const mostrarTarjeta = (hay: boolean) => mostrarSiHayDatos('dash_resumen_financiero', hay);

/** Asks for the cycle's balance. Without one the card leaves the board; where the server just won't say, it stays. */
async function pedir() {
  try {
    const balance = await pedirBalanceDelCiclo();
    // Runs on success too, so a card hidden by an earlier failure comes back with the next
    // balance.
    mostrarTarjeta(balance !== undefined);
    return balance;
  } catch (error) {
    if (!esNegativa(error)) mostrarTarjeta(false);
    // The error goes on to llenar, which holds the message for a failed load.
    throw error;
  }
}

/**
 * A count of 0 is written as a number; the dash is for a count that wasn't told.
 */
const cuenta = (cuantos: number | undefined) => (cuantos === undefined ? '—' : conMiles(cuantos));

function dibujar(balance?: Balance) {
  if (!balance) return '';
  const { ciclo, esperado, recaudado, pendiente, alumnos, cargos, pagados, parciales, pendientes, avance } = balance;
  // The name's element lies outside the markup returned here, among the card's controls, so it is
  // written by id.
  escribir('finanzas-ciclo-nombre', ciclo);
  return html`
    ${tiraDeCifras([
      {
        valor: esperado,
        unidad: '$',
        leyenda: 'Total esperado',
        detalle: `${cuenta(alumnos)} alumnos · ${cuenta(cargos)} cargos`,
      },
      { valor: recaudado, unidad: '$', leyenda: 'Total recaudado', detalle: `${cuenta(pagados)} pagados` },
      {
        valor: pendiente,
        unidad: '$',
        leyenda: 'Pendiente',
        detalle: `${cuenta(parciales)} parciales · ${cuenta(pendientes)} pendientes`,
      },
      { valor: avance === undefined ? undefined : escribirPorcentaje(avance), leyenda: '% Recaudación' },
    ])}
    ${barra(avance, 'mt-3 text-ok')}`;
}

export const cargarResumenFinanciero = () =>
  llenar({
    id: 'resumen-financiero',
    pedir,
    dibujar,
    siFalla: 'No se pudo cargar el resumen financiero.',
  });
