import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { type Cuenta, nombreDeTutor, type Portal } from '../modelo/tipos';
import type { Reloj } from '../reloj';

const HORA = 3600_000;
const MEDIO_DIA = 12 * HORA;
const DIA = 2 * MEDIO_DIA;
const NOVENTA_DIAS = 90 * DIA;
/** From the last student on a Friday to the first one after a long weekend. */
const HASTA_EL_MARTES = 4 * DIA;

/** How long students and guardians, on phones of their own, stay signed in: their pages promise it. */
export const PROMETIDO: Partial<Record<Portal, number>> = { alumno: NOVENTA_DIAS, tutor: NOVENTA_DIAS };

/** Fields of a token that the server reads. Those beside them are for pages. */
export interface Contenido {
  escuela: string;
  portal: Portal;
  cuenta: string;
  /** The same through all renewals of one sign-in. */
  sesion: string;
  /** The account's own count when the token was made. */
  relevos: number;
  clase: 'acceso' | 'renovacion';
  serie: string;
  /** Refresh token that brought this one. */
  tras?: string | undefined;
  /** Milliseconds, as everything that is compared with the clock here. */
  vence: number;
}

export interface Credenciales {
  sessionId: string;
  accessToken: string;
  refreshToken: string;
}

const enTexto = (valor: object) => Buffer.from(JSON.stringify(valor)).toString('base64url');
const CABEZA = enTexto({ alg: 'HS256', typ: 'JWT' });

/** Tokens: who holds one is signed in until it runs out, is renewed or is signed out. */
export class Sesiones {
  readonly #cerradas = new Set<string>();
  readonly #gastadas = new Set<string>();
  readonly #sinRenovar = new Set<string>();
  /** Own tokens of those who work in somebody else's place, by the session that they have there. */
  readonly #propios = new Map<string, string>();
  /** Until when sessions serve the gate's screens, and nothing else. */
  readonly #enPuerta = new Map<string, number>();
  /** How long an access token of staff and teachers serves: they share computers. */
  duracion = MEDIO_DIA;

  constructor(
    public firma: string,
    readonly reloj: Reloj,
  ) {}

  /** Opens a session, or renews that of this refresh token. */
  abrir(escuela: string, cuenta: Cuenta, anterior?: Contenido): Credenciales {
    const sesion = anterior?.sesion ?? randomBytes(9).toString('base64url');
    const { portal, id, relevos } = cuenta;
    const base = { escuela, portal, cuenta: id, sesion, relevos, tras: anterior?.serie };
    const dura = PROMETIDO[cuenta.portal] ?? this.duracion;
    return {
      sessionId: sesion,
      accessToken: this.#firmar({ ...datosVisibles(cuenta), ...base }, 'acceso', dura),
      refreshToken: this.#firmar(base, 'renovacion', dura + NOVENTA_DIAS),
    };
  }

  /** Opens a session in a colleague's place. `token` is that of whoever asks, for their way back. */
  prestar(escuela: string, colega: Cuenta, token: string): Credenciales {
    const credenciales = this.abrir(escuela, colega);
    this.#propios.set(credenciales.sessionId, this.propio(token) ?? token);
    return credenciales;
  }

  /** Gives the own token of whoever holds this one in somebody else's place. */
  propio(token: string): string | undefined {
    return this.#propios.get(this.leer(token)?.sesion ?? '');
  }

  /** Reads an access token that still serves. */
  leer(token: string): Contenido | undefined {
    return this.#leer(token, 'acceso');
  }

  /** Reads an access token that still serves somewhere, be it at the gate alone. */
  leerDondeSirva(token: string): Contenido | undefined {
    return this.#leer(token, 'acceso', this.#enPuerta);
  }

  /** Reads the access token of a screen at the gate, which goes on after nights and weekends: each request prolongs it. */
  leerEnPuerta(token: string): Contenido | undefined {
    const contenido = this.leerDondeSirva(token);
    if (contenido && !this.#propios.has(contenido.sesion))
      this.#enPuerta.set(contenido.sesion, this.reloj.ahora().getTime() + HASTA_EL_MARTES);
    return contenido;
  }

  /**
   * Reads a refresh token. It serves until the one that it brought is used: the answer may have got lost, or come when
   * its page had gone, which leaves the browser nothing but the cookie.
   */
  leerRenovacion(token: string): Contenido | undefined {
    const contenido = this.#leer(token, 'renovacion');
    const sirve = contenido && !this.#gastadas.has(contenido.serie) && !this.#sinRenovar.has(contenido.sesion);
    return sirve ? contenido : undefined;
  }

  cerrar(sesion: string) {
    this.#cerradas.add(sesion);
  }

  /** Lets the access token serve until it runs out, and no further. */
  dejarDeRenovar(sesion: string) {
    this.#sinRenovar.add(sesion);
  }

  /** Signs everybody out: what a closed page still sends belongs to the school as it was. */
  olvidar() {
    this.firma = randomBytes(32).toString('base64url');
    this.#cerradas.clear();
    this.#gastadas.clear();
    this.#sinRenovar.clear();
    this.#propios.clear();
    this.#enPuerta.clear();
    this.duracion = MEDIO_DIA;
  }

  #firmar(datos: object, clase: Contenido['clase'], dura: number): string {
    const vence = this.reloj.ahora().getTime() + dura;
    const serie = randomBytes(9).toString('base64url');
    const texto = `${CABEZA}.${enTexto({ ...datos, clase, serie, vence, exp: Math.floor(vence / 1000) })}`;
    return `${texto}.${this.#sello(texto).toString('base64url')}`;
  }

  #leer(token: string, clase: Contenido['clase'], prorrogas?: Map<string, number>): Contenido | undefined {
    const [cabeza = '', cuerpo = '', sello = ''] = token.split('.');
    const esperado = this.#sello(`${cabeza}.${cuerpo}`);
    const recibido = Buffer.from(sello, 'base64url');
    if (recibido.length !== esperado.length || !timingSafeEqual(recibido, esperado)) return undefined;
    const contenido = JSON.parse(Buffer.from(cuerpo, 'base64url').toString()) as Contenido;
    const sirve =
      contenido.clase === clase &&
      Math.max(contenido.vence, prorrogas?.get(contenido.sesion) ?? 0) > this.reloj.ahora().getTime() &&
      !this.#cerradas.has(contenido.sesion);
    if (sirve && clase === 'renovacion' && contenido.tras) this.#gastadas.add(contenido.tras);
    return sirve ? contenido : undefined;
  }

  #sello = (texto: string) => createHmac('sha256', this.firma).update(texto).digest();
}

export const nombreDe = ({ portal, persona }: Cuenta) =>
  portal === 'tutor' ? nombreDeTutor(persona) : persona.Nombre_Completo;

function datosVisibles(cuenta: Cuenta) {
  const { portal, persona } = cuenta;
  const fullName = nombreDe(cuenta);
  if (portal === 'personal') return { fullName, role: persona.ROL };
  if (portal === 'profesor') return { fullName, role: 'Docente', profesorId: persona.Id_Profesor };
  return { fullName, role: portal === 'alumno' ? 'Alumno' : 'Tutor' };
}
