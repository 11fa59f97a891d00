// Presses the clocks as people do, and compares their tasks' minutes with what the clocks showed.
import { render } from 'preact';
import { useState } from 'preact/hooks';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Azar } from '../../../local-server/azar';
import type {
  FocusSessionRecord,
  SessionStartRequest,
  SessionUpdateRequest,
  TaskRecord,
} from '../engine/planning-records';
import { changeSession, creditTask, newSession, newTask } from '../engine/tasks';
import { TimerStudio } from '../screens/timer/studio';
import { useAutoStart } from './auto-start';
import type { Day } from './day';
import { useTimer } from './timer-handoff';

const MINUTE = 60_000;
const CLOCKS = 'tesmor_velmar_active_timers_v1';

/** What the server knows. */
const server = vi.hoisted(() => ({ tasks: [] as TaskRecord[], sessions: [] as FocusSessionRecord[] }));

vi.mock('../data/api/tasks', () => ({
  actualizarTarea: async () => undefined,
  isCountedElsewhere: async () => false,
  iniciarSesion: async (request: SessionStartRequest) => {
    const session = newSession(request, server.sessions.length + 1);
    server.sessions.push(session);
    return session;
  },
  actualizarSesion: async (idSesion: number, update: SessionUpdateRequest) => {
    const before = server.sessions[idSesion - 1] as FocusSessionRecord;
    server.sessions[idSesion - 1] = changeSession(before, update);
    server.tasks = server.tasks.map((task) =>
      task.idTarea === before.idTarea ? creditTask(task, before, update, server.sessions) : task,
    );
  },
}));

let refresh = async () => {};

function Clocks() {
  const [tasks, setTasks] = useState(server.tasks);
  refresh = async () => setTasks(server.tasks);
  const lists = { selectedDayTasks: tasks, monthTasks: tasks, todayTasks: tasks };
  const day = { ...lists, monthLoading: false, monthFailure: null, refreshRootData: refresh } as unknown as Day;
  const { liveTimer, handOff, studio, studioNumber } = useTimer(day, {
    showView: () => undefined,
    tell: () => undefined,
    askPerson: async () => true,
  });
  useAutoStart({ todayTasks: tasks, liveTimer, handOff });
  return <TimerStudio key={studioNumber} visible {...studio} />;
}

const settle = () => vi.advanceTimersByTimeAsync(20);
/** Lets the laptop sleep; it wakes a second before the time is over. */
const sleep = async (minutes: number) => {
  vi.setSystemTime(Date.now() + minutes * MINUTE - 1000);
  await vi.advanceTimersByTimeAsync(1000);
};
/** Lets time pass on an open page, of which each minute's last second is enough. */
const pass = async (minutes: number) => {
  for (let minute = 0; minute < minutes; minute++) await sleep(1);
};

const find = (label: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(label));
async function press(label: string) {
  const button = find(label);
  if (!button) throw new Error(`There is no button "${label}".`);
  button.click();
  await settle();
}

const open = async () => {
  render(null, document.body);
  render(<Clocks />, document.body);
  await settle();
};

const minutes = () => server.tasks.map(({ minutosRealesAcumulados }) => minutosRealesAcumulados);

const taskCalled = (idTarea: number, titulo: string, change: Partial<TaskRecord> = {}) =>
  newTask({ titulo, minutosEstimados: 25, ...change }, { idTarea });

beforeEach(async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T15:00:00') });
  localStorage.clear();
  server.sessions = [];
  server.tasks = [taskCalled(1, 'Ensayo'), taskCalled(2, 'Lectura')];
  await open();
});
afterEach(() => render(null, document.body));

const FLOW = 'Reloj Flowtime';
const POMODORO = 'Reloj Pomodoro individual';
const FOCUS = [FLOW, 'Ensayo'];
const START_POMODORO = [POMODORO, 'Iniciar Pomodoro'];

/** Presses buttons, and lets so many minutes pass between them. */
async function live(...steps: (string | number)[]) {
  for (const step of steps) await (typeof step === 'number' ? pass(step) : press(step));
}

test.each<[string, number, (string | number)[]]>([
  ['a Pomodoro after “Enfocar”', 25, [...FOCUS, ...START_POMODORO, 26]],
  [
    'two with a break between them',
    50,
    [...FOCUS, ...START_POMODORO, 25, 'Tomar descanso', 5, 'Ir al bloque de trabajo', 25],
  ],
  ['a pause by hand after the alarm', 90, [...FOCUS, 80, 'Pausar contador', 30, 'Reanudar flujo', 10]],
  ['a clock that nobody touches', 85, [...FOCUS, 91]],
])('%s counts %i minutes', async (_, expected, steps) => {
  await live(...steps, FLOW, 'Ya terminé la tarea');
  expect(minutes()).toEqual([expected, 0]);
});

