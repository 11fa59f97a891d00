/*
 * Draws a round button that shows whether a task is done and hands the task to `onToggle` when
 * pressed. It keeps no state of its own: the look changes once the caller passes a changed task.
 */
import { isDone, type TaskRecord } from '../../engine/planning-records';
import { Icon } from './icon';
import { whilePressed } from './pressed';

interface DoneToggleProps {
  task: TaskRecord;
  toDo?: string;
  toReopen?: string;
  /**
   * A returned promise keeps the button busy until it settles.
   */
  onToggle(task: TaskRecord): unknown;
}

export function DoneToggle({
  task,
  toDo = 'Completar tarea',
  toReopen = 'Marcar como pendiente',
  onToggle,
}: DoneToggleProps) {
  const done = isDone(task);
  const label = done ? toReopen : toDo;
  return (
    <button
      type="button"
      class="relative grid size-8 flex-none place-items-center after:absolute after:-inset-1.5"
      title={label}
      aria-label={`${label}: ${task.titulo}`}
      onClick={whilePressed(() => onToggle(task))}
    >
      <span
        class={`grid size-6 place-items-center rounded-full border-2 ${done ? 'border-ok bg-ok text-on-ok' : 'border-edge hover:border-ok'}`}
      >
        {done && <Icon name="check" />}
      </span>
    </button>
  );
}
