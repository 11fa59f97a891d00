import { mostrarNotificacion } from '../../runtime/avisos/notificacion';

let avisado = false;

/** Notes that a new load begins, whose first failure is told again. */
export const empezarCarga = (): void => {
  avisado = false;
};

/** Tells the person that a request failed; once, however many of a load do. */
export async function avisandoUnaVez<Dato>(respuesta: Promise<Dato>): Promise<Dato> {
  try {
    return await respuesta;
  } catch (error) {
    if (!avisado) mostrarNotificacion('Error al cargar datos del plantel', 'error');
    avisado = true;
    throw error;
  }
}
