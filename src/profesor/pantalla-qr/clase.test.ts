import { expect, test } from 'vitest';
import type { Registro } from '../../runtime/registro';
import { leerClase } from '../comun/datos/clases';
import { claseActiva, claseDeAhora, claseDelDia } from './clase';

const FISICA = { id_horario_clase: 7, nombre_materia: 'Física', nombre_grupo: 'B', grado: 2 };

test.each([
  [{ ...FISICA, hora_inicio: '10:20', hora_fin: '11:10' }, 'Física — Grupo B (2°) [10:20 - 11:10]'],
  [FISICA, 'Física — Grupo B (2°)'],
  [
    { Id_Horario_Clase: '7', Nombre_Materia: 'Física', Nombre_Grupo: 'B', Grado: '2', Hora_Inicio: '10:20' },
    'Física — Grupo B (2°) [10:20]',
  ],
])('a class of the day is listed alike, whoever stored it', (cruda: Registro, etiqueta) => {
  expect(claseDelDia(leerClase(cruda))).toMatchObject({ id: '7', etiqueta, activa: false });
});

test('an open class keeps its own name, or gets one', () => {
  expect(claseActiva({ idHorarioClase: 7, label: 'Física 2B', Nombre_Profesor: 'Ana' })).toMatchObject({
    etiqueta: 'Física 2B',
    profesor: 'Ana',
  });
  expect(claseActiva({ idHorarioClase: 7, Materia: 'Física', Grupo: 'B' }).etiqueta).toBe('Física - Grupo B');
});

test.each([
  ['07:00', {}, '09:30'],
  ['10:19', {}, '09:30'],
  ['10:20', {}, '10:20'],
  ['10:15', { '09:30': { estado_lista: 'COMPLETADA' } }, '10:20'],
  ['10:15', { '10:20': { clase_activa: true } }, '10:20'],
  ['11:30', {}, '12:00'],
  ['15:00', { '12:00': { estado_lista: 'COMPLETADA' } }, '12:00'],
])('at %s, with %j, the class of %s is offered', (hora, sucedido: Record<string, object>, esperada) => {
  const horario = { '12:00': '12:50', '09:30': '10:20', '10:20': '11:10' };
  const clases = Object.entries(horario).map(([inicio, hora_fin]) =>
    claseDelDia(leerClase({ id: inicio, hora_inicio: inicio, hora_fin, ...sucedido[inicio] })),
  );
  expect(claseDeAhora(clases, new Date(`2026-10-13T${hora}:00`))?.id).toBe(esperada);
});
