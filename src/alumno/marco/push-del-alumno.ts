import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import type { NotificacionPush } from '../../runtime/plataforma/telefono';
import { registrarDispositivo } from '../../runtime/push/enviar';
import { registrarTelefono } from '../../runtime/push/registrar-telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal } from '../../runtime/sesion/local';
import { pintarInsignia } from '../../shell/avisos/contador';
import { INSIGNIAS } from '../comun/insignias';

const BUZON = '/alumnos/notificaciones.html';

function registrar(dispositivo: { deviceToken: string; platform: string }) {
  guardarLocal(CLAVE.avisosAlumno, dispositivo.deviceToken);
  return registrarDispositivo(dispositivo, 'alumno');
}

function mostrar({ title, body }: NotificacionPush) {
  for (const insignia of document.querySelectorAll(INSIGNIAS))
    pintarInsignia(insignia, (Number.parseInt(insignia.textContent ?? '', 10) || 0) + 1);
  mostrarNotificacion(title || 'Aviso escolar', 'info', { texto: body, dura: 5000 });
}

/** Registers the phone app for push messages, and shows those that come while the student is here. */
export const initNativePushNotifications = () =>
  registrarTelefono({
    portal: 'Alumno',
    enviar: registrar,
    alLlegar: mostrar,
    alPulsar() {
      if (location.pathname !== BUZON) location.href = BUZON;
    },
    aunqueCalle: true,
  });
