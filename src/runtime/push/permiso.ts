/** Whether this browser may show notices. Asks the person where nobody has yet. */
export async function tienePermiso(): Promise<boolean> {
  if (!('Notification' in window)) return false;
  const { permission } = Notification;
  return (permission === 'default' ? await Notification.requestPermission() : permission) === 'granted';
}
