/**
 * Browsers show a tab what another one wrote to the key-value store a moment late, even after it got the lock for it.
 * What the database answers is never late. So the changes of the queues are counted in both, and who is to read or
 * change one first waits until the key-value store has caught up.
 */

import { esperar } from '../../../runtime/esperar';
import { porTurno } from '../../../runtime/turno';
import type { Base } from './apertura';
import { escribirCaptura, leerEntrada } from './espacio';

const CUENTA = 'colas_cambios';
const PAUSA_MS = 5;
const PAUSAS = 200;

const contados = () => Number(leerEntrada(CUENTA)) || 0;

async function contadosEnBase(base: Base): Promise<number> {
  try {
    return Number((await base.get('metadata', CUENTA))?.data) || 0;
  } catch {
    return 0;
  }
}

/** Waits until this tab sees all changes, but not for ever: the key-value store may have been emptied alone. */
export async function esperarCambios(base?: Base): Promise<void> {
  const hechos = base ? await contadosEnBase(base) : 0;
  for (let pausas = 0; contados() < hechos; pausas++) {
    if (pausas === PAUSAS) return escribirCaptura(CUENTA, hechos);
    await esperar(PAUSA_MS);
  }
}

async function contar(base?: Base): Promise<void> {
  if (!base) return;
  try {
    const data = Math.max(contados(), await contadosEnBase(base)) + 1;
    escribirCaptura(CUENTA, data);
    await base.put('metadata', { clave: CUENTA, data });
  } catch (error) {
    console.warn('[TesmorOffline] Otra pestaña puede tardar en ver este cambio:', error);
  }
}

/** Changes queues in the key-value store: one tab at a time, each on top of what the others have written. */
export const cambiarEntradas = (base: Base | undefined, cambiar: () => unknown): Promise<void> =>
  porTurno('tesmor-docente-colas', async () => {
    await esperarCambios(base);
    await cambiar();
    await contar(base);
  });
