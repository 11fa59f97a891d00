/** Whether this browser may show notices. Asks at once where nobody has answered yet: for who has pressed for it. */
export async function tienePermiso(): Promise<boolean> {
  if (!('Notification' in window)) return false;
  const { permission } = Notification;
  return (permission === 'default' ? await Notification.requestPermission() : permission) === 'granted';
}
