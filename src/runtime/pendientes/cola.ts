// What a person did without the server: it waits on the device, with its owner, until the server has it or says no.
import type { OpcionesDialogo } from '../avisos/dialogo';
import { pedirUsuario } from '../datos/usuario';
import { comoBearer } from '../peticiones/cabeceras';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { credencialDelPortal } from '../peticiones/credencial';
import { type Contestacion, type Envio, intentar } from '../peticiones/pedir';
import { numero, type Registro, texto } from '../registro';
import { porTurno, siNadieLoHace } from '../turno';
import { cambiarLista, copiarAlTelefono, leerLista, recuperarDelTelefono } from './almacen';
import { avisarDelEnvio } from './envios';
import { negativaDe } from './negativa';

export type Peticion = Envio & { direccion: string };

/** One list of things that wait. */
export interface Fila<Captura extends object> {
  nombre: string;
  /** Where devices keep it: one list for everybody, or one for each person. */
  clave: (dueno: string) => string;
  /** Whose session this is; nothing where the device doesn't know. */
  dueno: () => string | undefined;
  /** Tells what is this person's, where devices keep more about that than one name. */
  esSuya?: (guardada: Registro) => boolean;
  /** Checks what the device kept: an earlier version may have written it. */
  leer: (guardada: Registro) => Captura | undefined;
  /** Several go one after the other, also past one that is refused. None: nothing is left to do. */
  peticion: (captura: Captura) => Peticion | Peticion[] | Promise<Peticion | Peticion[]>;
  /**
   * Keeps it from going twice, as `una-vez` does with what can't wait: looks each time before it goes whether the server has
   * it from an earlier time whose answer was lost. Gives nothing then, else what the next look compares with.
   */
  unaVez?: (captura: Captura) => Promise<Partial<Captura> | undefined>;
  /** A newer one takes the place of the one before. */
  soloLaUltima?: boolean;
  /** Goes less often after each try, and never without a session. */
  pesada?: boolean;
  /** What is refused stays and is sent again. */
  insiste?: boolean;
  /** The phone app remembers it too, for an emptied browser. */
  enElTelefono?: boolean;
  /** Statuses that say no to this besides those that always do. */
  rechaza?: (estado: number) => boolean;
  /** A refusal in these words means that the server has it. */
  yaEstaba?: RegExp;
  siSeNiega?: string;
  alEntregar?: (captura: Captura, dueno?: string) => void;
  /** What the server says when it takes something. */
  alAceptar?: (captura: Captura, mensaje: string) => void;
  /** It waits no longer, whatever came of it. */
  alQuitar?: (captura: Captura) => void;
  /** How its author hears that it was refused, once. Without it nobody does. */
  explicar?: (captura: Captura, motivo: string) => OpcionesDialogo;
}

interface Senas {
  id: string;
  dueno: string;
}

/** Something as it waits. */
export type Espera<Captura> = Captura &
  Senas & {
    /** Why the server refused it. */
    negativa: string;
    /** The reason that its author has read. */
    leido: string;
    /** How often something heavy has gone out, and when last, in epoch milliseconds. */
    intentos: number;
    intentada: number;
  };

/** What came of one pass over a list. */
export interface Ronda<Captura = object> {
  entregadas: Espera<Captura>[];
  negadas: Espera<Captura>[];
}

interface Explicacion {
  dialogo: OpcionesDialogo;
  darPorLeida: () => void;
}

/** A server that is in trouble, or wants a new sign-in first, has answered and judged nothing. It may have said why. */
export interface Aplazada {
  aplazada: string;
}

/** All but the first: it waits on the device. */
export type Desenlace = 'enviado' | 'sin conexión' | 'sin respuesta' | Aplazada;

type Juicio = 'entregada' | 'repetida' | 'sin respuesta' | Aplazada | { motivo: string };

const sigueEsperando = (juicio: Juicio): juicio is 'sin respuesta' | Aplazada =>
  juicio === 'sin respuesta' || (typeof juicio === 'object' && 'aplazada' in juicio);

const MUY_PESADO = 413;

/** Gateways say that something is too heavy in words of their own. */
function juicioDelFallo(error: unknown): Juicio {
  if (error instanceof PeticionRechazada) return { aplazada: error.message };
  const pesaDemasiado = error instanceof SinRespuesta && error.estado === MUY_PESADO;
  return pesaDemasiado ? { motivo: PESA_DEMASIADO } : 'sin respuesta';
}

const MINUTO = 60_000;
const MEDIO_DIA = 720 * MINUTO;

/** What nobody has answered twice waits longer after each try. The device's clock may have been ahead. */
function leToca({ intentos, intentada }: Espera<object>): boolean {
  const pasado = Date.now() - intentada;
  return intentos < 2 || pasado < 0 || pasado >= Math.min(2 ** intentos * MINUTO, MEDIO_DIA);
}

