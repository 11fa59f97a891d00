// Sends what a teacher writes about a student. Without a server it waits on the device.
import { PeticionRechazada, terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { HASTA_ENTRAR, sinConexion } from '../comun/dispositivo';

type Almacen = NonNullable<typeof window.TesmorOffline>['DB'];

interface Escrito {
  /** Gives the server's message. */
  enviar: () => Promise<string>;
  encolar: (almacen: Almacen) => Promise<unknown>;
  /** What the teacher is told when it waits: without a network, and after a failed try. */
  enEspera: { sinRed: string; trasFallar: string };
}

/** Puts it into the offline engine's queue. Tells whether the device could store it. */
async function dejarEnDispositivo(encolar: Escrito['encolar']): Promise<boolean> {
  const motor = window.TesmorOffline;
  if (!motor) return false;
  try {
    await encolar(motor.DB);
  } catch (error) {
    console.warn('[Alumnos] No cupo en el dispositivo:', error);
    return false;
  }
  motor.hapticFeedback('success');
  void motor.actualizarBadgesTabbar();
  return true;
}

/** Tells whether the server itself refused, which is final. Other failures may pass. */
const esNegativa = (error: unknown) =>
  error instanceof PeticionRechazada && error.respuesta.success === false && !terminoLaSesion(error);

/** Sends it or leaves it on the device, and gives the message for the teacher. */
export async function enviarODejar({ enviar, encolar, enEspera }: Escrito): Promise<string> {
  if (sinConexion() && (await dejarEnDispositivo(encolar))) return enEspera.sinRed;
  try {
    return await enviar();
  } catch (error) {
    if (esNegativa(error) || !(await dejarEnDispositivo(encolar))) throw error;
    return terminoLaSesion(error) ? HASTA_ENTRAR : enEspera.trasFallar;
  }
}
