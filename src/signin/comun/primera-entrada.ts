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
 * Opens each account once, and gives the answer that lets its owner in. That may get lost: then the next try is refused, and
 * the name and the password of the one before open the portal.
 */
export function prepararPrimeraEntrada(portal: 'alumno' | 'tutor') {
  let sinNoticia: Cuenta | undefined;

  return async (cuenta: Cuenta, activar: () => Promise<RespuestaAcceso>) => {
    try {
      return { respuesta: await activar(), usuario: cuenta.usuario };
    } catch (error) {
      if (quedaSinNoticia(error)) sinNoticia = cuenta;
      if (sinNoticia?.alumno !== cuenta.alumno || !fueRechazado(error)) throw error;
      const { usuario, clave } = sinNoticia;
      const { aceptada, datos: respuesta } = await pedirEntradaAlPortal(portal, usuario, clave);
      if (!aceptada || !respuesta.success) throw error;
      return { respuesta, usuario };
    }
  };
}
