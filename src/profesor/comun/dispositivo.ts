// What the device keeps. A page without the offline engine keeps nothing, and goes on.

export const copias = () => window.TesmorOffline?.DB;

export const sinConexion = (): boolean => window.TesmorOffline?.Env.isOnline() === false;

/** Tells when something that waited in a queue has reached the server, or has been given up. */
export function alEnviarse(cola: string, avisar: () => unknown): void {
  document.addEventListener('tesmor:cola-enviada', (evento) => {
    if ((evento as CustomEvent<{ colas: string[] }>).detail.colas.includes(cola)) avisar();
  });
}
