import { read, utils, write } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { abrirLibro } from './hojas';

/** Makes a workbook with these sheets. The one that is called "Listas" is hidden, as templates have it. */
function libro(hojas: Record<string, unknown[][]>): File {
  const SheetNames = Object.keys(hojas);
  const Sheets = Object.fromEntries(
    Object.entries(hojas).map(([nombre, filas]) => [nombre, utils.aoa_to_sheet(filas)]),
  );
  const Workbook = {
    Sheets: SheetNames.map((name) => ({ name, Hidden: name === 'Listas' ? (1 as const) : (0 as const) })),
  };
  return new File([new Uint8Array(write({ SheetNames, Sheets, Workbook }, { type: 'array' }))], 'notas.xlsx');
}

test('of a workbook with several sheets the service gets the one that the teacher chooses', async () => {
  const abierto = await abrirLibro(
    libro({ '1er parcial': [['Ana', 6]], '2do parcial': [['Ana', 8.5]], Listas: [['A']] }),
  );
  expect(abierto?.hojas).toEqual(['1er parcial', '2do parcial']);
  const elegida = await abierto?.soloCon('2do parcial').arrayBuffer();
  const { SheetNames, Sheets } = read(new Uint8Array(elegida ?? []), { type: 'array' });
  expect(SheetNames).toEqual(['2do parcial']);
  expect(utils.sheet_to_json(Sheets['2do parcial'] ?? {}, { header: 1 })).toEqual([['Ana', 8.5]]);
});

test.each([
  ['one sheet, beside hidden and empty ones', libro({ Notas: [['Ana', 6]], Hoja2: [], Listas: [['A']] })],
  ['no workbook at all', new File(['%PDF-1.7'], 'notas.pdf')],
  ['a damaged or locked one', new File(['PK\u0003\u0004'], 'notas.xlsx')],
])('nobody is asked about %s', async (_, archivo) => {
  expect(await abrirLibro(archivo)).toBeUndefined();
});
