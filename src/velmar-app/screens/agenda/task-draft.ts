// Keeps what somebody has written of a task until it is saved or dropped, also when the page or the session ends.
import { useCallback, useState } from 'preact/hooks';
import type { TaskRecord } from '../../engine/planning-records';
import { useDraft } from '../comun/drafts';
import type { NewTaskRequest } from './actions';
import { editTaskForm, newTaskForm, type TaskFormState } from './task-form-state';

const differences = (now: TaskFormState, from: Partial<TaskFormState>): Partial<TaskFormState> =>
  Object.fromEntries(Object.entries(now).filter(([field, value]) => from[field as keyof TaskFormState] !== value));

export function useTaskDraft(subject: TaskRecord | NewTaskRequest) {
  const isEdited = 'idTarea' in subject;
  const [opened] = useState(() => (isEdited ? editTaskForm(subject) : newTaskForm(subject)));
  const name = isEdited ? `tarea-${subject.idTarea}` : 'tarea-nueva';
  const { latest: typed, change: changeTyped } = useDraft<Partial<TaskFormState>>(name, {});

  const latest = useCallback((): TaskFormState => ({ ...opened, ...typed() }), [opened, typed]);
  const change = useCallback(
    (next: (form: TaskFormState) => TaskFormState) => changeTyped(() => differences(next(latest()), opened)),
    [opened, latest, changeTyped],
  );
  /** Forgets what is in `saved`; what was written after it stays. */
  const forget = useCallback(
    (saved = latest()) => changeTyped((now) => differences({ ...saved, ...now }, saved)),
    [latest, changeTyped],
  );
  return { opened, latest, change, forget };
}
