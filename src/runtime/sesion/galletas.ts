import { DOMINIO, DOMINIO_ANTERIOR } from '../ajustes';
import { CLAVE } from './claves';

/** Cookie that the server sets while an administrator helps somebody in that person's portal. */
export const GALLETA_DE_ASISTENCIA = 'tesmor_asistencia_activa';

const GALLETAS: readonly string[] = [
  CLAVE.tokenAlumno,
  CLAVE.tokenAnterior,
  CLAVE.tokenAcceso,
  CLAVE.tokenRenovacion,
  CLAVE.tokenPersonal,
  CLAVE.tokenProfesor,
  CLAVE.tokenTutor,
];

/** Names the session's cookies that hold one of these values. */
export const galletasCon = (valores: Set<string>): string[] =>
  GALLETAS.filter((nombre) =>
    document.cookie.split('; ').some((galleta) => {
      const [escrita, ...valor] = galleta.split('=');
      return escrita === nombre && valores.has(valor.join('='));
    }),
  );

/** Removes the session's cookies. The server does so too, but it may not have heard of the sign-out. */
export function expirarGalletas(nombres = [...GALLETAS, GALLETA_DE_ASISTENCIA]): void {
  const ambitos = ['', location.hostname, `.${DOMINIO}`, `.${DOMINIO_ANTERIOR}`];
  for (const nombre of nombres) {
    for (const ambito of ambitos) {
      // biome-ignore lint/suspicious/noDocumentCookie: the Cookie Store is missing in older browsers
      document.cookie = `${nombre}=; path=/; expires=Thu, 01 Jan 1970 00:00:00 GMT${ambito && `; domain=${ambito}`}`;
    }
  }
}
