// One flush of the outbox on a teacher's device. A capture leaves its queue when the school has it. What the school
// doesn't take for now gets a retry with each flush. What it refuses for good gets one retry, hours later, and then
// stays until its author has read why.
import { decirSiHayOtraVersion } from '../../../runtime/con-modulo';
import { sigueEnDuda } from '../../../runtime/pendientes/negativa';
import { esLista } from '../../../runtime/registro';
import { hayMarcasAjenas, puedeLlegarOtra } from '../../comun/marcas';
import { esDe, propietarioActual } from '../../comun/propietario';
import type { CapturaDeAsistencia, CapturaDeCalificaciones, Capturas, Cola, EnColas } from '../almacen/capturas';
import type { Copias } from '../almacen/copias';
import { ENVIOS } from '../datos/peticiones';
import { COLAS, POR_COLA, registrosDe } from '../datos/por-cola';
import type { Rechazada } from './avisos';
import { type Aplazo, enviar, esRechazo, fueSuperada, type Rechazo, SesionExpirada, type Superada } from './enviar';
import { apartar, conFilas, filasDe, sinLoReescrito } from './partes';
import { marcasInseguras, marcasVigentes, type Ultimas, ultimasDe } from './repaso';

/**
 * What became of a capture. `repaso`: the school had it already, and it is only sent a second time to be safe, see
 * `repaso.ts`. `en duda`: it was refused for good, and its one retry is hours away.
 */
type Destino = 'enviada' | 'repaso' | 'pendiente' | 'en duda' | Negada;

const esDelPeriodo = (captura: Capturas[Cola]): captura is CapturaDeCalificaciones =>
  'tipo' in captura && captura.tipo === 'PARCIAL';
const esDeAsistencia = (captura: Capturas[Cola]): captura is CapturaDeAsistencia =>
  'asistencias' in captura && esLista(captura.asistencias);

/** Turns a period's grades that have arrived into the request to publish them: until then families don't see them. */
function porPublicar(captura: CapturaDeCalificaciones): CapturaDeCalificaciones {
  const { idGrupo, idMateria, idPeriodo, idProfesor } = captura.payload;
  return {
    ...captura,
    tipo: 'CONSOLIDACION',
    motivo: undefined,
    negadaEn: undefined,
    payload: { idGrupo, idMateria, idPeriodo, idProfesor },
  };
}

/** A capture that the school did not take, in the words for its author. */
interface Negada extends Rechazada {
  cola: Cola;
}

/** By the capture's id. */
export type Negadas = Map<string, Negada>;

function comoNegada<C extends Cola>(cola: C, captura: Capturas[C], motivo: string): Negada {
  const { nombre, fecha, texto } = ENVIOS[cola];
  const dia = String(fecha?.(captura) || '') || captura.timestamp;
  return { cola, nombre, fecha: dia, texto: texto?.(captura), motivo };
}

export class Corrida {
  enviadas = 0;
  /** The queues of what was sent. */
  readonly colas = new Set<Cola>();
  /** Captures that the school doesn't take for now, with a reason that is new to their author. */
  readonly aplazadas: Negadas = new Map();
  readonly #almacen: Copias;
  readonly #rechazadas: Negadas;
  readonly #explicaTodo: boolean;

  /**
   * `rechazadas`: captures that earlier flushes have given up, which aren't sent again; this one adds its own.
   * `explicaTodo`: the teacher has asked for the flush. Refused captures are retried at once, and the reasons told
   * again.
   */
  constructor(almacen: Copias, rechazadas: Negadas, explicaTodo: boolean) {
    this.#almacen = almacen;
    this.#explicaTodo = explicaTodo;
    this.#rechazadas = rechazadas;
  }

  /** Sends all captures, queue by queue. False when the teacher has to sign in again first. */
  async enviar(colas: EnColas): Promise<boolean> {
    try {
      for (const cola of COLAS) await this.#enviarCola(cola, colas[cola]);
      return true;
    } catch (error) {
      if (error instanceof SesionExpirada) return false;
      throw error;
    }
  }

