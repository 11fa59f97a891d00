import { preferencias } from '../plataforma/telefono';

async function intentar<T>(que: string, accion: () => T | Promise<T>): Promise<T | undefined> {
  try {
    return await accion();
  } catch (error) {
    console.warn(`[TesmorAuthClient] No se pudo ${que}:`, error);
    return undefined;
  }
}

/** Store for a session on the device: in the phone's preferences, where they exist, and in the browser. */
export const almacen = {
  async get(clave: string): Promise<string | null> {
    const enTelefono = await intentar(`leer ${clave} del teléfono`, () => preferencias()?.leer(clave));
    return enTelefono || ((await intentar(`leer ${clave}`, () => localStorage.getItem(clave))) ?? null);
  },

  async set(clave: string, valor: unknown): Promise<void> {
    const texto = String(valor);
    await Promise.all([
      intentar(`guardar ${clave} en el teléfono`, () => preferencias()?.guardar(clave, texto)),
      intentar(`guardar ${clave}`, () => localStorage.setItem(clave, texto)),
    ]);
  },

  async remove(clave: string): Promise<void> {
    await intentar(`borrar ${clave} del teléfono`, () => preferencias()?.borrar(clave));
    await intentar(`borrar ${clave}`, () => localStorage.removeItem(clave));
  },
};
