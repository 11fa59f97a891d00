import type { CellValue } from 'exceljs';
import { formatoDeFecha } from '../../runtime/formato/es-mx';

export type TipoValor = 'fecha' | 'hora' | 'numero' | 'decimal' | 'texto';

const fechaLarga = formatoDeFecha('d de MMMM de yyyy');
const conUnDecimal = new Intl.NumberFormat('en-US', {
  minimumFractionDigits: 1,
  maximumFractionDigits: 1,
  useGrouping: false,
});

/** Reads the number with which a value begins; 0 where there is none. */
export function decimal(valor: unknown): number {
  const leido = Number.parseFloat(String(valor));
  return Number.isFinite(leido) ? leido : 0;
}

export const entero = (valor: unknown): number => Math.trunc(decimal(valor));

/** "92.3" */
export const unDecimal = (valor: unknown): string => conUnDecimal.format(decimal(valor));

const momentoDe = (valor: unknown): Date | undefined => {
  const momento = new Date(valor as Date | string | number);
  return Number.isNaN(momento.getTime()) ? undefined : momento;
};

/**
 * Reads the calendar day that a value names, as midnight UTC: the spreadsheet shows dates in UTC, whatever the server's
 * zone. A text in any other order than year, month, day is none: nobody knows which day "05/10/2026" is.
 */
function diaDe(valor: unknown): Date | undefined {
  if (typeof valor !== 'string') return momentoDe(momentoDe(valor)?.setUTCHours(0, 0, 0, 0));
  const [dia] = valor.trim().match(/^\d{4}-\d{2}-\d{2}(?!\d)/) ?? [];
  return momentoDe(dia);
}

/** "5 de marzo de 2025" */
export function formatearFecha(valor: unknown): string | undefined {
  const dia = diaDe(valor);
  return dia && fechaLarga(new Date(dia.getUTCFullYear(), dia.getUTCMonth(), dia.getUTCDate()));
}

function horaDe(valor: unknown): string | undefined {
  if (valor instanceof Date) return momentoDe(valor)?.toISOString().slice(11, 16);
  if (typeof valor === 'string') {
    const hora = valor.trim();
    if (/^\d{2}:\d{2}(:\d{2})?$/.test(hora)) return hora.slice(0, 5);
    if (!/^\d{4}-\d{2}-\d{2}[T ]\d{2}:\d{2}/.test(hora)) return undefined;
  }
  return momentoDe(valor)?.toLocaleTimeString('en-US', { hour: '2-digit', minute: '2-digit' });
}

const CONVERSIONES: Record<TipoValor, (valor: unknown) => CellValue | undefined> = {
  fecha: diaDe,
  hora: horaDe,
  numero: entero,
  decimal,
  texto: String,
};

export const estaVacio = (valor: unknown) => valor === undefined || valor === null || valor === '';

/** Reads a value as its column asks; where that fails, as a text. */
export const formatearValorCelda = (valor: unknown, tipo: TipoValor): CellValue =>
  estaVacio(valor) ? null : (CONVERSIONES[tipo](valor) ?? String(valor));
