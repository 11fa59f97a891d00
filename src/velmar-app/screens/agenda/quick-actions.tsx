/*
 * Shows one task in a panel with shortcuts to move, finish, edit, focus on or delete it. The
 * component keeps no state of its own: it works out day, time range and buttons from the task it
 * is given, and hands the work to the agenda's shared actions. Moving and finishing leave the
 * panel open, where the notice can tell what happened, while focusing, editing and showing the day
 * close it first.
 */
import type { ComponentChildren } from 'preact';
import { shiftIsoDate, taskTimeRange } from '../../engine/agenda-time';
import { todayIsoDate } from '../../engine/clock';
import { isDone, type TaskRecord } from '../../engine/planning-records';
import { Category } from '../comun/category';
import { Icon } from '../comun/icon';
import { Panel } from '../comun/layer';
import { whilePressed } from '../comun/pressed';
import { useAgenda } from './actions';
import { dateOf } from './plan';

interface QuickActionsProps {
  task: TaskRecord;
  /** What has just happened to the task. */
  notice: ComponentChildren;
  /**
   * Also called after a deletion, but only if `deleteTask` resolves to something truthy; otherwise
   * the panel stays open on the task.
   */
  onClose(): void;
}

export function QuickActionsInspector({ task, notice, onClose }: QuickActionsProps) {
  const { moveTaskToDate, startTaskFocus, toggleTaskDone, editTask, deleteTask, showDay } = useAgenda();
  const date = dateOf(task);
  const range = taskTimeRange(task);
  // Closes before acting, so that what the action puts on screen comes after the close and isn't
  // undone by it.
  const thenClose = (act: () => void) => () => {
    onClose();
    act();
  };
  // Worked out anew at each render from the task's present day. Once a task of 3 June has moved to
  // 4 June and comes back in as a prop, "+1 día" leads to 5 June.
  const moves = [
    { label: '-1 día', to: shiftIsoDate(date, -1) },
    { label: 'Mover a hoy', to: todayIsoDate() },
    { label: '+1 día', to: shiftIsoDate(date, 1) },
  ];
  return (
    <Panel title={task.titulo} closeLabel="Cerrar inspector" onClose={onClose}>
      <div class="space-y-5">
        <div class="space-y-1 text-sm">
          <Category of={task.categoria} />
          <p class="num font-semibold">
            {range.tieneHorario ? range.etiquetaCompleta : `Flexible · ${range.etiquetaDuracion}`}
          </p>
          {task.descripcion && <p class="text-ink-2">{task.descripcion}</p>}
        </div>
        {notice}
        <section>
          <h3 class="num mb-2 text-sm">Mover de día rápidamente ({date})</h3>
          <div class="grid grid-cols-3 gap-2">
            {moves.map(({ label, to }) => (
              <button
                key={label}
                type="button"
                class="tesmor-btn px-2"
                onClick={whilePressed(() => moveTaskToDate(task, to))}
              >
                {label}
              </button>
            ))}
          </div>
        </section>
        <div class="grid gap-2">
          {!isDone(task) && (
            <button type="button" class="tesmor-btn is-primary" onClick={thenClose(() => startTaskFocus(task))}>
              <Icon name="play_arrow" />
              Iniciar reloj de enfoque ahora
            </button>
          )}
          <button type="button" class="tesmor-btn" onClick={whilePressed(() => toggleTaskDone(task))}>
            <Icon name={isDone(task) ? 'undo' : 'check'} />
            {isDone(task) ? 'Reabrir tarea' : 'Marcar lista'}
          </button>
          <button type="button" class="tesmor-btn" onClick={thenClose(() => editTask(task))}>
            <Icon name="edit" />
            Editar detalles
          </button>
          <button
            type="button"
            class="tesmor-btn"
            onClick={whilePressed(async () => (await deleteTask(task)) && onClose())}
          >
            <Icon name="delete" />
            Eliminar tarea
          </button>
          <button type="button" class="tesmor-btn is-quiet" onClick={thenClose(() => showDay(date))}>
            Ver día completo por horas →
          </button>
        </div>
      </div>
    </Panel>
  );
}
