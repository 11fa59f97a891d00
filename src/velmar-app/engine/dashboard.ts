// How a person's day and whole plan stand, in figures.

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

/** `known`: what the server said last. It may have counted more than the records here show. */
export function dashboardOf(
  { tasks, inbox, sessions }: DashboardSource,
  known: Partial<Dashboard> | null = null,
  now = new Date(),
): Dashboard {
  const today = tasks.filter(({ fechaProgramada }) => fechaProgramada === todayIsoDate(now));
  const open = inbox.filter(isOpenInboxItem).length;
  const atLeast = (count: number, name: keyof Dashboard['kpis']) => Math.max(count, known?.kpis?.[name] ?? 0);
  return {
    kpis: {
      totalTareas: atLeast(tasks.length, 'totalTareas'),
      completadasTotal: atLeast(tasks.filter(isDone).length, 'completadasTotal'),
      totalFijas: atLeast(tasks.filter(isFixed).length, 'totalFijas'),
      totalFlex: atLeast(tasks.filter((task) => !isFixed(task)).length, 'totalFlex'),
      hoyTotal: today.length,
      hoyCompletadas: today.filter(isDone).length,
      minutosEnfoqueTotal: atLeast(minutesOf(tasks), 'minutosEnfoqueTotal'),
      minutosEnfoqueHoy: atLeast(minutesOf(today), 'minutosEnfoqueHoy'),
      buzonActivos: inbox.length ? open : (known?.kpis?.buzonActivos ?? 0),
      buzonResueltos: inbox.length ? inbox.length - open : (known?.kpis?.buzonResueltos ?? 0),
    },
    estadosAnimoRecientes: known?.estadosAnimoRecientes ?? [],
    sesionesRecientes: (sessions.length ? sessions : (known?.sesionesRecientes ?? [])).slice(0, RECENT_SESSIONS),
  };
}
