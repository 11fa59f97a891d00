import { type ClavesNuevas, cambiarDePersona, olvidarSalida } from '../../runtime/sesion/cambio';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import type { ModoAcceso } from '../../runtime/tipos/usuario';
import { getCurrentTenantId } from './institucion/entorno';
import { type RespuestaAcceso, rolDe, tipoDePersona, tokenDe } from './respuesta';

interface SesionNueva {
  /** The answer that let the person in. After a second step: `{ ...primera, ...segunda }`. */
  respuesta: RespuestaAcceso;
  /** `loginType` of the sign-in request. */
  tipoEnviado?: string;
  /** The name, number or address that the person has typed; it fills the form next time. */
  identificador?: string;
  /** The profile that the portal shows at once, by default the person's record in the answer. */
  perfil?: object;
  /** The school, where the page knows it better than the answer. */
  institucion?: string;
  /** The portal's own sign-in pages also keep role and profile when the session is in cookies only. */
  tambienSinToken?: boolean;
  /** Keys that this page keeps besides, or in another form. Records are kept without what signs requests. */
  ademas?: Partial<Record<Clave, string | object>>;
}

interface Clase {
  token: Clave;
  perfil?: Clave;
  identificador: Clave[];
}

const CLASES: Record<ModoAcceso, Clase> = {
  personal: { token: CLAVE.tokenPersonal, identificador: [] },
  profesor: {
    token: CLAVE.tokenProfesor,
    perfil: CLAVE.profesor,
    identificador: [CLAVE.ultimoProfesor, CLAVE.identificadorProfesor],
  },
  alumno: { token: CLAVE.tokenAlumno, perfil: CLAVE.alumno, identificador: [CLAVE.ultimoAlumno] },
  tutor: { token: CLAVE.tokenTutor, perfil: CLAVE.tutor, identificador: [CLAVE.ultimoTutor] },
};

const PERFILES: Record<ModoAcceso, (respuesta: RespuestaAcceso) => object | undefined> = {
  personal: () => undefined,
  profesor: ({ profesor, data, user }) => profesor ?? data?.profesor ?? user,
  alumno: ({ alumno, user, data }) => alumno ?? user ?? data?.alumno,
  tutor: ({ tutor, user, data }) => tutor ?? user ?? data?.tutor,
};

const SECRETOS = new Set(['accessToken', 'token', 'refreshToken', 'preAuthToken', 'activationToken', 'sessionId']);

/** Writes a profile, which every screen reads, without what signs requests: that has keys of its own. */
const sinSecretos = (perfil: object) =>
  JSON.stringify(perfil, (campo, valor) => (SECRETOS.has(campo) ? undefined : valor));

function clavesDe(nueva: SesionNueva) {
  const { respuesta, tipoEnviado, identificador, perfil, institucion, tambienSinToken, ademas = {} } = nueva;
  const tipo = tipoDePersona(respuesta, tipoEnviado);
  const clase = CLASES[tipo];
  const token = tokenDe(respuesta);
  const datosPerfil = perfil ?? PERFILES[tipo](respuesta);
  const claves: ClavesNuevas = {};
  if (respuesta.deviceId) claves[CLAVE.dispositivo] = respuesta.deviceId;
  if (identificador) for (const clave of clase.identificador) claves[clave] = identificador;
  if (token) {
    for (const clave of [CLAVE.token, CLAVE.tokenAcceso, clase.token]) claves[clave] = token;
    if (respuesta.refreshToken) claves[CLAVE.tokenRenovacion] = respuesta.refreshToken;
    claves[CLAVE.institucion] = institucion || respuesta.tenant || respuesta.data?.tenant || getCurrentTenantId();
  }
  if (token || tambienSinToken) {
    claves[CLAVE.rol] = tipo === 'personal' ? rolDe(respuesta) || 'admin' : tipo;
    if (tipo !== 'personal') claves[CLAVE.ultimoRol] = tipo;
    if (clase.perfil && datosPerfil) claves[clase.perfil] = sinSecretos(datosPerfil);
  }
  for (const [clave, valor] of Object.entries(ademas))
    claves[clave as Clave] = typeof valor === 'string' ? valor : sinSecretos(valor);
  return claves;
}

/**
 * Records who has just signed in, in the browser and in the phone, and forgets whoever was there before. Call it when
 * every step has been passed, and then leave the page.
 */
export async function guardarSesion(nueva: SesionNueva): Promise<void> {
  if (tokenDe(nueva.respuesta)) olvidarSalida();
  await cambiarDePersona(clavesDe(nueva));
}