const PESA_DEMASIADO = 'El archivo pesa demasiado para enviarse. Prueba con uno más pequeño.';
const NO_CUPO = 'No hay conexión y tu dispositivo no pudo guardar los cambios. Inténtalo de nuevo más tarde.';

export const nuevoId = () => `${Date.now()}_${Math.random().toString(36).slice(2, 9)}`;

export class Cola<Captura extends object> {
  readonly fila: Fila<Captura>;

  constructor(fila: Fila<Captura>) {
    this.fila = fila;
  }

  /** What waits of the signed-in person, the oldest first. */
  propias(): Espera<Captura>[] {
    const dueno = this.fila.dueno();
    if (!dueno) return [];
    const { esSuya = (guardada: Registro) => (guardada.dueno ?? dueno) === dueno, leer } = this.fila;
    return leerLista(this.fila.clave(dueno)).flatMap((guardada) => {
      const captura = esSuya(guardada) && leer(guardada);
      if (!captura) return [];
      const dato = (nombre: string) => texto(guardada, nombre);
      const cuenta = (nombre: string) => numero(guardada, nombre) ?? 0;
      return {
        ...{ ...captura, id: dato('id'), dueno, negativa: dato('negativa'), leido: dato('leido') },
        ...{ intentos: cuenta('intentos'), intentada: cuenta('intentada') },
      };
    });
  }

