// An outbox on the device, for students and guardians: what they did waits there, with its author's name, until the
// server has taken or refused it. Retries keep the order, and large captures back off.
import { ArchivoIlegible } from '../archivos';
import type { OpcionesDialogo } from '../avisos/dialogo';
import { pedirUsuario } from '../datos/usuario';
import { deUnoEnUno, siNadieLoHace } from '../de-uno-en-uno';
import { sinIrse } from '../inicio/sin-irse';
import { nuevoId } from '../nuevo-id';
import { comoBearer } from '../peticiones/cabeceras';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { credencialDelPortal } from '../peticiones/credencial';
import { type Contestacion, type Envio, intentar } from '../peticiones/pedir';
import { numero, type Registro, texto } from '../registro';
import { cambiarLista, copiarAlTelefono, leerLista, recuperarDelTelefono } from './almacen';
import { avisarDelEnvio } from './envios';
import { negativaDe, sigueEnDuda } from './negativa';

export type Peticion = Envio & { direccion: string };

/** How one kind of capture is kept, sent and explained. */
export interface Reglas<Captura extends object> {
  nombre: string;
  /** The storage key: one list for everybody, or one for each person. */
  clave: (dueno: string) => string;
  /** Who is signed in; undefined where the device doesn't know. */
  dueno: () => string | undefined;
  /** Tells whether a stored capture is this person's, where its `dueno` alone doesn't say so. */
  esSuya?: (guardada: Registro) => boolean;
  /** Checks a stored capture: an earlier version may have written it. */
  leer: (guardada: Registro) => Captura | undefined;
  /**
   * The requests that bring a capture to the server, one after the other, also past one that is refused. Without any
   * nothing is left to do.
   */
  peticion: (captura: Captura) => Peticion | Peticion[] | Promise<Peticion | Peticion[]>;
  /**
   * Makes retries idempotent: looks before each try whether the server has the capture already. Gives undefined if so,
   * else what the next look needs to compare with.
   */
  unaVez?: (captura: Captura) => Promise<Partial<Captura> | undefined>;
  /** A newer capture takes the place of the one before. */
  soloLaUltima?: boolean;
  /** Captures are large: they back off after each try, and never go without a session. */
  pesada?: boolean;
  /** Refused captures stay, and are sent again. */
  insiste?: boolean;
  /** The phone app keeps a copy, in case the browser is emptied. */
  enElTelefono?: boolean;
  /** Statuses that refuse this kind of capture, besides those that refuse any. */
  rechaza?: (estado: number) => boolean;
  /** A refusal in these words means that the server has the capture. */
  yaEstaba?: RegExp;
  siSeNiega?: string;
  alEntregar?: (captura: Captura, dueno?: string) => void;
  alAceptar?: (captura: Captura, mensajeDelServidor: string) => void;
  /** Called when a capture leaves the queue, whether the server has it or not. */
  alQuitar?: (captura: Captura) => void;
  /** The dialog that tells the author once of a refusal. Without it a refused capture goes without a word. */
  explicar?: (captura: Captura, motivo: string) => OpcionesDialogo;
}

/** Finds one stored capture. */
interface Senas {
  id: string;
  dueno: string;
}

/** A capture as it waits in the queue. */
export type Espera<Captura> = Captura &
  Senas & {
    /** Goes with each of its tries: a server that knows it takes the capture once. */
    clave: string;
    /** Why the server refused it; empty where it has not. */
    negativa: string;
    /** The reason that its author has read. */
    leido: string;
    /** When it was refused for good, in epoch milliseconds, if it is still to get a retry; else 0. */
    negadaEn: number;
    /** Tries of a large capture, and the last one's moment in epoch milliseconds. */
    intentos: number;
    intentada: number;
    /** Until when a request that has left may still arrive, in epoch milliseconds; 0 once the server has answered. */
    llegaHasta: number;
  };

/** The result of sending a queue once. */
export interface Ronda<Captura = object> {
  entregadas: Espera<Captura>[];
  negadas: Espera<Captura>[];
}

interface Explicacion {
  dialogo: OpcionesDialogo;
  darPorLeida: () => void;
}

/**
 * The server has answered without judging the capture: it is in trouble, or wants a new sign-in. It may have said why.
 */
export interface Aplazada {
  aplazada: string;
}

/** What became of a capture. In all cases but `enviado` it waits on the device. */
export type Desenlace = 'enviado' | 'sin conexión' | 'sin respuesta' | Aplazada;

/** A refusal. `enDuda`: by its status what was sent can never be right, but the server itself may be at fault. */
interface Negada {
  motivo: string;
  enDuda?: boolean;
}

