import { expect, test } from 'vitest';
import { leerAvisoDeTutor } from './avisos';

test.each([
  ['FALTA', 'normal', 'high'],
  ['FALTA', 'critical', 'critical'],
  ['FALTA_LIMITE', 'normal', 'critical'],
  ['ENTRADA', 'normal', 'normal'],
])('%s, sent as %s, is %s to parents', (Tipo, Prioridad, prioridad) => {
  expect(leerAvisoDeTutor({ Tipo, Prioridad })).toMatchObject({ prioridad });
});
