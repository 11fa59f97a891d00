/*
 * Checks how a dictation turns into students and marks, against one small roster. The first table
 * asks only who is named. The second asks which mark each of them gets, and there `undefined`
 * stands for a dictation that is refused as a whole. Both pass the text as it would be spoken or
 * typed, accents and commas included, so the normalising is tested too.
 */
import { expect, test } from 'vitest';
import { leerAlumnos } from '../../../comun/datos/alumnos';
import { alumnosNombrados, marcasDictadas } from './coincidencias';

/**
 * Ids follow the order from 1, and the tables count on it. Some words are shared: López by 1 and
 * 2, Pérez by 3 and 4, Ximena by 6 and 7.
 */
const alumnos = leerAlumnos(
  [
    'Ana García López',
    'María López Ruiz',
    'JUAN PÉREZ DEL RÍO',
    'Juan Muñoz Pérez',
    'Carlos de la Cruz Soto',
    'Renata Ximena Díaz',
    'Ximena Ortiz del Valle',
    'Presentación Vela Mora',
    '',
  ].map((nombre_completo, i) => ({ id_alumnado: i + 1, nombre_completo })),
);

// One word means everybody who has it, so "Pérez" gives 3 and 4. More words narrow it down: only 7
// has both "Ximena" and "Ortiz".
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

// A comma can decide. "Faltaron Ana y María, Carlos llegó tarde" is read phrase by phrase. Without
// the comma all three names fall to "faltaron", "tarde" is left with nobody, and the whole is
// refused.
test.each([
  ['Ana no vino', 'Ana AUSENTE'],
  ['Ana llegó tarde con permiso', 'Ana RETARDO'],
  ['Ana justificada, con permiso', 'Ana JUSTIFICADO'],
  ['Ana', 'Ana PRESENTE'],
  ['Ana no está', 'Ana AUSENTE'],
  ['Ana presente María falta Carlos retardo', 'Ana PRESENTE, María AUSENTE, Carlos RETARDO'],
  ['faltaron María y Carlos presente Ana', 'Ana PRESENTE, María AUSENTE, Carlos AUSENTE'],
  ['Faltaron Ana y María, Carlos llegó tarde', 'Ana AUSENTE, María AUSENTE, Carlos RETARDO'],
  ['Ana sí vino María no vino', 'Ana PRESENTE, María AUSENTE'],
  ['asistencia del lunes Ana asistencia María falta', 'Ana PRESENTE, María AUSENTE'],
  ['Ana vino tarde María falta justificada', 'Ana RETARDO, María JUSTIFICADO'],
  ['buenas tardes Ana presente Presentación falta', 'Ana PRESENTE, Presentación AUSENTE'],
  ['todos presentes menos Ana y María que faltaron', 'Ana AUSENTE, María AUSENTE'],
  ['faltan Ana y María los demás presentes', 'Ana AUSENTE, María AUSENTE'],
  ['Ana y María faltaron, los demás sí vinieron', 'Ana AUSENTE, María AUSENTE'],
  ['Ana y María faltaron los otros alumnos también están presentes', 'Ana AUSENTE, María AUSENTE'],
  ['Ana y María faltaron, los demás no', 'Ana AUSENTE, María AUSENTE'],
  ['Ana faltó María vino los demás también', 'Ana AUSENTE, María PRESENTE'],
  ['Ana faltó María y Carlos vinieron los demás también', 'Ana AUSENTE, María PRESENTE, Carlos PRESENTE'],
  ['Ana y María faltaron vinieron todos los demás', 'Ana AUSENTE, María AUSENTE'],
  ['Ana y María faltaron, vino el resto', 'Ana AUSENTE, María AUSENTE'],
  ['lista de asistencia, faltaron Ana y María', 'Ana AUSENTE, María AUSENTE'],
  ['lista de asistencia Ana presente María falta', 'Ana PRESENTE, María AUSENTE'],
  ['asistencias: Ana; faltas: María, Carlos', 'Ana PRESENTE, María AUSENTE, Carlos AUSENTE'],
  ['Ana falta, repito, Ana falta, María presente', 'Ana AUSENTE, María PRESENTE'],
  ['Ana no vino, María tampoco vino, Carlos sin asistencia', 'Ana AUSENTE, María AUSENTE, Carlos AUSENTE'],
  ['Ana no ha llegado y María llegó tarde', 'Ana AUSENTE, María RETARDO'],
  ['Ana falta, María falta, no, María presente', undefined],
  ['Ana vino, los demás no han llegado', undefined],
  ['Ana y María vinieron los demás faltaron', undefined],
  ['faltaron todos menos Ana', undefined],
  ['faltaron Ana y María Carlos llegó tarde', undefined],
  ['Ana presente María falta Carlos', undefined],
  ['vinieron todos menos Ana', undefined],
  ['Ana sí, María no', undefined],
  ['Ana presente María no', undefined],
  ['López presente María López falta', undefined],
])('"%s" marks %s', (dictado, esperadas) => {
  const marcas = marcasDictadas(alumnos, dictado);
  // `marcas &&` lets a refusal through as `undefined`. The marks come in the order of the roster,
  // so Ana stands first even where she is dictated last.
  expect(marcas && [...marcas].map(([{ nombre }, estado]) => `${nombre.split(' ')[0]} ${estado}`).join(', ')).toBe(
    esperadas,
  );
});
