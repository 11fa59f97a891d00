/** The app's place: a folder on a school's origin, or the root of a host of its own. */
const SCOPE = /^\/velmar(\/|$)/.test(location.pathname) ? '/velmar/' : '/';
const ADDRESS = `${SCOPE}service-worker.js`;

/** Tells the app's worker from the portals', which may be in charge of the page until the app's own is there. */
export const isOwnWorker = (worker: ServiceWorker | null) =>
  worker !== null && new URL(worker.scriptURL).pathname === ADDRESS;

/** Gives the app's own worker, if it runs; the browser's `ready` may give the portals'. */
export const companionWorker = async (): Promise<ServiceWorkerRegistration | undefined> => {
  const registration = await navigator.serviceWorker?.getRegistration(SCOPE);
  return isOwnWorker(registration?.active ?? null) ? registration : undefined;
};

/** Gives the app's own worker; on a first visit once it has taken over. */
export const companionWorkerWhenReady = async (): Promise<ServiceWorkerRegistration | undefined> => {
  const takenOver = new Promise((resolve) =>
    navigator.serviceWorker.addEventListener('controllerchange', resolve, { once: true }),
  );
  return (await companionWorker()) ?? takenOver.then(companionWorker);
};

export async function tellCompanionWorker(type: 'CLEAR_API_CACHE' | 'CLEAR_AUTH_CACHE'): Promise<void> {
  (await companionWorker())?.active?.postMessage({ type });
}

/** Lets a freshly installed version take over at once. */
function hurryUpdates(registration: ServiceWorkerRegistration): void {
  registration.addEventListener('updatefound', () => {
    const { installing } = registration;
    installing?.addEventListener('statechange', () => {
      const isUpdate = installing.state === 'installed' && isOwnWorker(navigator.serviceWorker.controller);
      if (isUpdate) installing.postMessage({ type: 'SKIP_WAITING' });
    });
  });
}

/** Registers the worker, and tells whether the app now also starts without a network. */
export async function registerCompanionWorker(): Promise<boolean> {
  try {
    hurryUpdates(await navigator.serviceWorker.register(ADDRESS, { scope: SCOPE }));
    return true;
  } catch (error) {
    console.warn('[Velmar] La app no podrá abrirse sin conexión:', error);
    return false;
  }
}
