import { pedirUsuario, preguntarQuienEs } from '../../runtime/datos/usuario';
import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import { comoBearer } from '../../runtime/peticiones/cabeceras';
import { leerContestacion, type PeticionRechazada, type SinRespuesta } from '../../runtime/peticiones/contestacion';
import { portalDeLaPagina } from '../../runtime/portal';
import { esRegistro, type Registro, texto } from '../../runtime/registro';
import { ROL_DEL_PORTAL } from '../../runtime/rol-del-portal';
import { CLAVE } from '../../runtime/sesion/claves';
import { entradaDelEquipo, entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';
import { guardarLocal, leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { nombreDePersona, rolDePersona } from '../../runtime/sesion/persona';
import { nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { RolPortal } from '../../runtime/tipos/usuario';

/** Names of staff roles for which the server's own text is less clear. */
const ROLES: Record<string, string> = { 7: 'Jefe de docentes', 8: 'Finanzas', 9: 'Servicio social' };

function escribir(nombre: string, rol?: string) {
  const campos = { 'user-fullname': nombre, 'user-role': rol };
  for (const [id, escrito] of Object.entries(campos)) {
    const campo = document.getElementById(id);
    if (campo && escrito !== undefined) campo.textContent = escrito;
  }
}

const tokenDelProfesor = () => ({
  Authorization: comoBearer(leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior)),
});

/** Whether the device keeps nothing of a teacher: then it belongs to nobody, and the server's refusal counts. */
const esDispositivoSinProfesor = () =>
  !isNativeHost() && !leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior, CLAVE.profesor);

/**
 * Writes the teacher's name, first from the device. They stay on the page whatever happens: the roll must be taken,
 * with or without a server. The server's answer stays on the device for every screen.
 */
async function verificarProfesor() {
  escribir(nombreDelProfesor() || 'Profesor', 'Profesor');
  const cambio = leerLocal(CLAVE.cambioDePersona);
  const enviada = performance.now();
  const respuesta = await preguntarQuienEs('profesor', tokenDelProfesor());
  // 403: somebody else is signed in here, perhaps the same person for the office.
  if (respuesta && [401, 403].includes(respuesta.status)) {
    if (esDispositivoSinProfesor()) location.replace(entradaDelEquipo());
    else await (await import('./terminada')).decirSesionTerminada(enviada);
  }
  if (!respuesta?.ok) return;
  const { profesor, user } = await leerContestacion(respuesta);
  const persona = profesor ?? user;
  if (!persona || leerLocal(CLAVE.cambioDePersona) !== cambio) return;
  guardarLocal(CLAVE.profesor, JSON.stringify(persona));
  escribir(nombreDelProfesor() || 'Profesor');
}

/** Writes the name on a family's page that brings only this script. Their other pages have frames that know it. */
async function verificarFamilia(portal: 'tutor' | 'alumno') {
  const respuesta = await preguntarQuienEs(portal);
  const persona = respuesta?.ok && (await leerContestacion(respuesta))[portal];
  if (esRegistro(persona)) escribir(nombreDePersona(persona) || ROL_DEL_PORTAL[portal], ROL_DEL_PORTAL[portal]);
}

const rolDe = (usuario: Registro): string =>
  ROLES[texto(usuario, 'roleId', 'idRol', 'Id_ROL')] ?? (rolDePersona(usuario) || 'Usuario');

async function verificarPersonal() {
  try {
    const { persona } = await pedirUsuario();
    escribir(nombreDePersona(persona) || 'Usuario', persona && rolDe(persona));
  } catch (error) {
    const { estado = 0 } = error as PeticionRechazada | SinRespuesta;
    if (estado === 401 || estado === 403) {
      console.log('[AUTH] Sesion no valida, redirigiendo al login...');
      if (window._tesmorSinSesion) window._tesmorSinSesion();
      else location.replace(leerLocal(CLAVE.tokenPersonal) ? entrarDeNuevo() : entradaDelEquipo());
    } else if (estado < 400) throw error;
  }
}

const VERIFICAR: Record<RolPortal, () => Promise<void>> = {
  admin: verificarPersonal,
  profesor: verificarProfesor,
  alumno: () => verificarFamilia('alumno'),
  tutor: () => verificarFamilia('tutor'),
};

/** Asks the server who is signed in and writes the name into the top panel. */
export async function mostrarQuienEs(): Promise<void> {
  if (!document.getElementById('user-fullname')) return;
  try {
    await VERIFICAR[portalDeLaPagina() ?? 'admin']();
  } catch (error) {
    console.error('[Layout Common] Error verificando la sesión:', error);
    escribir('Usuario');
  }
}
