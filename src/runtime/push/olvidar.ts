/** Ends the browser's push messages for whoever signs out, and their count on the app's icon. */
export async function olvidarSuscripcion(
  trabajador: Promise<ServiceWorkerRegistration | undefined> = navigator.serviceWorker?.getRegistration(),
): Promise<void> {
  try {
    await (await (await trabajador)?.pushManager?.getSubscription())?.unsubscribe();
    await navigator.clearAppBadge?.();
  } catch (error) {
    console.warn('[AUTH] El navegador sigue suscrito a los avisos:', error);
  }
}
