import {
  type AuthenticationResponseJSON,
  generateAuthenticationOptions,
  generateRegistrationOptions,
  type RegistrationResponseJSON,
  verifyAuthenticationResponse,
  verifyRegistrationResponse,
  type WebAuthnCredential,
} from '@simplewebauthn/server';
import type { FastifyRequest } from 'fastify';
import type { Cuenta, Momento } from '../modelo/tipos';
import { momento, type Reloj } from '../reloj';
import { Rechazo } from '../respuestas';
import { nombreDe } from './sesiones';

export interface Llave {
  id: string;
  cuenta: Cuenta;
  nombre: string;
  registrada: Momento;
  /** Missing for the phone app's own keys, which the phone checks by itself. */
  credencial?: WebAuthnCredential;
  /** The only host on which the browser offers the key. */
  anfitrion?: string;
  /** `X-Device-Id` of a phone that is a key itself. */
  equipo?: string;
}

/** Gives the host of the page that asks, to which a passkey belongs. The page may call another one. */
function sitio({ headers, hostname, host, protocol }: FastifyRequest) {
  const origen = headers.origin ?? `${protocol}://${host}`;
  return { origen, anfitrion: URL.canParse(origen) ? new URL(origen).hostname : hostname };
}

const comprobar = async <T extends { verified: boolean }>(verificacion: Promise<T>) => {
  const resultado = await verificacion.catch(() => undefined);
  if (!resultado?.verified) throw new Rechazo('DATOS_INVALIDOS', 'No se pudo comprobar la llave. Inténtalo de nuevo.');
  return resultado as T & { verified: true };
};

/** The passkeys of one school. The same list serves signing in, checking in and the student's credential. */
export class Llavero {
  readonly #llaves: Llave[] = [];
  /** Each account's open challenge: what its device was last asked to sign. */
  readonly #retos = new Map<string, string>();

  constructor(
    readonly escuela: string,
    readonly reloj: Reloj,
  ) {}

  de = (cuenta: Cuenta) => this.#llaves.filter((llave) => llave.cuenta === cuenta);

  async pedirRegistro(cuenta: Cuenta, peticion: FastifyRequest) {
    const opciones = await generateRegistrationOptions({
      rpName: this.escuela,
      rpID: sitio(peticion).anfitrion,
      userName: cuenta.usuario,
      userDisplayName: nombreDe(cuenta),
      excludeCredentials: this.#credenciales(cuenta, peticion),
      authenticatorSelection: { residentKey: 'preferred', userVerification: 'required' },
    });
    this.#retos.set(cuenta.id, opciones.challenge);
    return opciones;
  }

  async registrar(cuenta: Cuenta, respuesta: unknown, peticion: FastifyRequest): Promise<Llave> {
    const { origen, anfitrion } = sitio(peticion);
    const { registrationInfo } = await comprobar(
      verifyRegistrationResponse({
        response: respuesta as RegistrationResponseJSON,
        expectedChallenge: this.#gastarReto(cuenta),
        expectedOrigin: origen,
        expectedRPID: anfitrion,
      }),
    );
    const { credential: credencial } = registrationInfo;
    return this.#guardar({ id: credencial.id, cuenta, nombre: 'Navegador', credencial, anfitrion });
  }

  /** Notes, once, a phone that checks the fingerprint itself and tells so at every sign-in. */
  registrarTelefono = (cuenta: Cuenta, nombre: string, equipo?: string): Llave =>
    this.telefonoDe(cuenta, equipo) ??
    this.#guardar({ id: `telefono-${cuenta.id}-${this.de(cuenta).length + 1}`, cuenta, nombre, equipo });

  telefonoDe = (cuenta: Cuenta, equipo?: string) =>
    equipo ? this.de(cuenta).find((llave) => llave.equipo === equipo) : undefined;

  /** Asks for a signature with a key of one of these accounts: brothers sign in with the same telephone. */
  async pedirFirma(cuentas: Cuenta[], peticion: FastifyRequest) {
    const credenciales = cuentas.flatMap((cuenta) => this.#credenciales(cuenta, peticion));
    if (!credenciales.length)
      throw new Rechazo('NO_ENCONTRADO', 'No hay una llave registrada en este navegador para tu cuenta.');
    const opciones = await generateAuthenticationOptions({
      rpID: sitio(peticion).anfitrion,
      allowCredentials: credenciales,
      userVerification: 'required',
    });
    for (const cuenta of cuentas) this.#retos.set(cuenta.id, opciones.challenge);
    return opciones;
  }

  /** Gives the key that has signed, which tells whose account it is. */
  async comprobarFirma(cuentas: Cuenta[], respuesta: unknown, peticion: FastifyRequest): Promise<Llave> {
    const firma = respuesta as AuthenticationResponseJSON | undefined;
    const llave = cuentas.flatMap(this.de).find(({ id }) => id === firma?.id);
    if (!firma || !llave?.credencial) throw new Rechazo('DATOS_INVALIDOS', 'Esta llave no pertenece a tu cuenta.');
    const { origen, anfitrion } = sitio(peticion);
    const { authenticationInfo } = await comprobar(
      verifyAuthenticationResponse({
        response: firma,
        expectedChallenge: this.#gastarReto(llave.cuenta),
        expectedOrigin: origen,
        expectedRPID: anfitrion,
        credential: llave.credencial,
      }),
    );
    llave.credencial.counter = authenticationInfo.newCounter;
    return llave;
  }

  olvidar(cuenta: Cuenta) {
    for (const llave of this.de(cuenta)) this.#llaves.splice(this.#llaves.indexOf(llave), 1);
  }

  #credenciales(cuenta: Cuenta, peticion: FastifyRequest) {
    const { anfitrion } = sitio(peticion);
    return this.de(cuenta)
      .filter((llave) => llave.anfitrion === anfitrion)
      .map(({ id, credencial }) => ({ id, transports: credencial?.transports }));
  }

  #guardar(llave: Omit<Llave, 'registrada'>): Llave {
    const guardada = { ...llave, registrada: momento(this.reloj.ahora()) };
    this.#llaves.push(guardada);
    return guardada;
  }

  #gastarReto(cuenta: Cuenta): string {
    const reto = this.#retos.get(cuenta.id) ?? '';
    this.#retos.delete(cuenta.id);
    return reto;
  }
}
