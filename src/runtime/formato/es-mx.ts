import { dosCifras } from './texto';

export const MESES = [
  'enero',
  'febrero',
  'marzo',
  'abril',
  'mayo',
  'junio',
  'julio',
  'agosto',
  'septiembre',
  'octubre',
  'noviembre',
  'diciembre',
] as const;
export const DIAS = ['domingo', 'lunes', 'martes', 'miércoles', 'jueves', 'viernes', 'sábado'] as const;

const PARTES = {
  EEEE: (fecha: Date) => DIAS[fecha.getDay()],
  EEE: (fecha: Date) => DIAS[fecha.getDay()]?.slice(0, 3),
  MMMM: (fecha: Date) => MESES[fecha.getMonth()],
  MMM: (fecha: Date) => MESES[fecha.getMonth()]?.slice(0, 3),
  M: (fecha: Date) => fecha.getMonth() + 1,
  dd: (fecha: Date) => dosCifras(fecha.getDate()),
  d: (fecha: Date) => fecha.getDate(),
  yyyy: (fecha: Date) => fecha.getFullYear(),
  HH: (fecha: Date) => dosCifras(fecha.getHours()),
  hh: (fecha: Date) => dosCifras(fecha.getHours() % 12 || 12),
  mm: (fecha: Date) => dosCifras(fecha.getMinutes()),
  ss: (fecha: Date) => dosCifras(fecha.getSeconds()),
  'a.m.': (fecha: Date) => (fecha.getHours() < 12 ? 'a.m.' : 'p.m.'),
};
const PARTE = /a\.m\.|\b(?:EEEE?|MMMM?|M|dd?|yyyy|HH|hh|mm|ss)\b/g;

/**
 * Writes dates and times as Mexicans do. The browser's own `Intl` takes a cheap phone a quarter of a second when a page
 * first uses it, more than all of that page's scripts.
 * `formatoDeFecha('EEEE, d de MMMM de yyyy, hh:mm a.m.')` writes "martes, 13 de octubre de 2026, 10:20 a.m.".
 */
export const formatoDeFecha =
  (forma: string) =>
  (fecha: Date): string =>
    forma.replace(PARTE, (parte) => String(PARTES[parte as keyof typeof PARTES](fecha)));
