import type { ServidorLocal } from '../../../local-server/arranque';
import { expect } from '../journey';

const leidos = new WeakSet<object>();

/** Waits for a code that nobody has read yet, and reads it. */
export async function leerCodigo({ bandeja }: ServidorLocal): Promise<string> {
  const nuevo = () => bandeja.mensajes.find((mensaje) => mensaje.codigo && !leidos.has(mensaje));
  await expect.poll(nuevo).toBeTruthy();
  const mensaje = nuevo();
  if (mensaje) leidos.add(mensaje);
  return mensaje?.codigo ?? '';
}
