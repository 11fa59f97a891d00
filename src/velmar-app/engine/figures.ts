import { redondear } from '../../runtime/formato/redondear';

/** Sums one figure of many records. A missing one, or what is no number, adds nothing. */
export const sumOf = <Item>(items: readonly Item[], figure: (item: Item) => unknown): number =>
  items.reduce((sum, item) => sum + (Number(figure(item)) || 0), 0);

/** Finds the most frequent value; among equals the first. */
export function mostFrequent<Value>(values: readonly Value[]): Value | null {
  const counts = new Map<Value, number>();
  for (const value of values) counts.set(value, (counts.get(value) ?? 0) + 1);
  const most = Math.max(...counts.values());
  return values.find((value) => counts.get(value) === most) ?? null;
}

/** Gives minutes as hours with one decimal. */
export const hoursOf = (minutes: number): number => redondear(minutes / 60);
