import { cerrarEnServidor } from '../../runtime/sesion/cierre';
import { CLAVES_AL_SALIR_ALUMNO, CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO } from '../../runtime/sesion/claves';
import { anunciarSalida, quitarSesion } from '../../runtime/sesion/salida';
import { olvidarIdentidad } from '../comun/datos-propios';

const FORMULARIO_DE_ENTRADA = '/index.html?mode=alumno&logout=true';

let saliendo = false;

/** Ends the student's session on the server and on this device. */
export async function executeStudentLogout(): Promise<void> {
  if (saliendo) return;
  saliendo = true;
  for (const texto of document.querySelectorAll('#btn-logout .sidebar-text, .sidebar-logout .sidebar-text'))
    texto.textContent = 'Cerrando sesión...';
  anunciarSalida();
  await cerrarEnServidor();
  olvidarIdentidad();
  await quitarSesion(CLAVES_AL_SALIR_ALUMNO, CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO);
  location.replace(FORMULARIO_DE_ENTRADA);
}