test('a Pomodoro ends no forgotten clock: who then begins that one at zero keeps the minutes until its alarm', async () => {
  await live(...FOCUS, 180, ...START_POMODORO, 25, FLOW, 'Reiniciar');
  expect(minutes()).toEqual([50, 0]);
});

test('a tab that sleeps before it hears of a pause in another one finishes no Pomodoro', async () => {
  await live(...START_POMODORO, 10);
  const stored = JSON.parse(localStorage.getItem(CLOCKS) ?? '');
  const paused = { pomoCorriendo: false, pomoStartedAtEpochMs: null, pomoBaseSeconds: 600, changedAtMs: Date.now() };
  localStorage.setItem(CLOCKS, JSON.stringify({ ...stored, ...paused }));
  await sleep(60);
  expect(minutes()).toEqual([0, 0]);
  await open();
  expect(document.body.textContent).toContain('Transcurrido: 10:00');
});

test('a laptop that sleeps during a Pomodoro counts its length, once', async () => {
  await live(...FOCUS, ...START_POMODORO);
  await sleep(8 * 60);
  await live(FLOW, 'Ya terminé la tarea');
  expect(minutes()).toEqual([25, 0]);
});

test('a fixed hour that began by itself counts whole, whatever Pomodoro runs in it', async () => {
  const hour = { tipoTarea: 'FIJA', horaInicio: '15:00', horaFin: '16:00', minutosEstimados: 60 } as const;
  server.tasks = [taskCalled(3, 'Física', hour)];
  await refresh();
  await settle();
  await live(15, ...START_POMODORO, 50);
  expect(minutes()).toEqual([60]);
});

test('a task that the phone ticks off while the laptop sleeps has the minutes until then', async () => {
  await live(...FOCUS, 10);
  const [essay, ...others] = server.tasks as [TaskRecord, ...TaskRecord[]];
  server.tasks = [{ ...essay, estado: 'COMPLETADA', fechaCompletada: new Date().toISOString() }, ...others];
  await sleep(8 * 60);
  expect(minutes()).toEqual([0, 0]);
  await refresh();
  await settle();
  expect(minutes()).toEqual([10, 0]);
});

/** Ticks the essay off in a list, or opens it again. */
async function mark(estado: TaskRecord['estado']) {
  server.tasks = server.tasks.map((task) => (task.idTarea === 1 ? { ...task, estado } : task));
  await refresh();
  await settle();
}

test('a task that is ticked off has a Pomodoro’s minutes until then, and those of later ones that show it', async () => {
  await live(...START_POMODORO, 5);
  await mark('COMPLETADA');
  await mark('PENDIENTE');
  await live(5);
  await mark('COMPLETADA');
  await live(15, 'Tomar descanso', 5);
  expect(minutes()).toEqual([10, 0]);
  await live('Ir al bloque de trabajo', 25);
  expect(document.querySelector('h2')?.textContent).toBe('Ensayo');
  expect(minutes()).toEqual([35, 0]);
});

test.each<[string, number[], (string | number)[]]>([
  ['after it', [25, 0, 20], [25, 'Reanudar Pomodoro', 15]],
  ['after somebody ends it', [25, 0, 10], [10, FLOW, 'Ya terminé la tarea', POMODORO, 'Reanudar Pomodoro', 15]],
  ['during it', [35, 0, 15], [15, 'Reanudar Pomodoro', 15, 'Tomar descanso', 5, 'Ir al bloque', 10]],
])('a Pomodoro that was paused when a class began by itself stays the essay’s %s', async (_, expected, steps) => {
  await live(...START_POMODORO, 10, 'Pausar periodo');
  const hours = { tipoTarea: 'FIJA', horaInicio: '15:10', horaFin: '15:30' } as const;
  server.tasks = [...server.tasks, taskCalled(3, 'Física', hours)];
  await refresh();
  await settle();
  await open();
  server.tasks = server.tasks.map((task) => (task.idTarea === 1 ? { ...task, titulo: 'Ensayo final' } : task));
  await refresh();
  expect(document.querySelector('h2')?.textContent).toBe('Ensayo final');
  await live(...steps);
  expect(document.querySelector('h2')?.textContent).toBe('Ensayo final');
  await live('Reiniciar');
  expect(minutes()).toEqual(expected);
});

