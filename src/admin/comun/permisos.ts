import { esperar } from '../../runtime/esperar';

/** Longest wait for the permissions: nobody waits longer for a page. */
const PLAZO_MS = 3000;

/** Tells whether the role may do this; it may where nobody has said. */
export const puede = (permiso: string): boolean => window.TesmorPermissions?.has(permiso) !== false;

/** Waits until the frame knows what the role may see, or knows that nobody will say. */
export async function esperarPermisos(): Promise<void> {
  if (window.TesmorPermissions) return;
  const sabidos = new Promise((seguir) =>
    document.addEventListener('tesmor:permissions-settled', seguir, { once: true }),
  );
  await Promise.race([sabidos, esperar(PLAZO_MS)]);
}
