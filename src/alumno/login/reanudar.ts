import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { inicioDelAlumnoGuardado } from '../../signin/comun/destino';
import { empiezaDeNuevo } from '../../signin/comun/empieza-de-nuevo';
import { terminarSalida } from '../../signin/comun/salida-previa';
import { refrescarPerfil } from '../comun/datos/perfil';
import { haySesionDeTutor } from './guardia-tutor';

const DEL_ALUMNO: readonly Clave[] = [
  CLAVE.alumno,
  CLAVE.perfilAlumno,
  CLAVE.usuarioAnterior,
  CLAVE.usuarioPrimero,
  CLAVE.token,
  CLAVE.tokenAlumno,
  CLAVE.tokenAcceso,
  CLAVE.tokenRenovacion,
  CLAVE.sesionAnterior,
  CLAVE.idSesionAnterior,
  CLAVE.contrasenaAnterior,
];

let enviando = false;

/** Somebody signs in: whoever was here before no longer decides where the page goes. */
export function dejarDeReanudar(): void {
  enviando = true;
}

/** Takes a student who is still signed in to the portal, and finishes the sign-out of one who has left it. */
export async function reanudarSesion(): Promise<void> {
  if (empiezaDeNuevo()) {
    const delNavegador = leerLocal(CLAVE.rol) === 'alumno' ? [...DEL_ALUMNO, CLAVE.rol] : DEL_ALUMNO;
    await terminarSalida(delNavegador, [...DEL_ALUMNO, CLAVE.rol]);
    return;
  }
  await sesionLista();
  if (enviando || haySesionDeTutor()) return;
  const perfil = leerLocal(CLAVE.alumno);
  if (perfil || leerLocal(CLAVE.tokenAlumno)) {
    location.replace(inicioDelAlumnoGuardado(perfil || '{}'));
    return;
  }
  // Staff, teachers and guardians may have left a session too: the server knows whose it is.
  const usuario = leerPrimera(CLAVE.token, CLAVE.tokenAcceso) && (await refrescarPerfil().catch(() => undefined));
  if (usuario && !enviando) location.href = '/alumnos/dashboard.html';
}
