import { expect, test } from 'vitest';
import { comoCsv } from './csv';

test.each([
  ['Muñoz "El Güero"', '"Muñoz ""El Güero"""'],
  ['=1+1', `"'=1+1"`],
  ['@SUMA(1)', `"'@SUMA(1)"`],
  ['-4.5', '"-4.5"'],
])('a list of values keeps %s from becoming something else', (dato, escrito) => {
  expect(comoCsv(['Nombre'], [[dato]])).toBe(`Nombre\n${escrito}`);
});
