import { esperar } from '../esperar';

const CALMA_MS = 3500;
const OCIO_MS = 6000;

/** Waits until the page is well under way and the device idle: the time to prefetch what may be needed later. */
export async function reposo(): Promise<void> {
  await esperar(CALMA_MS);
  if ('requestIdleCallback' in window) await new Promise((listo) => requestIdleCallback(listo, { timeout: OCIO_MS }));
}
