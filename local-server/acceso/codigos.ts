import { randomBytes, randomInt } from 'node:crypto';
import type { Bandeja } from '../bandeja';
import type { Cuenta } from '../modelo/tipos';
import type { Reloj } from '../reloj';
import { Rechazo } from '../respuestas';
import { Intentos } from './contrasenas';

const VIGENCIA = 10 * 60_000;
/** Codes that serve at a time: a slow mail comes when its reader has asked for the next one. */
const VIGENTES = 3;
/** Time for a whole step: people look for a telephone number, or ask for another code. */
const PARA_TERMINAR = 60 * 60_000;

/** Steps that need a code. A code for one serves for no other. */
export type Asunto = 'equipo' | 'activacion' | 'registro' | 'familia' | 'contrasena' | 'telefono';

const ASUNTOS: Record<Asunto, string> = {
  equipo: 'Código para entrar en un equipo nuevo',
  activacion: 'Código para activar tu cuenta',
  registro: 'Código para activar tu cuenta',
  familia: 'Código para activar tu cuenta familiar',
  contrasena: 'Código para cambiar tu contraseña',
  telefono: 'Código para registrar asistencia con este teléfono',
};

/** A step that waits for its code. The token is what the page holds meanwhile. */
interface Tramite {
  token: string;
  asunto: Asunto;
  cuenta: Cuenta;
  vence: number;
  /** What its codes are for: this step of this account, at the address and with the phone that it was last sent for. */
  destino?: string;
  /** The person's entries from before the code was sent. */
  datos: Record<string, string>;
}

const olvidado = () =>
  new Rechazo('DATOS_INVALIDOS', 'Pasó más de una hora desde que empezaste. Cierra esta ventana y empieza de nuevo.');
const vencido = () => new Rechazo('DATOS_INVALIDOS', 'Código incorrecto o expirado.');

/** Six digits by e-mail: they serve once, and for ten minutes. */
export class Codigos {
  readonly #tramites = new Map<string, Tramite>();
  readonly #enviados = new Map<string, { texto: string; vence: number }[]>();
  readonly #intentos: Intentos;

  constructor(
    readonly escuela: string,
    readonly reloj: Reloj,
    readonly bandeja: Bandeja,
  ) {
    this.#intentos = new Intentos(reloj);
  }

  abrir(asunto: Asunto, cuenta: Cuenta, datos: Record<string, string> = {}): Tramite {
    const token = randomBytes(18).toString('base64url');
    const tramite = { token, asunto, cuenta, datos, vence: this.#ahora() + PARA_TERMINAR };
    this.#tramites.set(token, tramite);
    return tramite;
  }

  /** Mails a new code for the step. The two before it still serve, unless they went elsewhere. */
  enviar(tramite: Tramite, correo: string) {
    const codigo = String(randomInt(1_000_000)).padStart(6, '0');
    const destino = [tramite.asunto, tramite.cuenta.id, correo, tramite.datos.deviceId].join(' ');
    const enviados = [...(this.#enviados.get(destino) ?? []), { texto: codigo, vence: this.#ahora() + VIGENCIA }];
    this.#enviados.set(destino, enviados.slice(-VIGENTES));
    tramite.destino = destino;
    tramite.vence = this.#ahora() + PARA_TERMINAR;
    this.bandeja.enviar({
      escuela: this.escuela,
      medio: 'correo',
      para: correo,
      asunto: ASUNTOS[tramite.asunto],
      texto: `Tu código es ${codigo}. Vence en 10 minutos.`,
      codigo,
    });
  }

  tramite(asunto: Asunto, token: unknown): Tramite {
    const tramite = this.#tramites.get(String(token));
    if (tramite?.asunto !== asunto) throw vencido();
    if (tramite.vence < this.#ahora()) throw olvidado();
    return tramite;
  }

  /** Gives the latest step of this kind that the account began. */
  tramiteDe(asunto: Asunto, cuenta: Cuenta | undefined): Tramite {
    const suyo = [...this.#tramites.values()].findLast((uno) => uno.cuenta === cuenta && uno.asunto === asunto);
    return this.tramite(asunto, suyo?.token);
  }

  /** Ends the step, or refuses the code. After several wrong ones the account waits, however many new ones it gets. */
  comprobar(tramite: Tramite, codigo: unknown) {
    const { id } = tramite.cuenta;
    this.#intentos.exigirPaciencia(id);
    const { destino = '' } = tramite;
    const escrito = String(codigo).trim();
    if (!this.#enviados.get(destino)?.some(({ texto, vence }) => texto === escrito && vence >= this.#ahora())) {
      this.#intentos.anotarFallido(id);
      throw vencido();
    }
    this.#intentos.olvidar(id);
    this.#enviados.delete(destino);
    this.#tramites.delete(tramite.token);
  }

  #ahora = () => this.reloj.ahora().getTime();
}

/** `d***@orvic318.test` */
export const ocultar = (correo: string) => correo.replace(/^(.).*@/, '$1***@');
