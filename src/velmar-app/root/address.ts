// Keeps the view that is shown in the address, so that it is there again after a reload.
import { useCallback, useEffect, useState } from 'preact/hooks';
import type { MoodMode } from './contract';
import { FIRST_VIEW, findView } from './views';

/** The view's name in the address while the dialog is open that proposes what to do next. */
const MOOD = 'animo';

const wantedView = () => new URLSearchParams(location.search).get('vista')?.toLowerCase() ?? '';

function viewInAddress(): string | undefined {
  const vista = wantedView();
  if (findView(vista)) return vista;
  const isAssistant = new URLSearchParams(location.search).get('quellin') === '1';
  return isAssistant ? findView('quellin')?.vista : undefined;
}

const moodInAddress = (): MoodMode | null => (wantedView() === MOOD ? 'ANIMO' : null);

/** Writes the view into the address, without one more page in the browser's history. */
function writeToAddress(vista: string | null): void {
  const address = new URL(location.href);
  if (address.searchParams.get('vista') === vista) return;
  if (vista) address.searchParams.set('vista', vista);
  else address.searchParams.delete('vista');
  try {
    history.replaceState(history.state, '', address);
  } catch (error) {
    console.warn('[Velmar] La dirección no cambió:', error);
  }
}

export const forgetAddress = () => writeToAddress(null);

export function useView() {
  const [vista, setVista] = useState(() => viewInAddress() ?? FIRST_VIEW);
  const [mood, showMood] = useState(moodInAddress);
  useEffect(() => writeToAddress(mood ? MOOD : vista), [mood, vista]);
  useEffect(() => {
    const follow = () => {
      setVista((before) => viewInAddress() ?? before);
      showMood(moodInAddress());
    };
    addEventListener('popstate', follow);
    return () => removeEventListener('popstate', follow);
  }, []);
  const showView = useCallback((wanted: string) => {
    if (findView(wanted)) setVista(wanted);
    showMood(null);
  }, []);
  return { vista, showView, mood, showMood };
}
