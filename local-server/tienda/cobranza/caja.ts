/*
 * Runs the sessions of the cash desk, which live in the ledger's list of cortes. A session is open
 * as long as it has no cierre, and payments belong to it by its Id_Corte, whatever their date.
 * Closing it writes the cierre into that same object, works out the difference and files a notice
 * about it. Opening doesn't look for a session that is still open, so callers must ask cajaAbierta
 * first.
 */
import { formatearMoneda } from '../../../src/runtime/formato/dinero';
import type { Corte, Pago } from '../../modelo/cobranza';
import type { Usuario } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { enCentavos, libroDe, sumarPesos } from './libro';

/** Gives the session that takes payments now; there is one at most. */
export const cajaAbierta = (tienda: Tienda): Corte | undefined => libroDe(tienda).cortes.find(({ cierre }) => !cierre);

export const pagosDelCorte = (tienda: Tienda, { Id_Corte }: Corte): Pago[] =>
  libroDe(tienda).pagos.filter((pago) => pago.Id_Corte === Id_Corte);

export const ingresosDelCorte = (tienda: Tienda, corte: Corte) =>
  sumarPesos(pagosDelCorte(tienda, corte), ({ Monto }) => Monto);

type Cajero = Pick<Usuario, 'Nombre_Completo'>;

export function abrirCaja(
  tienda: Tienda,
  { Nombre_Completo }: Cajero,
  como: Pick<Corte, 'Id_Caja' | 'Fondo_Inicial'>,
): Corte {
  const { cortes } = libroDe(tienda);
  // Continues from the last session's number, or starts at 1, so the list must stay in ascending
  // order.
  const corte = {
    Id_Corte: (cortes.at(-1)?.Id_Corte ?? 0) + 1,
    Nombre_Usuario: Nombre_Completo,
    apertura: momento(tienda.reloj.ahora()),
    ...como,
  };
  cortes.push(corte);
  return corte;
}

/** Closes the desk, and compares what was counted with the float and all income, by card and transfer too. */
export function cerrarCaja(
  tienda: Tienda,
  corte: Corte,
  { Nombre_Completo }: Cajero,
  { contado, observaciones }: Pick<NonNullable<Corte['cierre']>, 'contado' | 'observaciones'>,
): void {
  corte.cierre = { fecha: momento(tienda.reloj.ahora()), Nombre_Usuario: Nombre_Completo, contado, observaciones };
  // With a float of 500, income of 1,350.80 and 1,840.80 counted, this is -10: a shortage.
  // Rounding to the cent matters because a tiny remainder from the subtraction would otherwise
  // count as a difference.
  const diferencia = enCentavos(contado - corte.Fondo_Inicial - ingresosDelCorte(tienda, corte));
  const comoCerro = diferencia
    ? `con un ${diferencia > 0 ? 'sobrante' : 'faltante'} de ${formatearMoneda(Math.abs(diferencia))}`
    : 'sin diferencias';
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: '8' },
    {
      Tipo: 'COBRANZA_CORTE_CAJA',
      Titulo: diferencia ? 'Corte de caja con diferencia' : 'Corte de caja conciliado',
      Mensaje: `La caja cerró ${comoCerro}.`,
      Url: '/admin/cobranza/corte-caja.html',
      Prioridad: diferencia ? 'high' : 'normal',
    },
  );
}
