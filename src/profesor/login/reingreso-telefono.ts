// Signs a teacher in by the phone's own check of face, finger or PIN, with the session that the phone keeps.
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { credenciales } from '../../runtime/plataforma/telefono';
import { leerRegistro } from '../../runtime/registro';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { type RespuestaAcceso, tokenDe } from '../../signin/comun/respuesta';
import { renovarSesion, verificar } from '../comun/datos/cuenta';
import { llaveDeReingreso } from './guardar';

export interface Reingreso {
  respuesta: RespuestaAcceso;
  /** No server has answered: the teacher works with the phone's copies. */
  sinConexion?: boolean;
}

const expirada = () => new Error('Sesión biométrica expirada. Ingresa tu contraseña una vez para reactivarla.');

const esElMismo = (uno: string | null | undefined, otro: string) => uno?.toLowerCase() === otro.toLowerCase();

/** Gives what the phone has of this teacher's last session. Somebody else's may have taken its place. */
async function ultimaSesion(identificador: string): Promise<RespuestaAcceso | undefined> {
  const [rol, usuario] = await Promise.all([CLAVE.rol, CLAVE.ultimoProfesor].map(almacen.get));
  if (rol !== 'profesor' || !esElMismo(usuario, identificador)) return undefined;
  const claves = [CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenRenovacion, CLAVE.profesor];
  const [delPortal, token, refreshToken, perfil] = await Promise.all(claves.map(almacen.get));
  return {
    success: true,
    accessToken: delPortal || token || undefined,
    refreshToken: refreshToken || undefined,
    profesor: leerRegistro(perfil ?? '') ?? undefined,
  };
}

async function tokenProtegido(identificador: string): Promise<string | undefined> {
  const guardada = await credenciales()
    ?.get({ key: llaveDeReingreso() })
    .catch((error) => console.warn('[Profesor Auth] El teléfono no dio la llave:', error));
  return esElMismo(guardada?.username, identificador) ? guardada?.secret : undefined;
}

async function sesionEnElTelefono(identificador: string): Promise<RespuestaAcceso> {
  const protegido = await tokenProtegido(identificador);
  const ultima = await ultimaSesion(identificador);
  const accessToken = protegido || ultima?.accessToken;
  if (!accessToken) throw expirada();
  return { success: true, ...ultima, accessToken };
}

async function renovar(sesion: RespuestaAcceso): Promise<RespuestaAcceso> {
  const { refreshToken } = sesion;
  if (!refreshToken) throw expirada();
  const renovada = await renovarSesion(refreshToken).catch((error) => {
    throw error instanceof PeticionRechazada ? expirada() : error;
  });
  if (!renovada.accessToken) throw expirada();
  return { ...sesion, ...renovada };
}

async function confirmar(sesion: RespuestaAcceso): Promise<Reingreso> {
  const confirmada = navigator.onLine ? await verificar(tokenDe(sesion)) : undefined;
  if (!confirmada) return { respuesta: sesion, sinConexion: true };
  if (!confirmada.success) return { respuesta: await renovar(sesion) };
  return { respuesta: { ...sesion, profesor: confirmada.profesor ?? confirmada.user ?? sesion.profesor } };
}

/**
 * Lets in the teacher whose session this phone keeps. `entrada` is the answer to a password typed just before: its
 * session is newer and is taken instead.
 */
export async function reingresarConTelefono(
  identificador: string,
  alReconocer: () => void,
  entrada?: RespuestaAcceso,
): Promise<Reingreso> {
  await window.TesmorBiometrics?.promptNativeAuth(
    'Verifica tu identidad docente con Face ID, huella o PIN para Tesmor',
  );
  alReconocer();
  const guardada = await sesionEnElTelefono(identificador);
  return confirmar(entrada && tokenDe(entrada) ? entrada : guardada);
}
