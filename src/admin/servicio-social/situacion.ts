import type { Tono } from '../../runtime/insignia';
import { HORAS_REGLAMENTARIAS, type Prestador, type ResumenDeServicio } from '../comun/datos/servicio-social';

const estaLiberado = ({ estatus }: Prestador) => estatus === 'LIBERADO';
const estaListo = (uno: Prestador) => uno.horas >= HORAS_REGLAMENTARIAS && !estaLiberado(uno);

/** Says how a student's service stands, by his hours: the server's own word may be late. */
export function situacionDe(uno: Prestador): { texto: string; tono: Tono; acredita: boolean; libera: boolean } {
  if (estaLiberado(uno)) return { texto: 'Liberado', tono: 'info', acredita: false, libera: false };
  if (estaListo(uno)) return { texto: 'Listo para liberar', tono: 'warn', acredita: true, libera: true };
  return { texto: 'En proceso', tono: 'ok', acredita: true, libera: false };
}

const FILTROS: Record<string, (uno: Prestador) => boolean> = {
  EN_PROCESO: ({ estatus }) => estatus === 'EN_PROCESO',
  LISTOS: estaListo,
  LIBERADO: estaLiberado,
};

export const tieneEstatus = (uno: Prestador, estatus: string): boolean => FILTROS[estatus]?.(uno) ?? true;

export const avanceDe = ({ horas }: Prestador): number =>
  Math.min(100, Math.round((100 * horas) / HORAS_REGLAMENTARIAS));

/** Sums up the register, for figures that the server leaves out. */
export const resumir = (padron: readonly Prestador[]): Required<ResumenDeServicio> => ({
  alumnos: padron.length,
  horas: padron.reduce((suma, { horas }) => suma + horas, 0),
  listos: padron.filter(estaListo).length,
  liberados: padron.filter(estaLiberado).length,
});

export function contarDependencias(padron: readonly Prestador[]): string {
  const distintas = new Set(padron.map(({ dependencia }) => dependencia).filter(Boolean));
  return distintas.size ? `En ${distintas.size} dependencias receptoras` : 'Sin dependencias asignadas';
}
