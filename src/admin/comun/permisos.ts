import { esperar } from '../../../runtime/esperar';

const MIRADAS = 30;
const ENTRE_MIRADAS_MS = 100;

/** Waits until the frame knows what the role may see, but no longer than people wait for a page. */
export async function esperarPermisos(): Promise<void> {
  for (let vez = 0; vez < MIRADAS && !window.TesmorPermissions; vez++) await esperar(ENTRE_MIRADAS_MS);
}
