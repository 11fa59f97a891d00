import { expect, test, vi } from 'vitest';
import { pedirExpediente } from './alumnos';

const PARTES = { ApPat: 'Martinez', ApMat: 'Luna', Nombre: 'Ana' };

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
