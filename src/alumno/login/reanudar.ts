import { comoBearer } from '../../runtime/peticiones/cabeceras';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { guardarLocal, leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { inicioDelAlumnoGuardado } from '../../signin/comun/destino';
import { empiezaDeNuevo } from '../../signin/comun/empieza-de-nuevo';
import { getAuthHeaders } from '../../signin/comun/peticion';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';
import { terminarSalida } from '../../signin/comun/salida-previa';
import { haySesionDeTutor } from './guardia-tutor';

const DEL_ALUMNO: readonly Clave[] = [
  CLAVE.alumno,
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

const esAlumno = (rol: unknown) => String(rol ?? '').toLowerCase() === 'alumno';

/** Staff, teachers and guardians may have left a session too. */
const esDeAlumno = ({ alumno, tutor, role, user }: RespuestaAcceso) =>
  Boolean(alumno) || esAlumno(role) || (!role && !tutor && esAlumno(user?.role));

async function preguntarQuienEs(token: string): Promise<RespuestaAcceso | undefined> {
  try {
    const headers = getAuthHeaders({ Authorization: comoBearer(token) });
    const respuesta = await fetch('/api/user', { credentials: 'include', headers });
    const usuario: RespuestaAcceso = await respuesta.json();
    return respuesta.ok && usuario.success && usuario.user && esDeAlumno(usuario) ? usuario : undefined;
  } catch (error) {
    console.debug('[Alumno Auth] Sin sesión que reanudar:', error);
    return undefined;
  }
}

/** Takes a student who is still signed in to the portal, and finishes the sign-out of one who has left it. */
export async function reanudarSesion(): Promise<void> {
  if (empiezaDeNuevo()) {
    const delNavegador = esAlumno(leerLocal(CLAVE.rol)) ? [...DEL_ALUMNO, CLAVE.rol] : DEL_ALUMNO;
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
  const token = leerPrimera(CLAVE.token, CLAVE.tokenAcceso);
  const usuario = token ? await preguntarQuienEs(token) : undefined;
  if (!usuario || enviando) return;
  guardarLocal(CLAVE.alumno, JSON.stringify(usuario));
  location.href = '/alumnos/dashboard.html';
}
