export interface Peticion {
  direccion: string;
  opciones: RequestInit;
}

/** Gives what `fetch` got as an address and its options, so that it can be sent elsewhere and more than once. */
export async function leerPeticion(entrada: RequestInfo | URL, opciones: RequestInit = {}): Promise<Peticion> {
  if (!(entrada instanceof Request)) return { direccion: String(entrada), opciones };
  const { method, headers, cache, redirect, referrerPolicy, integrity, keepalive, signal } = entrada;
  const credentials = entrada.credentials === 'same-origin' ? undefined : entrada.credentials;
  const body = entrada.body ? await entrada.blob() : undefined;
  const propias = { method, headers, cache, redirect, referrerPolicy, integrity, keepalive, signal, credentials, body };
  return { direccion: entrada.url, opciones: { ...propias, ...opciones } };
}
