// What the school tells a student.
import { pedir } from '../../../runtime/peticiones/pedir';

/** Where the number of unread notices is asked for. */
export const CUENTA_DE_AVISOS = '/api/alumno/notificaciones/unread-count';

/** From now on the school's notices reach this phone. */
export const registrarDispositivo = (dispositivo: { deviceToken: string; platform: string }) =>
  pedir('/api/notifications/register-device', { cuerpo: { ...dispositivo, userRole: 'alumno' } });
