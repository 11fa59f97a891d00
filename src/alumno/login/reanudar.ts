import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { inicioDelAlumnoGuardado } from '../../signin/comun/destino';
import { prepararReanudacion } from '../../signin/comun/familias/reanudar';
import { refrescarPerfil } from '../comun/datos/perfil';

async function buscarInicio(): Promise<string | undefined> {
  const perfil = leerLocal(CLAVE.alumno);
  if (perfil || leerLocal(CLAVE.tokenAlumno)) return inicioDelAlumnoGuardado(perfil || '{}');
  // The session may also be a teacher's or a guardian's: the server knows whose it is.
  const usuario = leerPrimera(CLAVE.token, CLAVE.tokenAcceso) && (await refrescarPerfil().catch(() => undefined));
  return usuario ? '/alumnos/dashboard.html' : undefined;
}

export const { dejarDeReanudar, reanudarSesion } = prepararReanudacion({
  quien: 'alumno',
  claves: [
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
  ],
  buscarInicio,
});
