import { expect, test } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { mostrarSinLeer } from './salud';

test.each([
  [[], [], [], /^$/],
  [['Beca'], [], [], /^No se importa la columna Beca\.$/],
  [[], ['1A', '1C'], [], /^Se importa una sola hoja.* Faltan las hojas 1A, 1C/],
  [[], [], ['ANA', 'EVA'], /^No se importan los ocultos .*: ANA y EVA\.$/],
])('of columns %j, sheets %j and students %j that stay out one reads what is so', (columnas, hojas, alumnos, dicho) => {
  document.body.innerHTML = '<div id="import-sin-leer"></div>';
  mostrarSinLeer({ columnas, hojas, alumnos });
  const textos = [...porId('import-sin-leer').childNodes].map(({ textContent }) => textContent?.trim());
  expect(textos.join('')).toMatch(dicho);
});
