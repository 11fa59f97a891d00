/*
 * Checks the Flowtime clock as pure steps: each test builds a clock, applies a press or an ending
 * at a chosen minute, and reads the new clock and the report. No real time passes, because the
 * moment is always an argument. Most cases start from one clock begun at nine with a target of 25
 * minutes, or from one that started by itself in a fixed task. The steps return new clocks, so
 * these shared ones can serve many tests.
 */
import { expect, test } from 'vitest';
import type { TaskRecord } from '../../engine/planning-records';
import {
  asOf,
  complete,
  endBlock,
  endBreak,
  endWithTask,
  extend,
  type Flowtime,
  type HandedTask,
  isBlockOver,
  isBreakOver,
  isTargetReached,
  newFlowtime,
  restart,
  startOrPause,
  takeTask,
  withTarget,
} from './flowtime-state';
import type { Step } from './focus-clock';
import { formatTimerClock, secondsOf } from './run';

/**
 * Without a zone the text is read as local time, in which the fixed task's 09:00 to 09:50 must
 * fall as well.
 */
const NINE = Date.parse('2026-10-13T09:00:00');
const after = (minutes: number) => NINE + minutes * 60_000;
const task = { idTarea: 7, titulo: 'Ensayo', minutosEstimados: 25 } as TaskRecord;
/**
 * The null lengths make takeTask derive target and break from the task itself; the tests override
 * single fields of this.
 */
const handed: HandedTask = {
  task,
  isSame: false,
  starts: true,
  minutes: null,
  breakMinutes: null,
  isFixedAutoStart: false,
};

const working: Flowtime = takeTask(newFlowtime, NINE, handed).clock;

test('a paused clock goes on from where it stood, and time away counts', () => {
  // 1.5 minutes leave 90 seconds on the paused clock, and the hours until minute 600 add nothing.
  // Resumed there, three more minutes make 90 + 180.
  const paused = startOrPause(working, after(1.5)).clock;
  expect(secondsOf(paused.run, after(600))).toBe(90);
  const resumed = startOrPause(paused, after(600));
  expect(secondsOf(resumed.clock.run, after(603))).toBe(90 + 180);
  expect(resumed.begins).toBe(true);
});

test('more time counts from now; without a limit nothing rings any more', () => {
  expect(isTargetReached(working, after(24.9))).toBe(false);
  expect(isTargetReached(working, after(25))).toBe(true);
  // The new target builds on the time worked, not on the old target: 26.5 minutes round up to 27,
  // and 27 + 10 = 37. The report keeps the exact 26.5 * 60 = 1590 seconds.
  const longer = extend(working, after(26.5), 10);
  expect(longer.clock.minutosMetaActual).toBe(37);
  expect(isTargetReached(longer.clock, after(26.5))).toBe(false);
  expect(longer.report).toEqual({
    segundosTotalesInvertidos: 1590,
    numeroExtensiones: 1,
    resultadoAlarma: 'EXTENDIO_TIEMPO',
    minutosExtraEstimados: 10,
  });
  // Without minutes the target stays at 37 but is no longer watched, and the report carries the
  // default of 15 extra minutes.
  const free = extend(longer.clock, after(40));
  expect(isTargetReached(free.clock, after(900))).toBe(false);
  expect(free.report).toMatchObject({ resultadoAlarma: 'FLUJO_CONTINUO', minutosExtraEstimados: 15 });
});

// For takeTask, isSame matters only when the clock is not told to start, so both rows close the
// old session at 5 * 60 = 300 seconds.
test.each([
  ['another task', { task: { ...task, idTarea: 8 } }],
  ['the same task, started anew', { isSame: true }],
])('%s closes the session with its minutes and begins its own', (_, change) => {
  const next = takeTask(working, after(5), { ...handed, ...change });
  expect(next).toMatchObject({ report: { segundosTotalesInvertidos: 300, completarTarea: false }, ends: true });
  expect(next.begins).toBe(true);
  expect(secondsOf(next.clock.run, after(5))).toBe(0);
});

