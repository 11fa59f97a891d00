import { expect, test } from 'vitest';
import { readWhen } from './when';

// 2026-10-13 is a Tuesday.
const read = (sentence: string, now: string, shownDay?: string) => {
  const { day, isHourSaid, start, end } = readWhen(sentence, new Date(now), shownDay);
  return isHourSaid ? `${day} ${start}-${end}` : day;
};

test.each([
  ['hoy', '2026-10-13'],
  ['mañana', '2026-10-14'],
  ['pasado mañana', '2026-10-15'],
  ['mañana por la mañana', '2026-10-14'],
  ['manana en la tarde', '2026-10-14'],
  ['esta noche', '2026-10-13'],
  ['el jueves', '2026-10-15'],
  ['el miércoles', '2026-10-14'],
  ['el martes', '2026-10-20'],
  ['el lunes', '2026-10-19'],
  ['para el próximo sabado', '2026-10-17'],
  ['el jueves que viene', '2026-10-15'],
  ['el jueves de la próxima semana', '2026-10-22'],
  ['la semana que viene', '2026-10-19'],
  ['el fin de semana', '2026-10-17'],
  ['mañana miércoles', '2026-10-14'],
  ['hoy martes', '2026-10-13'],
  ['hoy mismo', '2026-10-13'],
  ['el 15', '2026-10-15'],
  ['el 5', '2026-11-05'],
  ['el 31', '2026-10-31'],
  ['el jueves 22', '2026-10-22'],
  ['el 3 de enero', '2027-01-03'],
  ['el viernes 6 de noviembre', '2026-11-06'],
  ['el primero de noviembre', '2026-11-01'],
  ['el 05/12', '2026-12-05'],
  ['el último viernes del mes', '2026-10-30'],
  ['el último lunes de noviembre', '2026-11-30'],
  ['2026-10-30', '2026-10-30'],
  ['a fin de mes', '2026-10-31'],
  ['en 3 días', '2026-10-16'],
  ['en ocho días', '2026-10-20'],
  ['dentro de dos semanas', '2026-10-27'],
])('on a Tuesday "%s" is %s', (said, day) => {
  expect(readWhen(`Pagar la luz ${said}`, new Date('2026-10-13T10:20:00'))).toMatchObject({ day });
  expect(readWhen(`${said}, pagar la luz`, new Date('2026-10-13T10:20:00'))).toMatchObject({ day });
});

test.each([
  ['a las 4', '16:00-17:00'],
  ['a las 4 y media', '16:30-17:30'],
  ['a las cuatro y cuarto', '16:15-17:15'],
  ['a las 10', '10:00-11:00'],
  ['a las 12', '12:00-13:00'],
  ['a la una', '13:00-14:00'],
  ['a las 6', '18:00-19:00'],
  ['a las 6 de la mañana', '06:00-07:00'],
  ['a las 06:00', '06:00-07:00'],
  ['a las 9 de la noche', '21:00-22:00'],
  ['en la noche a las 9', '21:00-22:00'],
  ['a las 8 p.m.', '20:00-21:00'],
  ['7pm', '19:00-20:00'],
  ['16:30', '16:30-17:30'],
  ['a las 18 horas', '18:00-19:00'],
  ['a partir de las 4', '16:00-17:00'],
  ['a las 12 del día', '12:00-13:00'],
  ['a mediodía', '12:00-13:00'],
  ['al medio día', '12:00-13:00'],
  ['cuarto para las 8', '07:45-08:45'],
  ['de 4 a 6', '16:00-18:00'],
  ['de 4 a 6 de la tarde', '16:00-18:00'],
  ['de 4 a 6 pm', '16:00-18:00'],
  ['en la tarde de 4 a 6', '16:00-18:00'],
  ['de las 4 a las 6 y media', '16:00-18:30'],
  ['entre las 4 y las 6', '16:00-18:00'],
  ['de 9 a 11:30', '09:00-11:30'],
  ['9:00 a 11:30', '09:00-11:30'],
  ['9 - 11 am', '09:00-11:00'],
  ['de 10 a 2 de la tarde', '10:00-14:00'],
  ['de 11 a 1', '11:00-13:00'],
  ['de 6 a 2', '06:00-14:00'],
  ['de 10 de la noche a 2 de la mañana', '22:00-02:00'],
  ['de 16:00 a 17:00', '16:00-17:00'],
  ['a las 5 por 45 minutos', '17:00-17:45'],
  ['a las 5 durante hora y media', '17:00-18:30'],
])('tomorrow "%s" is %s', (said, hours) => {
  expect(read(`Dibujar mañana ${said}`, '2026-10-31T18:00:00')).toBe(`2026-11-01 ${hours}`);
  expect(read(`${said} dibujar`, '2026-10-31T18:00:00', '2026-11-07')).toBe(`2026-11-07 ${hours}`);
});

