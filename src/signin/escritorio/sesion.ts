import { enviarAlEscritorio } from '../../runtime/plataforma/escritorio';
import { CLAVE } from '../../runtime/sesion/claves';
import { paginaDeInicio } from '../comun/destino';
import { normalizar } from '../comun/normalizar';
import { guardarSesion } from '../comun/registro-sesion';
import { type RespuestaAcceso, rolDe, tokenDe } from '../comun/respuesta';
import { plantelActual } from './plantel';

/** A sign-in under way: what was typed, and everything that the answers have said so far. */
export interface Entrada {
  identificador: string;
  respuesta: RespuestaAcceso;
}

export const SOLO_PERSONAL =
  'Acceso restringido: esta aplicación está reservada para personal administrativo, directivo y docente.';

const tipoDe = ({ userType, loginType }: RespuestaAcceso) => userType || loginType;

/** Fails for students and guardians, who have no place in the Windows app. */
export function exigirPersonal(respuesta: RespuestaAcceso, mensaje = SOLO_PERSONAL): void {
  const quien = [rolDe(respuesta), normalizar(tipoDe(respuesta))];
  if (quien.includes('alumno') || quien.includes('tutor')) throw new Error(mensaje);
}

/** Joins two answers: the later one may leave out what the earlier one has said of person and session. */
const juntar = (antes: RespuestaAcceso, ahora: RespuestaAcceso): RespuestaAcceso => ({
  ...antes,
  ...ahora,
  accessToken: tokenDe(ahora) || tokenDe(antes),
  role: rolDe(ahora) || rolDe(antes) || 'admin',
  userType: tipoDe(ahora) || tipoDe(antes),
});

/** Keeps the session of whoever has passed every step. */
export async function guardarLaSesion(entrada: Entrada, segunda: RespuestaAcceso = entrada.respuesta) {
  exigirPersonal(segunda);
  const respuesta = juntar(entrada.respuesta, segunda);
  exigirPersonal(respuesta);
  entrada.respuesta = respuesta;
  const { profesor, user } = respuesta;
  const perfil = profesor ?? user;
  await guardarSesion({
    respuesta,
    institucion: plantelActual(),
    tambienSinToken: true,
    ademas: {
      [CLAVE.rol]: rolDe(respuesta),
      ...(perfil && { [CLAVE.profesor]: perfil, [CLAVE.usuarioEscritorio]: user ?? perfil }),
    },
  });
}

/** Tells the Windows app who has come in, and opens their page. */
export function irASuPagina({ identificador, respuesta }: Entrada): void {
  const redirectUrl = paginaDeInicio(respuesta);
  enviarAlEscritorio({
    accion: 'LOGIN_EXITOSO',
    user: respuesta.user ?? { identifier: identificador, role: rolDe(respuesta) },
    token: tokenDe(respuesta) || null,
    tenantId: plantelActual(),
    redirectUrl,
  });
  location.href = redirectUrl;
}