test.each<[string, (clock: Flowtime, now: number) => Step<Flowtime>]>([
  ['completing its task', (clock, now) => complete(clock, now, false)],
  ['ticking it off elsewhere', endWithTask],
  ['taking another task', (clock, now) => takeTask(clock, now, handed)],
  ['adding 15 minutes', (clock, now) => extend(clock, now, 15)],
  ['going on without a limit', extend],
])('%s counts what the clock shows: it stops an hour after its alarm, or after the last press on it', (_, end) => {
  // Compares each report with what the clock shows at that moment, so that no way of ending a
  // session can count differently from the display.
  const minutesAt = (clock: Flowtime, minutes: number) => {
    const { segundosTotalesInvertidos = 0 } = end(clock, after(minutes)).report ?? {};
    expect(segundosTotalesInvertidos).toBe(secondsOf(asOf(clock, after(minutes)).run, after(minutes)));
    return segundosTotalesInvertidos / 60;
  };
  expect(minutesAt(working, 5)).toBe(5);
  expect(minutesAt(working, 84)).toBe(84); // an alarm that nobody heard
  // The alarm came at 25 and the clock stops an hour later, at 85, however late the step is taken.
  expect(minutesAt(working, 690)).toBe(85);
  // Resuming is a press too: the clock goes on from 80, so ten minutes later it shows 90, past the
  // old limit of 85.
  const pausedByHand = startOrPause(working, after(80)).clock;
  expect(minutesAt(startOrPause(pausedByHand, after(120)).clock, 130)).toBe(90);
  // The target becomes 80 + 10 = 90, and the limit moves with it to 150.
  expect(minutesAt(extend(working, after(80), 10).clock, 690)).toBe(150);
  // The target of 15 is long past, so the press at 70 sets the limit: 70 + 60 = 130.
  expect(minutesAt(withTarget(working, after(70), 15).clock, 690)).toBe(130);
  // Without an alarm the limit is seven hours plus one, which is 480 minutes.
  const free = extend(working, after(25)).clock;
  expect(minutesAt(free, 479)).toBe(479);
  expect(minutesAt(free, 690)).toBe(480);
});

// Beginning at zero counts less than the other endings, but only if the clock had stopped by
// itself: then the time up to the alarm or the last press counts, not the idle hour after it.
// Pressed at 70 with a target of 15, the clock shows 130 in the end and 70 count. In the last row
// resuming at 85 accepts that hour, so all 95 minutes count.
test.each<[string, Flowtime, minutes: number, counted: number]>([
  ['before its alarm', working, 5, 5],
  ['within an hour of it', working, 84, 84],
  ['hours after it', working, 690, 25],
  ['hours after it, once another target is chosen', withTarget(working, after(690), 45).clock, 691, 25],
  ['hours after more time was added', extend(working, after(80), 10).clock, 690, 90],
  ['hours after a press that came later than the alarm', withTarget(working, after(70), 15).clock, 690, 70],
  ['hours after “Sin límite”', extend(working, after(30)).clock, 690, 30],
  ['once it goes on where it had stopped', startOrPause(working, after(690)).clock, 700, 95],
])('who begins at zero %s has the minutes in which somebody was there', (_, clock, minutes, counted) => {
  const { clock: anew, report } = restart(clock, after(minutes));
  expect(report?.segundosTotalesInvertidos).toBe(counted * 60);
  // The new clock remembers the counted minutes only where they differ from what was shown, since
  // only then does the person need to be told.
  const shown = secondsOf(asOf(clock, after(minutes)).run, after(minutes));
  expect(anew.minutosAtendidos).toBe(shown === counted * 60 ? null : counted);
});

// The clock had stopped at 85. Going on from there at minute 690 and completing at 700 gives 85 +
// 10 = 95; the night between adds nothing.
test.each<[string, (clock: Flowtime, now: number) => Step<Flowtime>]>([
  ['resumes it', startOrPause],
  ['adds 15 minutes', (clock, now) => extend(clock, now, 15)],
])('who finds in the morning where the clock stopped and %s has the minutes of both days', (_, goOn) => {
  const { clock } = goOn(working, after(690));
  expect(complete(clock, after(700), false).report).toMatchObject({ segundosTotalesInvertidos: 95 * 60 });
});

// Choosing a target is a press but does not start a stopped clock, so the display stays at 85
// minutes even under a target of 240.
test('another target moves no clock that has stopped by itself', () => {
  const { clock } = withTarget(working, after(690), 240);
  expect(secondsOf(clock.run, after(700))).toBe(85 * 60);
});

