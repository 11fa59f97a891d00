import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { state } from '../estado';
import { sesionAbierta } from '../sesion';

/** Gives an action for the class's students. While they are being loaded it only tells the teacher so. */
export const conAlumnos = (hacer: () => unknown) => (): unknown =>
  sesionAbierta()?.listasEnCamino && !state.alumnos.length
    ? mostrarNotificacion('Los alumnos se están cargando', 'info', { texto: 'Inténtalo en un momento.' })
    : hacer();
