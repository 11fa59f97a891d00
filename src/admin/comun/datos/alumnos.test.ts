import { expect, test, vi } from 'vitest';
import { guardarExpediente, pedirExpediente } from './alumnos';

const PARTES = { ApPat: 'Martinez', ApMat: 'Luna', Nombre: 'Ana' };

const PARTES_DE_EMILIANO = { ApPat: 'Montes de Oca', ApMat: 'Paz', Nombre: 'Emiliano' };

test.each([
  ['MARTINEZ LUNA ANA', { ...PARTES, Nombre_Completo: 'Ana Martinez Luna' }],
  ['MARTINEZ LUNA ANA', PARTES],
  ['MARTÍNEZ LUNA ANA', { ...PARTES, Nombre_Completo: 'MARTÍNEZ LUNA ANA' }],
  ['MARTINEZ LUNA EVA', { ...PARTES, Nombre_Completo: 'MARTINEZ LUNA EVA' }],
  ['LUNA ANA', { Nombre: 'Ana', Nombre_Completo: 'LUNA ANA' }],
])("a student's form has the name %s where the record says %j", async (nombreDeLista, data) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  expect(await pedirExpediente('A7')).toMatchObject({ nombreDeLista });
});

test.each([
  ['a new name goes in its parts', 'EMILIANO MONTES DE OCA PAZ', 'MOPE110514HDFNZMA1', {}],
  ['known parts stay, whatever the CURP says', 'MONTES DE OCA PAZ EMILIANO', 'LOLA110514HDFPNNA1', PARTES_DE_EMILIANO],
  [
    'wrong parts are put right',
    'MONTES DE OCA PAZ EMILIANO',
    'MOPE110514HDFNZMA1',
    { ApPat: 'Montes', ApMat: 'de Oca', Nombre: 'Paz Emiliano' },
  ],
])('%s', async (_, nombreDeLista, curp, data) => {
  const pedir = vi.fn<typeof fetch>(async () => Response.json({ success: true, data: { Id_Alumnado: 7, ...data } }));
  vi.stubGlobal('fetch', pedir);
  await guardarExpediente({ nombreDeLista, curp }, await pedirExpediente('A7'));
  expect(JSON.parse(String(pedir.mock.lastCall?.[1]?.body))).toMatchObject({
    ApPaterno: 'MONTES DE OCA',
    ApMaterno: 'PAZ',
    Nombre: 'EMILIANO',
    Nombre_Completo: 'MONTES DE OCA PAZ EMILIANO',
  });
});
