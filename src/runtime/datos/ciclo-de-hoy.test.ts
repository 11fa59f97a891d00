import { expect, test } from 'vitest';
import { cicloDeHoy } from './ciclo-de-hoy';

const ciclo = (id: string, inicio: string, fin: string, activo = true, cerrado = false) => ({
  id,
  inicio,
  fin,
  activo,
  cerrado,
});
const VIEJO = ciclo('26-27', '2026-08-24', '2027-07-17');
const NUEVO = ciclo('27-28', '2027-08-23', '2028-07-14');

test.each([
  ['on its last day the old year counts', '2027-07-17', [VIEJO, NUEVO], '26-27'],
  ['between the two it is the next one', '2027-07-19', [VIEJO, NUEVO], '27-28'],
  ['in whichever order they come', '2027-07-19', [NUEVO, VIEJO], '27-28'],
  ['one that was closed early is over', '2027-07-12', [{ ...VIEJO, cerrado: true }, NUEVO], '27-28'],
  ['one that nobody has switched on does not count', '2027-08-24', [VIEJO, { ...NUEVO, activo: false }], '26-27'],
  ['without any dates the last active one counts', '2027-08-24', [ciclo('A', '', ''), ciclo('B', '', '')], 'B'],
  ['a school without cycles has none', '2027-08-24', [], undefined],
])('%s', (_, hoy, ciclos, id) => {
  expect(cicloDeHoy(ciclos, hoy)?.id).toBe(id);
});
