import { expect, test } from 'vitest';
import { accountProblem, NEWCOMER, profileProblem, type Registration } from './registration';

const form = (typed: Partial<Registration>): Registration => ({
  ...NEWCOMER,
  nombre: 'Ximena',
  email: 'ximena@velmar.example',
  password: 'nube',
  isAccepted: true,
  ...typed,
});

test.each<[Partial<Registration>, RegExp | null]>([
  [{}, null],
  [{ password: '    ' }, null],
  [{ nombre: ' X ' }, /tu nombre/],
  [{ email: 'ximena' }, /correo electrónico válido/],
  [{ password: 'sol' }, /al menos 4 caracteres/],
  [{ nombre: '', isAccepted: false }, /tu nombre/],
  [{ isAccepted: false }, /Debes marcar la casilla/],
])('an account with %j', (typed, problem) => {
  expect(accountProblem(form(typed)) ?? '').toMatch(problem ?? /^$/);
});

test.each<[Partial<Registration>, RegExp | null]>([
  [{ edad: '5' }, null],
  [{ edad: '120' }, null],
  [{ edad: '4' }, /edad válida/],
  [{ edad: '121' }, /edad válida/],
  [{ edad: '' }, /edad válida/],
  [{ ocupacion: ' ' }, /ocupación principal/],
  [{ isAccepted: false }, /Debes aceptar/],
])('a profile with %j', (typed, problem) => {
  expect(profileProblem(form(typed)) ?? '').toMatch(problem ?? /^$/);
});
