// Keeps what somebody has written of a task until it is saved or dropped, also when the page or the session ends.
import { useCallback, useRef, useState } from 'preact/hooks';
import type { TaskRecord } from '../../engine/planning-records';
import { useDraft } from '../comun/drafts';
import { useIsHere } from '../comun/is-here';
import type { NewTaskRequest } from './actions';
import { editTaskForm, newTaskForm, type TaskFormState } from './task-form-state';

const differences = (now: TaskFormState, from: Partial<TaskFormState>): Partial<TaskFormState> =>
  Object.fromEntries(Object.entries(now).filter(([field, value]) => from[field as keyof TaskFormState] !== value));

export function useTaskDraft(subject: TaskRecord | NewTaskRequest) {
  const isEdited = 'idTarea' in subject;
  const [opened] = useState(() => (isEdited ? editTaskForm(subject) : newTaskForm(subject)));
  const name = isEdited ? `tarea-${subject.idTarea}` : 'tarea-nueva';
  const { latest: typed, change: changeTyped } = useDraft<Partial<TaskFormState>>(name, {});

  const isHere = useIsHere();
  const isSaving = useRef(false);

  const latest = useCallback((): TaskFormState => ({ ...opened, ...typed() }), [opened, typed]);
  /** Changes the form, but not while it is being saved, nor once it is gone: then late answers come for another one. */
  const change = useCallback(
    (next: (form: TaskFormState) => TaskFormState) => {
      if (isHere() && !isSaving.current) changeTyped(() => differences(next(latest()), opened));
    },
    [opened, latest, changeTyped, isHere],
  );
  /** Forgets what is in `saved`; what was written after it stays. */
  const forget = (saved = latest()) => changeTyped((now) => differences({ ...saved, ...now }, saved));
  /** Has the form kept as it stands. `keep` gives whether that was done: then it is forgotten here. */
  const save = async (keep: (written: TaskFormState) => Promise<boolean>): Promise<boolean> => {
    const written = latest();
    isSaving.current = true;
    const isSaved = await keep(written);
    isSaving.current = false;
    if (isSaved) forget(written);
    return isSaved;
  };
  return { opened, latest, change, forget, save, isHere };
}
