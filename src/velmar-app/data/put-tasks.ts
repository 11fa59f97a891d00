import { recount } from '../engine/dashboard';
import type { TaskRecord } from '../engine/planning-records';
import type { VelmarRecords } from './records';

/** Puts the tasks as the person has just changed them in the place of those before: the totals follow at once. */
export function putTasks(records: VelmarRecords, tasks: readonly TaskRecord[]): void {
  const { cachedTasks: before, cachedDashboard: known } = records;
  if (known) records.cachedDashboard = recount(known, before, tasks);
  records.cachedTasks = tasks;
}