type Juicio = 'entregada' | 'repetida' | 'sin respuesta' | Aplazada | Negada;

const sigueEsperando = (juicio: Juicio): juicio is 'sin respuesta' | Aplazada =>
  juicio === 'sin respuesta' || (typeof juicio === 'object' && 'aplazada' in juicio);

const MUY_PESADO = 413;

/** Judges what failed. Gateways say that a file is too large in words of their own. */
function juicioDelFallo(error: unknown): Juicio {
  if (error instanceof PeticionRechazada) return { aplazada: error.message };
  if (error instanceof ArchivoIlegible) return { motivo: error.message };
  const pesaDemasiado = error instanceof SinRespuesta && error.estado === MUY_PESADO;
  return pesaDemasiado ? { motivo: PESA_DEMASIADO } : 'sin respuesta';
}

const MINUTO = 60_000;
const MEDIO_DIA = 720 * MINUTO;

/** The backoff of large captures: after the second try each wait is twice as long. */
function leToca({ intentos, intentada }: Espera<object>): boolean {
  const pasado = Date.now() - intentada;
  return intentos < 2 || pasado < 0 /* the clock was ahead */ || pasado >= Math.min(2 ** intentos * MINUTO, MEDIO_DIA);
}

/** Time in which a request may still arrive though no answer came: its page was closed, or the line is slow. */
const LLEGADA_MS = 15_000;

function puedeLlegar({ llegaHasta }: Espera<object>): boolean {
  const falta = llegaHasta - Date.now();
  return falta > 0 && falta <= LLEGADA_MS; // more than that says only that the clock was ahead
}

const PESA_DEMASIADO = 'El archivo pesa demasiado para enviarse. Prueba con uno más pequeño.';
const NO_CUPO = 'No hay conexión y tu dispositivo no pudo guardar los cambios. Inténtalo de nuevo más tarde.';

export class Cola<Captura extends object> {
  readonly reglas: Reglas<Captura>;

  constructor(reglas: Reglas<Captura>) {
    this.reglas = reglas;
  }

  /** Gives the captures of who is signed in, the oldest first. */
  propias(): Espera<Captura>[] {
    const dueno = this.reglas.dueno();
    if (!dueno) return [];
    const { esSuya = (guardada: Registro) => (guardada.dueno ?? dueno) === dueno, leer } = this.reglas;
    return leerLista(this.reglas.clave(dueno)).flatMap((guardada) => {
      const captura = esSuya(guardada) && leer(guardada);
      if (!captura) return [];
      const dato = (nombre: string) => texto(guardada, nombre);
      const cuenta = (nombre: string) => numero(guardada, nombre) ?? 0;
      return {
        ...captura,
        id: dato('id'),
        dueno,
        clave: dato('clave'),
        negativa: dato('negativa'),
        leido: dato('leido'),
        negadaEn: cuenta('negadaEn'),
        intentos: cuenta('intentos'),
        intentada: cuenta('intentada'),
        llegaHasta: cuenta('llegaHasta'),
      };
    });
  }

