/** Reads an address into its parts; gives nothing when it is none. `URL.canParse` is missing on many phones. */
export function leerDireccion(texto: string, base?: string): URL | undefined {
  try {
    return new URL(texto, base);
  } catch {
    return undefined;
  }
}
