import { CLAVES_AL_SALIR_ALUMNO, CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO } from '../../runtime/sesion/claves';
import { empezarSalida } from '../../runtime/sesion/salida';
import { pedir } from '../../shell/pedir';
import { purgarSesion } from '../../shell/sesion/purgar';

const FORMULARIO_DE_ENTRADA = '/index.html?mode=alumno&logout=true';
const ESPERA_DEL_SERVIDOR = 4000;

let saliendo = false;

const avisar = (direccion: string) =>
  pedir(direccion, { method: 'POST', headers: { 'Content-Type': 'application/json' } }, ESPERA_DEL_SERVIDOR).catch(
    (error) => console.warn(`[Alumno] ${direccion} no contestó:`, error),
  );

/** Ends the student's session on the server and on this device. A silent server keeps nobody signed in. */
export async function executeStudentLogout(): Promise<void> {
  if (saliendo) return;
  saliendo = true;
  for (const texto of document.querySelectorAll('#btn-logout .sidebar-text, .sidebar-logout .sidebar-text'))
    texto.textContent = 'Cerrando sesión...';
  empezarSalida();
  await Promise.all(['/api/v2/auth/logout', '/api/logout'].map(avisar));
  await purgarSesion(CLAVES_AL_SALIR_ALUMNO, CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO).catch((error) =>
    console.warn('[Alumno] No se pudo borrar todo de este dispositivo:', error),
  );
  location.replace(FORMULARIO_DE_ENTRADA);
}
