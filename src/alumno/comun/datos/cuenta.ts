// Changes that students make to their own account.
import { comoCurp } from '../../../runtime/formato/curp';
import { pedir } from '../../../runtime/peticiones/pedir';

/** Text for when no answer comes: the new password may count already, and the old one or the PIN would be refused. */
const SIN_SABER =
  'No hay conexión con el servidor. Inténtalo de nuevo; si ya no acepta tus datos, quizá el cambio sí se guardó: prueba a entrar con tu contraseña nueva.';

export const cambiarContrasena = (currentPassword: string, newPassword: string) =>
  pedir('/api/alumno-config/cambiar-password', {
    cuerpo: { currentPassword: comoCurp(currentPassword), newPassword: comoCurp(newPassword) },
    siSeNiega: 'Error al cambiar la contraseña.',
    siNadieContesta: SIN_SABER,
  });

const CON_PIN = '/api/auth-alumno/cambiar-password';

/** Has a PIN e-mailed to a student who forgot the password. Gives the server's message. */
export const solicitarPin = () =>
  pedir(`${CON_PIN}/solicitar-pin`, { metodo: 'POST', siSeNiega: 'No se pudo enviar el PIN.' });

export const cambiarContrasenaConPin = (pin: string, newPassword: string) =>
  pedir(`${CON_PIN}/confirmar`, {
    cuerpo: { pin, newPassword: comoCurp(newPassword) },
    siSeNiega: 'PIN incorrecto o expirado.',
    siNadieContesta: SIN_SABER,
  });

export const solicitarBaja = () =>
  pedir('/api/alumno-config/solicitar-baja', {
    cuerpo: { motivo: 'Solicitud voluntaria desde panel móvil' },
    siSeNiega: 'No fue posible registrar la solicitud en el servidor.',
  });
