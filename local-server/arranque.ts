import { crearServidor } from './servidor';

export interface Opciones {
  /** 0 takes a free one. */
  puerto?: number;
}

export class PuertoOcupado extends Error {
  constructor(puerto: number) {
    super(`El puerto ${puerto} está ocupado. Elige otro así: npm start -- --puerto ${puerto + 1}`);
  }
}

/** Starts a local server: the one way to do it, for a person as for the journeys. */
export async function iniciar({ puerto = 8090 }: Opciones = {}) {
  const servidor = await crearServidor();
  await servidor.listen({ host: 'localhost', port: puerto }).catch((error: NodeJS.ErrnoException) => {
    throw error.code === 'EADDRINUSE' ? new PuertoOcupado(puerto) : error;
  });
  const direccion = servidor.server.address();
  const abierto = typeof direccion === 'object' && direccion ? direccion.port : puerto;
  return {
    /** The address of a page on the host that belongs to this portal. */
    url: (anfitrion: string, camino = '/') => `http://orvic318.${anfitrion}.localhost:${abierto}${camino}`,
    /** The host without a school: the only one where the portal's service worker registers. */
    origen: `http://localhost:${abierto}`,
    cerrar: () => servidor.close(),
  };
}
