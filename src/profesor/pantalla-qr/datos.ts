// What the QR centre asks of the server.

import { pedir } from '../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe } from '../../runtime/registro';
import { activarClase } from '../comun/datos/clases';

const PERIODO_PREDETERMINADO = 15;

/** How many seconds a projected code stays, as the school has it. */
export async function pedirPeriodo(): Promise<number> {
  try {
    const segundos = await pedir('/api/qr/admin/configuracion', {
      leer: ({ configuracion }) => numero(registroDe(configuracion), 'TOKEN_REFRESH_SEGUNDOS') ?? 0,
    });
    return segundos > 0 ? Math.trunc(segundos) : PERIODO_PREDETERMINADO;
  } catch (error) {
    console.warn('[Centro QR] Ajustes sin respuesta:', error);
    return PERIODO_PREDETERMINADO;
  }
}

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
