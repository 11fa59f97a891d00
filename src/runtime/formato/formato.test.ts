import { expect, test } from 'vitest';
import { escribirCifra } from './cifra';
import { leerCodigo } from './codigo';
import { formatearMoneda } from './dinero';
import { formatoDeFecha } from './es-mx';
import { escribirDiaYMes, formatearFecha, formatearFechaCorta, formatearFechaInput, parseFechaSegura } from './fecha';
import { nombrarGrupo } from './grado';
import { formatearHora } from './hora';
import { enumerar, escapeHtml, inicialesDe, pluralizar } from './texto';

test('a value is shown as text inside markup', () => {
  expect(escapeHtml(`<b title="x">Ana & 'Luis' &lt;</b>`)).toBe(
    '&lt;b title=&quot;x&quot;&gt;Ana &amp; &#039;Luis&#039; &amp;lt;&lt;/b&gt;',
  );
  expect([escapeHtml(null), escapeHtml(undefined), escapeHtml(0)]).toEqual(['', '', '0']);
});

test.each([
  ['Valeria  Guadalupe Pérez', 'VG'],
  ['ángel', 'Á'],
  ['  ', 'AL'],
])('the initials of "%s" are %s', (nombre, iniciales) => {
  expect(inicialesDe(nombre, 'AL')).toBe(iniciales);
});

test.each([
  ['3', 'B', '3 B'],
  ['3°', '3B', '3B'],
  ['3', '302', '302'],
  ['1', '10', '1 10'],
  ['3', '3', '3 3'],
  ['Tercero', 'B', 'Tercero B'],
  ['', 'B', 'B'],
  ['3°', '', '3°'],
])('grade "%s" and group "%s" are "%s"', (grado, grupo, dichos) => expect(nombrarGrupo({ grado, grupo })).toBe(dichos));

test.each([
  [[], ''],
  [['Ana'], 'Ana'],
  [['Ana', 'Luis', 'Iván'], 'Ana, Luis e Iván'],
  [['A', 'B', 'C', 'D', 'E'], 'A, B, C, D y E'],
  [['A', 'B', 'C', 'D', 'E', 'F'], 'A, B, C, D y 2 más'],
])('%j are named in one sentence', (nombres, dichos) => expect(enumerar(nombres)).toBe(dichos));

test.each([
  // value, long, for a date field, short
  ['2026-03-01', '1 de marzo de 2026', '2026-03-01', '01/03/2026'],
  ['2026-03-01T00:00:00Z', '1 de marzo de 2026', '2026-03-01', '01/03/2026'],
  ['2026-10-09 08:00', '9 de octubre de 2026', '2026-10-09', '09/10/2026'],
  ['2026-1-5', '5 de enero de 2026', '2026-01-05', '05/01/2026'],
  [new Date(2026, 0, 5, 23, 59), '5 de enero de 2026', '2026-01-05', '05/01/2026'],
  ['abc', 'Fecha inválida', '', 'N/A'],
  ['', 'N/A', '', 'N/A'],
  [null, 'N/A', '', 'N/A'],
])('the date %s stays on its day', (valor, larga, campo, corta) => {
  expect([formatearFecha(valor), formatearFechaInput(valor), formatearFechaCorta(valor)]).toEqual([
    larga,
    campo,
    corta,
  ]);
});

test.each([
  ['2026-10-05', '5 oct'],
  ['2026-10-05T23:00:00Z', '5 oct'],
  ['05/10/2026', '05/10/2026'],
  ['10-05-2026', '10-05-2026'],
  ['Lunes 5', 'Lunes 5'],
  ['', '—'],
])('in a narrow list the day %s is written "%s"', (fecha, escrita) => {
  expect(escribirDiaYMes(fecha)).toBe(escrita);
});

test('a date text is local midnight', () => {
  expect(parseFechaSegura('2026-03-01T00:00:00Z')).toEqual(new Date(2026, 2, 1));
});

