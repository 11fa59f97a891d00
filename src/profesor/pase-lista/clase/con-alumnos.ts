import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { state } from '../estado';
import { sesionAbierta } from '../sesion';

/** Does something with the class's students, unless they are still on their way: then the teacher hears so. */
export const conAlumnos = (hacer: () => unknown) => (): unknown =>
  sesionAbierta()?.listasEnCamino && !state.alumnos.length
    ? mostrarNotificacion('Los alumnos se están cargando', 'info', { texto: 'Inténtalo en un momento.' })
    : hacer();
