import { useCallback, useEffect, useState } from 'preact/hooks';
import { listarTareas, listarTareasLocales } from '../../data/api/tasks';
import { shiftIsoDate } from '../../engine/agenda-time';
import type { TaskRecord } from '../../engine/planning-records';
import type { Missing } from '../comun/missing-tasks';

interface WeekTasks {
  monday: string;
  tasks: readonly TaskRecord[];
  /** Why tasks are missing, if any are; undefined while nobody knows yet. */
  reason?: string | null;
}

/** Gives the tasks of a week that the month's list lacks. They are asked for anew whenever that list is. */
export function useWeekTasks(monday: string | null, monthTasks: readonly TaskRecord[]) {
  const [week, setWeek] = useState<WeekTasks | null>(null);

  const load = useCallback(
    (isWanted: () => boolean = () => true) => {
      if (!monday) return;
      const query = { fechaInicio: monday, fechaFin: shiftIsoDate(monday, 6) };
      const show = (found: WeekTasks) => isWanted() && setWeek(found);
      void listarTareasLocales(query)
        .then(({ tasks }) => show({ monday, tasks }))
        .then(() => listarTareas(query))
        .then(({ tasks, missing }) => show({ monday, tasks, reason: missing }));
    },
    [monday],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new list of the month means that something has changed
  useEffect(() => {
    let isNewest = true;
    load(() => isNewest);
    return () => {
      isNewest = false;
    };
  }, [load, monthTasks]);

  const current = monday !== null && week?.monday === monday ? week : null;
  const missing = (): Missing | null => {
    if (!monday || current?.reason === null) return null;
    return current?.reason ? { reason: current.reason, retry: () => load() } : 'loading';
  };
  return { tasks: current?.tasks ?? [], missing: missing() };
}
