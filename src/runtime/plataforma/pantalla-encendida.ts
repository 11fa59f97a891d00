/**
 * Keeps the screen on until the signal ends. The system takes that back whenever the page is out of sight, so it is
 * asked for again when the page returns.
 */
export function mantenerPantallaEncendida(fin: AbortSignal): void {
  const pedir = async () => {
    try {
      const bloqueo = await navigator.wakeLock?.request('screen');
      if (fin.aborted) await bloqueo?.release();
      else fin.addEventListener('abort', () => bloqueo?.release(), { once: true });
    } catch (error) {
      console.debug('La pantalla puede apagarse:', error);
    }
  };
  document.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && pedir(), {
    signal: fin,
  });
  void pedir();
}
