/** Nobody else who uses this browser gets the messages of whoever signs out. */
export async function olvidarSuscripcion(): Promise<void> {
  try {
    const registro = await navigator.serviceWorker?.getRegistration();
    await (await registro?.pushManager?.getSubscription())?.unsubscribe();
  } catch (error) {
    console.warn('[AUTH] El navegador sigue suscrito a los avisos:', error);
  }
}
