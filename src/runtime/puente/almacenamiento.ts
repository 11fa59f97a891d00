/** Asks the browser not to drop what the site keeps on the device when space runs short. */
export async function requestPersistentStorage(): Promise<void> {
  try {
    if (!navigator.storage?.persist || (await navigator.storage.persisted())) return;
    const concedido = await navigator.storage.persist();
    console.log(`[TesmorBridge] Almacenamiento persistente solicitado: ${concedido ? 'Concedido' : 'Denegado'}`);
  } catch (error) {
    console.warn('[TesmorBridge] No fue posible solicitar almacenamiento persistente:', error);
  }
}
