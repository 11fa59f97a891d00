import { decirSiHayOtraVersion } from '../../../runtime/con-modulo';
import { esLista } from '../../../runtime/registro';
import { puedeLlegarOtra } from '../../comun/en-camino';
import { esDe, propietarioActual } from '../../comun/propietario';
import type { CapturaDeAsistencia, CapturaDeCalificaciones, Capturas, Cola, EnColas } from '../almacen/capturas';
import type { Colas } from '../almacen/colas';
import { ENVIOS } from '../datos/peticiones';
import { COLAS, POR_COLA, registrosDe } from '../datos/por-cola';
import type { Rechazada } from './avisos';
import { type Aplazo, enviar, esRechazo, fueSuperada, type Rechazo, SesionExpirada, type Superada } from './enviar';
import { apartar, conFilas, filasDe } from './partes';
import { marcasInseguras, marcasVigentes, type Ultimas, ultimasDe } from './repaso';

/** `repaso`: the server had it already. */
type Destino = 'enviada' | 'repaso' | 'pendiente' | Negada;

const esDelPeriodo = (captura: Capturas[Cola]): captura is CapturaDeCalificaciones =>
  'tipo' in captura && captura.tipo === 'PARCIAL';
const esDeAsistencia = (captura: Capturas[Cola]): captura is CapturaDeAsistencia =>
  'asistencias' in captura && esLista(captura.asistencias);
/** What a period's grades still need once they have arrived: families see them when the period is consolidated. */
function porConsolidar(captura: CapturaDeCalificaciones): CapturaDeCalificaciones {
  const { idGrupo, idMateria, idPeriodo, idProfesor } = captura.payload;
  return {
    ...captura,
    tipo: 'CONSOLIDACION',
    motivo: undefined,
    payload: { idGrupo, idMateria, idPeriodo, idProfesor },
  };
}

interface Negada extends Rechazada {
  cola: Cola;
}

/** Refused captures by their id, as their author is told of them. */
export type Negadas = Map<string, Negada>;

function negada<C extends Cola>(cola: C, captura: Capturas[C], motivo: string): Negada {
  const { nombre, fecha, texto } = ENVIOS[cola];
  const dia = String(fecha?.(captura) || '') || captura.timestamp;
  return { cola, nombre, fecha: dia, texto: texto?.(captura), motivo };
}

/** One pass over the queues. */
export class Corrida {
  enviadas = 0;
  readonly colas = new Set<Cola>();
  /** What the school doesn't take as things stand. It stays on the device. */
  readonly aplazadas: Negadas = new Map();
  readonly #almacen: Colas;
  readonly #rechazadas: Negadas;
  readonly #explicaTodo: boolean;

  /** `rechazadas` aren't sent again; the run adds its own. `explicaTodo`: also what its author has been told before. */
  constructor(almacen: Colas, rechazadas: Negadas, explicaTodo: boolean) {
    this.#almacen = almacen;
    this.#explicaTodo = explicaTodo;
    this.#rechazadas = rechazadas;
  }

  /** Sends all of these, queue by queue. False when the teacher has to sign in again before it makes sense to go on. */
  async enviar(colas: EnColas): Promise<boolean> {
    try {
      for (const cola of COLAS) await this.#enviarCola(cola, colas[cola]);
      return true;
    } catch (error) {
      if (error instanceof SesionExpirada) return false;
      throw error;
    }
  }

