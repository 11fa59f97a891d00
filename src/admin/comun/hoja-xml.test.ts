import { read, utils } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { escribirHojaXml, type Fila } from './hoja-xml';

test('a spreadsheet program reads every name as it is written, whatever the name holds', () => {
  const nombres = ['Núñez & "Hijos" <1°>', "D'Angelo\u0007", '0055', '  con blancos  '];
  const texto = escribirHojaXml<'Default' | 'titulo' | 'celda'>({
    archivo: 'padron.xls',
    nombre: 'Padrón de tutores',
    estilos: {
      Default: { letra: { Size: 11, Color: '#000000' } },
      titulo: { letra: { Size: 15, Color: '#FFFFFF' }, fondo: '#519BE9' },
      celda: { letra: { Size: 10, Color: '#1E293B' } },
    },
    anchos: [40, 230],
    encabezado: 1,
    filas: [
      { deLadoALado: true, celdas: [['Padrón', 'Default']] },
      ...nombres.map(
        (nombre, i): Fila<'Default'> => ({
          celdas: [
            [i + 1, 'Default'],
            [nombre, 'Default'],
          ],
        }),
      ),
    ],
  });
  expect(texto.indexOf('ss:ID="celda"')).toBeLessThan(texto.indexOf('ss:ID="titulo"')); // for LibreOffice
  const libro = read(texto, { type: 'string' });
  const hoja = libro.Sheets['Padrón de tutores'];
  expect(hoja && utils.sheet_to_json(hoja, { header: 1, raw: true })).toEqual([
    ['Padrón'],
    [1, 'Núñez & "Hijos" <1°>'],
    [2, "D'Angelo"],
    [3, '0055'],
    [4, '  con blancos  '],
  ]);
  expect(hoja?.['!merges']).toEqual([{ s: { r: 0, c: 0 }, e: { r: 0, c: 1 } }]);
});
