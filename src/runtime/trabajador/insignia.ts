/** Shows the person's unread count on the installed app's icon. */
export async function actualizarInsignia(): Promise<void> {
  if (!('setAppBadge' in navigator)) return;
  try {
    const respuesta = await fetch('/api/notifications/unread-count');
    const { success, unreadCount } = await respuesta.json();
    if (!respuesta.ok || success !== true) return;
    await (unreadCount > 0 ? navigator.setAppBadge(unreadCount) : navigator.clearAppBadge());
  } catch (error) {
    console.warn('[Service Worker] No se pudo actualizar la insignia:', error);
  }
}
