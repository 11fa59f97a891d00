import { expect, test } from 'vitest';
import { campoPorId, porId } from '../../../../runtime/elementos';
import type { Fila, Informe } from '../../../comun/datos/importacion';
import { mostrarEnvio, mostrarSinLeer } from './salud';

test.each([
  [{}, /^$/],
  [{ columnas: ['Beca'] }, /^No se importa la columna Beca\.$/],
  [{ hojas: ['1A', '1C'] }, /^Cada hoja se importa por separado.*1A\s*1C$/s],
  [
    { claves: ['28 desde F3', '30 desde K3'] },
    /^Quizá falten alumnos: .* no se leyeron, 28 desde F3 y 30 desde K3\. Si son de otra lista/,
  ],
  [{ alumnos: ['ANA', 'EVA'] }, /^No se importan los ocultos, .*: ANA y EVA\.$/],
  [{ lineas: ['MTRA. ANA GIL'] }, /^No se importa lo que no parece un alumno: MTRA\. ANA GIL\. Si alguien lo es,/],
])('of what stays out, as %j, one reads what is so', (fuera, dicho) => {
  document.body.innerHTML = '<div id="import-sin-leer"></div>';
  mostrarSinLeer({ columnas: [], hojas: [], claves: [], alumnos: [], lineas: [], abrirHoja: () => {}, ...fuera });
  const textos = [...porId('import-sin-leer').childNodes].map(({ textContent }) => textContent?.trim());
  expect(textos.join('')).toMatch(dicho);
});

test.each([
  [['', ''], 'PELA110514MDFXNNA1', /^La lista no trae el número de control .* columna "Matrícula"/],
  [['', ''], '', /^La lista no trae CURP ni número de control.* columna "CURP"/],
  [['', 'A1'], '', /^$/],
])('of a list with the control numbers %j and the CURP "%s" one reads what it lacks', (numeros, curp, dicho) => {
  document.body.innerHTML = `
    <button id="import-submit-btn"></button><input type="checkbox" id="import-skip-existing-check"><div id="import-sin-cuenta"></div>`;
  const filas = numeros.map((Nro_de_Control, fila) => ({
    fila,
    datos: { Nro_de_Control, curp },
    estado: 'DISCREPANCIA',
    conflictos: [{ campo: 'Nro_de_Control', tipo: 'CRITICA', mensaje: '', sugerencia: '' }],
    inscrito: false,
  }));
  mostrarEnvio({ filas: filas as unknown as Fila[] } as Informe);
  expect(porId('import-sin-cuenta').textContent?.trim()).toMatch(dicho);
});

test.each([
  [['EXISTENTE', 'EXISTENTE'], true, /^2 alumnos ya están inscritos\. .* quita la marca de "Omitir/],
  [['EXISTENTE', 'DISCREPANCIA'], true, /^1 alumno ya está inscrito\. /],
  [['EXISTENTE', 'VALIDO'], true, /^$/],
  [['EXISTENTE', 'EXISTENTE'], false, /^$/],
])(
  'of a list of students who are %j, with those enrolled left out: %j, one reads how it reaches them',
  (estados, omite, dicho) => {
    document.body.innerHTML = `
    <button id="import-submit-btn"></button><input type="checkbox" id="import-skip-existing-check"><div id="import-sin-cuenta"></div>`;
    campoPorId('import-skip-existing-check').checked = omite;
    const filas = estados.map((estado, fila) => ({
      fila,
      datos: { Nro_de_Control: 'A1' },
      estado,
      conflictos: estado === 'DISCREPANCIA' ? [{ campo: 'curp', tipo: 'CRITICA', mensaje: '', sugerencia: '' }] : [],
      inscrito: estado === 'EXISTENTE',
      tutor: {},
      contactosComunes: [],
    }));
    mostrarEnvio({ filas: filas as unknown as Fila[] } as Informe);
    expect(porId('import-sin-cuenta').textContent?.replaceAll(/\s+/g, ' ').trim()).toMatch(dicho);
  },
);

test('a telephone and an e-mail that several families have are named once each, without words for none', () => {
  document.body.innerHTML = `
    <button id="import-submit-btn"></button><input type="checkbox" id="import-skip-existing-check"><div id="import-sin-cuenta"></div>`;
  const [telefono, correo] = ['el teléfono 5587654321', 'el correo noemi.tinoco@gmail.com'];
  const deNadie = ['el teléfono 5555555555', 'el correo sincorreo@gmail.com', 'el correo no_tiene@gmail.com'];
  const filas = [[telefono, correo], [correo], [telefono], deNadie].map((contactosComunes, fila) => ({
    fila,
    datos: { Nro_de_Control: 'A1' },
    conflictos: [],
    tutor: { existe: true },
    contactosComunes,
  }));
  mostrarEnvio({ filas: filas as unknown as Fila[] } as Informe);
  expect(porId('import-sin-cuenta').textContent).toContain(`No se toma ${telefono} y ${correo}: `);
});
