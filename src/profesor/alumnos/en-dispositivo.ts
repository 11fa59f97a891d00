// What is written about a student waits on the device where the server can't be reached.
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { sinConexion } from '../comun/dispositivo';

type Almacen = NonNullable<typeof window.TesmorOffline>['DB'];

interface Escrito {
  /** Gives the server's message. */
  enviar: () => Promise<string>;
  encolar: (almacen: Almacen) => Promise<unknown>;
  /** What the teacher reads where it waits, without a network and after a failed try. */
  enEspera: { sinRed: string; trasFallar: string };
}

/** Leaves it with the offline engine, which sends it later. Tells whether it is safe there. */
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

/** The server's plain no is for good. Any other failure may pass. */
const esNegativa = (error: unknown) => error instanceof PeticionRechazada && error.respuesta.success === false;

/** Brings it to safety and says where it is now. */
export async function enviarODejar({ enviar, encolar, enEspera }: Escrito): Promise<string> {
  if (sinConexion() && (await dejarEnDispositivo(encolar))) return enEspera.sinRed;
  try {
    return await enviar();
  } catch (error) {
    if (esNegativa(error) || !(await dejarEnDispositivo(encolar))) throw error;
    return enEspera.trasFallar;
  }
}
