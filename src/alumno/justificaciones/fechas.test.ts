import { expect, test } from 'vitest';
import { type Faltas, opcionesDe } from './fechas';

const FALTA = { fecha: '2026-10-12T00:00:00', dia: 'lunes 12', materia: 'Física' };

test.each<[string, Faltas, first: string, values: string[]]>([
  ['nothing is known yet', {}, 'Cargando fechas de falta...', ['', 'MANUAL']],
  ['there are some', { lista: [FALTA] }, 'Selecciona una inasistencia detectada', ['', FALTA.fecha, 'MANUAL']],
  ['there are none', { lista: [] }, '➕ Especificar fecha manualmente (sin inasistencias detectadas)', ['MANUAL']],
  ['the school is silent', { sinRespuesta: true }, '➕ Especificar otra fecha manualmente...', ['MANUAL']],
  [
    'the device remembers some',
    { lista: [FALTA], sinRespuesta: true },
    'Selecciona una fecha (modo offline)',
    ['', FALTA.fecha, 'MANUAL'],
  ],
])('days to choose from when %s', (_, faltas, invita, valores) => {
  const opciones = opcionesDe(faltas);
  expect(opciones[0]?.[1]).toBe(invita);
  expect(opciones.map(([valor]) => valor)).toEqual(valores);
});
