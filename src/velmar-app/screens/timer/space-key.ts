import { useLayoutEffect, useRef } from 'preact/hooks';

const TAKES_SPACE = 'input, textarea, select, button, a, summary, [role="button"], [contenteditable]';

const isFree = ({ repeat, altKey, ctrlKey, metaKey, target }: KeyboardEvent) =>
  !repeat && !altKey && !ctrlKey && !metaKey && !(target instanceof Element && target.closest(TAKES_SPACE));

/** Lets the Space key press the clock's main button, where nothing else takes it. */
export function useSpaceKey(isBound: boolean, press: () => void): void {
  const latest = useRef(press);
  latest.current = press;
  useLayoutEffect(() => {
    if (!isBound) return;
    const listen = (event: KeyboardEvent) => {
      if (event.code !== 'Space' || !isFree(event)) return;
      event.preventDefault();
      latest.current();
    };
    addEventListener('keydown', listen);
    return () => removeEventListener('keydown', listen);
  }, [isBound]);
}
