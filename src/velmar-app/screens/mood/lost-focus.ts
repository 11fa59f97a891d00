import { useLayoutEffect, useRef } from 'preact/hooks';

/**
 * Gives the place to go on from with the keyboard. It takes the focus whenever `step` changes and the pressed button is
 * gone with the step before: the Tab key would begin at the dialog's top again.
 */
export function useLostFocus<Place extends HTMLElement>(step?: unknown) {
  const place = useRef<Place>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another step is another place
  useLayoutEffect(() => {
    if (document.activeElement === document.body) place.current?.focus();
  }, [step]);
  return place;
}
