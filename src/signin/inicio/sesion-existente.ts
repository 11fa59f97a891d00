import { pedirUsuario } from '../../runtime/datos/usuario';
import { seguridadDePantalla } from '../../runtime/plataforma/telefono';
import { CLAVE, CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { inicioDelAlumno } from '../comun/destino';
import { empiezaDeNuevo } from '../comun/empieza-de-nuevo';
import { hayVinculo } from '../comun/llaves/vinculo';
import { conInstitucion } from '../comun/pedir';
import { REANUDANDO } from '../comun/reanudar-pronto';
import { leerAcceso, type RespuestaAcceso, rolDe } from '../comun/respuesta';
import { terminarSalida } from '../comun/salida-previa';
import { portalDelAlumno } from './reanudar';

/** The person whose session the server still knows. */
export type Usuario = RespuestaAcceso & { id?: string | number };

let enviando = false;

/** Stops looking for an open session: somebody signs in, and the page goes where they belong. */
export function terminarRevision(): void {
  enviando = true;
}

/** Lets the phone take pictures of the screen again: this page shows no secret of a portal. */
async function permitirCapturas(): Promise<void> {
  try {
    await seguridadDePantalla()?.disableSecure?.();
  } catch (error) {
    console.debug('[AUTH] Las capturas siguen bloqueadas:', error);
  }
}

/** Tells whether a student without a network has a stored pass for the school's door. */
function hayCredencialSinRed(): boolean {
  if (navigator.onLine) return false;
  try {
    const perfil = JSON.parse(leerLocal(CLAVE.alumno) || 'null');
    return perfil !== null && (leerLocal(CLAVE.rol) === 'alumno' || Boolean(perfil.alumno ?? perfil.user));
  } catch (error) {
    console.warn('[AUTH] Perfil guardado ilegible:', error);
    return false;
  }
}

async function preguntarAlServidor(): Promise<Usuario | undefined> {
  try {
    return leerAcceso((await pedirUsuario(conInstitucion())).respuesta);
  } catch (error) {
    console.debug('[AUTH] Sin sesión que reanudar:', error);
    return undefined;
  }
}

/** Takes a student or a guardian to their portal. Staff and teachers first confirm that it is them. */
function reanudar(usuario: Usuario, confirmar: (usuario: Usuario) => void): void {
  const rol = rolDe(usuario);
  if (rol === 'alumno' || usuario.alumno) {
    guardarLocal(CLAVE.rol, 'alumno');
    guardarLocal(CLAVE.alumno, JSON.stringify(usuario));
    location.href = inicioDelAlumno(usuario.encuestaCompletada);
  } else if (rol === 'tutor' || usuario.tutor) {
    guardarLocal(CLAVE.rol, 'tutor');
    location.href = '/tutor/dashboard.html';
  } else if (hayVinculo()) confirmar(usuario);
}

/** Looks for a session that was left open, while the form is already there for whoever wants to sign in. */
export async function revisarSesionAbierta(confirmar: (usuario: Usuario) => void): Promise<void> {
  if (empiezaDeNuevo()) {
    document.documentElement.classList.remove(REANUDANDO);
    await terminarSalida(CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO);
    return;
  }
  void permitirCapturas();
  await sesionLista();
  const portal = portalDelAlumno();
  if (enviando) return;
  if (portal) {
    location.replace(portal);
    return;
  }
  // A portal that has just refused staff or teachers would get them back at once.
  const rol = leerLocal(CLAVE.rol).toLowerCase();
  if (rol && rol !== 'alumno' && rol !== 'tutor') return;
  const usuario = hayCredencialSinRed() ? undefined : await preguntarAlServidor();
  if (enviando) return;
  if (!usuario && hayCredencialSinRed()) location.href = '/alumnos/credencial-qr.html';
  else if (usuario?.alumno || usuario?.tutor || usuario?.user || usuario?.id) reanudar(usuario, confirmar);
}
