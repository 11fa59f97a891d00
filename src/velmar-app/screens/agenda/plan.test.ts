/*
 * Pins down the date rules of the agenda: titles, month arithmetic, the day given to a new task,
 * weeks missing from a loaded month, and the grouping of tasks. The tables run against June 2024
 * as the shown month and vary the view, the selected day and sometimes today. Today is passed in
 * as text, so these results don't hang on the clock.
 */
import { expect, test } from 'vitest';
import type { TaskRecord } from '../../engine/planning-records';
import { dateForNewTask, missingWeek, monthAfter, monthDates, periodTitle, tasksByDate, weekdayOf } from './plan';

const june = { anio: 2024, mes: 6 };

test.each([
  ['MES', '2024-05-20', 'Junio 2024'],
  ['SEMANA', '2024-06-09', '3 Jun al 9 Jun 2024'],
  ['SEMANA', '2024-12-30', '30 Dic 2024 al 5 Ene 2025'],
  ['DIA', '2024-06-09', 'domingo, 9 de junio de 2024'],
] as const)('%s of %s is called "%s"', (view, selected, title) => {
  expect(periodTitle(view, june, selected)).toBe(title);
});

test('months turn with the year, begin under their weekday and know leap years', () => {
  expect(monthAfter({ anio: 2025, mes: 1 }, -1)).toEqual({ anio: 2024, mes: 12 });
  expect(monthAfter({ anio: 2024, mes: 12 }, 1)).toEqual({ anio: 2025, mes: 1 });
  expect(monthDates({ anio: 2024, mes: 2 })).toHaveLength(29);
  // This Sunday must be 6, not 0 as `Date.getDay` has it: the agenda's weeks begin on Monday.
  expect(weekdayOf('2024-09-01')).toBe(6);
  expect(weekdayOf('2024-07-01')).toBe(0);
});

test.each([
  ['MES', '2024-05-20', '2024-06-13', '2024-06-13'],
  ['MES', '2024-05-20', '2024-08-13', '2024-06-01'],
  ['MES', '2024-06-02', '2024-06-13', '2024-06-02'],
  ['DIA', '2024-05-20', '2024-06-13', '2024-05-20'],
] as const)('%s with %s selected, on %s, gives a new task to %s', (view, selected, today, date) => {
  expect(dateForNewTask(view, june, selected, today)).toBe(date);
});

// A null means that the month's list covers what is shown. The week of 1 June begins on 27 May,
// outside June, so its Monday is returned.
test.each([
  ['SEMANA', '2024-06-12', null],
  ['SEMANA', '2024-06-30', null],
  ['SEMANA', '2024-06-01', '2024-05-27'],
  ['MES', '2024-06-01', null],
  ['MES', '2024-05-20', '2024-05-20'],
] as const)('%s with %s selected lacks the week of %s', (view, selected, monday) => {
  expect(missingWeek(view, june, selected)).toBe(monday);
});

const task = (idTarea: number, titulo: string, rest: Partial<TaskRecord>) =>
  ({ idTarea, titulo, tipoTarea: 'FLEX', horaInicio: null, fechaProgramada: '2024-06-03', ...rest }) as TaskRecord;

test("a day's tasks stand once, fixed ones first, under the day that the server wrote with a time", () => {
  // Task 1 stands in both lists, so its later copy "nueva" must replace "vieja".
  const month = [
    task(1, 'vieja', {}),
    task(2, 'tarde', { tipoTarea: 'FIJA', horaInicio: '16:00' }),
    task(3, 'temprano', { tipoTarea: 'FIJA', horaInicio: '08:00', fechaProgramada: '2024-06-03T00:00:00' }),
  ];
  const days = tasksByDate(month, [task(1, 'nueva', {})]);
  expect(days.get('2024-06-03')?.map(({ titulo }) => titulo)).toEqual(['temprano', 'tarde', 'nueva']);
});
