/*
 * Tests the Pomodoro's state functions together with the record that counts their blocks. Most
 * tests go through `follow`, which holds a clock, a record and a simulated time, and passes each
 * step's result on to the next call. No real time passes: `wait` moves `now` ahead and ends a
 * period that is over. The last two tests call `countBlock` and `readPomodoroRecord` directly.
 */
import { expect, test } from 'vitest';
import { countBlock, type PomodoroRecord, readPomodoroRecord } from './pomodoro-record';
import {
  addFiveMinutes,
  finishPeriod,
  goOn,
  isPeriodOver,
  newPomodoro,
  type Pomodoro,
  type PomodoroStep,
  restart,
  startOrPause,
} from './pomodoro-state';

/**
 * Noon leaves room before the day changes: the longest test ends at 22:05, so its figures aren't
 * cleared halfway.
 */
const NOON = Date.parse('2026-10-13T12:00:00');
const MINUTE = 60_000;
/**
 * No stored text gives the defaults: 25, 5 and 15 minutes, four blocks, no automatic transition
 * and empty figures.
 */
const classic = readPomodoroRecord(null, '2026-10-13');

/** Drives the clock as the studio does: each change at its minute, and every finished block among the figures. */
function follow(settings: Partial<PomodoroRecord> = {}) {
  let clock: Pomodoro = newPomodoro;
  let record = { ...classic, ...settings };
  let now = NOON;
  const steps: PomodoroStep[] = [];
  const take = (step: PomodoroStep) => {
    steps.push(step);
    clock = step.clock;
    // Counts the block at the simulated time, which sets its day and its `horaFin`.
    if (step.finished) record = countBlock(record, step.finished, 'Ensayo', new Date(now));
  };
  return {
    steps,
    look: () => ({ clock, record }),
    press: () => take(startOrPause(clock, record, now)),
    addFive: () => take(addFiveMinutes(clock, now)),
    skip: () => take(goOn(clock, record, now, false)),
    choose: (pomoFase: Pomodoro['pomoFase']) => take(restart(clock, record, now, { pomoFase })),
    // Ends one period at most, however many minutes pass. A test that goes through several periods
    // has to wait for each, or in steps that meet every end.
    wait(minutes: number) {
      now += minutes * MINUTE;
      if (isPeriodOver(clock, record, now)) take(finishPeriod(clock, record, now));
    },
  };
}

test('a cycle runs by itself: four blocks, three short breaks and a long one', () => {
  const day = follow({ autoTransicion: true });
  day.press();
  const periods = [25, 5, 25, 5, 25, 5, 25, 15].map((minutes) => {
    // Read before the wait, so that the text names the period that is about to end and not the one
    // after it.
    const { pomoFase, pomoBloqueActual } = day.look().clock;
    day.wait(minutes);
    return `${pomoFase} ${pomoBloqueActual}`;
  });
  expect(periods.filter((period) => period.startsWith('TRABAJO'))).toEqual([1, 2, 3, 4].map((n) => `TRABAJO ${n}`));
  expect(periods.at(-1)).toBe('DESCANSO_LARGO 4');
  expect(day.look()).toMatchObject({
    clock: { pomoFase: 'TRABAJO', pomoBloqueActual: 1 },
    record: { pomodorosHoy: 4, minutosEnfoqueHoy: 100 },
  });
});

test('a cycle that somebody has forgotten waits for them after eight hours', () => {
  const day = follow({ autoTransicion: true });
  day.press();
  // Steps of five minutes meet every end, as all the lengths are multiples of five. A cycle takes
  // 130 minutes and counts 100. Eight hours hold three cycles, 390 minutes, and then three blocks
  // with their short breaks, 90 more: 300 + 75 = 375. A sixteenth block in the ninth hour would
  // have made 400.
  for (let minute = 0; minute < 9 * 60; minute += 5) day.wait(5);
  expect(day.look()).toMatchObject({ clock: { pomoEsperando: true }, record: { minutosEnfoqueHoy: 375 } });
  day.press();
  // The fourth block, its long break and the first block of a new cycle: 375 + 25 + 25 = 425.
  for (const minutes of [25, 15, 25]) day.wait(minutes);
  expect(day.look().record.minutosEnfoqueHoy).toBe(425);
});

