// Keeps the browser's offer to install the app, which comes once, maybe before anybody has signed in.
import { useEffect, useState } from 'preact/hooks';

interface InstallPromptEvent extends Event {
  prompt(): Promise<unknown>;
  readonly userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>;
}

let offer: InstallPromptEvent | null = null;
const listeners = new Set<(isOffered: boolean) => void>();

const isInstalled = () => matchMedia('(display-mode: standalone)').matches || navigator.standalone === true;

function keep(event: InstallPromptEvent | null): void {
  offer = event;
  for (const listener of listeners) listener(offer !== null);
}

export function watchInstallOffer(): void {
  addEventListener('beforeinstallprompt', (event) => {
    event.preventDefault();
    if (!isInstalled()) keep(event as InstallPromptEvent);
  });
  addEventListener('appinstalled', () => keep(null));
}

export function useInstallOffer(): boolean {
  const [isOffered, setOffered] = useState(offer !== null);
  useEffect(() => {
    listeners.add(setOffered);
    return () => void listeners.delete(setOffered);
  }, []);
  return isOffered;
}

/** Asks the browser to install the app. Who says no finds the offer again. */
export async function install(): Promise<void> {
  try {
    await offer?.prompt();
    if ((await offer?.userChoice)?.outcome === 'accepted') keep(null);
  } catch (error) {
    console.warn('[Velmar] El navegador no instaló la app:', error);
  }
}
