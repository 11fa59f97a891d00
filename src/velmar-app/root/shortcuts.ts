import { useLayoutEffect, useRef } from 'preact/hooks';
import { VIEWS } from './views';

interface Shortcuts {
  showView(vista: string): void;
  toggleMood(): void;
  openRoulette(): void;
  toggleSidebar(): void;
}

const isRichText = (target: EventTarget | null) => target instanceof HTMLElement && target.isContentEditable;
const isWriting = (target: EventTarget | null) =>
  isRichText(target) || (target instanceof Element && target.matches('input, textarea, select'));

/** Finds what a key does, by its place on the keyboard: with Alt some keyboards type other characters. */
function actionFor(event: KeyboardEvent, shortcuts: Shortcuts): (() => void) | undefined {
  const { showView, toggleSidebar, toggleMood, openRoulette } = shortcuts;
  const { code, altKey, shiftKey, target } = event;
  const isCommand = event.ctrlKey || event.metaKey;
  if (code === 'KeyB' && isCommand && !altKey && !shiftKey) return isRichText(target) ? undefined : toggleSidebar;
  if (!altKey || isCommand || isWriting(target)) return undefined;
  if (code === 'KeyB') return toggleSidebar;
  if (code === 'KeyA') return toggleMood;
  if (code === 'KeyR') return openRoulette;
  const view = VIEWS.find(({ digit }) => digit && code === `Digit${digit}`);
  return view && (() => showView(view.vista));
}

export function useShortcuts(shortcuts: Shortcuts): void {
  const latest = useRef(shortcuts);
  latest.current = shortcuts;
  useLayoutEffect(() => {
    const press = (event: KeyboardEvent) => {
      const action = event.repeat ? undefined : actionFor(event, latest.current);
      if (!action) return;
      event.preventDefault();
      action();
    };
    addEventListener('keydown', press);
    return () => removeEventListener('keydown', press);
  }, []);
}
