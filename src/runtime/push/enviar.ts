import { comoBearer } from '../peticiones/cabeceras';
import { pedir, traer } from '../peticiones/pedir';
import { portalDeLaPagina } from '../portal';
import { CLAVE, type Clave } from '../sesion/claves';
import { leerPrimera } from '../sesion/local';
import type { RolPortal } from '../tipos/usuario';

interface Portal {
  direccion: string;
  token: Clave;
}

const PERSONAL: Portal = { direccion: '/api/asistencia-plantel/push/subscribe', token: CLAVE.tokenPersonal };
const PORTALES: Partial<Record<RolPortal, Portal>> = {
  profesor: { direccion: '/api/profesor-alertas/subscribe-push', token: CLAVE.tokenProfesor },
  alumno: { direccion: '/api/notifications/subscribe', token: CLAVE.tokenAlumno },
};

/** Tells the server where the signed-in person's push messages go: to a browser's subscription or a phone's token. */
export async function enviarDispositivo(dispositivo: object): Promise<void> {
  const { direccion, token } = PORTALES[portalDeLaPagina() ?? 'admin'] ?? PERSONAL;
  const sesion = leerPrimera(token, CLAVE.token, CLAVE.tokenAnterior) || sessionStorage.getItem(CLAVE.tokenAnterior);
  const respuesta = await traer(direccion, {
    cuerpo: dispositivo,
    cabeceras: { Authorization: comoBearer(sesion ?? '') },
  });
  if (respuesta.ok) console.log(`[OK] Suscripcion a push notifications exitosa (${direccion})`);
  else console.warn(`[WARN] Suscripcion push respondio status ${respuesta.status}`);
}

/** Tells the server to which phone a family's notices go. */
export const registrarDispositivo = (
  dispositivo: { deviceToken: string; platform: string },
  userRole: 'alumno' | 'tutor',
) => pedir('/api/notifications/register-device', { cuerpo: { ...dispositivo, userRole } });
