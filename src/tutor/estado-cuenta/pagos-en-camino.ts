// Payments by card that the school has not booked yet. The device keeps them for the guardian who made them, in all
// tabs and visits, until it is known how each of them ended.
import type { Cargo } from '../../runtime/datos/estado-cuenta';
import { cambiarLista, leerLista } from '../../runtime/pendientes/almacen';
import { numero, type Registro, texto } from '../../runtime/registro';
import { duenoDeLaSesion } from '../comun/perfil-guardado';

export interface PagoEnCamino {
  /** Key by which the card's provider knows the payment. Empty once it is paid: nothing is left to ask. */
  secreto: string;
  cargos: readonly string[];
  /** "en el banco" while the guardian is at the bank's own page; "en proceso" until the bank has said how it ended. */
  estado: 'en el banco' | 'en proceso' | 'pagado';
  /** Start of that state, in epoch milliseconds. */
  cuando: number;
}

/** Longest time that a bank waits for somebody to authorise a payment. */
const EN_EL_BANCO_MS = 10 * 60_000;

/** Time by which the school has booked what was paid, or the bank has given it back. */
const SE_ABONA_EN_MS = 24 * 3_600_000;

const COMIENZO = 'tesmor_tutor_pagos_';

const leer = (guardado: Registro): PagoEnCamino => ({
  secreto: texto(guardado, 'secreto'),
  cargos: Array.isArray(guardado.cargos) ? guardado.cargos.map(String) : [],
  estado: (['en el banco', 'pagado'] as const).find((uno) => uno === guardado.estado) ?? 'en proceso',
  cuando: numero(guardado, 'cuando') ?? 0,
});

export function pagosEnCamino(): PagoEnCamino[] {
  const dueno = duenoDeLaSesion();
  return dueno ? leerLista(COMIENZO + dueno).map(leer) : [];
}

const sigueEnCamino = ({ estado, cuando }: PagoEnCamino, ahora: number) =>
  estado !== 'pagado' || ahora - cuando < SE_ABONA_EN_MS;

/** Tells whether a card is paying a charge that is still owed. Cards pay it whole: the school has yet to book it. */
export const estaEnProceso = ({ id }: Pick<Cargo, 'id'>, pagos = pagosEnCamino(), ahora = Date.now()): boolean =>
  pagos.some((pago) => pago.cargos.includes(id) && sigueEnCamino(pago, ahora));

/** Tells whether the guardian has left the bank's page and nobody knows how the payment ended. */
export const faltaSaber = ({ estado, cuando }: PagoEnCamino, ahora = Date.now()): boolean =>
  estado === 'en proceso' || (estado === 'en el banco' && ahora - cuando > EN_EL_BANCO_MS);

/** Keeps how a payment stands. Without `pago` it is forgotten: it is over, and nobody was charged. */
export function anotarPago(secreto: string, pago?: Omit<PagoEnCamino, 'cuando'>): void {
  const dueno = duenoDeLaSesion();
  if (!dueno) return;
  const ahora = Date.now();
  try {
    cambiarLista(COMIENZO + dueno, (lista) => [
      ...lista.filter((otro) => otro.secreto !== secreto && sigueEnCamino(leer(otro), ahora)),
      ...(pago ? [{ ...pago, cuando: ahora }] : []),
    ]);
  } catch (error) {
    console.warn('[Pago] El dispositivo no pudo guardar cómo va:', error);
  }
}

/** Calls `hacer` when another tab pays, or has heard how a payment ended. */
export const alPagarEnOtraPestana = (hacer: () => unknown): void =>
  addEventListener('storage', ({ key }) => key?.startsWith(COMIENZO) && hacer());
