// Ways to the offline engine. A page without it stores nothing, and works all the same.

export const copias = () => window.TesmorOffline?.DB;

export const sinConexion = (): boolean => window.TesmorOffline?.Env.isOnline() === false;

/** Puts something into the device's outbox. Gives nothing if the device could not store it. */
export async function encolar<Captura>(poner: () => Promise<Captura> | undefined): Promise<Captura | undefined> {
  try {
    const captura = await poner();
    void window.TesmorOffline?.actualizarBadgesTabbar();
    return captura;
  } catch (error) {
    console.error('[Profesor] No cupo en el dispositivo:', error);
    return undefined;
  }
}

/** What a teacher is told whose session ended before the text was sent. */
export const HASTA_ENTRAR = 'Guardado en este dispositivo. Se enviará cuando inicies sesión de nuevo.';

/** Calls `avisar` when captures of a queue have reached the school or were given up. */
export function alEnviarse(cola: string, avisar: () => unknown): void {
  document.addEventListener('tesmor:cola-enviada', (evento) => {
    if ((evento as CustomEvent<{ colas: string[] }>).detail.colas.includes(cola)) avisar();
  });
}
