import { DOMINIO, DOMINIO_ANTERIOR } from '../ajustes';
import { ahoraEnElServidor } from '../formato/en-la-escuela';
import { CLAVE } from './claves';
import { leerToken } from './profesor-actual';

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

/** A session that has run out opens nothing to who comes next. But the gate's kiosk may go on by its cookies for days. */
const yaVencio = (token: string): boolean => Number(leerToken(token)?.exp) * 1000 <= ahoraEnElServidor();

/** Names the cookies that hold one of these values and still let somebody in. */
export const galletasCon = (valores: Set<string>): string[] =>
  GALLETAS.filter((nombre) =>
    document.cookie.split('; ').some((galleta) => {
      const [escrita, ...partes] = galleta.split('=');
      const valor = partes.join('=');
      return escrita === nombre && valores.has(valor) && !yaVencio(valor);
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
