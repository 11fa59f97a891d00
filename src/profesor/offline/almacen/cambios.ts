// A mutex for the queues in localStorage. The lock alone is not enough: browsers show a tab a moment late what another
// tab wrote to localStorage. The database never answers late. So both keep the number of changes, and before a tab
// reads or changes a queue it polls localStorage until that has the database's number.

import { deUnoEnUno } from '../../../runtime/de-uno-en-uno';
import { esperar } from '../../../runtime/esperar';
import type { Base } from './apertura';
import { escribirCaptura, leerEntrada } from './entradas';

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

/** Waits until this tab sees all changes, but not for ever: somebody may have emptied localStorage alone. */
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

/** Changes queues in localStorage, one tab at a time. */
export const cambiarEntradas = (base: Base | undefined, cambiar: () => unknown): Promise<void> =>
  deUnoEnUno('tesmor-docente-colas', async () => {
    await esperarCambios(base);
    await cambiar();
    await contar(base);
  });
