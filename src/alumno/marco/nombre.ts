import { leerRegistro } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { leerPrimera } from '../../runtime/sesion/local';
import { leerPerfil, pedirNombre } from '../comun/datos/perfil';

const nombreGuardado = () => leerPerfil(leerRegistro(leerPrimera(CLAVE.alumno, CLAVE.usuario)) ?? {}).nombre;

function nombreEnLaPagina(): string {
  const texto = document.getElementById('alumno-nombre')?.textContent?.trim() ?? '';
  return texto === '—' ? '' : texto;
}

async function preguntarNombre(): Promise<string> {
  try {
    return await pedirNombre();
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
