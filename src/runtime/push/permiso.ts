/** Chrome and its kin ask people at any time, Firefox and Safari only who has just pressed something. */
const preguntaSinMas = () => 'userAgentData' in navigator || navigator.userActivation.isActive;

const unaPulsacion = () => new Promise((listo) => addEventListener('click', listo, { capture: true, once: true }));

/** Whether this browser may show notices. Asks the person where nobody has yet. */
export async function tienePermiso(): Promise<boolean> {
  if (!('Notification' in window)) return false;
  if (Notification.permission === 'default' && !preguntaSinMas()) await unaPulsacion();
  const { permission } = Notification;
  return (permission === 'default' ? await Notification.requestPermission() : permission) === 'granted';
}
