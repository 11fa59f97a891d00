import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerPrimera } from '../../runtime/sesion/local';
import { pedir } from '../../shell/pedir';
import { alumnoDe, leerPerfil } from '../comun/perfil-guardado';

type Persona = Partial<Record<'nombre' | 'Nombre' | 'Nombre_Completo' | 'fullName', string>>;

const nombreDe = ({ nombre, Nombre, Nombre_Completo, fullName }: Persona = {}) =>
  nombre || Nombre || Nombre_Completo || fullName || '';

const nombreGuardado = () => nombreDe(alumnoDe(leerPerfil(leerPrimera(CLAVE.alumno, CLAVE.usuario)) ?? {}));

function nombreEnLaPagina(): string {
  const texto = document.getElementById('alumno-nombre')?.textContent?.trim() ?? '';
  return texto === '—' ? '' : texto;
}

async function preguntarNombre(): Promise<string> {
  try {
    const respuesta = await pedir('/api/auth-alumno/verify');
    const { alumno, student, user }: Partial<Record<'alumno' | 'student' | 'user', Persona>> = await respuesta.json();
    return respuesta.ok ? nombreDe(alumno ?? student ?? user) : '';
  } catch (error) {
    console.debug('[Alumno] No se pudo preguntar el nombre:', error);
    return '';
  }
}

/** Writes the student's name into the top panel, from what is nearest. */
export async function hydrateAlumnoHeroUser(): Promise<void> {
  const campo = document.getElementById('user-fullname');
  if (!campo) return;
  await sesionLista();
  const nombre = nombreGuardado() || nombreEnLaPagina() || (await preguntarNombre());
  if (nombre) campo.textContent = nombre;
}
