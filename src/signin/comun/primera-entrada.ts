import { fueRechazado, quedaSinNoticia } from '../../runtime/una-vez/noticia';
import { pedirEntradaAlPortal } from './entrada-al-portal';
import type { RespuestaAcceso } from './respuesta';

/** How somebody signs in to the account that they open. */
interface Cuenta {
  /** Id of the student whose account it is, or whose family's. */
  alumno: string;
  usuario: string;
  clave: string;
}

/**
 * Opens each account once, and gives the answer that lets its owner in. That may get lost: then the next try is
 * refused, and the name and the password of an earlier one open the portal.
 */
export function prepararPrimeraEntrada(portal: 'alumno' | 'tutor') {
  const sinNoticia = new Map<string, Cuenta>();

  return async (cuenta: Cuenta, activar: () => Promise<RespuestaAcceso>) => {
    try {
      return { respuesta: await activar(), usuario: cuenta.usuario };
    } catch (error) {
      if (quedaSinNoticia(error)) sinNoticia.set(JSON.stringify(cuenta), cuenta);
      if (!fueRechazado(error)) throw error;
      for (const { alumno, usuario, clave } of sinNoticia.values()) {
        if (alumno !== cuenta.alumno) continue;
        const { aceptada, datos: respuesta } = await pedirEntradaAlPortal(portal, usuario, clave);
        if (aceptada && respuesta.success) return { respuesta, usuario };
      }
      throw error;
    }
  };
}
