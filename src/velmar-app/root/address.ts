// The address says which view is shown, and shows it again after a reload.
import { useCallback, useEffect, useState } from 'preact/hooks';
import { FIRST_VIEW, findView } from './views';

function viewInAddress(): string | undefined {
  const query = new URLSearchParams(location.search);
  const vista = query.get('vista')?.toLowerCase() ?? '';
  if (findView(vista)) return vista;
  return query.get('quellin') === '1' ? findView('quellin')?.vista : undefined;
}

/** No page more in the browser's history. */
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

export function useView(): [vista: string, showView: (vista: string) => void] {
  const [vista, setVista] = useState(() => viewInAddress() ?? FIRST_VIEW);
  useEffect(() => writeToAddress(vista), [vista]);
  useEffect(() => {
    const follow = () => setVista((before) => viewInAddress() ?? before);
    addEventListener('popstate', follow);
    return () => removeEventListener('popstate', follow);
  }, []);
  const showView = useCallback((wanted: string) => {
    if (findView(wanted)) setVista(wanted);
  }, []);
  return [vista, showView];
}
