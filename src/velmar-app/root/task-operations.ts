import { useMemo } from 'preact/hooks';
import { actualizarTarea, crearTarea, eliminarTarea } from '../data/api/tasks';
import { isDone, type RecommendedTask } from '../engine/planning-records';
import { reasonOf } from '../screens/comun/reason';
import type { Root, TaskOperations } from './contract';
import type { Day } from './day';

interface Surroundings {
  redraw: Day['redraw'];
  refreshRootData: Root['refreshRootData'];
  tell: Root['tell'];
  changeActiveTask(change: (task: RecommendedTask) => RecommendedTask | null): void;
}

/** Changes tasks for all screens: each operation shows its result at once, or why the server refused it. */
export function useTaskOperations({ redraw, refreshRootData, tell, changeActiveTask }: Surroundings): TaskOperations {
  return useMemo(() => {
    async function attempt<Result>(operation: Promise<Result>): Promise<Result | null> {
      try {
        const result = await operation;
        await redraw();
        void refreshRootData();
        return result;
      } catch (error) {
        tell(reasonOf(error, 'No se pudo guardar el cambio. Inténtalo de nuevo.'));
        return null;
      }
    }
    const updateTask: TaskOperations['updateTask'] = async (idTarea, changes) => {
      const changed = await attempt(actualizarTarea(idTarea, changes));
      if (changed) changeActiveTask((task) => (task.idTarea === idTarea ? { ...task, ...changed, ...changes } : task));
      return changed !== null;
    };
    return {
      createTask: (draft) => attempt(crearTarea(draft)),
      updateTask,
      toggleTask: (task) => updateTask(task.idTarea, { estado: isDone(task) ? 'PENDIENTE' : 'COMPLETADA' }),
      async deleteTask(idTarea) {
        const isDeleted = (await attempt(eliminarTarea(idTarea).then(() => true))) ?? false;
        if (isDeleted) changeActiveTask((task) => (task.idTarea === idTarea ? null : task));
        return isDeleted;
      },
    };
  }, [redraw, refreshRootData, tell, changeActiveTask]);
}
