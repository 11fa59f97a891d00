/** An address in its parts, or nothing when it is none. `URL.canParse` is missing on many phones. */
export function leerDireccion(texto: string, base?: string): URL | undefined {
  try {
    return new URL(texto, base);
  } catch {
    return undefined;
  }
}
