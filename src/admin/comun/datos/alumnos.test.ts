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
  expect(await pedirExpediente({ id: '7', control: 'A7' })).toMatchObject({ nombreDeLista });
});

test.each([
  ['the id', ['Id_Alumnado', 'Nro_de_Control']],
  ['the control number', ['Nro_de_Control', 'Id_Alumnado']],
] as const)(
  'each row opens its own student where numbers are ids of others, though the server looks for %s first',
  async (_, claves) => {
    const padron = [1, 2, 3].map((id) => ({ Id_Alumnado: id, Nro_de_Control: (id % 3) + 1 }));
    vi.stubGlobal('fetch', async (direccion: string) => {
      const pedida = Number(direccion.split('/').at(-1));
      const [data] = claves.flatMap((clave) => padron.filter((uno) => uno[clave] === pedida));
      return Response.json({ success: true, data });
    });
    for (const { Id_Alumnado, Nro_de_Control } of padron) {
      const suyo = { id: String(Id_Alumnado), control: String(Nro_de_Control) };
      expect(await pedirExpediente(suyo)).toMatchObject(suyo);
    }
  },
);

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
  await guardarExpediente({ nombreDeLista, curp }, await pedirExpediente({ id: '7', control: 'A7' }));
  expect(JSON.parse(String(pedir.mock.lastCall?.[1]?.body))).toMatchObject({
    ApPaterno: 'MONTES DE OCA',
    ApMaterno: 'PAZ',
    Nombre: 'EMILIANO',
    Nombre_Completo: 'MONTES DE OCA PAZ EMILIANO',
  });
});
