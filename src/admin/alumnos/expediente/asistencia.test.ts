import { expect, test } from 'vitest';
import { contarDias, ultimosMeses } from './asistencia';

const alumno = { id: '7', control: '1001' };
const dia = (estatus: string, retraso = 0, deQuien = { id: '7', control: '1001' }) => ({
  estatus,
  retraso,
  ...deQuien,
});

test('only the student’s own days count, each once', () => {
  const dias = [
    dia('Asistió'),
    dia('ENTRÓ', 5),
    dia('retardo'),
    dia('Faltó'),
    dia('JUSTIFICADO'),
    dia('Faltó', 0, { id: '', control: '1001' }),
    dia('Faltó', 0, { id: '1001', control: '7' }),
    dia('Faltó', 0, { id: '', control: '' }),
  ];
  expect(contarDias(dias, alumno)).toEqual({ asistencias: 1, retrasos: 2, faltas: 2, porcentaje: '66.7%' });
  expect(contarDias([], alumno).porcentaje).toBe('Sin registros');
  expect(contarDias([dia('Faltó', 0, { id: '', control: '' })], { id: '7', control: '' }).porcentaje).toBe(
    'Sin registros',
  );
});

test('three whole months and this one are counted, across New Year', () =>
  expect(ultimosMeses(new Date(2027, 0, 15))).toEqual({ fechaInicio: '2026-10-01', fechaFin: '2027-01-15' }));
