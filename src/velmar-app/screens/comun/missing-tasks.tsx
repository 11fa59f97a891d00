import type { Root } from '../../root/contract';
import { Retry } from './retry';

/** Why tasks may be missing: they are on their way, or didn't come. */
export type Missing = 'loading' | { reason: string; retry(): void };

type Month = Pick<Root, 'monthLoading' | 'monthFailure' | 'refreshRootData'>;

/** Tells whether the shared month lacks tasks, and why. */
export function missingOf({ monthLoading, monthFailure, refreshRootData }: Month): Missing | null {
  if (monthLoading) return 'loading';
  return monthFailure ? { reason: monthFailure, retry: refreshRootData } : null;
}

/** Stands in the place of figures, or of "nothing planned", while this device can't know. */
export const MissingTasks = ({ missing }: { missing: Missing }) =>
  missing === 'loading' ? (
    <div class="tesmor-loading space-y-2 p-4">
      <div class="tesmor-skeleton h-4 w-2/3" />
      <div class="tesmor-skeleton h-4 w-1/2" />
    </div>
  ) : (
    <div class="p-4">
      <Retry reason={missing.reason} onRetry={missing.retry} />
    </div>
  );
