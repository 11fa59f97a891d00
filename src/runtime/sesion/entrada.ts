import { MARCA_TELEFONO } from '../ajustes';
import { esAppMovil } from '../direcciones/anfitrion';
import { resolveAuthApiUrl } from '../direcciones/resolver';
import { pedir } from '../peticiones/pedir';
import { type Registro, sinNulos } from '../registro';
import type { Respuesta } from '../tipos/respuesta';
import type { ModoAcceso, UsuarioCrudo } from '../tipos/usuario';
import { almacen } from './almacen';
import { cambiarDePersona } from './cambio';
import { CLAVE, type Clave } from './claves';
import { getTenantId } from './institucion';
import { getAuthHeaders } from './tokens';

type RespuestaEntrada = Respuesta<
  unknown,
  {
    deviceId: string;
    accessToken: string;
    refreshToken: string;
    role: string;
    user: UsuarioCrudo;
    profesor: UsuarioCrudo;
  }
>;

const leerEntrada = (respuesta: Registro): RespuestaEntrada => sinNulos(respuesta);

interface Puerta {
  token: Clave;
  perfil?: Clave;
}

const PUERTAS: Record<ModoAcceso, Puerta> = {
  personal: { token: CLAVE.tokenPersonal },
  profesor: { token: CLAVE.tokenProfesor, perfil: CLAVE.profesor },
  alumno: { token: CLAVE.tokenAlumno, perfil: CLAVE.alumno },
  tutor: { token: CLAVE.tokenTutor, perfil: CLAVE.tutor },
};

const esModo = (modo: string): modo is ModoAcceso => Object.hasOwn(PUERTAS, modo);

async function guardarSesion(modo: ModoAcceso, respuesta: RespuestaEntrada): Promise<void> {
  const { deviceId, accessToken, refreshToken, role, user, profesor } = respuesta;
  const { token, perfil } = PUERTAS[modo];
  const datosPerfil = modo === 'profesor' ? (profesor ?? user) : user;
  await cambiarDePersona({
    ...(deviceId && { [CLAVE.dispositivo]: deviceId }),
    ...(accessToken && { [CLAVE.tokenAcceso]: accessToken, [CLAVE.token]: accessToken, [token]: accessToken }),
    ...(refreshToken && { [CLAVE.tokenRenovacion]: refreshToken }),
    [CLAVE.rol]: role || modo,
    ...(perfil && datosPerfil && { [perfil]: JSON.stringify(datosPerfil) }),
  });
}

/** Signs in through the door of a portal and keeps what the server answers. Fails with a text for the person. */
export async function login(
  portal: string,
  { identifier, password }: { identifier: string; password: string },
): Promise<RespuestaEntrada> {
  const modo = portal.trim().toLowerCase();
  if (!esModo(modo)) throw new Error(`Portal no soportado: ${modo}`);
  const datos = await pedir(resolveAuthApiUrl(`/api/v2/auth/${modo}`), {
    cabeceras: await getAuthHeaders({}, modo),
    cuerpo: {
      identifier,
      password,
      deviceId: (await almacen.get(CLAVE.dispositivo)) || undefined,
      clientPlatform: esAppMovil() ? MARCA_TELEFONO : 'web',
      tenantId: getTenantId(),
    },
    leer: leerEntrada,
    siSeNiega: 'Error en el inicio de sesión',
  });
  await guardarSesion(modo, datos);
  return datos;
}