  /** Keeps it until the server has it. Fails when it can't be kept, or when nobody knows whose it is. */
  agregar(captura: Captura): Espera<Captura> {
    const dueno = this.fila.dueno();
    if (!dueno) throw new Error('El dispositivo no sabe de quién es la sesión');
    const espera = { id: nuevoId(), ...captura, dueno, negativa: '', leido: '', intentos: 0, intentada: 0 };
    this.#cambiar(dueno, (lista) => [
      ...lista.filter((otra) => otra.id !== espera.id && !(this.fila.soloLaUltima && (otra.dueno ?? dueno) === dueno)),
      espera,
    ]);
    return espera;
  }

  quitar({ id, dueno }: Senas): void {
    const esEsa = (guardada: Registro) => texto(guardada, 'id') === id;
    const quitada = leerLista(this.fila.clave(dueno)).find(esEsa);
    if (!quitada) return;
    this.#cambiar(dueno, (lista) => lista.filter((otra) => !esEsa(otra)));
    const captura = this.fila.leer(quitada);
    if (captura) this.fila.alQuitar?.(captura);
  }

  /** Brings it to the server, or keeps it until that is possible. Fails with the server's reason where it says no. */
  async entregar(captura: Captura): Promise<Desenlace> {
    const guardada = this.#conservar(captura);
    const sinRed = !navigator.onLine;
    const juicio = sinRed ? 'sin respuesta' : await porTurno(this.#turno, () => this.#mandarSiFalta(captura, guardada));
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

  /** Sends what waits of the signed-in person. Does nothing while this or another tab is at it. */
  async enviar(): Promise<Ronda<Captura> | undefined> {
    const dueno = this.fila.dueno();
    if (this.fila.enElTelefono && dueno) await recuperarDelTelefono(this.fila.clave(dueno));
    if (!navigator.onLine || !this.#porEnviar().length) return undefined;
    const ronda = await siNadieLoHace(this.#turno, () => this.#recorrer());
    if (ronda) avisarDelEnvio(this.fila.nombre, ronda);
    return ronda;
  }

  /** Settled once nobody is sending any of it: a list that is asked for then has all that arrived. */
  alTerminar = (): Promise<void> => porTurno(this.#turno, async () => {});

  /** What the author has yet to read of those refused. */
  porExplicar(): Explicacion[] {
    const { explicar, insiste } = this.fila;
    if (!explicar) return [];
    return this.propias()
      .filter(({ negativa, leido }) => negativa !== leido)
      .map((negada) => ({
        dialogo: explicar(negada, negada.negativa),
        darPorLeida: () => (insiste ? this.#anotar(negada, { leido: negada.negativa }) : this.quitar(negada)),
      }));
  }

  /** What was refused only waits for its author to read why. */
  #porEnviar = () =>
    this.propias().filter((una) => (!una.negativa || this.fila.insiste) && (!this.fila.pesada || leToca(una)));

  get #turno() {
    return `tesmor-pendientes-${this.fila.nombre}`;
  }

  #cambiar(dueno: string, cambio: (lista: Registro[]) => Registro[]): void {
    const clave = this.fila.clave(dueno);
    cambiarLista(clave, cambio);
    if (this.fila.enElTelefono) copiarAlTelefono(clave);
  }

  #anotar({ id, dueno }: Senas, dato: Registro): void {
    this.#cambiar(dueno, (lista) => lista.map((otra) => (texto(otra, 'id') === id ? { ...otra, ...dato } : otra)));
  }

  #conservar(captura: Captura): Espera<Captura> | undefined {
    try {
      return this.agregar(captura);
    } catch (error) {
      console.warn(`[Pendientes] No cupo en el dispositivo: ${this.fila.nombre}`, error);
      return undefined;
    }
  }

  /** Somebody else has signed in since, or its author has signed out. */
  #esAjena = (guardada?: Senas) => guardada !== undefined && guardada.dueno !== this.fila.dueno();

  /** Meanwhile a pass over the list may have sent it, or tried to. */
  async #mandarSiFalta(captura: Captura, guardada?: Espera<Captura>): Promise<Juicio> {
    if (this.#esAjena(guardada)) return { aplazada: '' };
    const actual = guardada && this.propias().find(({ id }) => id === guardada.id);
    if (guardada && !actual) return 'entregada';
    return actual?.negativa ? { motivo: actual.negativa } : this.#mandar(actual ?? captura, actual);
  }

  /** What the look finds is kept first: the answer to this time may be lost too. */
  async #yaLlego(captura: Captura, guardada?: Senas): Promise<boolean> {
    if (!this.fila.unaVez) return false;
    const visto = await this.fila.unaVez(captura);
    if (visto && guardada) this.#anotar(guardada, visto);
    return !visto;
  }

  async #mandar(captura: Captura, guardada?: Espera<Captura>): Promise<Juicio> {
    const juicio = await this.#pedir(captura, guardada).catch(juicioDelFallo);
    if (juicio === 'entregada') this.fila.alEntregar?.(captura, guardada?.dueno);
    return juicio;
  }

  /** What is heavy does not go out for nothing: without a session, or where nobody answers. */
  async #asegurarse(guardada?: Espera<Captura>): Promise<void> {
    await pedirUsuario();
    if (guardada) this.#anotar(guardada, { intentos: guardada.intentos + 1, intentada: Date.now() });
  }

  async #pedir(captura: Captura, guardada?: Espera<Captura>): Promise<Juicio> {
    if (await this.#yaLlego(captura, guardada)) return 'entregada';
    if (this.fila.pesada) await this.#asegurarse(guardada);
    let juicio: Juicio = 'entregada';
    for (const { direccion, ...envio } of [await this.fila.peticion(captura)].flat()) {
      if (this.#esAjena(guardada)) return { aplazada: '' };
      // Named here: somebody else may sign in before the request has left the page.
      const cabeceras = { ...envio.cabeceras, Authorization: comoBearer(credencialDelPortal().token) };
      const contestacion = await intentar(direccion, { ...envio, cabeceras });
      if (contestacion.aceptada) this.fila.alAceptar?.(captura, contestacion.mensaje);
      juicio = this.#juzgar(contestacion);
      if (sigueEsperando(juicio)) break;
    }
    return juicio;
  }

  #juzgar({ aceptada, estado, mensaje }: Contestacion): Juicio {
    const { rechaza, yaEstaba, siSeNiega = 'El plantel no aceptó este registro.' } = this.fila;
    if (aceptada || yaEstaba?.test(mensaje)) return aceptada ? 'entregada' : 'repetida';
    if (estado === MUY_PESADO) return { motivo: mensaje || PESA_DEMASIADO };
    return negativaDe(estado) || rechaza?.(estado) ? { motivo: mensaje || siSeNiega } : { aplazada: mensaje };
  }

  /** One after the other, as they were made. The first that gets no answer ends the round. */
  async #recorrer(): Promise<Ronda<Captura>> {
    const ronda: Ronda<Captura> = { entregadas: [], negadas: [] };
    for (const { id } of this.#porEnviar()) {
      // Meanwhile it may have been taken back, or its author has signed out.
      const espera = this.propias().find((una) => una.id === id);
      if (!espera) continue;
      const juicio = await this.#mandar(espera, espera);
      if (juicio === 'sin respuesta') break;
      if (juicio === 'entregada') ronda.entregadas.push(espera);
      if (juicio === 'entregada' || juicio === 'repetida') this.quitar(espera);
      if (typeof juicio === 'object' && 'motivo' in juicio) ronda.negadas.push(this.#negar(espera, juicio.motivo));
    }
    return ronda;
  }

  /** The list keeps the reason until its author has read it. */
  #negar(espera: Espera<Captura>, negativa: string): Espera<Captura> {
    const { explicar, insiste } = this.fila;
    if (!explicar && !insiste) this.quitar(espera);
    else if (negativa !== espera.negativa) this.#anotar(espera, { negativa });
    return { ...espera, negativa };
  }
}
