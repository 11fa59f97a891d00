import { expect, test, vi } from 'vitest';
import { pedirCajaDeVentanilla } from './cajas';

const caja = (Id_Caja: number, Activa = true) => ({ Id_Caja, Activa });

test.each([
  ['number 1 where it is in use', [caja(7), caja(1)], '1'],
  ['another one where number 1 is switched off', [caja(1, false), caja(7, false), caja(8)], '8'],
  ['the first one of a school that has no number 1', [caja(3000021)], '3000021'],
  ['none where all are switched off', [caja(7, false)], undefined],
])('the window opens %s', async (_, data, id) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  expect(await pedirCajaDeVentanilla()).toBe(id);
});

test('who may not read the tills opens number 1', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ success: false }, { status: 403 }));
  expect(await pedirCajaDeVentanilla()).toBe('1');
});
