import { expect, test } from 'vitest';
import { leerAlumnos } from '../../../comun/datos/alumnos';
import { alumnosNombrados, estadoDictado } from './coincidencias';

const alumnos = leerAlumnos(
  [
    'Ana García López',
    'María López Ruiz',
    'JUAN PÉREZ DEL RÍO',
    'Juan Muñoz Pérez',
    'Carlos de la Cruz Soto',
    'Renata Ximena Díaz',
    'Ximena Ortiz del Valle',
    '',
  ].map((nombre_completo, i) => ({ id_alumnado: i + 1, nombre_completo })),
);

test.each([
  ['Juan Pérez Río', ['3']],
  ['Pérez', ['3', '4']],
  ['juan munoz, carlos de la cruz', ['4', '5']],
  ['García López Ana', ['1']],
  ['María López Ana García falta', ['1', '2']],
  ['Ximena Ortiz y Renata', ['6', '7']],
  ['Ximena', ['6', '7']],
  ['Buenos días, hasta mañana. Los del fondo, silencio', []],
  ['', []],
])('"%s" names those whom a person would understand', (dictado, esperados) => {
  expect(alumnosNombrados(alumnos, dictado).map(({ id }) => id)).toEqual(esperados);
});

test.each([
  ['Ana presente, Juan FALTÓ', 'AUSENTE'],
  ['Ana no vino', 'AUSENTE'],
  ['Ana llegó tarde con permiso', 'RETARDO'],
  ['Ana justificada, con permiso', 'JUSTIFICADO'],
  ['Ana', 'PRESENTE'],
])('"%s" says %s of all it names', (dictado, estado) => {
  expect(estadoDictado(dictado)).toBe(estado);
});
