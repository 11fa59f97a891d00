// Asks about a payment that has settled the charges: this window doesn't know whether it is its own.
import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import type { EstadoDeCuenta } from '../../../runtime/datos/estado-cuenta';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { horaEscrita } from '../../comun/hora-escrita';

export type PagoHallado = EstadoDeCuenta['pagos'][number];

const traeHora = (momento: string) => momento.includes(':');

/**
 * Asks whose money it was. Only the person at the window knows: a colleague may have taken as much in the same minute.
 */
export const esEste = ({ folio, monto, metodo, momento }: PagoHallado): Promise<boolean> =>
  confirmar({
    icono: 'question',
    titulo: '¿Es éste el pago?',
    texto: `La respuesta del servidor no llegó. Estos cargos están pagados con el folio ${folio}. ¿Es tu pago?`, // where the dialog kit did not load
    contenido: html`
      <p class="mb-2">La respuesta del servidor no llegó, pero estos cargos ya están pagados:</p>
      <p>Folio: <strong>${folio}</strong></p>
      <p>Total: <strong>${formatearMoneda(monto)}</strong></p>
      <p>Método: <strong>${metodo || '—'}</strong></p>
      ${traeHora(momento) ? html`<p>Hora: <strong>${horaEscrita(momento)}</strong></p>` : ''}
      <p class="mt-2">Si hay otra ventanilla, pregunta si lo cobró ella.</p>`,
    confirmar: 'Sí, es éste',
    cancelar: 'No, es otro',
    enfocaCancelar: true,
  });

export const siNoEsTuyo = ({ folio }: PagoHallado): string =>
  `Se pagó con el folio ${folio}. Si no lo cobraste tú, devuelve el dinero.`;
