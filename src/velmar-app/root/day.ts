// Keeps the days that all screens share: the selected one, its month's tasks, and today's.
import { useCallback, useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { cederElPaso } from '../../runtime/inicio/documento';
import { seguirReloj } from '../../runtime/reloj-pagina';
import { dashboardFromCache, obtenerDashboard } from '../data/api/account';
import { listarTareas, listarTareasLocales, type TaskList } from '../data/api/tasks';
import { isSessionReport } from '../data/outbox';
import { onRecordsChanged } from '../data/records';
import { onDataSynced } from '../data/sync-state';
import { monthOf } from '../engine/agenda-time';
import { todayIsoDate } from '../engine/clock';
import type { Dashboard, TaskRecord } from '../engine/planning-records';
import type { DayData, Month, Root } from './contract';

const isSameMonth = (one: Month, other: Month) => one.anio === other.anio && one.mes === other.mes;

interface Lists {
  month: Month;
  monthList: TaskList;
  todayTasks: readonly TaskRecord[];
  dashboard: Dashboard | null;
}

interface Source {
  listTasks: typeof listarTareas;
  figures(): Promise<Dashboard>;
}

const device: Source = { listTasks: listarTareasLocales, figures: dashboardFromCache };
const server: Source = { listTasks: listarTareas, figures: obtenerDashboard };

async function load(month: Month, { listTasks, figures }: Source): Promise<Lists> {
  const today = todayIsoDate();
  const isTodayShown = isSameMonth(month, monthOf(today));
  const [monthList, todayList, dashboard] = await Promise.all([
    listTasks({ ...month }),
    isTodayShown ? null : listTasks({ fecha: today }),
    figures().catch(dashboardFromCache),
  ]);
  const todayTasks = (todayList ?? monthList).tasks.filter(({ fechaProgramada }) => fechaProgramada === today);
  return { month, monthList, todayTasks, dashboard };
}

const NOTHING: Lists = {
  month: { anio: 0, mes: 0 },
  monthList: { tasks: [], missing: null },
  todayTasks: [],
  dashboard: null,
};

export type Day = DayData &
  Pick<Root, 'selectDate' | 'showMonth' | 'refreshRootData'> & {
    /** Whether what this device keeps has been read. */
    isRead: boolean;
    /** Shows what has just changed on this device, without asking the server. */
    redraw(): Promise<void>;
  };

export function useDay(): Day {
  const [today, setToday] = useState(todayIsoDate);
  const [selectedDate, setSelectedDate] = useState(today);
  const [visibleMonth, setVisibleMonth] = useState(() => monthOf(today));
  const [lists, setLists] = useState(NOTHING);
  const [asking, setAsking] = useState(true);
  const latest = useRef(0);
  const shown = useRef(visibleMonth);
  shown.current = visibleMonth;

  const redraw = useCallback(async () => {
    const turn = latest.current;
    const here = await load(shown.current, device);
    await cederElPaso();
    if (turn === latest.current) setLists(here);
  }, []);

  /** Loads everything anew. Only the newest answer counts: quick people see the month that they stopped at. */
  const refreshRootData = useCallback(async () => {
    const turn = ++latest.current;
    setAsking(true);
    await redraw();
    const answer = await load(shown.current, server);
    if (turn !== latest.current) return;
    setLists(answer);
    setAsking(false);
  }, [redraw]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another day or month is asked for anew
  useEffect(() => void refreshRootData(), [refreshRootData, selectedDate, visibleMonth]);
  useEffect(() => onDataSynced(() => void refreshRootData()), [refreshRootData]);
  // A task that the clock has finished shows so before the server hears of it.
  useEffect(() => onRecordsChanged(({ outbox }) => outbox.some(isSessionReport) && void redraw()), [redraw]);

  const selectDate = useCallback((date: string) => {
    setSelectedDate(date);
    const month = monthOf(date);
    if (month.anio && month.mes) setVisibleMonth((before) => (isSameMonth(before, month) ? before : month));
  }, []);

  useEffect(
    () =>
      seguirReloj(() => {
        const now = todayIsoDate();
        if (now === today) return;
        setToday(now);
        if (selectedDate === today) selectDate(now);
        else void refreshRootData();
      }, refreshRootData),
    [today, selectedDate, selectDate, refreshRootData],
  );

  const { monthList, todayTasks, dashboard } = isSameMonth(lists.month, visibleMonth)
    ? lists
    : { ...lists, monthList: NOTHING.monthList };
  const selectedDayTasks = useMemo(
    () => monthList.tasks.filter(({ fechaProgramada }) => fechaProgramada === selectedDate),
    [monthList, selectedDate],
  );
  const isUnknown = monthList.missing !== null || !isSameMonth(lists.month, visibleMonth);
  return {
    isRead: lists !== NOTHING,
    selectedDate,
    visibleMonth,
    monthTasks: monthList.tasks,
    todayTasks,
    selectedDayTasks,
    dashboard,
    monthLoading: isUnknown && asking,
    monthFailure: asking ? null : monthList.missing,
    selectDate,
    showMonth: useCallback((anio, mes) => setVisibleMonth({ anio, mes }), []),
    refreshRootData,
    redraw,
  };
}
