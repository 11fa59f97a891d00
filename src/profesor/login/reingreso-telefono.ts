// The phone checks its owner itself and then gives out the token that it keeps for them.
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { credenciales } from '../../runtime/plataforma/telefono';
import { leerRegistro } from '../../runtime/registro';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { type RespuestaAcceso, tokenDe } from '../../signin/comun/respuesta';
import { renovarSesion, verificar } from '../comun/datos/cuenta';
import { LLAVE_DE_REINGRESO } from './guardar';

export interface Reingreso {
  respuesta: RespuestaAcceso;
  /** No server has answered: the teacher works with what the phone holds. */
  sinConexion?: boolean;
}

const expirada = () => new Error('Sesión biométrica expirada. Ingresa tu contraseña una vez para reactivarla.');

const esElMismo = (uno: string | null | undefined, otro: string) => uno?.toLowerCase() === otro.toLowerCase();

/** What is left of this teacher's last session. The keys may hold a student's by now, or a colleague's. */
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
    ?.get({ key: LLAVE_DE_REINGRESO })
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
 * Lets in the teacher for whom this phone keeps a session. Whoever has just typed the password too gets the new one that
 * came with it: the old one may have run out.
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
