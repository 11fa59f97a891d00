import { pedir } from '../../runtime/peticiones/pedir';
import { type Registro, registroDe } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerPrimera } from '../../runtime/sesion/local';
import { nombreDePersona } from '../../runtime/sesion/persona';
import { alumnoDe, leerPerfil } from '../comun/perfil-guardado';

const nombreGuardado = () => nombreDePersona(alumnoDe(leerPerfil(leerPrimera(CLAVE.alumno, CLAVE.usuario)) ?? {}));

const leerNombre = ({ alumno, student, user }: Registro) => nombreDePersona(registroDe(alumno ?? student ?? user));

function nombreEnLaPagina(): string {
  const texto = document.getElementById('alumno-nombre')?.textContent?.trim() ?? '';
  return texto === '—' ? '' : texto;
}

async function preguntarNombre(): Promise<string> {
  try {
    return await pedir('/api/auth-alumno/verify', { leer: leerNombre });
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
