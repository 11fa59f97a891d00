// Counts a person's tasks, focus minutes and thoughts: today's, and all.

import { todayIsoDate } from './clock';
import { sumOf } from './figures';
import {
  type Dashboard,
  type FocusSessionRecord,
  type InboxItem,
  isDone,
  isFixed,
  isOpenInboxItem,
  type TaskRecord,
} from './planning-records';

interface DashboardSource {
  tasks: readonly TaskRecord[];
  inbox: readonly InboxItem[];
  /** Newest first. */
  sessions: readonly FocusSessionRecord[];
}

const RECENT_SESSIONS = 12;

const minutesOf = (tasks: readonly TaskRecord[]) =>
  sumOf(tasks, ({ minutosRealesAcumulados }) => minutosRealesAcumulados);

const totalsOf = (tasks: readonly TaskRecord[]) => ({
  totalTareas: tasks.length,
  completadasTotal: tasks.filter(isDone).length,
  totalFijas: tasks.filter(isFixed).length,
  totalFlex: tasks.filter((task) => !isFixed(task)).length,
  minutosEnfoqueTotal: minutesOf(tasks),
});

/** Corrects the server's totals, which count more tasks than a device knows, by what the person has just changed. */
export function recount(known: Dashboard, before: readonly TaskRecord[], after: readonly TaskRecord[]): Dashboard {
  const here = new Set(before.map(({ idTarea }) => idTarea));
  // A task that the server has told of for the first time is among its totals already.
  const own = after.filter(({ idTarea }) => idTarea < 0 || here.has(idTarea));
  const [then, now] = [totalsOf(before), totalsOf(own)];
  const names = Object.keys(now) as (keyof typeof now)[];
  const totals = names.map((name) => [name, (known.kpis?.[name] ?? 0) + now[name] - then[name]]);
  return { ...known, kpis: { ...known.kpis, ...Object.fromEntries(totals) } };
}

/** Counts the records. `known` is the server's last answer: its totals stand where they are higher. */
export function dashboardOf(
  { tasks, inbox, sessions }: DashboardSource,
  known: Partial<Dashboard> | null = null,
  now = new Date(),
): Dashboard {
  const today = tasks.filter(({ fechaProgramada }) => fechaProgramada === todayIsoDate(now));
  const open = inbox.filter(isOpenInboxItem).length;
  const atLeast = (count: number, name: keyof Dashboard['kpis']) => Math.max(count, known?.kpis?.[name] ?? 0);
  const totals = totalsOf(tasks);
  return {
    kpis: {
      totalTareas: atLeast(totals.totalTareas, 'totalTareas'),
      completadasTotal: atLeast(totals.completadasTotal, 'completadasTotal'),
      totalFijas: atLeast(totals.totalFijas, 'totalFijas'),
      totalFlex: atLeast(totals.totalFlex, 'totalFlex'),
      hoyTotal: today.length,
      hoyCompletadas: today.filter(isDone).length,
      minutosEnfoqueTotal: atLeast(totals.minutosEnfoqueTotal, 'minutosEnfoqueTotal'),
      minutosEnfoqueHoy: atLeast(minutesOf(today), 'minutosEnfoqueHoy'),
      buzonActivos: inbox.length ? open : (known?.kpis?.buzonActivos ?? 0),
      buzonResueltos: inbox.length ? inbox.length - open : (known?.kpis?.buzonResueltos ?? 0),
    },
    estadosAnimoRecientes: known?.estadosAnimoRecientes ?? [],
    sesionesRecientes: (sessions.length ? sessions : (known?.sesionesRecientes ?? [])).slice(0, RECENT_SESSIONS),
  };
}
