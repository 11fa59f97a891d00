import { leerRegistro } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { escribirNombre } from '../../shell/familia/nombre';
import { leerPerfil, pedirNombre } from '../comun/datos/perfil';

const nombreGuardado = () => leerPerfil(leerRegistro(leerPrimera(CLAVE.alumno, CLAVE.usuario)) ?? {}).nombre;

function nombreEnLaPagina(): string {
  const texto = document.getElementById('alumno-nombre')?.textContent?.trim() ?? '';
  return texto === '—' ? '' : texto;
}

export const hydrateAlumnoHeroUser = (): Promise<void> =>
  escribirNombre({ cercanas: [nombreGuardado, nombreEnLaPagina], preguntar: pedirNombre });
