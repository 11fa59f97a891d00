import { expect, test } from 'vitest';
import { PUBLICADO } from './publicado';

const { formatCurrency, formatDate, formatTime, getInitials } = PUBLICADO;

test.each([
  ['', '-'],
  [null, '-'],
  ['14:30:00', '14:30'],
  ['9:30:00', '9:30'],
  ['2026-02-18T08:05:59Z', '08:05'],
  ['2026-02-18 14:30', '02:30 p.m.'],
  ['mañana', '-'],
])('the time of "%s" is %s in every time zone', (valor, hora) => expect(formatTime(valor)).toBe(hora));

test('names, days and amounts as the pages of the school write them', () => {
  expect(['Juan Pérez López', 'ana', '', undefined].map(getInitials)).toEqual(['JP', 'A', '?', '?']);
  expect([1234.5, '0', undefined, 'x'].map(formatCurrency)).toEqual(['$1,234.50', '$0.00', '$0.00', '$0.00']);
  expect(formatDate('2026-02-18T23:59:00Z')).toBe('18 de febrero de 2026');
});
