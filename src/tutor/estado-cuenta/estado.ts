// What the guardian owes, and pays just now.
import type { Cargo, EstadoDeCuenta } from '../../runtime/datos/estado-cuenta';
import { porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { sumarMontos } from '../../runtime/formato/monto';
import { redibujar } from '../../runtime/listas/cargar-en';

export interface Estado {
  /** The server's newest answer. Nobody pays by what the device kept. */
  vigente?: EstadoDeCuenta;
  sinRed: boolean;
  /** From the press of the button until the dialog has closed, these charges are being paid and no others. */
  pagando?: readonly Cargo[];
}

/** What is due today can be paid in time today. */
export const estaVencido = ({ vence }: Pick<Cargo, 'vence'>, hoy = formatearFechaInput(new Date())) =>
  vence !== '' && vence < hoy;

export const totalDe = (cargos: readonly Pick<Cargo, 'saldo'>[]): number =>
  sumarMontos(cargos.map(({ saldo }) => saldo));

/** Why a card isn't charged any more what it was going to pay; empty where all of it is still owed. */
export function loQueCambio(
  cargos: readonly Cargo[],
  total: number,
  { porPagar, cargos: todos }: Pick<EstadoDeCuenta, 'porPagar' | 'cargos'>,
): string {
  const conId = (lista: readonly Cargo[], { id }: Cargo) => lista.find((uno) => uno.id === id);
  const idos = cargos.filter((cargo) => !conId(porPagar, cargo));
  const seDebe = totalDe(cargos.map((cargo) => conId(porPagar, cargo) ?? { saldo: 0 }));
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

/** Keeps what an answer, or its absence, has changed: the statement is drawn with it. */
export function anotar(cambio: Partial<Estado>): void {
  estado = { ...estado, ...cambio };
}

/** Changes what the statement shows. */
export function cambiar(cambio: Partial<Estado>): void {
  anotar(cambio);
  redibujar(porId('cuenta'));
}
