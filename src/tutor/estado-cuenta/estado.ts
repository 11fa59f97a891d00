// What the guardian pays, has paid and still can pay.
import type { Cargo, EstadoDeCuenta } from '../../runtime/datos/estado-cuenta';
import { porId } from '../../runtime/elementos';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { sumarMontos } from '../../runtime/formato/monto';
import { redibujar } from '../../runtime/listas/cargar-en';

/** A charge for which a card was accepted. */
export interface Pagado {
  id: string;
  /** Epoch milliseconds. */
  cuando: number;
}

export interface Estado {
  /** The server's newest answer. Nobody pays by what the device kept. */
  vigente?: EstadoDeCuenta;
  sinRed: boolean;
  pagados: readonly Pagado[];
  /** From the press of the button until the dialog has closed, these charges are being paid and no others. */
  pagando?: readonly Cargo[];
}

/** By then the school knows of a payment, or the bank has given it back. */
const SE_SABE_EN_MS = 24 * 3_600_000;

/** Cards pay a charge whole: while it is still owed the school has not booked the payment. */
export const estaEnProceso = ({ id }: Pick<Cargo, 'id'>, pagados: readonly Pagado[], ahora = Date.now()) =>
  pagados.some((uno) => uno.id === id && ahora - uno.cuando < SE_SABE_EN_MS);

/** What is due today can be paid in time today. */
export const estaVencido = ({ vence }: Pick<Cargo, 'vence'>, hoy = formatearFechaInput(new Date())) =>
  vence !== '' && vence < hoy;

export const totalDe = (cargos: readonly Pick<Cargo, 'saldo'>[]): number =>
  sumarMontos(cargos.map(({ saldo }) => saldo));

let estado: Estado = { sinRed: false, pagados: [] };

export const estadoActual = (): Readonly<Estado> => estado;

export function cambiar(cambio: Partial<Estado>): void {
  estado = { ...estado, ...cambio };
  redibujar(porId('cuenta'));
}