  /** Sends these captures in their order. Without an answer the rest of them waits for another run. */
  async #enviarCola<C extends Cola>(cola: C, capturas: Capturas[C][]): Promise<void> {
    const retenidos = new Set<string>();
    const ultimas = ultimasDe(cola, capturas);
    try {
      for (const captura of capturas) {
        const registros = registrosDe(cola, captura);
        const puedeIr = !registros.some((registro) => retenidos.has(registro)) && this.#esEnviable(captura);
        const destino = puedeIr ? await this.#entregar(cola, captura, ultimas) : 'pendiente';
        if (destino === 'enviada') {
          this.enviadas++;
          this.colas.add(cola);
          if (POR_COLA[cola].seDuplica) await this.#contarIguales(cola, captura, capturas);
          continue;
        }
        if (destino === 'repaso') continue;
        for (const registro of registros) retenidos.add(registro);
        if (typeof destino === 'object') this.#rechazadas.set(captura.id, destino);
      }
    } catch (error) {
      if (error instanceof SesionExpirada) throw error;
      console.warn(`[SyncManager] La cola ${cola} espera a otra conexión:`, error);
      decirSiHayOtraVersion(error);
    }
  }

  /** Somebody else may have signed in on another tab since the queues were read. */
  #esEnviable = (captura: Capturas[Cola]) => !this.#rechazadas.has(captura.id) && esDe(propietarioActual(), captura);

  async #entregar<C extends Cola>(cola: C, captura: Capturas[C], ultimas: Ultimas): Promise<Destino> {
    if (esDeAsistencia(captura) && captura.repaso) return this.#repasar(captura, ultimas);
    const inseguras = esDeAsistencia(captura) ? marcasInseguras(captura, ultimas) : [];
    if (POR_COLA[cola].seDuplica && !captura.pudoLlegar) await this.#anotarSalida(cola, captura);
    const resultado = await enviar(cola, captura);
    if (resultado === 'pendiente') return resultado;
    if (esRechazo(resultado)) return this.#entregarPorPartes(cola, captura, resultado, ultimas);
    if (fueSuperada(resultado)) await this.#contarSuperada(cola, captura, resultado);
    else if (resultado !== 'aceptada') return this.#aplazar(cola, captura, resultado);
    if (esDelPeriodo(captura)) {
      const resto = porConsolidar(captura);
      await this.#almacen.reemplazarEnCola('calificaciones', resto);
      return this.#entregar('calificaciones', resto, ultimas);
    }
    if (inseguras.length)
      await this.#almacen.reemplazarEnCola(cola, { ...captura, asistencias: inseguras, repaso: true });
    else await this.#almacen.eliminarDeCola(cola, captura.id);
    return 'enviada';
  }

  /** Its author reads which newer marks stay, unless they are from here: then another mark waits, or this one no longer does. */
  async #contarSuperada<C extends Cola>(cola: C, captura: Capturas[C], { superada }: Superada): Promise<void> {
    const ultimas = ultimasDe(cola, await this.#almacen.leerCola(cola));
    if (!esDeAsistencia(captura) || !marcasVigentes(captura, ultimas).length) return;
    this.#rechazadas.set(`${captura.id}*`, negada(cola, captura, superada)); // it may have to go once more itself
  }

  /** What has arrived is none of those that wait in the same words. */
  async #contarIguales<C extends Cola>(cola: C, llegada: Capturas[C], capturas: Capturas[C][]): Promise<void> {
    const palabras = JSON.stringify('payload' in llegada && llegada.payload);
    for (const captura of capturas.slice(capturas.indexOf(llegada) + 1)) {
      if (JSON.stringify('payload' in captura && captura.payload) !== palabras) continue;
      captura.iguales = (captura.iguales ?? 0) + 1;
      await this.#almacen.reemplazarEnCola(cola, captura);
    }
  }

  /** A page that ends meanwhile never hears of the answer. */
  async #anotarSalida<C extends Cola>(cola: C, captura: Capturas[C]): Promise<void> {
    const salida = this.#almacen.reemplazarEnCola(cola, { ...captura, pudoLlegar: true });
    await salida.catch((error) => console.warn('[SyncManager] Sin espacio para anotar el envío:', error));
  }

  /** Sends marks once more that nobody has changed since, unless it is too early for that. */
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

  /** Only what is refused of it stays. Grades that arrived are published without waiting for that. */
  async #entregarPorPartes<C extends Cola>(
    cola: C,
    captura: Capturas[C],
    rechazo: Rechazo,
    ultimas: Ultimas,
  ): Promise<Destino> {
    const filas = filasDe(captura);
    if (filas.length < 2 || rechazo.entero) return negada(cola, captura, rechazo.motivo);
    const rechazadas = await apartar(cola, captura, rechazo);
    if (!rechazadas) return 'pendiente';
    if (rechazadas.size < filas.length && esDelPeriodo(captura)) {
      const porPublicar = await this.#almacen.encolarConsolidacion(porConsolidar(captura).payload);
      await this.#entregar('calificaciones', porPublicar, ultimas);
    }
    if (!rechazadas.size) {
      await this.#almacen.eliminarDeCola(cola, captura.id);
      return 'enviada';
    }
    const resto = conFilas(captura, [...rechazadas.keys()]);
    await this.#almacen.reemplazarEnCola(cola, resto);
    return negada(cola, resto, [...new Set(rechazadas.values())].join(' '));
  }

  /** Its author hears of a reason once, not at each try. */
  async #aplazar<C extends Cola>(cola: C, captura: Capturas[C], { aplazada: motivo }: Aplazo): Promise<'pendiente'> {
    if (!motivo || (motivo === captura.motivo && !this.#explicaTodo)) return 'pendiente';
    await this.#almacen.reemplazarEnCola(cola, { ...captura, motivo });
    this.aplazadas.set(captura.id, negada(cola, captura, motivo));
    return 'pendiente';
  }
}