test.each([
  ['2026-10-13T10:20:00', 'a las 4', '2026-10-13 16:00-17:00'],
  ['2026-10-13T10:20:00', 'a las 10', '2026-10-13 10:00-11:00'],
  ['2026-10-13T10:20:00', 'el jueves a las 4', '2026-10-15 16:00-17:00'],
  ['2026-10-15T10:20:00', 'el jueves a las 4', '2026-10-22 16:00-17:00'],
  ['2026-10-13T10:20:00', 'a las 4 de la tarde del viernes', '2026-10-16 16:00-17:00'],
  ['2026-10-13T10:20:00', 'a las 10 de mañana', '2026-10-14 10:00-11:00'],
  ['2026-10-13T10:20:00', 'a las 12 del día 20', '2026-10-20 12:00-13:00'],
  ['2026-10-13T15:00:00', 'a las 8', '2026-10-13 20:00-21:00'],
  ['2026-10-13T15:00:00', 'a las 9 de la mañana', '2026-10-14 09:00-10:00'],
  ['2026-10-13T15:00:00', 'hoy a las 9 de la mañana', '2026-10-13 09:00-10:00'],
  ['2026-10-13T15:00:00', 'a la 1', '2026-10-14 13:00-14:00'],
  ['2026-10-13T20:00:00', 'a las 4', '2026-10-14 16:00-17:00'],
  ['2026-10-13T20:00:00', 'en la mañana', '2026-10-14'],
  ['2026-10-13T11:30:00', 'en la mañana', '2026-10-13'],
  ['2026-10-13T10:03:00', 'en 20 minutos', '2026-10-13 10:23-11:23'],
  ['2026-10-31T23:50:00', 'en media hora', '2026-11-01 00:20-01:20'],
  ['2026-12-31T23:30:00', 'a la 1', '2027-01-01 01:00-02:00'],
  ['2026-10-17T22:00:00', 'a las 12', '2026-10-18 00:00-01:00'],
  ['2026-10-17T22:30:00', 'de 11 a 1', '2026-10-17 23:00-01:00'],
  ['2026-10-17T10:00:00', 'hoy a las 12 de la noche', '2026-10-18 00:00-01:00'],
  ['2026-10-17T23:30:00', 'a las 10', '2026-10-18 10:00-11:00'],
  ['2026-10-18T00:30:00', 'mañana a las 10', '2026-10-19 10:00-11:00'],
  ['2026-10-18T05:10:00', 'a las 6', '2026-10-18 06:00-07:00'],
  ['2026-10-18T18:00:00', 'el lunes a las 7', '2026-10-19 07:00-08:00'],
  ['2026-10-18T18:00:00', 'la semana que viene', '2026-10-19'],
  ['2026-10-17T09:00:00', 'el fin de semana', '2026-10-17'],
  ['2026-10-30T16:00:00', 'el domingo a mediodía', '2026-11-01 12:00-13:00'],
  ['2026-10-31T16:00:00', 'a fin de mes', '2026-10-31'],
  ['2026-12-31T16:00:00', 'pasado mañana de 4 a 6 de la tarde', '2027-01-02 16:00-18:00'],
])('at %s "%s" is %s', (now, said, when) => {
  expect(read(`Dibujar ${said}`, now)).toBe(when);
});

test.each([
  ['Invitar a Ana el 15 a comer', '2026-10-15', 'Invitar a Ana a comer'],
  ['Salir el 3 a las 9', '2026-11-03', 'Salir'],
  ['Salir el 3 a Puebla', '2026-11-03', 'Salir a Puebla'],
  ['Cenar el 5 con Bruno', '2026-11-05', 'Cenar con Bruno'],
  ['Quedarse el 10 en casa', '2026-11-10', 'Quedarse en casa'],
  ['Ir el 5 e invitar a Ana', '2026-11-05', 'Ir e invitar a Ana'],
  ['Ir el 3 a el doctor', '2026-11-03', 'Ir a el doctor'],
  ['Clase con el 3 A mañana a las 9', '2026-10-14', 'Clase con el 3 A'],
  ['Clase con el 3 A a las 11', '2026-10-13', 'Clase con el 3 A'],
  ['Tutoría con el 5 B el jueves a las 12', '2026-10-15', 'Tutoría con el 5 B'],
  ['Junta con el 3 a el 15', '2026-10-15', 'Junta con el 3 a'],
  ['Calificar al 3°B', '2026-10-13', 'Calificar al 3°B'],
  ['Calificar al 3º', '2026-10-13', 'Calificar al 3º'],
  ['Preparar el 2 parcial', '2026-10-13', 'Preparar el 2 parcial'],
  ['Sacar el 10 en mate', '2026-10-13', 'Sacar el 10 en mate'],
  ['Felicitar a Ana por el 9 en historia', '2026-10-13', 'Felicitar a Ana por el 9 en historia'],
  ['Examen el 10 en mate', '2026-11-10', 'Examen en mate'],
])('"%s" is for %s: a number at school is no day', (sentence, day, rest) => {
  expect(readWhen(sentence, new Date('2026-10-13T10:20:00'))).toMatchObject({ day, rest });
});

test.each([
  ['Estudiar para el examen de mañana', '2026-10-13', 'Estudiar para el examen de mañana'],
  ['Preparar la junta del lunes para el viernes', '2026-10-16', 'Preparar la junta del lunes'],
  ['Ir a la junta de las 11 de la mañana', '2026-10-13', 'Ir a la junta'],
  ['Leer de 10 a 20 páginas', '2026-10-13', 'Leer de 10 a 20 páginas'],
  ['Entregar boletas antes de la medianoche', '2026-10-14', 'Entregar boletas'],
])('"%s" is for %s', (sentence, day, rest) => {
  expect(readWhen(sentence, new Date('2026-10-13T10:20:00'))).toMatchObject({ day, rest });
});
