import { expect, test } from 'vitest';
import { litrosDe } from './agua';
import { horaDe, type Modo } from './sueno';

test.each<[Modo, string, string[]]>([
  ['wake', '06:30', ['9:15 PM', '10:45 PM', '12:15 AM', '1:45 AM']],
  ['sleep', '23:00', ['8:15 AM', '6:45 AM', '5:15 AM', '3:45 AM']],
  ['wake', '12:15', ['3:00 AM', '4:30 AM', '6:00 AM', '7:30 AM']],
])('%s at %s', (modo, objetivo, horas) =>
  expect([6, 5, 4, 3].map((ciclos) => horaDe(modo, objetivo, ciclos))).toEqual(horas),
);

test('a water goal follows the weight, and a slip gives none', () => {
  expect(['65', '70', '150', '30', '', '0'].map(litrosDe)).toEqual(['2.3', '2.5', '5.3', '1.1', '2.3', '2.3']);
  expect(['700', '29', '-60'].map(litrosDe)).toEqual([undefined, undefined, undefined]);
});
