import { expect, test } from 'vitest';
import { escribirHora, horaDeMinutos, leerHoraDeHorario, leerHoraEscrita, minutosDeHorario } from './hora-escolar';

test.each([
  ['07:30', '07:30', 450],
  ['7:05', '07:05', 425],
  ['07:30:00', '07:30', 450],
  ['1970-01-01T07:30:00.000Z', '07:30', 450],
  ['2026-10-13T23:05:00-06:00', '23:05', 1385],
  ['1900-01-01 07:30:00', '07:30', 450],
  ['1900-01-01', '00:00', 0],
  ['4:00 pm', '16:00', 960],
  ['04:50:00 P. M.', '16:50', 1010],
  ['12:10 p.m.', '12:10', 730],
  ['12:10 AM', '00:10', 10],
  ['16:00 pm', '16:00', 960],
  ['', '--:--', 0],
  [null, '--:--', 0],
  ['--:--', '--:--', 0],
  ['sin hora', '--:--', 0],
])('the server writes %s, people read %s', (valor, texto, minutos) => {
  expect(escribirHora(valor)).toBe(texto);
  expect(minutosDeHorario(valor)).toBe(minutos);
});

test('minutes outside of the day are midnight', () => {
  expect([-5, 0, 425, 1439, 1440].map(horaDeMinutos)).toEqual(['00:00', '00:00', '07:05', '23:59', '00:00']);
});

test.each([
  ['0930', '09:30'],
  ['930', '09:30'],
  ['9', '09:00'],
  ['12', '12:00'],
  [' 7.05 ', '07:05'],
  ['23:59', '23:59'],
  ['4 pm', '16:00'],
  ['7:30 a.m.', '07:30'],
  ['5', ''],
  ['25:10', ''],
  ['07:60', ''],
  ['pronto', ''],
  ['', ''],
])('somebody types %j', (escrito, hora) => {
  expect(leerHoraEscrita(escrito)).toBe(hora);
});

test.each([
  ['2', '14:00'],
  ['2:00', '14:00'],
  ['0530', '17:30'],
  ['0:15', '00:15'],
  ['12:30', '12:30'],
  ['6', '06:00'],
  ['8:00', '08:00'],
  ['pronto', ''],
])('a timetable says %j', (escrito, hora) => {
  expect(leerHoraDeHorario(escrito)).toBe(hora);
});
