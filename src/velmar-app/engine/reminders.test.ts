import { expect, test } from 'vitest';
import type { CachedReminders, InboxItem, ReminderItem, TaskRecord } from './planning-records';
import { evaluateReminders, isNew, isTimely } from './reminders';

const at = (time: string, day = 14) => {
  const [hour, minute] = time.split(':').map(Number);
  return new Date(2026, 9, day, hour, minute);
};
const fixedTask = (fields: Partial<TaskRecord> = {}) =>
  ({
    idTarea: 7,
    titulo: 'Junta',
    tipoTarea: 'FIJA',
    horaInicio: '10:00',
    estado: 'PENDIENTE',
    fechaProgramada: '2026-10-14',
    ...fields,
  }) as TaskRecord;
const evaluate = (tasks: TaskRecord[], time: Date, stored: CachedReminders | null = null, inbox: InboxItem[] = []) =>
  evaluateReminders({ tasks, inbox, stored }, time);

test('a fixed task is announced once, a quarter of an hour before, also after its overview', () => {
  const messages: string[] = [];
  let stored: CachedReminders | null = null;
  for (const time of ['09:44', '09:45', '09:50']) {
    const result = evaluate([fixedTask()], at(time), stored);
    messages.push(...result.evaluation.alertasNuevas.map(({ mensaje }) => `${time} ${mensaje}`));
    stored = result.stored;
  }
  expect(messages).toEqual(['09:45 Inicia en 15 min (10:00). Prepara tu espacio de enfoque.']);
  expect(stored?.recordatorios?.map(({ mensaje }) => mensaje)).toEqual([
    'Inicia en 15 min (10:00). Prepara tu espacio de enfoque.',
    'Programado a las 10:00. Todo listo incluso sin conexión.',
  ]);
});

test('a task that was moved to another day is announced there again', () => {
  const { stored } = evaluate([fixedTask()], at('09:50'));
  const moved = evaluate([fixedTask({ fechaProgramada: '2026-10-15' })], at('10:00', 15), stored);
  expect(moved.evaluation.alertasNuevas[0]?.mensaje).toBe('Tu compromiso fijo inicia ahora (10:00).');
});

test.each([
  ['10:49', {}, 2940],
  ['10:50', {}, null],
  ['10:10', { horaFin: '09:00' }, 600],
  ['09:20', { horaInicio: '09:00', horaFin: '10:30' }, 1200],
  ['10:10', { estado: 'COMPLETADA' }, null],
  ['10:10', { fechaProgramada: '2026-10-15' }, null],
] as const)('at %s a fixed task %o has been running for %s seconds', (time, fields, seconds) => {
  const { tareasFijasEnHoraActual } = evaluate([fixedTask(fields)], at(time)).evaluation.resumenHoy;
  expect(tareasFijasEnHoraActual[0]?.segundosTranscurridosDesdeHoraInicio ?? null).toBe(seconds);
});

test.each([
  ['15:59', '16:00'],
  ['16:00', '18:00'],
  ['17:11', '18:00'],
  ['18:01', undefined],
])('at %s the next fixed task is that of %s', (time, start) => {
  const tasks = ['16:00', '18:00'].map((horaInicio, index) => fixedTask({ idTarea: index + 1, horaInicio }));
  expect(evaluate(tasks, at(time)).evaluation.resumenHoy.proximaFija?.horaInicio).toBe(start);
});

test('what an earlier day has left unread is no longer new', () => {
  const reminder = { leido: false, fechaEnvio: at('17:00').toISOString() } as ReminderItem;
  expect([isNew(reminder, at('23:59')), isNew(reminder, at('07:00', 15))]).toEqual([true, false]);
});

test.each([
  ['PREVIO_FIJA', '10:00', {}, true],
  ['PREVIO_FIJA', '10:01', {}, false],
  ['PREVIO_FIJA', '09:59', { estado: 'COMPLETADA' }, false],
  ['AUTO_INICIO_FIJA', '10:49', {}, true],
  ['AUTO_INICIO_FIJA', '10:50', {}, false],
  ['HORARIO_FLEX', '10:44', {}, true],
  ['HORARIO_FLEX', '10:45', {}, false],
] as const)(
  'a notice %s of 09:45 about a task at 10:00 holds at %s %o: %s',
  (tipoRecordatorio, time, fields, holds) => {
    const reminder = { tipoRecordatorio, idTarea: 7, fechaEnvio: at('09:45').toISOString() } as ReminderItem;
    expect(isTimely(reminder, [fixedTask(fields)], at(time))).toBe(holds);
  },
);

test('without tasks the overview speaks of the inbox, unless all was read', () => {
  const thoughts = ['ACTIVO', 'EN_ENFOQUE', 'ACTIVO', 'RESUELTO'].map((estado) => ({ estado }) as InboxItem);
  const { evaluation, stored } = evaluate([], at('09:00'), null, thoughts);
  expect(evaluation.recordatorios).toMatchObject([
    { idRecordatorio: -1, idTarea: null, titulo: 'Tienes 3 pendiente(s) en tu Buzón Nube' },
  ]);
  expect(evaluation.alertasNuevas).toEqual([]);
  expect(stored?.recordatorios).toHaveLength(1);

  const read = { allRead: true, recordatorios: [] };
  expect(evaluate([], at('09:00'), read, thoughts).stored).toBe(read);
});
