import { isTrustedTesmorOrigin } from '../../runtime/direcciones/origen';
import { type RespuestaAcceso, rolDe, tipoDePersona } from './respuesta';

const INICIO_DEL_PERSONAL: Record<string, string> = {
  7: '/admin/jefe-docentes.html',
  jefe_docentes: '/admin/jefe-docentes.html',
  8: '/admin/finanzas.html',
  finanzas: '/admin/finanzas.html',
  9: '/admin/servicio-social.html',
  servicio_social: '/admin/servicio-social.html',
};

/** Students answer their survey first, as long as the server says in so many words that it is missing. */
export const inicioDelAlumno = (encuestaCompletada: unknown) =>
  encuestaCompletada === false ? '/alumnos/encuesta.html' : '/alumnos/dashboard.html';

/** The page on which somebody lands who has just signed in. */
export function paginaDeInicio(respuesta: RespuestaAcceso, tipoEnviado?: string): string {
  const tipo = tipoDePersona(respuesta, tipoEnviado);
  if (tipo === 'alumno') return inicioDelAlumno(respuesta.encuestaCompletada);
  if (tipo === 'personal') return INICIO_DEL_PERSONAL[rolDe(respuesta)] ?? '/admin/dashboard.html';
  return `/${tipo}/dashboard.html`;
}

/** An address that the server sends people to, unless it leaves this site and the service. */
export function destinoPermitido(direccion: unknown, siNo: string): string {
  if (typeof direccion !== 'string' || !direccion.trim() || !URL.canParse(direccion, location.href)) return siNo;
  const { href, protocol, host } = new URL(direccion, location.href);
  const esPropia = protocol === location.protocol && host === location.host;
  return esPropia || isTrustedTesmorOrigin(href) ? href : siNo;
}
