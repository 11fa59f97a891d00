import { direccionParaEntrar } from '../direcciones/resolver';
import { almacen } from '../sesion/almacen';
import { CLAVE, type Clave } from '../sesion/claves';
import { sesionCompartida } from '../sesion/compartida';
import { getTenantId } from '../sesion/institucion';
import type { Respuesta } from '../tipos/respuesta';

/** Time after which the answer won't come: a line may fall silent for many minutes, and every refused request waits. */
const PLAZO_MS = 60_000;

type SesionRenovada = Respuesta<unknown, { accessToken: string; refreshToken: string }>;

const CLAVE_POR_ROL: Record<string, Clave> = {
  4: CLAVE.tokenProfesor,
  profesor: CLAVE.tokenProfesor,
  docente: CLAVE.tokenProfesor,
  alumno: CLAVE.tokenAlumno,
  tutor: CLAVE.tokenTutor,
};

/** Gives the key of the signed-in person's token in their portal. Without a stored role, the tokens tell the portal. */
async function claveDelPortal(): Promise<Clave | undefined> {
  const rol = (await almacen.get(CLAVE.rol)) || (await almacen.get(CLAVE.ultimoRol));
  if (rol) return CLAVE_POR_ROL[rol.toLowerCase()] ?? CLAVE.tokenPersonal;
  for (const clave of [CLAVE.tokenProfesor, CLAVE.tokenAlumno, CLAVE.tokenTutor, CLAVE.tokenPersonal]) {
    if (await almacen.get(clave)) return clave;
  }
  return undefined;
}

/** Stores the new tokens, all at once: a sign-out that comes in between then removes every one of them. */
async function guardar({ accessToken, refreshToken }: SesionRenovada, delPortal?: Clave): Promise<void> {
  const claves = [CLAVE.tokenAcceso, CLAVE.token, ...(delPortal ? [delPortal] : [])];
  await Promise.all([
    ...claves.map((clave) => almacen.set(clave, accessToken)),
    refreshToken && almacen.set(CLAVE.tokenRenovacion, refreshToken),
  ]);
}

async function renovar(): Promise<string | false> {
  const pagina = sesionCompartida();
  const refreshToken = await almacen.get(CLAVE.tokenRenovacion);
  if (!refreshToken) return false;
  const delPortal = await claveDelPortal(); // before the answer: who leaves the page then would lose the new tokens
  const respuesta = await fetch(direccionParaEntrar('/api/v2/auth/refresh'), {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'X-Tenant-ID': getTenantId() },
    body: JSON.stringify({ refreshToken }),
    signal: AbortSignal.timeout(PLAZO_MS),
  });
  const sesion: SesionRenovada = respuesta.ok ? await respuesta.json() : { success: false };
  if (!sesion.success || !sesion.accessToken) return false;
  if (pagina.saliendo) return false;
  await guardar(sesion, delPortal);
  pagina.ultimaRenovacion = { token: sesion.accessToken, terminada: performance.now() };
  return sesion.accessToken;
}

/** Trades the refresh token for a new session token. All who ask meanwhile share one request. */
export function refresh(): Promise<string | false> {
  const pagina = sesionCompartida();
  pagina.renovacion ??= renovar()
    .catch((error) => {
      console.warn('[TesmorAuthClient] Fallo al renovar sesión silenciosa:', error?.message);
      return false as const;
    })
    .finally(() => {
      pagina.renovacion = undefined;
    });
  return pagina.renovacion;
}

/** The token for a request that was refused: one renewed since it was sent, else a new one. */
export async function renovarTras(enviada: number): Promise<string | false> {
  const { saliendo, ultimaRenovacion: ultima } = sesionCompartida();
  if (saliendo) return false;
  return ultima && ultima.terminada > enviada ? ultima.token : refresh();
}