test('a block counts its length, however long the device slept', () => {
  const day = follow();
  day.press();
  day.wait(8 * 60);
  expect(day.look().record).toMatchObject({ pomodorosHoy: 1, minutosEnfoqueHoy: 25 });
  expect(day.steps.at(-1)?.report).toMatchObject({ segundosTotalesInvertidos: 1500 });
});

test('five minutes more after the end add five minutes, to the same block and session', () => {
  const day = follow();
  day.press();
  day.wait(25);
  day.addFive();
  expect(day.steps.at(-1)?.begins).toBe(false);
  day.wait(5);
  // The block's end comes twice. The second time 25 of its 30 minutes are counted already, so five
  // are added, the newest entry is replaced and the number of blocks stays 1.
  expect(day.look().record).toMatchObject({ pomodorosHoy: 1, minutosEnfoqueHoy: 30, historialHoy: [{ minutos: 30 }] });
  expect(day.steps.at(-1)?.report).toMatchObject({
    segundosTotalesInvertidos: 1800,
    numeroExtensiones: 1,
    resultadoAlarma: 'EXTENDIO_TIEMPO',
  });
});

test('a skipped block isn’t counted; the server hears of its minutes', () => {
  const day = follow();
  day.press();
  day.wait(10);
  day.skip();
  expect(day.look()).toMatchObject({ clock: { pomoFase: 'DESCANSO_CORTO' }, record: { pomodorosHoy: 0 } });
  expect(day.steps.at(-1)).toMatchObject({
    report: { segundosTotalesInvertidos: 600, resultadoAlarma: 'FLUJO_CONTINUO' },
    ends: true,
  });
});

test('a short break chosen in the last block leads back to it', () => {
  const day = follow({ bloquesPorCiclo: 2 });
  // Two skips: from block 1 to its break, then to block 2, the last one here. The string merely
  // gives two rounds.
  for (const _ of 'ab') day.skip();
  expect(day.look().clock.pomoBloqueActual).toBe(2);
  day.choose('DESCANSO_CORTO');
  day.press();
  day.wait(5);
  day.press();
  expect(day.look().clock).toMatchObject({ pomoFase: 'TRABAJO', pomoBloqueActual: 2 });
});

test('the figures are today’s: the newest twelve blocks, and none after midnight', () => {
  let record = classic;
  // The blocks end a minute apart because `countBlock` takes an equal length at an equal HH:MM for
  // one block seen by two tabs. The thirteenth pushes "Bloque 1" off the list, yet the sums keep
  // it: 13 × 15 = 195.
  for (let block = 1; block <= 13; block++)
    record = countBlock(record, { minutes: 15, counted: 0 }, `Bloque ${block}`, new Date(NOON + block * MINUTE));
  expect(record).toMatchObject({ pomodorosHoy: 13, minutosEnfoqueHoy: 195 });
  expect(record.historialHoy.map(({ objetivo }) => objetivo)).toEqual(
    Array.from({ length: 12 }, (_, index) => `Bloque ${13 - index}`),
  );
  const tomorrow = new Date(NOON + 24 * 60 * MINUTE);
  expect(countBlock(record, { minutes: 25, counted: 0 }, 'Ensayo', tomorrow)).toMatchObject({
    fechaEstadisticas: '2026-10-14',
    pomodorosHoy: 1,
    minutosEnfoqueHoy: 25,
  });
});

// Zero and "x" give the default, whereas a number out of range goes to the nearest limit: 1 block
// becomes 2, and 500 minutes become 180. Another day's record loses its figures but keeps its
// lengths.
test.each([
  ['{"minutosTrabajo":0,"bloquesPorCiclo":1}', { minutosTrabajo: 25, bloquesPorCiclo: 2 }],
  ['{"minutosTrabajo":500,"minutosDescansoLargo":"x"}', { minutosTrabajo: 180, minutosDescansoLargo: 15 }],
  ['{"minutosTrabajo":50,"fechaEstadisticas":"2026-10-12","pomodorosHoy":3}', { minutosTrabajo: 50, pomodorosHoy: 0 }],
  ['no es JSON', { minutosTrabajo: 25, pomodorosHoy: 0 }],
])('%s reads as %j', (stored, expected) => {
  expect(readPomodoroRecord(stored, '2026-10-13')).toMatchObject(expected);
});
