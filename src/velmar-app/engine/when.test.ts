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
  ['esta noche', '2026-10-13'],
  ['el jueves', '2026-10-15'],
  ['el miércoles', '2026-10-14'],
  ['el martes', '2026-10-20'],
  ['para el próximo sabado', '2026-10-17'],
  ['el 3 de enero', '2027-01-03'],
  ['el viernes 6 de noviembre', '2026-11-06'],
  ['el 5 de nov', '2026-11-05'],
  ['el 10 de sept.', '2027-09-10'],
  ['el día 6 de noviembre', '2026-11-06'],
  ['el viernes 16', '2026-10-16'],
  ['el martes 13', '2026-10-13'],
  ['el viernes 13', '2026-11-13'],
  ['el día 22', '2026-10-22'],
  ['para el día 5', '2026-11-05'],
])('on a Tuesday "%s" is %s', (said, day) => {
  expect(readWhen(`Pagar la luz ${said}`, new Date('2026-10-13T10:20:00'))).toMatchObject({ day });
  expect(readWhen(`${said}, pagar la luz`, new Date('2026-10-13T10:20:00'))).toMatchObject({ day });
});

test.each([
  ['a las 4 y media', '16:30-17:30'],
  ['a las 12', '12:00-13:00'],
  ['a las 6', '18:00-19:00'],
  ['a las 6 de la mañana', '06:00-07:00'],
  ['a las 06:00', '06:00-07:00'],
  ['a las 9 de la noche', '21:00-22:00'],
  ['a las 8 p.m.', '20:00-21:00'],
  ['a las 12 del día', '12:00-13:00'],
  ['de 4 a 6', '16:00-18:00'],
  ['de 4 a 6 de la tarde', '16:00-18:00'],
  ['de las 4 a las 6 y media', '16:00-18:30'],
  ['de 9 a 11:30', '09:00-11:30'],
  ['de 10 a 2 de la tarde', '10:00-14:00'],
  ['de 11 a 1', '11:00-13:00'],
  ['de 10 de la noche a 2 de la mañana', '22:00-02:00'],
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
  ['2026-10-13T15:00:00', 'a las 8', '2026-10-13 20:00-21:00'],
  ['2026-10-13T16:20:00', 'el viernes 16 a las 9', '2026-10-16 09:00-10:00'],
  ['2026-10-13T16:20:00', 'de 11 a 1', '2026-10-14 11:00-13:00'],
  ['2026-10-13T16:20:00', 'hoy a las 11', '2026-10-13 23:00-00:00'],
  ['2026-10-13T10:20:00', 'hora 5 pm', '2026-10-13 17:00-18:00'],
  ['2026-10-13T10:20:00', 'el jueves 5 p.m.', '2026-10-15 17:00-18:00'],
  ['2026-10-13T10:20:00', 'el 22 a las 9', '2026-10-22 09:00-10:00'],
  ['2026-10-12T10:20:00', 'el viernes a las 9 y el jueves repasar', '2026-10-16 09:00-10:00'],
  ['2026-10-12T10:20:00', 'jueves 10:30 y viernes 11:30', '2026-10-15 10:30-11:30'],
  ['2026-10-12T10:20:00', 'martes 5 pm y jueves 6 pm', '2026-10-13 17:00-18:00'],
  ['2026-10-13T10:20:00', 'el viernes 5pm', '2026-10-16 17:00-18:00'],
  ['2026-10-13T19:00:00', 'a las 10', '2026-10-13 22:00-23:00'],
  ['2026-10-13T10:20:00', 'el jueves 22 10:30', '2026-10-22 10:30-11:30'],
  ['2026-10-12T10:20:00', 'el lunes', '2026-10-19'],
  ['2026-10-12T10:20:00', 'el lunes 12 a las 4', '2026-10-12 16:00-17:00'],
  ['2026-10-13T10:20:00', 'el jueves 2 horas', '2026-10-15'],
  ['2026-10-13T15:00:00', 'a las 9 de la mañana', '2026-10-14 09:00-10:00'],
  ['2026-10-13T15:00:00', 'hoy a las 9 de la mañana', '2026-10-13 09:00-10:00'],
  ['2026-10-13T07:30:00', 'esta noche a las 9', '2026-10-13 21:00-22:00'],
  ['2026-10-13T15:00:00', 'esta noche a las 12', '2026-10-14 00:00-01:00'],
  ['2026-10-13T15:00:00', 'esta noche a la 1', '2026-10-14 01:00-02:00'],
  ['2026-10-13T15:00:00', 'cada mañana a las 4', '2026-10-14 04:00-05:00'],
  ['2026-10-13T07:30:00', 'esta noche, de preferencia a las 9', '2026-10-13 21:00-22:00'],
  ['2026-10-13T07:30:00', 'a las 9 y en la noche leer', '2026-10-13 09:00-10:00'],
  ['2026-10-13T10:20:00', 'en la noche, salgo a la 1', '2026-10-13 13:00-14:00'],
  ['2026-10-13T10:20:00', 'en la mañana, la fiesta es a las 4', '2026-10-13 16:00-17:00'],
  ['2026-10-13T15:00:00', 'cada mañana a las 6', '2026-10-14 06:00-07:00'],
  ['2026-10-13T15:00:00', 'a la 1', '2026-10-14 13:00-14:00'],
  ['2026-10-13T20:00:00', 'a las 4', '2026-10-14 16:00-17:00'],
  ['2026-10-17T18:00:00', 'de 11 a 1 de la madrugada', '2026-10-17 23:00-01:00'],
  ['2026-10-17T22:30:00', 'de 11 a 1', '2026-10-17 23:00-01:00'],
  ['2026-10-17T10:00:00', 'hoy a las 12 de la noche', '2026-10-18 00:00-01:00'],
  ['2026-10-17T23:30:00', 'a las 10', '2026-10-18 10:00-11:00'],
  ['2026-10-18T00:30:00', 'mañana a las 10', '2026-10-19 10:00-11:00'],
  ['2026-10-18T18:00:00', 'el lunes a las 7', '2026-10-19 07:00-08:00'],
  ['2026-12-31T16:00:00', 'pasado mañana de 4 a 6 de la tarde', '2027-01-02 16:00-18:00'],
])('at %s "%s" is %s', (now, said, when) => {
  expect(read(`Dibujar ${said}`, now)).toBe(when);
});

