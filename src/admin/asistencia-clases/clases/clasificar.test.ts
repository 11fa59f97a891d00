import { expect, test } from 'vitest';
import { clasificar } from './clasificar';

const CLASE = {
  nombreMateria: 'Física',
  nombreProfesor: 'Ana',
  aula: 'A-1',
  grupo: '',
  codigos: {},
  horario: '07:00 - 07:50',
  horaInicio: '',
  horaFin: '',
  estado: '',
  asistieron: 20,
  enCurso: 0,
  faltas: 5,
  porcentajeAsistencia: undefined,
};

const aLas = (hora: string) => new Date(`2026-10-13T${hora}:00`);

test.each([
  ['05:59', 'Inicia en 1h 1m'],
  ['06:00', 'Inicia en 60 min'],
  ['07:00', 'Resta: 50 min'],
  ['07:44', 'Resta: 6 min'],
  ['07:45', 'Por finalizar (últimos minutos)'],
  ['07:50', 'Por finalizar (últimos minutos)'],
  ['07:51', 'Horario concluido'],
])('at %s a class from 07:00 to 07:50 reads "%s"', (hora, texto) => {
  expect(clasificar(CLASE, aLas(hora)).tiempoInfo.texto).toBe(texto);
  const conFecha = { horario: '', horaInicio: '1970-01-01T7:00:00', horaFin: '7:50' };
  expect(clasificar({ ...CLASE, ...conFecha }, aLas(hora)).tiempoInfo.texto).toBe(texto);
});

test.each([
  ['a state in small letters runs', { estado: ' en curso ' }, '07:10', 'active', 80],
  ['the clock alone starts nothing', {}, '07:10', 'inactive', 80],
  ['the clock ends a class that nobody closed', { estado: 'ACTIVA' }, '07:51', 'completed', 80],
  ['without a readable time the state decides', { estado: 'ACTIVA', horario: 'mañana' }, '07:51', 'active', 80],
  ['few came', { estado: 'ACTIVA', asistieron: 2, faltas: 3 }, '07:10', 'critical', 40],
  ['the server counted better', { estado: 'ACTIVA', asistieron: 2, porcentajeAsistencia: 59.5 }, '07:10', 'active', 60],
  ['no roll yet', { estado: 'ACTIVA', asistieron: 0, faltas: 0 }, '07:10', 'active', 0],
])('%s', (_, datos, hora, situacion, porcentaje) => {
  expect(clasificar({ ...CLASE, ...datos }, aLas(hora))).toMatchObject({ situacion, porcentaje });
});
