import { expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { isOfSomebodyElse, storeToken } from './token';

const student = (matricula: string, school = 'orvic318', idAlumnado?: number) => ({
  tesmor_tenant_id: school,
  tesmor_user_role: 'alumno',
  tesmor_cached_student: JSON.stringify({ matricula, idAlumnado }),
});
const teacher = (id: number, school = 'orvic318', role = 'profesor') => ({
  tesmor_tenant_id: school,
  tesmor_user_role: role,
  tesmor_cached_profesor: JSON.stringify({ id }),
});
const guardian = { tesmor_user_role: 'tutor', tesmor_cached_tutor: '{"id":12}' };
const office = { tesmor_user_role: '7' };
/** Pages of the teacher whom an administrator helps keep that teacher's profile. */
const helping = (id: number) => teacher(id, 'orvic318', '1');
const nobody = {};

/** Has these people use the device one after the other. */
function nowIs(person: object) {
  for (const key of Object.keys(localStorage)) if (!key.startsWith('tesmor_velmar_')) localStorage.removeItem(key);
  for (const [key, value] of Object.entries(person)) localStorage.setItem(key, value);
  sessionStorage.clear();
}

test.each([
  ['another student', true, student('A12'), student('A13')],
  ['a student with the same number at another school', true, student('A12'), student('A12', 'tolmera')],
  ['a student with the same id at another school', true, student('A12', 'orvic318', 7), student('A13', 'tolmera', 7)],
  [
    'a student whose number the school has corrected',
    false,
    student('A12', 'orvic318', 7),
    student('A13', 'orvic318', 7),
  ],
  ['another teacher', true, teacher(12), teacher(13)],
  ['a student after a teacher', true, teacher(12), student('12')],
  ['a teacher after a student', true, student('12'), teacher(12)],
  ['a teacher after somebody without a portal', true, nobody, teacher(12)],
  ['a student after somebody without a portal', true, nobody, student('A12')],
  ['the same teacher the next day', false, teacher(12), teacher(12)],
  ['the same teacher at another school', false, teacher(12), teacher(9, 'tolmera')],
  ['a guardian who also teaches', false, teacher(12), guardian],
  ['a teacher who has opened it as a guardian', true, guardian, teacher(12)],
  ['a student after one who has opened it on a guardian’s phone', true, guardian, student('A12')],
  ['a student after a teacher who has opened it on the office’s computer', true, office, student('A12')],
  ['somebody of the office', false, teacher(12), office],
  ['an administrator who helps one teacher after the other', false, helping(12), helping(13)],
  ['somebody without a portal', false, teacher(12), nobody],
])('%s is asked whose account this is: %s', (_, isAsked, before, now) => {
  abrirPagina('https://localhost/velmar/');
  nowIs(before);
  storeToken('pase');
  expect(isOfSomebodyElse()).toBe(false);
  nowIs(now);
  expect(isOfSomebodyElse()).toBe(isAsked);
  storeToken('otro pase');
  expect(isOfSomebodyElse()).toBe(false);
});

test.each([
  ['A12', 'the same student', false, student('A12')],
  ['A12', 'another student', true, student('A13')],
  ['orvic318/A12', 'the same student', false, student('A12')],
  ['orvic318/A12', 'a student of another school', true, student('A12', 'tolmera')],
  ['', 'a student', false, student('A12')],
  ['', 'a teacher', false, teacher(12)],
])('where an older version has noted "%s" as the owner, %s is asked: %s', (owner, _, isAsked, now) => {
  abrirPagina('https://localhost/velmar/', { tesmor_velmar_alumno: owner, ...now });
  expect(isOfSomebodyElse()).toBe(isAsked);
});

test.each(['A12', 'orvic318/A12'])('where the note is "%s", its student may get another number later', (owner) => {
  abrirPagina('https://localhost/velmar/', { tesmor_velmar_alumno: owner, ...student('A12', 'orvic318', 7) });
  expect(isOfSomebodyElse()).toBe(false);
  nowIs(student('A13', 'orvic318', 7));
  expect(isOfSomebodyElse()).toBe(false);
  nowIs(student('A12', 'orvic318', 8));
  expect(isOfSomebodyElse()).toBe(true);
});

test('who teaches at two schools opens the account for no other teacher there', () => {
  abrirPagina('https://localhost/velmar/');
  for (const [now, isAsked] of [
    [teacher(12), false],
    [teacher(9, 'tolmera'), false],
    [teacher(13), true],
  ] as const) {
    nowIs(now);
    expect(isOfSomebodyElse()).toBe(isAsked);
  }
});
