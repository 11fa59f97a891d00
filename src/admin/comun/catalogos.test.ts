import { expect, test, vi } from 'vitest';
import { ofrecer, pedirCatalogo } from './catalogos';

/** The test's browser has no such constructor. */
function Option(text: string, value: string) {
  return Object.assign(document.createElement('option'), { text, value });
}

test('staff choose among the school’s grades, whose codes come with blanks', async () => {
  const data = [{ Id_Grado: '3   ', NomGrado: 'Tercero' }];
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  vi.stubGlobal('Option', Option);
  const lugar = document.createElement('select');
  ofrecer(lugar, await pedirCatalogo('grados'), 'Todos los grados');
  expect([...lugar.options].map(({ value, text }) => [value, text])).toEqual([
    ['', 'Todos los grados'],
    ['3', 'Tercero'],
  ]);
});
