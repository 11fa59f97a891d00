import { expect, test } from 'vitest';
import { deQuien } from './de-quien';

test.each([
  ['Vincular alumno', 'Vincular alumno a ANA DE LA O', 'ANA DE LA O'],
  ['Editar', 'Editar datos de ANA', 'ANA'],
  ['Eliminar', 'Eliminar Cuestionario de lectura', 'Cuestionario de lectura'],
  ['Eliminar', 'Eliminar examen 2: quebrados', 'examen 2: quebrados'],
  ['Editar cargo', 'Editar cargo: Copia de credencial de ANA', 'Copia de credencial de ANA'],
  ['Dar de baja docente', 'Dar de baja a ANA', ''],
])('the button "%s" of a row, which says "%s", is about "%s"', (hace, leyenda, quien) => {
  document.body.innerHTML = `<ul><li><button title="${hace}" aria-label="${leyenda}"></button></li></ul>`;
  expect(deQuien(document.querySelector('button'))).toBe(quien);
});
