import { useLayoutEffect, useRef } from 'preact/hooks';

/**
 * Calls `happen` at first and whenever one of the `values` changes, with what the newest drawing knows, and before the
 * person can press what was drawn.
 */
export function useChange(values: readonly unknown[], happen: () => void): void {
  const latest = useRef(happen);
  latest.current = happen;
  // biome-ignore lint/correctness/useExhaustiveDependencies: they are the caller's
  useLayoutEffect(() => void latest.current(), values);
}
