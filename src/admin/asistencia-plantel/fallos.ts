import { mostrarNotificacion } from '../../runtime/avisos/notificacion';

let avisado = false;

/** Somebody asks anew: what fails from now on is news again. */
export const empezarCarga = (): void => {
  avisado = false;
};

/** However many requests of a load fail, the person is told once. */
export async function avisandoUnaVez<Dato>(respuesta: Promise<Dato>): Promise<Dato> {
  try {
    return await respuesta;
  } catch (error) {
    if (!avisado) mostrarNotificacion('Error al cargar datos del plantel', 'error');
    avisado = true;
    throw error;
  }
}
