/** The app's folder on a school's origin, or the root of a host of its own. */
const SCOPE = /^\/velmar(\/|$)/.test(location.pathname) ? '/velmar/' : '/';
const ADDRESS = `${SCOPE}service-worker.js`;

/** On a school's origin the portals' worker may be in charge of the page until the app's own is there. */
export const isOwnWorker = (worker: ServiceWorker | null) =>
  worker !== null && new URL(worker.scriptURL).pathname === ADDRESS;

/** The app's own; `ready` may give the portals'. */
export const companionWorker = async (): Promise<ServiceWorkerRegistration | undefined> => {
  const registration = await navigator.serviceWorker?.getRegistration(SCOPE);
  return isOwnWorker(registration?.active ?? null) ? registration : undefined;
};

/** The same on a first visit, once it has taken over. */
export const companionWorkerWhenReady = async (): Promise<ServiceWorkerRegistration | undefined> => {
  const takenOver = new Promise((resolve) =>
    navigator.serviceWorker.addEventListener('controllerchange', resolve, { once: true }),
  );
  return (await companionWorker()) ?? takenOver.then(companionWorker);
};

export async function tellCompanionWorker(type: 'CLEAR_API_CACHE' | 'CLEAR_AUTH_CACHE'): Promise<void> {
  (await companionWorker())?.active?.postMessage({ type });
}

/** A freshly installed version takes over at once. */
function hurryUpdates(registration: ServiceWorkerRegistration): void {
  registration.addEventListener('updatefound', () => {
    const { installing } = registration;
    installing?.addEventListener('statechange', () => {
      const isUpdate = installing.state === 'installed' && isOwnWorker(navigator.serviceWorker.controller);
      if (isUpdate) installing.postMessage({ type: 'SKIP_WAITING' });
    });
  });
}

/** Gives whether the app now also starts without a network. */
export async function registerCompanionWorker(): Promise<boolean> {
  try {
    hurryUpdates(await navigator.serviceWorker.register(ADDRESS, { scope: SCOPE }));
    return true;
  } catch (error) {
    console.warn('[Velmar] La app no podrá abrirse sin conexión:', error);
    return false;
  }
}
