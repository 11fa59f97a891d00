import { isNativeHost } from '../../runtime/direcciones/anfitrion';
import { comoBearer } from '../../runtime/peticiones/cabeceras';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { Respuesta } from '../../runtime/tipos/respuesta';
import type { RespuestaUsuario, UsuarioCrudo } from '../../runtime/tipos/usuario';
import { pedir } from '../pedir';

type Persona = { nombre?: string };
type RespuestaVerificar = Respuesta<never, Record<'profesor' | 'user' | 'tutor' | 'alumno', Persona>>;

/** Staff roles that the server's own role text names less clearly. */
const ROLES: Record<string, string> = { 7: 'Jefe de docentes', 8: 'Finanzas', 9: 'Servicio social' };

const PAGINA_DE_INICIO = '/index.html';

function escribir(nombre: string, rol?: string) {
  const campos = { 'user-fullname': nombre, 'user-role': rol };
  for (const [id, texto] of Object.entries(campos)) {
    const campo = document.getElementById(id);
    if (campo && texto !== undefined) campo.textContent = texto;
  }
}

const verificar = (direccion: string, cabeceras: HeadersInit = {}) =>
  pedir(direccion, { headers: { Accept: 'application/json', ...cabeceras } });

/** A request without an answer is `undefined`. */
const verificarOCallar = (direccion: string, cabeceras?: HeadersInit) =>
  verificar(direccion, cabeceras).catch(() => undefined);

function tokenDelProfesor(): HeadersInit {
  const token = leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior);
  return token ? { Authorization: comoBearer(token) } : {};
}

/** A device that keeps nothing of a teacher belongs to nobody: the server's refusal then counts. */
const esDispositivoSinProfesor = () =>
  !isNativeHost() && !leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior, CLAVE.profesor);

/**
 * A teacher stays on the page whatever happens: the roll must be taken, with or without a server. The name stands from
 * the device first; the server's answer stays there for every screen.
 */
async function verificarProfesor() {
  escribir(nombreDelProfesor() || 'Profesor', 'Profesor');
  const cambio = leerLocal(CLAVE.cambioDePersona);
  const respuesta = await verificarOCallar('/api/auth-profesor/verify', tokenDelProfesor());
  if (respuesta && [401, 403].includes(respuesta.status) && esDispositivoSinProfesor())
    location.replace(PAGINA_DE_INICIO);
  if (!respuesta?.ok) return;
  const { profesor, user }: RespuestaVerificar = await respuesta.json();
  const persona = profesor ?? user;
  if (!persona || leerLocal(CLAVE.cambioDePersona) !== cambio) return;
  guardarLocal(CLAVE.profesor, JSON.stringify(persona));
  escribir(nombreDelProfesor() || 'Profesor');
}

async function verificarFamilia(portal: 'tutor' | 'alumno', rol: string) {
  const respuesta = await verificarOCallar(`/api/auth-${portal}/verify`);
  const persona = respuesta?.ok ? ((await respuesta.json()) as RespuestaVerificar)[portal] : undefined;
  if (persona) escribir(persona.nombre || rol, rol);
}

function rolDe({ roleId, idRol, Id_ROL, role, rol }: UsuarioCrudo): string {
  const id = String(roleId ?? idRol ?? Id_ROL ?? '').trim();
  return ROLES[id] ?? (role || rol || 'Usuario');
}

async function verificarPersonal() {
  const respuesta = await verificar('/api/user');
  console.log('[AUTH] /api/user respondió', respuesta.status);
  if (respuesta.status === 401 || respuesta.status === 403) {
    console.log('[AUTH] Sesion no valida, redirigiendo al login...');
    location.replace(PAGINA_DE_INICIO);
    return;
  }
  if (!respuesta.ok) return;
  const { success, user }: RespuestaUsuario = await respuesta.json();
  if (success && user) escribir(user.fullName || user.nombre || 'Usuario', rolDe(user));
  else escribir('Usuario');
}

function verificarPortal(ruta: string) {
  if (ruta.startsWith('/profesor/')) return verificarProfesor();
  if (ruta.startsWith('/tutor/')) return verificarFamilia('tutor', 'Tutor');
  if (ruta.startsWith('/alumno')) return verificarFamilia('alumno', 'Alumno');
  return verificarPersonal();
}

/** Asks the server who is signed in and writes the name into the top panel. */
export async function loadUserInfo(): Promise<void> {
  if (!document.getElementById('user-fullname')) return;
  try {
    await verificarPortal(location.pathname);
  } catch (error) {
    console.error('[Layout Common] Error verificando la sesión:', error);
    escribir('Usuario');
  }
}
