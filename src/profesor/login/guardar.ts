import { aLoSumo } from '../../runtime/a-lo-sumo';
import { comoBearer } from '../../runtime/peticiones/cabeceras';
import { credenciales, enTelefono, sistemaDelTelefono } from '../../runtime/plataforma/telefono';
import { CLAVE } from '../../runtime/sesion/claves';
import { esperarAlTelefono } from '../../runtime/sesion/espera';
import { leerLocal } from '../../runtime/sesion/local';
import { registrarNativo } from '../../signin/comun/datos/llaves';
import { destinoPermitido } from '../../signin/comun/destino-permitido';
import { getCurrentTenantId } from '../../signin/comun/institucion/entorno';
import { pedir } from '../../signin/comun/pedir';
import { guardarSesion } from '../../signin/comun/registro-sesion';
import { type RespuestaAcceso, tokenDe } from '../../signin/comun/respuesta';
import { quitarDeLaDireccion } from '../../signin/comun/salida-previa';
import { INICIO } from './sesion-guardada';

const LLAVE = 'tesmor_profesor_biometric_token';

/**
 * Names the entry in the phone's key store that lets a teacher in by fingerprint at the chosen school, also after
 * signing out. That of the phone's first school bears no school's name: most phones know no other.
 */
export function llaveDeReingreso(): string {
  const escuela = getCurrentTenantId();
  return [escuela, ''].includes(leerLocal(CLAVE.primeraInstitucion)) ? LLAVE : `${LLAVE}_${escuela}`;
}

/** How long the sign-in waits for the phone's registration: no longer, for a class may be waiting. */
const ESPERA_DEL_REGISTRO = 4000;

const avisarSiFalla = (error: unknown) => console.warn('[Profesor Auth] Sin reingreso en este teléfono:', error);

/** Stores the session of a teacher who has signed in; on a phone also the key to enter by fingerprint. */
export async function guardarDocente(respuesta: RespuestaAcceso, identificador: string): Promise<void> {
  await guardarSesion({
    respuesta,
    tipoEnviado: 'profesor',
    identificador,
    tambienSinToken: true,
    ademas: { [CLAVE.reingresoProfesor]: 'true' },
  });
  const secret = tokenDe(respuesta);
  if (!secret) return;
  const guardada = credenciales()?.set({ key: llaveDeReingreso(), username: identificador, secret });
  await esperarAlTelefono(guardada?.catch(avisarSiFalla));
}

/** Registers this phone at the server, so that its owner can enter by fingerprint. */
export async function registrarTelefono(respuesta: RespuestaAcceso, identifier: string): Promise<void> {
  const token = tokenDe(respuesta);
  if (!enTelefono() || !token) return;
  const cabeceras = { Authorization: comoBearer(token), 'X-Portal-Role': 'profesor' };
  const registro = registrarNativo((direccion, pedido) => pedir(direccion, { ...pedido, cabeceras }), {
    identifier,
    loginType: 'profesor',
    deviceName: `${sistemaDelTelefono() || 'Android'} Device (Docente)`,
  });
  await aLoSumo(ESPERA_DEL_REGISTRO, registro.catch(avisarSiFalla));
}

export function irAlPortal({ redirectUrl }: RespuestaAcceso): void {
  quitarDeLaDireccion();
  location.href = destinoPermitido(redirectUrl, INICIO);
}
