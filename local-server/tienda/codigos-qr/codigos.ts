/*
 * Makes and reads the QR codes for checking in and out. A code is JSON in base64 that carries its
 * own data and a seal computed from them with the key, so reading needs no lookup. The store keeps
 * only the times of issue, to count the codes still valid.
 */
import { createHmac, timingSafeEqual } from 'node:crypto';
import type { Tienda } from '../tienda';

export const PUNTOS = ['ENTRADA_PLANTEL', 'SALIDA_PLANTEL', 'ENTRADA_CLASE', 'SALIDA_CLASE'] as const;
export type PuntoAcceso = (typeof PUNTOS)[number];

interface CodigoQr {
  /** Phones read the kind of check-in from here. */
  p: PuntoAcceso;
  idClase: number | null;
  /** When it was made, in milliseconds. */
  t: number;
  ten: string;
}

/**
 * Issuing and reading must join the same fields in the same order, or no seal would match.
 */
const sellar = (firma: string, { p, idClase, t, ten }: CodigoQr) =>
  createHmac('sha256', firma).update([p, idClase, t, ten].join('|')).digest('base64url').slice(0, 22);

const estaVigente = (tienda: Tienda, hecho: number, leido: number) =>
  leido - hecho <= Number(tienda.configuracionQr.TOKEN_EXPIRACION_SEGUNDOS) * 1000;

export const codigosVigentes = (tienda: Tienda): number =>
  tienda.codigosQr.filter((hecho) => estaVigente(tienda, hecho, tienda.reloj.ahora().getTime())).length;

export function emitirCodigo(firma: string, tienda: Tienda, p: PuntoAcceso, idClase: number | null): string {
  const codigo: CodigoQr = { p, idClase, t: tienda.reloj.ahora().getTime(), ten: tienda.escuela.id };
  // Drops the times that have run out on each issue, so the list doesn't grow for ever.
  tienda.codigosQr = [...tienda.codigosQr.filter((t) => estaVigente(tienda, t, codigo.t)), codigo.t];
  return Buffer.from(JSON.stringify({ ...codigo, f: sellar(firma, codigo) })).toString('base64');
}

/** Reads a scanned code: nothing when it is not one of this school's, or had run out when it was scanned. */
export function leerCodigo(firma: string, tienda: Tienda, texto: string, leido: number): CodigoQr | undefined {
  let codigo: CodigoQr & { f: string };
  try {
    // Spreading turns JSON such as null into an empty object, so the reads below don't throw.
    codigo = { ...JSON.parse(Buffer.from(texto, 'base64').toString()) };
  } catch {
    return undefined;
  }
  const sello = Buffer.from(sellar(firma, codigo));
  const recibido = Buffer.from(String(codigo.f));
  // The lengths come first because timingSafeEqual throws when they differ.
  const propio =
    sello.length === recibido.length && timingSafeEqual(sello, recibido) && codigo.ten === tienda.escuela.id;
  return propio && estaVigente(tienda, codigo.t, leido) ? codigo : undefined;
}
