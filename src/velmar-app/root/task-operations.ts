import { useMemo } from 'preact/hooks';
import { actualizarTarea, crearTarea, eliminarTarea } from '../data/api/tasks';
import { isDone, type RecommendedTask } from '../engine/planning-records';
import type { Root, TaskOperations } from './contract';
import type { Day } from './day';

interface Surroundings {
  redraw: Day['redraw'];
  refreshRootData: Root['refreshRootData'];
  attempt: Root['attempt'];
  changeActiveTask(change: (task: RecommendedTask) => RecommendedTask | null): void;
}

/** Changes tasks for all screens: each operation shows its result at once, or why the server refused it. */
export function useTaskOperations({
  redraw,
  refreshRootData,
  attempt,
  changeActiveTask,
}: Surroundings): TaskOperations {
  return useMemo(() => {
    const change = async <Result>(task: number | 'new', operation: () => Promise<Result>): Promise<Result | null> => {
      const result = await attempt(`task ${task}`, async () => {
        const changed = await operation();
        await redraw();
        return changed;
      });
      if (result !== null) void refreshRootData();
      return result;
    };
    const updateTask: TaskOperations['updateTask'] = async (idTarea, changes) => {
      const changed = await change(idTarea, () => actualizarTarea(idTarea, changes));
      if (changed) changeActiveTask((task) => (task.idTarea === idTarea ? { ...task, ...changed, ...changes } : task));
      return changed !== null;
    };
    return {
      createTask: (draft) => change('new', () => crearTarea(draft)),
      updateTask,
      toggleTask: (task) => updateTask(task.idTarea, { estado: isDone(task) ? 'PENDIENTE' : 'COMPLETADA' }),
      async deleteTask(idTarea) {
        const isDeleted = (await change(idTarea, () => eliminarTarea(idTarea).then(() => true))) ?? false;
        if (isDeleted) changeActiveTask((task) => (task.idTarea === idTarea ? null : task));
        return isDeleted;
      },
    };
  }, [redraw, refreshRootData, attempt, changeActiveTask]);
}
