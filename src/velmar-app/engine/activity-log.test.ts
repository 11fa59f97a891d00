import { expect, test } from 'vitest';
import { type ActivitySource, activityLogMonth, logWith } from './activity-log';
import type { InboxItem, TaskRecord } from './planning-records';

const now = new Date(2026, 9, 14, 10, 30);
const task = (fields: Partial<TaskRecord>) =>
  ({ idTarea: 1, estado: 'PENDIENTE', tipoTarea: 'FLEX', fechaProgramada: '2026-10-14', ...fields }) as TaskRecord;
const log = (source: Partial<ActivitySource>, month = '2026-10') =>
  activityLogMonth({ tasks: [], inbox: [], moods: [], ...source }, month, now);
const done = { estado: 'COMPLETADA' } as const;

test.each([
  ['2024-02', 29, '2024-02'],
  ['2026-02', 28, '2026-02'],
  ['2025-7', 31, '2026-10'],
])('month %s has %s days', (month, days, shown) => {
  const { mes, dias } = log({}, month);
  expect([mes, dias.length]).toEqual([shown, days]);
});

test.each([
  ['90 minutes', [{ minutosRealesAcumulados: 90 }], 50, 'CONSTANTE', 4, 18],
  ['90 minutes, two tasks', [{ ...done, minutosRealesAcumulados: 90 }, done], 86, 'SOBRESALIENTE', 4, 18],
  ['45 minutes, one task', [{ ...done, minutosRealesAcumulados: 45 }], 43, 'LIGERO', 2, 9],
  ['a task without the clock', [done], 18, 'LIGERO', 0, 0],
  ['a short start', [{ minutosRealesAcumulados: 10 }], 6, 'LIGERO', 1, 2],
  ['a great day', [{ minutosRealesAcumulados: 90 }, ...Array(6).fill(done)], 100, 'SOBRESALIENTE', 4, 18],
  ['nothing', [{}], 0, 'SIN_REGISTRO', 0, 0],
])('%s', (_, tasks, score, level, sessions, rest) => {
  expect(log({ tasks: tasks.map(task) }).dias[13]).toMatchObject({
    puntajeProductividad: score,
    nivelActividad: level,
    sesionesCompletadas: sessions,
    minutosDescanso: rest,
  });
});

test('what is planned for days to come hasn’t been missed', () => {
  const tasks = [
    { ...done, fechaProgramada: '2026-10-13' },
    {},
    { fechaProgramada: '2026-10-15' },
    { fechaProgramada: '2026-10-31' },
  ].map(task);
  expect(log({ tasks }).resumenMes).toMatchObject({
    tareasCompletadas: 1,
    tareasProgramadas: 2,
    tasaCumplimientoPorcentaje: 50,
  });
});

test('a check-in that only the device has counts over the server’s month as if the server knew it', () => {
  const tasks = [task({ minutosRealesAcumulados: 45 })];
  const checkIn = (day: string) => ({
    idEstadoAnimo: 7,
    claveAnimo: 'CANSADO' as const,
    nivelEnergia: 2,
    horaSeleccion: '08:00',
    fechaRegistro: `2026-10-${day}T08:00:00`,
  });
  const [here, there] = [[checkIn('14')], [checkIn('13'), checkIn('12')]];
  const fromServer = log({ tasks, moods: there });
  expect(logWith(fromServer, here, now)).toEqual(log({ tasks, moods: [...here, ...there] }));
});

test('a thought moves to the day on which it was closed; a late check-in stays on its own', () => {
  const lateEvening = new Date(2026, 9, 4, 23, 30).toISOString();
  const inbox = [
    { estado: 'RESUELTO', fechaCreacion: '2026-10-03T10:00:00', fechaResolucion: '2026-10-05T10:00:00' },
    { estado: 'ACTIVO', fechaCreacion: '2026-10-03T10:00:00' },
  ] as InboxItem[];
  const { dias, resumenMes } = log({ inbox, moods: [{ fechaRegistro: lateEvening, horaSeleccion: '23:30' }] });
  const shown = dias.slice(2, 5).map((day) => ({
    open: day.pendientesBuzonDetalle.length,
    closed: day.pendientesBuzonResueltos,
    moods: day.registrosAnimo.map(({ claveAnimo, franjaHoraria }) => `${claveAnimo} ${franjaHoraria}`),
    score: day.puntajeProductividad,
  }));
  expect(shown).toEqual([
    { open: 1, closed: 0, moods: [], score: 0 },
    { open: 0, closed: 0, moods: ['CALMA NOCHE'], score: 5 },
    { open: 1, closed: 1, moods: [], score: 10 },
  ]);
  expect(resumenMes).toMatchObject({ diasActivos: 2, tasaCumplimientoPorcentaje: 0, pendientesBuzonResueltos: 1 });
});
