import { expect, test, vi } from 'vitest';
import { vencimientoDe } from './vencimiento';

const ANUAL = { inicio: '2026-08-17', fin: '2027-07-09' };
const PRIMER_SEMESTRE = { inicio: '2026-08-17', fin: '2027-01-22' };
const SEGUNDO_SEMESTRE = { inicio: '2027-02-01', fin: '2027-07-09' };

test.each([
  ['Inscripción', 15, '2026-10-13', '2026-10-15'],
  ['Inscripción', 13, '2026-10-13', '2026-10-13'],
  ['Inscripción', 5, '2026-10-13', '2026-11-05'],
  ['Inscripción', 5, '2026-12-13', '2027-01-05'],
  ['Inscripción', 31, '2026-11-02', '2026-11-30'],
  ['Inscripción', 31, '2027-01-31', '2027-01-31'],
  ['Inscripción', 30, '2027-02-01', '2027-02-28'],
  ['Colegiatura DICIEMBRE', 5, '2026-08-24', '2026-12-05'],
  ['Colegiatura junio', 5, '2026-08-24', '2027-06-05'],
  ['Gastos médicos mayores', 5, '2026-08-24', '2026-09-05'],
  ['Colegiatura septiembre', 5, '2026-10-13', '2026-11-05'],
  ['Inscripción agosto-enero', 15, '2026-08-10', '2026-08-15'],
  ['Reinscripción julio', 15, '2026-06-22', '2026-07-15', PRIMER_SEMESTRE],
  ['Reinscripción julio', 15, '2026-09-02', '2026-09-15', PRIMER_SEMESTRE],
  ['Inscripción marzo', 31, '2026-03-02', '2026-03-31'],
  ['Colegiatura marzo', 5, '2026-03-02', '2027-03-05'],
  ['Reinscripción enero', 15, '2027-01-04', '2027-01-15', SEGUNDO_SEMESTRE],
  ['Colegiatura mayo', 5, '2027-02-03', '2027-05-05', SEGUNDO_SEMESTRE],
])('%s, due on day %i and charged on %s, falls due on %s', (nombre, diaDeVencimiento, dia, vence, ciclo = ANUAL) => {
  vi.useFakeTimers({ now: new Date(`${dia}T10:00:00`), toFake: ['Date'] });
  const tipo = nombre.includes('nscripción') ? 'INSCRIPCION' : 'COLEGIATURA';
  expect(vencimientoDe({ nombre, tipo, diaDeVencimiento }, ciclo)).toBe(vence);
});