// A suggestion arrives with isSame set and starts unset. A clock in use must come back as the very
// same object, hence toBe; one at zero takes the suggested lengths.
test('what the agenda suggests changes only a clock that stands at zero', () => {
  const change = { ...handed, isSame: true, starts: false, minutes: 50, breakMinutes: 10 };
  expect(takeTask(working, after(5), change).clock).toBe(working);
  expect(takeTask(newFlowtime, NINE, change).clock).toMatchObject({ minutosMetaActual: 50, minutosDescansoActual: 10 });
});

// The break starts at minute 25 and lasts five, so it is over at 30. Restarting within it gives no
// report, as the session was already closed by complete.
test('a completed task leads to a break that ends by itself, and counts for nothing', () => {
  const resting = complete(working, after(25), true);
  expect(resting).toMatchObject({ report: { segundosTotalesInvertidos: 1500, completarTarea: true }, ends: true });
  expect(restart(resting.clock, after(27)).report).toBeUndefined();
  expect(isBreakOver(resting.clock, after(29.9))).toBe(false);
  expect(isBreakOver(resting.clock, after(30))).toBe(true);
  const ready = endBreak(resting.clock).clock;
  expect(secondsOf(ready.run, after(600))).toBe(0);
  expect(startOrPause(ready, after(600)).begins).toBe(true);
});

const atSchool = {
  ...task,
  tipoTarea: 'FIJA',
  fechaProgramada: '2026-10-13',
  horaInicio: '09:00',
  horaFin: '09:50',
} as TaskRecord;
/**
 * Started at 09:02 in a block that ends at 09:50, so at most 48 minutes can count, whenever the
 * page wakes up.
 */
const byItself = takeTask(newFlowtime, after(2), { ...handed, task: atSchool, isFixedAutoStart: true }).clock;

test('what started by itself ends with its block, also where the page slept for hours', () => {
  expect(isBlockOver(byItself, after(49.9))).toBe(false);
  expect(isBlockOver(byItself, after(50))).toBe(true);
  const ended = endBlock(byItself, after(910));
  expect(ended).toMatchObject({
    report: { segundosTotalesInvertidos: 48 * 60, resultadoAlarma: 'PAUSADA', completarTarea: false },
    ends: true,
  });
  expect(isBlockOver(ended.clock, after(911))).toBe(false);
  const next = takeTask(byItself, after(910), { ...handed, task: { ...task, idTarea: 8 } });
  expect(next.report?.segundosTotalesInvertidos).toBe(48 * 60);
});

/**
 * A pause alone keeps the end of the block; what happens on resuming decides whether it still
 * applies.
 */
const pausedInTime = startOrPause(byItself, after(30)).clock;

// A person's decision on how long to run removes the automatic end: starting by hand, adding time,
// or resuming once the block is past. Resuming at 09:35, before 09:50, keeps it.
test.each<[string, Flowtime, boolean]>([
  ['started by a person', takeTask(newFlowtime, after(2), { ...handed, task: atSchool }).clock, false],
  ['given more time', extend(byItself, after(45), 10).clock, false],
  ['resumed after its block', startOrPause(pausedInTime, after(60)).clock, false],
  ['resumed within its block', startOrPause(pausedInTime, after(35)).clock, true],
])('a clock %s ends by itself: %s', (_, clock, ends) => expect(isBlockOver(clock, after(910))).toBe(ends));

test('a task ticked off elsewhere ends its clock with its minutes, but no break', () => {
  expect(endWithTask(working, after(12))).toMatchObject({
    clock: { run: { startedAtEpochMs: null } },
    report: { segundosTotalesInvertidos: 720, completarTarea: false },
    ends: true,
  });
  // The break belongs to a session already reported, so the step hands back the clock alone, with
  // no report and no end.
  const resting = complete(working, after(25), true).clock;
  expect(endWithTask(resting, after(26))).toEqual({ clock: resting });
});

test.each([
  [0, '00:00'],
  [754, '12:34'],
  [3909, '01:05:09'],
])('%i seconds read %s', (seconds, text) => expect(formatTimerClock(seconds)).toBe(text));
