import { expect, test } from 'vitest';
import { tonoDeAsistencia } from './clase';

test.each([
  [0, 'bad'],
  [74, 'bad'],
  [75, 'warn'],
  [84.9, 'warn'],
  [85, 'ok'],
])('an attendance of %s is %s', (asistencia, tono) => {
  expect(tonoDeAsistencia(asistencia)).toBe(tono);
});
