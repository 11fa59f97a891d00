import { recount } from '../engine/dashboard';
import type { TaskRecord } from '../engine/planning-records';
import type { VelmarRecords } from './records';

/** Replaces the tasks by what the person has just made of them: the totals follow at once. */
export function putTasks(records: VelmarRecords, tasks: readonly TaskRecord[]): void {
  const { cachedTasks: before, cachedDashboard: known } = records;
  if (known) records.cachedDashboard = recount(known, before, tasks);
  records.cachedTasks = tasks;
}