  /** Stores a capture. Fails where there is no room, or where nobody knows whose it is. */
  agregar(captura: Captura): Espera<Captura> {
    const dueno = this.reglas.dueno();
    if (!dueno) throw new Error('El dispositivo no sabe de quién es la sesión');
    const sinNegar = { negativa: '', leido: '', negadaEn: 0 };
    const sinMandar = { clave: nuevoId(), intentos: 0, intentada: 0, llegaHasta: Date.now() };
    const espera = { id: nuevoId(), ...captura, dueno, ...sinNegar, ...sinMandar };
    this.#cambiar(dueno, (lista) => [
      ...lista.filter(
        (otra) => otra.id !== espera.id && !(this.reglas.soloLaUltima && (otra.dueno ?? dueno) === dueno),
      ),
      espera,
    ]);
    return espera;
  }

  quitar({ id, dueno }: Senas): void {
    const esEsa = (guardada: Registro) => texto(guardada, 'id') === id;
    const quitada = leerLista(this.reglas.clave(dueno)).find(esEsa);
    if (!quitada) return;
    this.#cambiar(dueno, (lista) => lista.filter((otra) => !esEsa(otra)));
    const captura = this.reglas.leer(quitada);
    if (captura) this.reglas.alQuitar?.(captura);
  }

  /**
   * Brings a capture to the server, or keeps it until that is possible. Fails with the server's reason for a refusal.
   */
  async entregar(captura: Captura): Promise<Desenlace> {
    const guardada = this.#conservar(captura);
    const sinRed = !navigator.onLine;
    const mandar = () => deUnoEnUno(this.#turno, () => this.#mandarSiFalta(captura, guardada));
    const sePerderia = !guardada && this.reglas.explicar; // nobody is asked over a notice's read mark
    const juicio = sinRed ? 'sin respuesta' : await (sePerderia ? sinIrse(mandar()) : mandar());
    if (sigueEsperando(juicio)) {
      const conMotivo = typeof juicio === 'object' && juicio.aplazada !== '';
      if (!guardada) throw new Error(conMotivo ? juicio.aplazada : NO_CUPO);
      if (sinRed) return 'sin conexión';
      return conMotivo ? juicio : 'sin respuesta';
    }
    if (guardada) this.quitar(guardada);
    if (typeof juicio === 'object') throw new Error(juicio.motivo);
    return 'enviado';
  }

  /**
   * Sends the captures of who is signed in, unless this tab or another one is doing so. With `yaMismo` it waits for
   * that to end, and sends again also what may still be on its way.
   */
  async enviar({ yaMismo = false } = {}): Promise<Ronda<Captura> | undefined> {
    const dueno = this.reglas.dueno();
    if (this.reglas.enElTelefono && dueno) await recuperarDelTelefono(this.reglas.clave(dueno));
    if (!navigator.onLine || !this.#porEnviar(yaMismo).length) return undefined;
    const ronda = await (yaMismo ? deUnoEnUno : siNadieLoHace)(this.#turno, () => this.#recorrer(yaMismo));
    if (ronda) avisarDelEnvio(this.reglas.nombre, ronda);
    return ronda;
  }

  /** Waits until nobody is sending this queue. A list that is asked for after that has all that arrived. */
  alTerminar = (): Promise<void> => deUnoEnUno(this.#turno, async () => {});

  /** Gives the refusals that their author has yet to read. */
  porExplicar(): Explicacion[] {
    const { explicar, insiste } = this.reglas;
    if (!explicar) return [];
    return this.propias()
      .filter(({ negativa, leido }) => negativa !== leido)
      .map((negada) => ({
        dialogo: explicar(negada, negada.negativa),
        darPorLeida: () =>
          insiste || negada.negadaEn ? this.#anotar(negada, { leido: negada.negativa }) : this.quitar(negada),
      }));
  }

  /**
   * Gives the captures to send now. A refused one gets one retry, hours later, and then only waits for its author to
   * read why.
   *
   * A guardian asks for Monday off, the answer is lost, he corrects it to Tuesday. Monday may still arrive: both wait
   * some seconds, and go in their order.
   */
  #porEnviar(yaMismo: boolean): Espera<Captura>[] {
    const propias = this.propias();
    const enCamino = yaMismo ? -1 : propias.findIndex(puedeLlegar);
    return propias
      .slice(0, enCamino < 0 ? undefined : enCamino)
      .filter((una) => !una.negativa || this.reglas.insiste || (una.negadaEn > 0 && !sigueEnDuda(una.negadaEn)))
      .filter((una) => !this.reglas.pesada || leToca(una));
  }

  get #turno() {
    return `tesmor-pendientes-${this.reglas.nombre}`;
  }

  #cambiar(dueno: string, cambio: (lista: Registro[]) => Registro[]): void {
    const clave = this.reglas.clave(dueno);
    cambiarLista(clave, cambio);
    if (this.reglas.enElTelefono) copiarAlTelefono(clave);
  }

  #anotar({ id, dueno }: Senas, dato: Registro): void {
    this.#cambiar(dueno, (lista) => lista.map((otra) => (texto(otra, 'id') === id ? { ...otra, ...dato } : otra)));
  }

  #conservar(captura: Captura): Espera<Captura> | undefined {
    try {
      return this.agregar(captura);
    } catch (error) {
      console.warn(`[Pendientes] No cupo en el dispositivo: ${this.reglas.nombre}`, error);
      return undefined;
    }
  }

  #esAjena = (guardada?: Senas) => guardada !== undefined && guardada.dueno !== this.reglas.dueno();

  /**
   * Sends a capture, unless a round over the queue has done so meanwhile. It waits behind one without an answer: a
   * correction that arrives first would be undone by what it corrects.
   */
  async #mandarSiFalta(captura: Captura, guardada?: Espera<Captura>): Promise<Juicio> {
    if (this.#esAjena(guardada)) return { aplazada: '' };
    const propias = this.propias();
    const lugar = propias.findIndex(({ id }) => id === guardada?.id);
    const actual = propias[lugar];
    if (guardada && !actual) return 'entregada';
    if (actual?.negativa) return { motivo: actual.negativa };
    const sinContestar = propias.slice(0, lugar).some((otra) => !otra.negativa && otra.llegaHasta > 0);
    const vaDetras = actual && this.reglas.unaVez && sinContestar;
    return vaDetras ? 'sin respuesta' : this.#mandar(actual ?? captura, actual);
  }

  /**
   * Tells whether the server has the capture. What the next look needs is stored first: this answer may be lost, too.
   */
  async #yaLlego(captura: Captura, guardada?: Senas): Promise<boolean> {
    if (!this.reglas.unaVez) return false;
    const visto = await this.reglas.unaVez(captura);
    if (visto && guardada) this.#anotar(guardada, { ...visto, llegaHasta: Date.now() + LLEGADA_MS });
    return !visto;
  }

  async #mandar(captura: Captura, guardada?: Espera<Captura>): Promise<Juicio> {
    const juicio = await this.#pedir(captura, guardada).catch(juicioDelFallo);
    if (guardada && this.reglas.unaVez && juicio !== 'sin respuesta') this.#anotar(guardada, { llegaHasta: 0 });
    if (juicio === 'entregada') this.reglas.alEntregar?.(captura, guardada?.dueno);
    return juicio;
  }

  /** Asks something small before a large capture is uploaded: fails without a session, or where nobody answers. */
  async #asegurarse(guardada?: Espera<Captura>): Promise<void> {
    await pedirUsuario();
    if (guardada) this.#anotar(guardada, { intentos: guardada.intentos + 1, intentada: Date.now() });
  }

  async #pedir(captura: Captura, guardada?: Espera<Captura>): Promise<Juicio> {
    if (await this.#yaLlego(captura, guardada)) return 'entregada';
    if (this.reglas.pesada) await this.#asegurarse(guardada);
    let juicio: Juicio = 'entregada';
    for (const { direccion, ...envio } of [await this.reglas.peticion(captura)].flat()) {
      if (this.#esAjena(guardada)) return { aplazada: '' };
      // The session is named here: somebody else may sign in before the request has left the page.
      const cabeceras = { ...envio.cabeceras, Authorization: comoBearer(credencialDelPortal().token) };
      const clave = guardada?.clave && guardada.clave + direccion; // a capture may take several requests
      const contestacion = await intentar(direccion, { ...envio, clave, cabeceras });
      if (contestacion.aceptada) this.reglas.alAceptar?.(captura, contestacion.mensaje);
      juicio = this.#juzgar(contestacion);
      if (sigueEsperando(juicio)) break;
    }
    return juicio;
  }

  #juzgar({ aceptada, estado, mensaje }: Contestacion): Juicio {
    const { rechaza, yaEstaba, siSeNiega = 'El plantel no aceptó este registro.' } = this.reglas;
    if (aceptada || yaEstaba?.test(mensaje)) return aceptada ? 'entregada' : 'repetida';
    if (estado === MUY_PESADO) return { motivo: mensaje || PESA_DEMASIADO };
    const negativa = negativaDe(estado);
    if (!negativa && !rechaza?.(estado)) return { aplazada: mensaje };
    return { motivo: mensaje || siSeNiega, enDuda: negativa === 'definitiva' };
  }

  /** Sends the captures one after the other, as they were made. The first one without an answer ends the round. */
  async #recorrer(yaMismo: boolean): Promise<Ronda<Captura>> {
    const ronda: Ronda<Captura> = { entregadas: [], negadas: [] };
    for (const { id } of this.#porEnviar(yaMismo)) {
      // Its author may have taken it back meanwhile, or signed out.
      const espera = this.propias().find((una) => una.id === id);
      if (!espera) continue;
      const juicio = await this.#mandar(espera, espera);
      if (juicio === 'sin respuesta') break;
      if (juicio === 'entregada') ronda.entregadas.push(espera);
      if (juicio === 'entregada' || juicio === 'repetida') this.quitar(espera);
      if (typeof juicio === 'object' && 'motivo' in juicio) ronda.negadas.push(this.#negar(espera, juicio));
    }
    return ronda;
  }

  /**
   * Notes a refusal. The queue keeps the capture until its retry is refused, too, and its author has read the reason.
   */
  #negar(espera: Espera<Captura>, { motivo: negativa, enDuda }: Negada): Espera<Captura> {
    const { explicar, insiste } = this.reglas;
    const negadaEn = enDuda && !insiste && !espera.negadaEn ? Date.now() : 0;
    const seSabe = !explicar || negativa === espera.leido;
    if (seSabe && !insiste && !negadaEn) this.quitar(espera);
    else if (negativa !== espera.negativa || negadaEn !== espera.negadaEn) this.#anotar(espera, { negativa, negadaEn });
    return { ...espera, negativa };
  }
}
