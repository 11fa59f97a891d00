// What the QR centre asks of the server.

import { pedir } from '../../runtime/peticiones/pedir';
import { listaDe, type Registro } from '../../runtime/registro';
import { activarClase } from '../comun/datos/clases';

/** Opens the class. Gives the reason if the server refuses. */
export async function abrirClase(idClase: string): Promise<string | undefined> {
  try {
    const { aceptada, mensaje } = await activarClase(idClase);
    return aceptada ? undefined : mensaje;
  } catch (error) {
    console.warn('[Centro QR] Activación sin respuesta:', error);
    return undefined;
  }
}

/** The classes that are open now. */
export const pedirClasesActivas = (): Promise<Registro[]> =>
  pedir('/api/qr/clases-activas', { leer: ({ clases }) => listaDe(clases, (clase) => clase) });
