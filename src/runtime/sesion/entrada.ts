import { MARCA_TELEFONO } from '../ajustes';
import { esAppMovil } from '../direcciones/anfitrion';
import { direccionParaEntrar } from '../direcciones/resolver';
import { pedir } from '../peticiones/pedir';
import { esRegistro, type Registro, sinNulos, texto } from '../registro';
import type { ModoAcceso } from '../tipos/usuario';
import { almacen } from './almacen';
import { cambiarDePersona } from './cambio';
import { CLAVE, type Clave } from './claves';
import { getTenantId } from './institucion';
import { getAuthHeaders } from './tokens';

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

async function guardarSesion(modo: ModoAcceso, respuesta: Registro): Promise<void> {
  const { user, profesor } = respuesta;
  const [deviceId, accessToken, refreshToken] = ['deviceId', 'accessToken', 'refreshToken'].map((campo) =>
    texto(respuesta, campo),
  );
  const { token, perfil } = PUERTAS[modo];
  const datosPerfil = modo === 'profesor' ? (profesor ?? user) : user;
  await cambiarDePersona({
    ...(deviceId && { [CLAVE.dispositivo]: deviceId }),
    ...(accessToken && { [CLAVE.tokenAcceso]: accessToken, [CLAVE.token]: accessToken, [token]: accessToken }),
    ...(refreshToken && { [CLAVE.tokenRenovacion]: refreshToken }),
    [CLAVE.rol]: texto(respuesta, 'role') || modo,
    ...(perfil && esRegistro(datosPerfil) && { [perfil]: JSON.stringify(datosPerfil) }),
  });
}

/** Signs in through the door of a portal and keeps what the server answers. Fails with a text for the person. */
export async function login(
  portal: string,
  { identifier, password }: { identifier: string; password: string },
): Promise<Registro> {
  const modo = portal.trim().toLowerCase();
  if (!esModo(modo)) throw new Error(`Portal no soportado: ${modo}`);
  const datos = await pedir(direccionParaEntrar(`/api/v2/auth/${modo}`), {
    cabeceras: await getAuthHeaders({}, modo),
    cuerpo: {
      identifier,
      password,
      deviceId: (await almacen.get(CLAVE.dispositivo)) || undefined,
      clientPlatform: esAppMovil() ? MARCA_TELEFONO : 'web',
      tenantId: getTenantId(),
    },
    leer: sinNulos,
    siSeNiega: 'Error en el inicio de sesión',
  });
  await guardarSesion(modo, datos);
  return datos;
}