  /**
   * Sends a queue's captures in their order. Ana is marked absent, then Luis, and then Ana is marked present. If the
   * server is in trouble at Ana's absence, her presence waits behind it, while Luis's mark goes. If no answer comes at
   * all, the rest of the queue waits for the next flush.
   */
  async #enviarCola<C extends Cola>(cola: C, capturas: Capturas[C][]): Promise<void> {
    const registrosRetenidos = new Set<string>();
    const ultimas = ultimasDe(cola, capturas);
    try {
      for (const captura of capturas) {
        const registros = registrosDe(cola, captura);
        const puedeIr = !registros.some((uno) => registrosRetenidos.has(uno)) && this.#esEnviable(captura);
        const destino = puedeIr ? await this.#entregar(cola, captura, ultimas) : 'pendiente';
        if (destino === 'enviada') {
          this.enviadas++;
          this.colas.add(cola);
          if (POR_COLA[cola].seDuplica) await this.#contarIguales(cola, captura, capturas);
          continue;
        }
        if (destino === 'repaso' || destino === 'en duda') continue;
        for (const registro of registros) registrosRetenidos.add(registro);
        if (typeof destino === 'object') this.#rechazadas.set(captura.id, destino);
      }
    } catch (error) {
      if (error instanceof SesionExpirada) throw error;
      console.warn(`[SyncManager] La cola ${cola} espera a otra conexión:`, error);
      decirSiHayOtraVersion(error);
    }
  }

  /**
   * Tells whether a capture may be sent: it was not given up, and nobody else has signed in on another tab meanwhile.
   */
  #esEnviable = (captura: Capturas[Cola]) => !this.#rechazadas.has(captura.id) && esDe(propietarioActual(), captura);

  /** Sends one capture, and removes from its queue what has arrived of it. */
  async #entregar<C extends Cola>(cola: C, captura: Capturas[C], ultimas: Ultimas): Promise<Destino> {
    if (esDeAsistencia(captura) && captura.repaso) return this.#repasar(captura, ultimas);
    if (sigueEnDuda(captura.negadaEn) && !this.#explicaTodo) return this.#dejarEnDuda(cola, captura);
    const inseguras = esDeAsistencia(captura) ? marcasInseguras(captura, ultimas) : [];
    if (POR_COLA[cola].seDuplica && !captura.pudoLlegar) await this.#anotarSalida(cola, captura);
    const resultado = await enviar(cola, captura);
    if (resultado === 'pendiente') return resultado;
    if (esRechazo(resultado)) return this.#entregarPorPartes(cola, captura, resultado, ultimas);
    if (fueSuperada(resultado)) await this.#contarSuperada(cola, captura, resultado);
    else if (resultado !== 'aceptada') return this.#aplazar(cola, captura, resultado);
    if (esDelPeriodo(captura)) {
      const resto = porPublicar(captura);
      await this.#almacen.reemplazarEnCola('calificaciones', resto);
      return this.#entregar('calificaciones', resto, ultimas);
    }
    if (inseguras.length)
      await this.#almacen.reemplazarEnCola(cola, { ...captura, asistencias: inseguras, repaso: true });
    else await this.#almacen.eliminarDeCola(cola, captura.id);
    return 'enviada';
  }

  /**
   * Has the author read which newer marks the school has kept in place of these, as when the office has marked Ana
   * present since. If the newer mark is the author's own, and waits further back in this queue, there is nothing to
   * tell.
   */
  async #contarSuperada<C extends Cola>(
    cola: C,
    captura: Capturas[C],
    { superada, vigentes }: Superada,
  ): Promise<void> {
    if (!esDeAsistencia(captura)) return;
    const ultimas = ultimasDe(cola, await this.#almacen.leerCola(cola));
    const quedan = marcasVigentes({ ...captura, asistencias: vigentes }, ultimas);
    if (!hayMarcasAjenas(captura.asistencias, quedan)) return;
    // Not under its own id, with which it would count as given up: some of its marks may have to go again, as `repaso`.
    this.#rechazadas.set(`${captura.id}*`, comoNegada(cola, captura, superada));
  }

  /**
   * Counts an arrival in all waiting captures with the same content. A teacher has noted "Sin tarea" for Luis twice,
   * and the first note arrives. Before a retry of the second one the school's list is searched for it: the count keeps
   * the first note from being taken for the second.
   */
  async #contarIguales<C extends Cola>(cola: C, llegada: Capturas[C], capturas: Capturas[C][]): Promise<void> {
    const palabras = JSON.stringify('payload' in llegada && llegada.payload);
    for (const captura of capturas.slice(capturas.indexOf(llegada) + 1)) {
      if (JSON.stringify('payload' in captura && captura.payload) !== palabras) continue;
      captura.iguales = (captura.iguales ?? 0) + 1;
      await this.#almacen.reemplazarEnCola(cola, captura);
    }
  }

  /** Notes before the request that the capture may arrive: if the page is closed meanwhile, nobody hears the answer. */
  async #anotarSalida<C extends Cola>(cola: C, captura: Capturas[C]): Promise<void> {
    const salida = this.#almacen.reemplazarEnCola(cola, { ...captura, pudoLlegar: true });
    await salida.catch((error) => console.warn('[SyncManager] Sin espacio para anotar el envío:', error));
  }

  /** Sends marks a second time, unless they were changed since. Waits while an older request may still arrive. */
  async #repasar(captura: CapturaDeAsistencia, ultimas: Ultimas): Promise<Destino> {
    const vigente = { ...captura, asistencias: marcasVigentes(captura, ultimas) };
    const quedan = vigente.asistencias.length;
    if (quedan && quedan < captura.asistencias.length) await this.#almacen.reemplazarEnCola('asistencia', vigente);
    if (quedan && puedeLlegarOtra(vigente)) return 'repaso';
    const resultado = quedan ? await enviar('asistencia', vigente) : 'aceptada';
    if (resultado === 'pendiente' || (typeof resultado === 'object' && 'aplazada' in resultado)) return 'pendiente';
    await this.#almacen.eliminarDeCola('asistencia', captura.id);
    return 'repaso';
  }

  /** Sends a refused capture in parts, until only the refused students are left. The others' grades are published. */
  async #entregarPorPartes<C extends Cola>(
    cola: C,
    captura: Capturas[C],
    rechazo: Rechazo,
    ultimas: Ultimas,
  ): Promise<Destino> {
    const filas = filasDe(captura);
    if (filas.length < 2 || rechazo.entero) return this.#negar(cola, captura, rechazo);
    const rechazadas = await apartar(cola, captura, rechazo);
    if (!rechazadas) return 'pendiente';
    if (rechazadas.size < filas.length && esDelPeriodo(captura)) {
      const publicacion = await this.#almacen.encolarConsolidacion(porPublicar(captura).payload);
      await this.#entregar('calificaciones', publicacion, ultimas);
    }
    if (!rechazadas.size) {
      await this.#almacen.eliminarDeCola(cola, captura.id);
      return 'enviada';
    }
    const resto = conFilas(captura, [...rechazadas.keys()]);
    await this.#almacen.reemplazarEnCola(cola, resto);
    return this.#negar(cola, resto, { ...rechazo, motivo: [...new Set(rechazadas.values())].join(' ') });
  }

  /** Does as `comoNegada`, and adds a roll's marks: its author may have to enter them anew. */
  async #negadaConSuLista<C extends Cola>(cola: C, captura: Capturas[C], motivo: string): Promise<Negada> {
    const negada = comoNegada(cola, captura, motivo);
    if (!esDeAsistencia(captura)) return negada;
    const { escribirLista } = await import('../dialogos');
    return { ...negada, texto: await escribirLista(captura, this.#almacen) };
  }

  /** Gives up a refused capture; after a 400 or 422 only when the retry, hours later, is refused as well. */
  async #negar<C extends Cola>(cola: C, captura: Capturas[C], { motivo, enDuda }: Rechazo): Promise<Destino> {
    const { negadaEn = Date.now() } = captura;
    if (!enDuda || !sigueEnDuda(negadaEn)) return this.#negadaConSuLista(cola, captura, motivo);
    const negada = { ...captura, negadaEn };
    await this.#aplazar(cola, negada, { aplazada: motivo });
    return this.#dejarEnDuda(cola, captura, { ...negada, motivo });
  }

  /**
   * Keeps a refused capture for its retry, without what later ones replace. The absences of Ana and Luis were refused,
   * and Ana is marked present since: only Luis's absence stays. So later captures needn't wait for refused ones.
   */
  async #dejarEnDuda<C extends Cola>(cola: C, captura: Capturas[C], negada = captura): Promise<'en duda'> {
    const capturas = await this.#almacen.leerCola(cola);
    const posteriores = capturas.slice(capturas.findIndex(({ id }) => id === captura.id) + 1);
    const resto = sinLoReescrito(cola, negada, posteriores);
    if (!resto) await this.#almacen.eliminarDeCola(cola, captura.id);
    else if (resto !== captura) await this.#almacen.reemplazarEnCola(cola, resto);
    return 'en duda';
  }

  /** Keeps a capture that the school doesn't take for now. Its author hears of each reason once, not at each try. */
  async #aplazar<C extends Cola>(cola: C, captura: Capturas[C], { aplazada: motivo }: Aplazo): Promise<'pendiente'> {
    if (!motivo || (motivo === captura.motivo && !this.#explicaTodo)) return 'pendiente';
    await this.#almacen.reemplazarEnCola(cola, { ...captura, motivo });
    this.aplazadas.set(captura.id, await this.#negadaConSuLista(cola, captura, motivo));
    return 'pendiente';
  }
}