test.each([
  ['2026-10-09', /^9 de octubre de 2026\D+12:00.a\.m\.$/],
  ['2026-10-09T20:30:00Z', /^9 de octubre de 2026\D+02:30.p\.m\.$/],
  ['2026-10-09 20:30:00', /^9 de octubre de 2026\D+08:30.p\.m\.$/],
])('the moment %s is shown with its time here', (valor, texto) => {
  expect(formatearFecha(valor, true)).toMatch(texto);
});

test.each([
  ['7:05', '07:05', '7:05 AM', '07:05:00'],
  ['00:15', '00:15', '12:15 AM', '00:15:00'],
  ['13:00:59', '13:00', '1:00 PM', '13:00:59'],
  ['1970-01-01T08:30:00.000Z', '08:30', '8:30 AM', '08:30:00'],
  ['1899-12-30 14:05', '14:05', '2:05 PM', '14:05:00'],
  [new Date(Date.UTC(1970, 0, 1, 14, 5)), '14:05', '2:05 PM', '14:05:00'],
  ['Aula 3', 'Aula 3', 'Aula 3', 'Aula 3'],
  ['--:--', '--:--', '--:--', '--:--'],
  ['  ', '--:--', '--:--', '--:--'],
  [undefined, '--:--', '--:--', '--:--'],
  [new Date(Number.NaN), '--:--', '--:--', '--:--'],
])('the time %s', (valor, normal, doce, segundos) => {
  expect(formatearHora(valor)).toBe(normal);
  expect(formatearHora(valor, { hour12: true })).toBe(doce);
  expect(formatearHora(valor, { showSeconds: true })).toBe(segundos);
});

test.each([
  ['2026-10-09', '00:00'],
  ['2026-10-09T20:30:00Z', '14:30'],
  [new Date(2026, 9, 9, 0, 5), '00:05'],
])('the time of the moment %s is the time here', (valor, hora) => {
  expect(formatearHora(valor)).toBe(hora);
});

test.each([
  [1234.5, '$1,234.50'],
  ['1234.5', '$1,234.50'],
  [-20, '-$20.00'],
  [-0.001, '$0.00'],
  ['abc', '$0.00'],
  [null, '$0.00'],
])('%s in pesos', (cantidad, texto) => {
  expect(formatearMoneda(cantidad)).toBe(texto);
});

test.each([
  [new Date(2026, 8, 5, 0, 7, 9), 'EEEE, d de MMMM de yyyy', 'sábado, 5 de septiembre de 2026'],
  [new Date(2026, 8, 5, 0, 7, 9), 'EEE dd-MMM, hh:mm:ss a.m.', 'sáb 05-sep, 12:07:09 a.m.'],
  [new Date(2026, 0, 31, 12, 30), 'd/M/yyyy, hh:mm a.m. (HH:mm)', '31/1/2026, 12:30 p.m. (12:30)'],
])('%s written as %s', (fecha, forma, texto) => {
  expect(formatoDeFecha(forma)(fecha)).toBe(texto);
});

test.each([
  [1234567.891, '1,234,567.89'],
  [-1248, '-1,248'],
  [2.675, '2.68'],
  [999, '999'],
])('the figure %s', (cifra, texto) => {
  expect(escribirCifra(cifra)).toBe(texto);
});

test.each([
  [0, '0 alumnos'],
  [1, '1 alumno'],
  [2, '2 alumnos'],
  [1200, '1,200 alumnos'],
])('%i is counted as “%s”', (cuantos, escrito) => expect(pluralizar(cuantos, 'alumno', 'alumnos')).toBe(escrito));

test.each([
  ['Tu código es 914946. Vence en 10 minutos.', '914946'],
  ['Escuela 318, 13/10/2026: 914-946', '914946'],
  ['914 94', '91494'],
])('the code in “%s” is %s', (escrito, codigo) => expect(leerCodigo(escrito)).toBe(codigo));
