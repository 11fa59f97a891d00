// State of the statement: what the guardian owes, and what is being paid.
import type { Cargo, EstadoDeCuenta } from '../../runtime/datos/estado-cuenta';
import { porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { sumarMontos } from '../../runtime/formato/monto';
import { redibujar } from '../../runtime/listas/cargar-en';

export interface Estado {
  /** The server's newest answer. Only what stands in it can be paid, not what the device kept. */
  vigente?: EstadoDeCuenta;
  sinRed: boolean;
  /** Charges that are being paid, from the press of the button until the dialog has closed. */
  pagando?: readonly Cargo[];
}

/** Tells whether a charge is overdue. One that is due today can still be paid in time. */
export const estaVencido = ({ vence }: Pick<Cargo, 'vence'>, hoy = formatearFechaInput(enLaEscuela())) =>
  vence !== '' && vence < hoy;

export const sumarSaldos = (cargos: readonly Pick<Cargo, 'saldo'>[]): number =>
  sumarMontos(cargos.map(({ saldo }) => saldo));

/** Says why a card can't be charged what it was going to pay; empty where all of it is still owed. */
export function loQueCambio(
  cargos: readonly Cargo[],
  total: number,
  { porPagar, cargos: todos }: Pick<EstadoDeCuenta, 'porPagar' | 'cargos'>,
): string {
  const conId = (lista: readonly Cargo[], { id }: Cargo) => lista.find((uno) => uno.id === id);
  const idos = cargos.filter((cargo) => !conId(porPagar, cargo));
  const seDebe = sumarSaldos(cargos.map((cargo) => conId(porPagar, cargo) ?? { saldo: 0 }));
  if (idos.length)
    return idos
      .map(
        (cargo) =>
          `${cargo.concepto} ${conId(todos, cargo)?.estado === 'PAGADO' ? 'ya está pagado' : 'ya no se debe'}.`,
      )
      .join(' ');
  return seDebe === total ? '' : `Lo que se debe cambió: ahora son ${formatearMoneda(seDebe)}.`;
}

let estado: Estado = { sinRed: false };

export const estadoActual = (): Readonly<Estado> => estado;

/** Keeps what an answer, or its absence, has changed, without drawing: the statement is drawn right after. */
export function anotar(cambio: Partial<Estado>): void {
  estado = { ...estado, ...cambio };
}

/** Keeps a change and draws the statement anew. */
export function cambiar(cambio: Partial<Estado>): void {
  anotar(cambio);
  redibujar(porId('cuenta'));
}
