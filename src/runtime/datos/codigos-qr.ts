// The codes that are projected for students to scan, for whoever projects them.
import { PeticionRechazada } from '../peticiones/contestacion';
import { intentar, pedir } from '../peticiones/pedir';
import { numero, registroDe, texto } from '../registro';
import type { PuntoAcceso } from '../tipos/asistencia';

const PERIODO_PREDETERMINADO = 15;
/** Time limit for learning how often the code changes: the projection waits for that. */
const PLAZO_MS = 8000;

/** Asks for how many seconds a projected code stays, as the school has it: never longer than the code counts. */
export async function pedirPeriodo(): Promise<number> {
  try {
    const segundos = await pedir('/api/qr/admin/configuracion', {
      plazo: PLAZO_MS,
      leer({ configuracion }) {
        const ajustes = registroDe(configuracion);
        const vida = numero(ajustes, 'TOKEN_EXPIRACION_SEGUNDOS') || Number.POSITIVE_INFINITY;
        return Math.min(numero(ajustes, 'TOKEN_REFRESH_SEGUNDOS') || PERIODO_PREDETERMINADO, vida);
      },
    });
    return segundos >= 1 ? Math.trunc(segundos) : PERIODO_PREDETERMINADO;
  } catch (error) {
    console.warn('[Código QR] Ajustes sin respuesta:', error);
    return PERIODO_PREDETERMINADO;
  }
}

/**
 * Asks for the text of a fresh code, for a gate or for a class that is open. Where the server gives none it fails with
 * the server's reason, which may be empty.
 */
export async function pedirCodigo(puntoAcceso: PuntoAcceso, idClase?: string): Promise<string> {
  const { aceptada, estado, mensaje, datos } = await intentar('/api/qr/generar', {
    cuerpo: { puntoAcceso, idClase },
    leer: (respuesta) => texto(respuesta, 'qrData', 'token'),
  });
  if (aceptada && datos) return datos;
  throw new PeticionRechazada(mensaje, estado);
}
