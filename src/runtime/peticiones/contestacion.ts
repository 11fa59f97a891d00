import type { Respuesta } from '../tipos/respuesta';

/** What an address of the service answered, with its status. */
export interface Contestacion<Campos> {
  /** The status was a success; the server may still say no in `datos.success`. */
  ok: boolean;
  estado: number;
  datos: Respuesta<unknown, Campos>;
}

/** The request never reached a server, or its answer never came back. */
export class SinRespuesta extends Error {
  constructor() {
    super('No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.');
  }
}

/** Reads an answer. Fails with a text for the person when there is none, or none that can be read. */
export async function leerContestacion<Campos>(respuesta?: Response): Promise<Contestacion<Campos>> {
  const texto = await respuesta?.text().catch(() => undefined);
  if (!respuesta || texto === undefined) throw new SinRespuesta();
  try {
    const datos: Respuesta<unknown, Campos> | null = JSON.parse(texto);
    if (typeof datos !== 'object' || !datos) throw new Error('No es un objeto');
    return { ok: respuesta.ok, estado: respuesta.status, datos };
  } catch {
    console.error('[Peticiones] El servidor no contestó con datos:', texto.slice(0, 200));
    throw new Error(`Error del servidor. Status: ${respuesta.status}`);
  }
}
