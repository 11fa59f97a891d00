import { type RespuestaAcceso, rolDe, tipoDePersona } from './respuesta';

const INICIO_DEL_PERSONAL: Record<string, string> = {
  7: '/admin/jefe-docentes.html',
  jefe_docentes: '/admin/jefe-docentes.html',
  8: '/admin/finanzas.html',
  finanzas: '/admin/finanzas.html',
  9: '/admin/servicio-social.html',
  servicio_social: '/admin/servicio-social.html',
};

/** Gives a student's first page: the survey, where the server says outright that it is missing. */
export const inicioDelAlumno = (encuestaCompletada: unknown) =>
  encuestaCompletada === false ? '/alumnos/encuesta.html' : '/alumnos/dashboard.html';

/** Gives that page from the profile that the device keeps: older versions put the server's word in other places. */
export function inicioDelAlumnoGuardado(perfil: string): string {
  try {
    const { encuestaCompletada, user, alumno } = JSON.parse(perfil);
    const respuestas = [encuestaCompletada, user?.encuestaCompletada, alumno?.encuestaCompletada];
    return inicioDelAlumno(!respuestas.includes(false));
  } catch (error) {
    console.debug('[AUTH] Perfil guardado ilegible:', error);
    return inicioDelAlumno(undefined);
  }
}

/** Gives the page on which somebody lands who has just signed in. */
export function paginaDeInicio(respuesta: RespuestaAcceso, tipoEnviado?: string): string {
  const tipo = tipoDePersona(respuesta, tipoEnviado);
  if (tipo === 'alumno') return inicioDelAlumno(respuesta.encuestaCompletada);
  if (tipo === 'personal') return INICIO_DEL_PERSONAL[rolDe(respuesta)] ?? '/admin/dashboard.html';
  return `/${tipo}/dashboard.html`;
}
