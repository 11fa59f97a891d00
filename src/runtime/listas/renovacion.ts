import { aLoSumo } from '../a-lo-sumo';

/** Lists that show something already, and have been asked for again. */
const seRenuevan = new Set<Promise<void>>();

export function anotarRenovacion(fin: Promise<void>): void {
  seRenuevan.add(fin);
  void fin.finally(() => seRenuevan.delete(fin));
}

/** On a slow line people go on before the list is there. */
const PACIENCIA_MS = 2000;

/**
 * Has the page show what was saved, and waits until its lists are new: the panel or question that closes then leaves
 * nobody before rows that are about to move.
 */
export async function mostrarLoGuardado(mostrar?: () => unknown): Promise<void> {
  const alDia = async () => {
    await mostrar?.();
    await Promise.all(seRenuevan);
  };
  await aLoSumo(PACIENCIA_MS, alDia()).catch((error) => console.warn('[Tesmor] Guardado, sin mostrarse:', error));
}