test('a class’s clock that went on after its hour, and was forgotten, leaves a later Pomodoro its minutes', async () => {
  const hour = { tipoTarea: 'FIJA', horaInicio: '15:00', horaFin: '15:30' } as const;
  server.tasks = [taskCalled(3, 'Física', hour)];
  await refresh();
  await settle();
  await live(10, 'Pausar contador', 25, 'Reanudar flujo', 120, ...START_POMODORO, 25);
  expect(minutes()).toEqual([25]);
});

test('a Pomodoro that waits in one class is the next one’s when that begins by itself', async () => {
  const physics = { tipoTarea: 'FIJA', horaInicio: '15:00', horaFin: '15:30' } as const;
  const history = { tipoTarea: 'FIJA', horaInicio: '15:30', horaFin: '16:30', minutosEstimados: 60 } as const;
  server.tasks = [taskCalled(3, 'Física', physics), taskCalled(4, 'Historia', history)];
  await refresh();
  await settle();
  await live(...START_POMODORO, 31, 'Tomar descanso', 5, 'Ir al bloque', 25);
  expect(document.querySelector('h2')?.textContent).toBe('Historia');
  await live(30);
  expect(minutes()).toEqual([30, 60]);
});

const linkBox = () => document.querySelector('input[type=checkbox]') as HTMLInputElement;
const secondsIn = (text = '') => text.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);

/** Reads what the clocks show of work, and for which task. */
async function readClocks() {
  await press(FLOW);
  const task = document.querySelector('h2')?.textContent ?? '';
  const flowtime = secondsIn(document.querySelector('[role=timer]')?.textContent ?? '');
  await press(POMODORO);
  const [, elapsed] = /Transcurrido: ([\d:]+)/.exec(document.body.textContent ?? '') ?? [];
  const isCounting = linkBox().checked && find('Saltar a descanso') !== undefined;
  return { task, flowtime, pomodoro: isCounting ? secondsIn(elapsed) : 0 };
}

const PRESSES: [mode: string, labels: string[]][] = [
  [FLOW, ['Ensayo', 'Lectura']],
  [FLOW, ['Pausar contador', 'Reanudar flujo', 'Iniciar contador ahora', '+10 min', 'Sin límite', '15m', 'Reiniciar']],
  [POMODORO, ['Pausar periodo', 'Reanudar Pomodoro', 'Iniciar Pomodoro', '+5 min', 'Saltar', 'Reiniciar']],
  [POMODORO, ['Tomar descanso', 'Iniciar descanso', 'Ir al bloque', 'Iniciar Pomodoro']],
];

test.each([1, 2, 3, 4])(
  'on afternoon %i, both clocks at hand, tasks get the minutes that the clocks showed',
  async (day) => {
    const chance = new Azar(`tarde ${day}`);
    const shown: Record<string, number> = { Ensayo: 0, Lectura: 0 };
    /** Begins a clock at zero. Where less counts than it showed, the person reads so. */
    const restart = async (mode: string) => {
      const { task, flowtime } = await readClocks();
      await live(mode, 'Reiniciar');
      const [, counted] = /Se contaron (\d+) min/.exec(document.body.textContent ?? '') ?? [];
      if (counted) shown[task] = (shown[task] ?? 0) - flowtime + Number(counted) * 60;
    };
    for (let turn = 0; turn < 40; turn++) {
      const [mode, labels] = chance.uno(PRESSES);
      await press(mode);
      const label = chance.uno(labels);
      if (label === 'Reiniciar') await restart(mode);
      else if (find(label)) await press(label);
      if (chance.numero() < 0.2) {
        await press(POMODORO);
        linkBox().click();
      }
      if (chance.numero() < 0.1) await open();

      const before = await readClocks();
      const start = Date.now();
      const length = chance.entero(1, 20);
      await (chance.numero() < 0.1 ? sleep(length * 10) : pass(length));
      const after = await readClocks();
      const seconds = after.flowtime - before.flowtime + Math.max(0, after.pomodoro - before.pomodoro);
      expect(seconds, 'more than went by').toBeLessThanOrEqual((Date.now() - start) / 1000);
      shown[before.task] = (shown[before.task] ?? 0) + seconds;
    }
    await restart(FLOW);
    await restart(POMODORO);
    expect(minutes()).toEqual(Object.values(shown).map((seconds) => Math.round(seconds / 60)));
  },
);
