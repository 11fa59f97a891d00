import type { VersionPublicada } from './version';

const ESPERA_MS = 15_000;

export async function checkForUpdates(): Promise<VersionPublicada | null> {
  try {
    const respuesta = await fetch('/api/app-version', { cache: 'no-store', signal: AbortSignal.timeout(ESPERA_MS) });
    if (!respuesta.ok) throw new Error(`estado ${respuesta.status}`);
    return await respuesta.json();
  } catch (error) {
    console.warn('[Updater] No se pudo verificar versión en el servidor:', error);
    return null;
  }
}
