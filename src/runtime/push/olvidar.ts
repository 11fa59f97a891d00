/** Nobody else who uses this browser gets the messages of whoever signs out. */
export async function olvidarSuscripcion(
  trabajador: Promise<ServiceWorkerRegistration | undefined> = navigator.serviceWorker?.getRegistration(),
): Promise<void> {
  try {
    await (await (await trabajador)?.pushManager?.getSubscription())?.unsubscribe();
  } catch (error) {
    console.warn('[AUTH] El navegador sigue suscrito a los avisos:', error);
  }
}
