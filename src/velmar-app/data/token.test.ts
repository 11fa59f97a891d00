import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { isOfAnotherStudent } from './token';

test.each([
  ['A12', 'orvic318', 'A12', false],
  ['A12', 'orvic318', 'A13', true],
  ['orvic318/A12', 'orvic318', 'A12', false],
  ['orvic318/A12', 'tolmera', 'A12', true],
])('the account of %s, where %s has the student %s, is somebody else’s: %s', (owner, school, matricula, isForeign) => {
  abrirPagina('https://localhost/velmar/', {
    tesmor_velmar_alumno: owner,
    tesmor_tenant_id: school,
    tesmor_cached_student: JSON.stringify({ matricula }),
  });
  expect(isOfAnotherStudent()).toBe(isForeign);
});