test.each([
  ['Clase con el 3 A mañana a las 9', '2026-10-14', 'Clase con el 3 A'],
  ['Dentista, el viernes a las 18:00 horas', '2026-10-16', 'Dentista,'],
  ['Estudiar para el examen de mañana', '2026-10-13', 'Estudiar para el examen de mañana'],
  ['Preparar la junta del lunes para el viernes', '2026-10-16', 'Preparar la junta del lunes'],
  ['Leer de 10 a 20 páginas', '2026-10-13', 'Leer de 10 a 20 páginas'],
  ['Entregar el ensayo el jueves 22', '2026-10-22', 'Entregar el ensayo'],
  ['Entregar el ensayo la próxima semana', '', 'Entregar el ensayo la próxima semana'],
  ['Dentista el jueves de la próxima semana a las 4', '', 'Dentista el jueves de la próxima semana'],
  ['Preparar la junta de la próxima semana', '2026-10-13', 'Preparar la junta de la próxima semana'],
  ['Cine el viernes 17', '', 'Cine'],
  ['Pagar en 3 días', '', 'Pagar en 3 días'],
  ['Entregar el viernes 3 tareas', '', 'Entregar el viernes 3 tareas'],
  ['Entregar la maqueta en una semana', '', 'Entregar la maqueta en una semana'],
  ['Clase de inglés los martes a las 5', '2026-10-20', 'Clase de inglés los martes'],
  ['Ir al mercado los sábados', '2026-10-17', 'Ir al mercado los sábados'],
  ['Voleibol cada miércoles y viernes', '2026-10-14', 'Voleibol cada miércoles y viernes'],
  ['Gimnasio lunes y miércoles', '2026-10-14', 'Gimnasio lunes y miércoles'],
  ['Gimnasio lunes a las 5 y miércoles', '2026-10-14', 'Gimnasio lunes y miércoles'],
  ['Correr 30 min martes, jueves y sábado', '2026-10-15', 'Correr martes, jueves y sábado'],
  ['Inglés los martes y jueves', '2026-10-15', 'Inglés los martes y jueves'],
  ['Exposición el 5 de nov. de historia', '2026-11-05', 'Exposición de historia'],
  ['Entregar la tarea del jueves el viernes', '2026-10-16', 'Entregar la tarea del jueves'],
  ['Piano de lunes a viernes', '2026-10-16', 'Piano de lunes a viernes'],
  ['30 minutos de ejercicio', '2026-10-13', 'ejercicio'],
  ['Caminar 20 minutos de la casa a la escuela', '2026-10-13', 'Caminar de la casa a la escuela'],
  ['Correr 30 minutos de nuevo', '2026-10-13', 'Correr de nuevo'],
  ['Correr cada mañana a las 8', '2026-10-14', 'Correr cada mañana'],
  ['Planear la clase de los jueves para mañana', '2026-10-14', 'Planear la clase de los jueves'],
  ['Rutina del día 5', '2026-10-13', 'Rutina del día 5'],
  ['Llamar a Ana en 20 minutos', '2026-10-13', 'Llamar a Ana en 20 minutos'],
  ['Salir cuarto para las 8', '2026-10-13', 'Salir cuarto para las 8'],
])('"%s" is for %s, and nothing of "%s" is lost', (sentence, day, rest) => {
  expect(readWhen(sentence, new Date('2026-10-13T10:20:00'))).toMatchObject({ day, rest });
});
