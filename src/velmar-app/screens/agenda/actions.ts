import { createContext } from 'preact';
import { useContext } from 'preact/hooks';
import type { TaskRecord, TaskType } from '../../engine/planning-records';

export interface NewTaskRequest {
  date: string;
  type?: TaskType;
  /** HH:MM */
  start?: string;
  /** Whether the microphone listens at once. */
  dictate?: boolean;
}

/** What all parts of the agenda can do with tasks and days. */
export interface AgendaActions {
  newTask(request: NewTaskRequest): void;
  editTask(task: TaskRecord): void;
  /** Shows what can be done quickly with a task. */
  inspectTask(task: TaskRecord): void;
  toggleTaskDone(task: TaskRecord): Promise<void>;
  startTaskFocus(task: TaskRecord): void;
  /** Gives whether it was done. */
  deleteTask(task: TaskRecord): Promise<boolean>;
  moveTaskToDate(task: TaskRecord, date: string): Promise<void>;
  /** Gives a task a time on the selected day. */
  fixTaskAtTime(task: TaskRecord, time: string): void;
  findTaskById(idTarea: number): TaskRecord | undefined;
  selectDate(date: string): void;
  /** Shows a day hour by hour. */
  showDay(date: string): void;
}

export const AgendaContext = createContext<AgendaActions | null>(null);

export function useAgenda(): AgendaActions {
  const actions = useContext(AgendaContext);
  if (!actions) throw new Error('Outside of the agenda');
  return actions;
}
