import type { CapturaDeAsistencia, CapturaDeCalificaciones, Capturas, Cola } from '../almacen/capturas';
import type { Colas } from '../almacen/colas';
import { registrosDe } from '../almacen/pendientes';
import { esDe, propietarioActual } from '../almacen/propietario';
import type { Registro } from '../registro';
import type { Rechazada } from './avisos';
import { enviar, esRechazo, type Rechazo, type Resultado, SesionExpirada } from './enviar';
import { ENVIOS } from './peticiones';

type Destino = 'enviada' | Exclude<Resultado, 'aceptada'>;

const esDelPeriodo = (captura: Capturas[Cola]): captura is CapturaDeCalificaciones =>
  'tipo' in captura && captura.tipo === 'PARCIAL';
const esAsistencia = (captura: Capturas[Cola]): captura is CapturaDeAsistencia => 'asistencias' in captura;

/** What a period's grades still need once they have arrived: families see them when the period is consolidated. */
function porConsolidar(captura: CapturaDeCalificaciones): CapturaDeCalificaciones {
  const { idGrupo, idMateria, idPeriodo, idProfesor } = captura.payload;
  return { ...captura, tipo: 'CONSOLIDACION', payload: { idGrupo, idMateria, idPeriodo, idProfesor } };
}

/** One pass over the queues. */
export class Corrida {
  enviadas = 0;
  readonly colas = new Set<Cola>();
  readonly #almacen: Colas;
  readonly #rechazadas: Map<string, Rechazada & { cola: Cola }>;

  /** `rechazadas`, by capture, aren't sent again; the run adds its own. */
  constructor(almacen: Colas, rechazadas: Map<string, Rechazada & { cola: Cola }>) {
    this.#almacen = almacen;
    this.#rechazadas = rechazadas;
  }

  /** Sends these captures in their order. Without an answer the rest of them waits for another run. */
  async enviarCola<C extends Cola>(cola: C, capturas: Capturas[C][]): Promise<void> {
    const retenidos = new Set<string>();
    try {
      for (const captura of capturas) {
        const registros = registrosDe(cola, captura);
        const puedeIr = !registros.some((registro) => retenidos.has(registro)) && this.#esEnviable(captura);
        const destino = puedeIr ? await this.#entregar(cola, captura) : 'pendiente';
        if (destino === 'enviada') {
          this.enviadas++;
          this.colas.add(cola);
          continue;
        }
        for (const registro of registros) retenidos.add(registro);
        if (esRechazo(destino)) this.#anotarRechazo(cola, captura, destino);
      }
    } catch (error) {
      if (error instanceof SesionExpirada) throw error;
      console.warn(`[SyncManager] La cola ${cola} espera a otra conexión:`, error);
    }
  }

  /** Somebody else may have signed in on another tab since the queues were read. */
  #esEnviable = (captura: Capturas[Cola]) => !this.#rechazadas.has(captura.id) && esDe(propietarioActual(), captura);

  async #entregar<C extends Cola>(cola: C, captura: Capturas[C]): Promise<Destino> {
    const resultado = await enviar(cola, captura);
    if (resultado === 'pendiente') return resultado;
    if (esRechazo(resultado)) return esAsistencia(captura) ? this.#entregarPorAlumno(captura, resultado) : resultado;
    if (esDelPeriodo(captura)) {
      const resto = porConsolidar(captura);
      await this.#almacen.reemplazarEnCola('calificaciones', resto);
      return this.#entregar('calificaciones', resto);
    }
    await this.#almacen.eliminarDeCola(cola, captura.id);
    return 'enviada';
  }

  /** One student who has left the class must not cost the others their marks. */
  async #entregarPorAlumno(captura: CapturaDeAsistencia, rechazo: Rechazo): Promise<Destino> {
    if (captura.asistencias.length < 2) return rechazo;
    const asistencias: Registro[] = [];
    const motivos = new Set<string>();
    for (const marca of captura.asistencias) {
      const resultado = await enviar('asistencia', { ...captura, asistencias: [marca] });
      if (resultado === 'pendiente') return resultado;
      if (!esRechazo(resultado)) continue;
      asistencias.push(marca);
      motivos.add(resultado.motivo);
    }
    if (!asistencias.length) {
      await this.#almacen.eliminarDeCola('asistencia', captura.id);
      return 'enviada';
    }
    await this.#almacen.reemplazarEnCola('asistencia', { ...captura, asistencias });
    return { motivo: [...motivos].join(' ') };
  }

  #anotarRechazo<C extends Cola>(cola: C, captura: Capturas[C], { motivo }: Rechazo): void {
    const { nombre, fecha } = ENVIOS[cola];
    const dia = String(fecha?.(captura) || '') || captura.timestamp;
    this.#rechazadas.set(captura.id, { cola, nombre, fecha: dia, motivo });
  }
}
