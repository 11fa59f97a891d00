import { expect, test } from 'vitest';
import { proyectar } from './proyeccion';

// For 25 alerts, 37.5 rounds to 38 and 100 − 10 leaves 90; 100 alerts stop at 70.
test.each([
  [0, 0, 99],
  [3, 5, 99],
  [4, 6, 98],
  [25, 38, 90],
  [73, 110, 71],
  [100, 150, 70],
])('%i critical alerts: %i more at some risk, %i %% stay', (criticos, moderados, retencion) => {
  expect(proyectar(criticos)).toEqual({ moderados, retencion });
});
