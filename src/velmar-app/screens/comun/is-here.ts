import { useCallback, useEffect, useRef } from 'preact/hooks';

/** Gives what tells a late answer whether the form or panel that asked for it is still on the page. */
export function useIsHere(): () => boolean {
  const isHere = useRef(true);
  useEffect(
    () => () => {
      isHere.current = false;
    },
    [],
  );
  return useCallback(() => isHere.current, []);
}
