import { useEffect, useRef } from 'preact/hooks';

/** Runs at first and whenever one of the `values` is another, with what the newest drawing knows. */
export function useChange(values: readonly unknown[], happen: () => void): void {
  const latest = useRef(happen);
  latest.current = happen;
  // biome-ignore lint/correctness/useExhaustiveDependencies: they are the caller's
  useEffect(() => void latest.current(), values);
}
