/** The phone app around the page, as it presents itself to the pages. */
export interface Telefono {
  isNativePlatform(): boolean;
  getPlatform(): string;
  Plugins: {
    Preferences?: {
      get(item: { key: string }): Promise<{ value: string | null }>;
      set(item: { key: string; value: string }): Promise<void>;
      remove(item: { key: string }): Promise<void>;
    };
  };
}

declare global {
  /** Absent in a browser and in the desktop shell. */
  var TesmorTelefono: Telefono | undefined;
}

export const enTelefono = (): boolean => globalThis.TesmorTelefono?.isNativePlatform() ?? false;

/** Texts that the phone keeps when it drops the page's own storage. */
export interface Preferencias {
  leer(clave: string): Promise<string | null>;
  guardar(clave: string, valor: string): Promise<void>;
  borrar(clave: string): Promise<void>;
}

export function preferencias(): Preferencias | undefined {
  const almacen = globalThis.TesmorTelefono?.Plugins.Preferences;
  return (
    almacen && {
      leer: async (key) => (await almacen.get({ key })).value,
      guardar: (key, value) => almacen.set({ key, value }),
      borrar: (key) => almacen.remove({ key }),
    }
  );
}
