/*
 * Checks which hours plantelPrevisto gives for a pupil on a date: the entered ones, those made
 * from lessons, or none. Each test opens its own server, changes data through the API or in the
 * store itself, and reads dates before and after that change. Lessons edited in the store need a
 * call to alCambiarLecciones before the next reading.
 */
import { expect, test } from 'vitest';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba, quitarJornadas } from '../../servidor-de-prueba';

test('a class without hours at the gate has the day of its lessons, also once it gets hours', async () => {
  const { como } = await abrirPrueba(); // a Tuesday at 10:20
  const { tienda, cuenta } = como('alumno', 'alumno');
  const alumno = cuenta.persona as Alumno;
  quitarJornadas(tienda);
  const lunes = '2026-10-12';
  const entradas = () =>
    [lunes, '2026-10-13', '2026-10-14', '2026-10-15', '2026-10-17'].map(
      (fecha) => tienda.plantelPrevisto(alumno, fecha)?.Hra_Entrada,
    );
  expect(entradas()).toEqual(['08:40', '08:40', '08:40', '08:40', '08:40']);
  const { Id_Grado, Id_Grupo, Id_Turno } = alumno;
  const horas = { Id_Grado, Id_Grupo, Id_Turno, Hra_Entrada: '07:00', Hra_Salida: '14:00' };
  await como('control', 'personal').pedir('POST', '/api/horarios', { ...horas, Dias: ['Martes', 'Miércoles'] });
  // Tuesday keeps 08:40 because the new hours hold from 10:20 that day, after their own 07:00
  // entry; Wednesday is the first day that they rule.
  expect(entradas()).toEqual(['08:40', '08:40', '07:00', '08:40', undefined]); // from Monday to Thursday, and on Saturday

  const [primera = expect.fail()] = tienda.semanaDe(alumno);
  // With the morning ending at 14:30, the gap to 16:30 is exactly 120 minutes, which is not under
  // OTRO_COMIENZO. The moved lesson thus starts a run of its own, and the longer one, from 09:30,
  // wins.
  Object.assign(primera, { Hora_Inicio: '16:30', Hora_Fin: '17:20' }); // sports in the afternoon
  tienda.alCambiarLecciones();
  expect(tienda.plantelPrevisto(alumno, lunes)).toMatchObject({ Hra_Entrada: '09:30', Hra_Salida: '14:30' });
});

test('a workshop on Saturday makes nobody absent, but a day of lessons does', async () => {
  const { como } = await abrirPrueba();
  const { tienda, cuenta } = como('alumno', 'alumno');
  const alumno = cuenta.persona as Alumno;
  quitarJornadas(tienda);
  const sabado = '2026-10-17';
  const delSabado = tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Sábado');
  expect(tienda.plantelPrevisto(alumno, sabado)).toMatchObject({ Hra_Entrada: '08:40' });
  // Leaves a single lesson on Saturday, which is the workshop of this test.
  for (const una of delSabado.slice(1)) tienda.horariosClase.delete(una.Id_Horario_Clase);
  tienda.alCambiarLecciones();
  expect(tienda.plantelPrevisto(alumno, sabado)).toBeUndefined();
  expect(tienda.descansa(alumno, sabado)).toBe(false); // whoever comes finds it on his timetable
});

test('a group that goes up has had school that day, though its new class has no timetable yet', async () => {
  const { como } = await abrirPrueba();
  const { tienda, cuenta } = como('alumno', 'alumno');
  const entradas = () =>
    ['2026-10-13', '2026-10-14'].map((fecha) => tienda.plantelPrevisto(cuenta.persona as Alumno, fecha)?.Hra_Entrada);
  const [deHoy] = entradas();
  expect(deHoy).toBeDefined();
  const lote = { idGradoOrigen: '3', idGrupoOrigen: 'A', idGradoDestino: '4', idGrupoDestino: 'A' };
  await como('control', 'personal').pedir('POST', '/api/alumnos/lote/promover', lote);
  // Today's entry stays as it was before the move; from tomorrow the pupil goes by 4 A, which has
  // no lessons to make a day of.
  expect(entradas()).toEqual([deHoy, undefined]);
});
