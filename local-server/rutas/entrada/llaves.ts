/*
 * Links passkeys and phones to accounts, and signs people in with those passkeys. Both jobs take
 * two calls: an options route gets from llavero what the browser must answer, and a verify route
 * hands that answer back to llavero. Linking needs a session, while signing in is public and looks
 * its candidate accounts up from the body on both calls. A link made in either way goes on to
 * pasarAsistencias; a sign-in that passes ends in recibir.
 */
import type { FastifyRequest } from 'fastify';
import { esCelular } from '../../../src/runtime/plataforma/celular';
import { cuentasNombradas } from '../../acceso/cuentas';
import { equipoDe, esDelTelefono, sesionDe } from '../../acceso/identidad';
import type { Area } from '../../area';
import type { Cuenta } from '../../modelo/tipos';
import { exito } from '../../respuestas';
import { autorizarAlVincular, escribioCodigo } from '../../tienda/personas/telefonos';
import { textoDe } from '../leer';
import { recibir } from './acceso';

const HORAS_ENTRE_TELEFONOS = 24;

/** Passkeys: made by whoever is signed in, and then enough to sign in with. */
export const llaves: Area = (escuela) => {
  const { ruta, tienda, llavero, tanteos, reloj, sesiones } = escuela;

  /**
   * Gives the hours until a student may link another device: so nobody hands attendance around. Who has typed a mailed
   * code since the last link needn't wait.
   */
  function esperaDeAlumno(quien: Cuenta, peticion: FastifyRequest): number {
    // The last key in the list is taken as the newest link, so this relies on the order in which
    // llavero.de gives them.
    const ultima = llavero.de(quien).at(-1);
    if (quien.portal !== 'alumno' || !ultima) return 0;
    if (escribioCodigo(tienda, quien.persona, sesionDe(sesiones, peticion) ?? '', ultima.registrada)) return 0;
    const horas = (reloj.ahora().getTime() - new Date(ultima.registrada).getTime()) / 3600_000;
    // Linked 5.5 hours ago leaves 18.5, shown as 19; after 30 hours the -6 becomes 0. Rounding up
    // matters because the caller reads 0 as no wait.
    return Math.max(0, Math.ceil(HORAS_ENTRE_TELEFONOS - horas));
  }

  /** Lets a student check in with the phone that now has the key. A computer gets the key alone. */
  function pasarAsistencias(quien: Cuenta, peticion: FastifyRequest) {
    const enTelefono = esDelTelefono(peticion) || esCelular(peticion.headers['user-agent'] ?? '');
    const sesion = sesionDe(sesiones, peticion);
    if (quien.portal === 'alumno' && enTelefono && sesion) autorizarAlVincular(tienda, quien.persona, sesion);
  }

  ruta('POST', '/api/auth/webauthn/registro/opciones', 'sesion', async ({ quien, peticion }) => {
    const horas = esperaDeAlumno(quien, peticion);
    if (horas)
      return {
        success: false,
        cooldown: true,
        message: `Ya vinculaste un dispositivo. Podrás vincular otro en ${horas} horas.`,
      };
    return { success: true, options: await llavero.pedirRegistro(quien, peticion) };
  });
  ruta('POST', '/api/auth/webauthn/registro/verificar', 'sesion', async ({ quien, cuerpo, peticion }) => {
    await llavero.registrar(quien, cuerpo.response, peticion);
    // Stands after the await, so a registration that throws authorizes no phone.
    pasarAsistencias(quien, peticion);
    return exito('Tu llave quedó registrada.');
  });
  ruta('POST', '/api/auth/webauthn/registro/nativo', 'sesion', ({ quien, cuerpo, peticion }) => {
    // Falls through on null or undefined alone: a name sent as empty text is kept as it is.
    const nombre = String(cuerpo.nombre ?? cuerpo.deviceName ?? 'Teléfono');
    const { id } = llavero.registrarTelefono(quien, nombre, equipoDe(peticion));
    pasarAsistencias(quien, peticion);
    return { ...exito('Tu teléfono quedó registrado.'), credentialId: id };
  });

  ruta('POST', '/api/auth/webauthn/login/opciones', 'publico', async ({ cuerpo, peticion }) => {
    const identificador = textoDe(cuerpo.identifier);
    // Comes before the lookup, so a caller refused here causes no search for accounts and no
    // further noted failure.
    tanteos.exigirPaciencia(peticion.ip, identificador);
    const cuentas = cuentasNombradas(tienda, identificador, cuerpo.loginType);
    // An identifier without accounts counts as a failed try, yet the route goes on and asks for
    // options with the empty list.
    if (!cuentas.length) tanteos.anotarFallido(peticion.ip, identificador);
    return { success: true, options: await llavero.pedirFirma(cuentas, peticion) };
  });
  ruta('POST', '/api/auth/webauthn/login/verificar', 'publico', async (entrada) => {
    const { cuerpo, peticion } = entrada;
    const cuentas = cuentasNombradas(tienda, cuerpo.identifier, cuerpo.loginType);
    const { cuenta } = await llavero.comprobarFirma(cuentas, cuerpo.response, peticion);
    return recibir(escuela, cuenta, entrada);
  });
};
