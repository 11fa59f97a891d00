import { expect, test } from 'vitest';
import { desdeAhora } from './desde-ahora';

const SEMANA = ['Lunes 07:50', 'Lunes 08:40', 'Martes 07:50', 'Martes 08:40', 'Sábado 09:30'];

test.each([
  ['on Tuesday at 08:00', '2026-10-13T08:00', 'Martes 08:40'],
  ['when a class has just ended', '2026-10-13T07:50', 'Martes 08:40'],
  ['on Tuesday afternoon', '2026-10-13T16:00', 'Sábado 09:30'],
  ['on Saturday afternoon', '2026-10-17T16:00', 'Lunes 07:50'],
  ['on Sunday', '2026-10-18T10:00', 'Lunes 07:50'],
])('%s the list begins with what goes on or comes next, and goes once around the week', (_, ahora, primera) => {
  const clases = SEMANA.map((una) => una.split(' ') as [string, string]).map(([dia, fin]) => ({ dia, fin }));
  const lugar = SEMANA.indexOf(primera);
  const esperadas = [...SEMANA.slice(lugar), ...SEMANA.slice(0, lugar)];
  expect(desdeAhora([...clases].reverse(), new Date(ahora)).map(({ dia, fin }) => `${dia} ${fin}`)).toEqual(esperadas);
});
