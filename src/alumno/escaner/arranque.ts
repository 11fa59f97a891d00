import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { estaAbierto } from '../../runtime/elementos';
import { alEnviarse } from '../../runtime/pendientes/envios';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { initAndroidBackNavigation, registerBackHandler } from '../../shell/atras/atras';
import { colaDeRegistros } from '../comun/datos/asistencias';
import { perfilGuardado, refrescarPerfil } from '../comun/datos/perfil';
import { actualizarEstadoBotones } from './botones';
import { resetAll } from './intento';
import { mostrarBotonVincular, verificarEstadoWebAuthn } from './llave';

/** Without a network the device's word is enough. */
export async function reconocerAlumno(): Promise<void> {
  await refrescarPerfil().catch((error) => console.warn('[Escáner] No se pudo leer la sesión:', error));
  if (!perfilGuardado() && !leerPrimera(CLAVE.tokenAlumno, CLAVE.token, CLAVE.tokenAcceso))
    location.replace('/alumnos/login.html');
}

export async function reconocerLlave(): Promise<void> {
  await verificarEstadoWebAuthn();
  mostrarBotonVincular();
}

/** The frame sends what waits on the phone; the buttons follow. */
export function seguirEnvios(): void {
  alEnviarse(colaDeRegistros, ({ entregadas, negadas }) => {
    if (entregadas.length || negadas.length) void actualizarEstadoBotones();
  });
}

/** In the phone app one press of the back button leads from the camera or a result to the two buttons. */
export function atenderRegreso(): void {
  registerBackHandler(() => {
    if (hayDialogoDelKit() || estaAbierto('selection-screen')) return false;
    resetAll();
    return true;
  });
  initAndroidBackNavigation();
}
