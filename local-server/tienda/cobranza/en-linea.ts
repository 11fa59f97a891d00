// Payments by card over the network: the school opens a session, the card's provider settles it.
import { randomUUID } from 'node:crypto';
import type { Alumno } from '../../modelo/tipos';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { libroDe, type Saldo, saldos, sumarPesos } from './libro';
import { type Abono, registrarPago } from './pagos';

/** States of a payment, as the provider calls them. */
type Estado = 'requires_payment_method' | 'processing' | 'succeeded';

export interface Sesion {
  /** Who knows it may pay. */
  secreto: string;
  Id_Alumnado: number;
  abonos: Abono[];
  estado: Estado;
}

/** By their secrets. */
const sesionesDe = registrosDeTema('pagos en línea', () => new Map<string, Sesion>());

export const sesionDePago = (tienda: Tienda, secreto: string) => sesionesDe(tienda).get(secreto);

export const montoDe = ({ abonos }: Sesion) => sumarPesos(abonos, ({ Monto }) => Monto);

/** Tells whether the bank is still looking at a payment of this charge. */
export const seEstaPagando = (tienda: Tienda, { Id_Cargo }: Pick<Saldo, 'Id_Cargo'>) =>
  [...sesionesDe(tienda).values()].some(
    ({ estado, abonos }) => estado === 'processing' && abonos.some(({ cargo }) => cargo.Id_Cargo === Id_Cargo),
  );

/** Opens the payment of what is left of these charges. */
export function abrirSesion(tienda: Tienda, { Id_Alumnado }: Alumno, cargos: Saldo[]): Sesion {
  const abonos = cargos.map((cargo) => ({ cargo, Monto: cargo.pendiente }));
  const sesion: Sesion = { secreto: `pago_${randomUUID()}`, Id_Alumnado, abonos, estado: 'requires_payment_method' };
  sesionesDe(tienda).set(sesion.secreto, sesion);
  return sesion;
}

/** Tells whether all of it is still owed: somebody may have paid since, at the window or in another tab. */
const sigueDebiendose = (tienda: Tienda, { abonos }: Sesion) => {
  const suyos = new Map(saldos(tienda).map((cargo) => [cargo.Id_Cargo, cargo]));
  return abonos.every(({ cargo, Monto }) => {
    const ahora = suyos.get(cargo.Id_Cargo);
    return ahora && ahora.pendiente >= Monto && !seEstaPagando(tienda, ahora);
  });
};

/** Settles a session, once: the bank took the card, or is still looking at it. Gives whether it was settled. */
export function cobrarSesion(tienda: Tienda, sesion: Sesion, estado: Exclude<Estado, 'requires_payment_method'>) {
  if (sesion.estado !== 'requires_payment_method' || !sigueDebiendose(tienda, sesion)) return false;
  sesion.estado = estado;
  const tarjeta = [...libroDe(tienda).metodos.values()].find(({ Tipo }) => Tipo === 'TARJETA');
  if (estado === 'succeeded')
    registrarPago(tienda, sesion.abonos, {
      Id_Metodo: tarjeta?.Id_Metodo ?? 0,
      Observaciones: 'Pago en línea',
    });
  return true;
}
