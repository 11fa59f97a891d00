import { esLista, idDe, primero, type Registro } from '../../runtime/registro';
import { buscarAlumno } from '../comun/credencial';
import { idDeAlumno } from '../comun/datos/id-de-alumno';
import { type Candidato, muestrear, nuevoCandidato } from './confirmacion';
import { type Avisos, type Deteccion, Oyentes } from './oyentes';
import { oirDeNuevo, type Presencia } from './presencia';

const YA_PRESENTE = ['PRESENTE', 'ASISTENCIA', 'RETARDO', 'RETRASO'];
const RSSI_SUPUESTO = -55;

type Detectado = Omit<Deteccion, 'method' | 'rawRssi' | 'isoDate'> & { method: Deteccion['method'] | 'PRE_EXISTING' };

const datosDe = (alumno: Registro, id: string) => ({
  id_alumnado: id,
  nombre: String(primero(alumno, 'Nombre_Completo', 'nombre') ?? id),
  nro_control: idDe(alumno.Nro_de_Control),
});

/** The students of the open class, and which of their phones are heard. */
export class Aula extends Oyentes {
  /** The weakest signal that counts, in dBm: 5 to 7 metres in a classroom. */
  rssiThreshold = -68;
  currentClassId = '';
  currentClassStudents: Registro[] = [];
  /** By student id, as the next two. */
  readonly detectedStudents = new Map<string, Detectado>();
  readonly pendingSamples = new Map<string, Candidato>();
  readonly trackedPresence = new Map<string, Presencia>();
  /**
   * A memo of students already looked up, by the id in the signal: hundreds come each second, from the same few phones.
   */
  readonly #porId = new Map<unknown, Registro | undefined>();

  /** Starts anew with a class's students. Those already marked present are not announced. */
  setClassContext(idHorarioClase: unknown, alumnos: unknown = []): void {
    this.currentClassId = idDe(idHorarioClase);
    this.currentClassStudents = esLista(alumnos) ? alumnos : [];
    for (const porAlumno of [this.detectedStudents, this.pendingSamples, this.trackedPresence, this.#porId])
      porAlumno.clear();
    for (const alumno of this.currentClassStudents) {
      const id = idDeAlumno(alumno);
      const estado = String(primero(alumno, 'Estado_Asistencia', 'Estado_Final') ?? '').toUpperCase();
      if (!id || !YA_PRESENTE.includes(estado)) continue;
      const datos = datosDe(alumno, id);
      const sinOir = { rssi: RSSI_SUPUESTO, samples: 1, timestamp: Date.now(), method: 'PRE_EXISTING' } as const;
      this.detectedStudents.set(id, { ...datos, ...sinOir });
      this.#seguir(datos, RSSI_SUPUESTO);
    }
    console.log(
      `[TesmorBLE] Contexto de aula fijado: Clase ${this.currentClassId} con ${this.currentClassStudents.length} alumnos (${this.detectedStudents.size} ya presentes).`,
    );
  }

  _findStudentInClass(id: unknown): Registro | undefined {
    if (!this.#porId.has(id)) {
      this.#porId.set(id, buscarAlumno(this.currentClassStudents, id, ['control', 'id', 'curp']));
    }
    return this.#porId.get(id);
  }

  _processStudentPayload(id: string, rssi: number): void {
    const alumno = this._findStudentInClass(id);
    if (alumno) this.oirAlumno(alumno, idDeAlumno(alumno) || idDe(id), rssi);
  }

  protected oirAlumno(alumno: Registro, id: string, rssi: number): void {
    if (this.detectedStudents.has(id)) this._handleTrackedStudentSignal(id, rssi);
    else this.#sumarMuestra(alumno, id, rssi);
  }

  #sumarMuestra(alumno: Registro, id: string, rssi: number): void {
    const candidato = this.pendingSamples.get(id) ?? nuevoCandidato(rssi);
    const resultado = muestrear(candidato, rssi, this.rssiThreshold);
    console.debug(`[TesmorBLE] ${id}: ${candidato.smoothedRssi} dBm, muestra ${candidato.count}, ${resultado}`);
    if (resultado === 'pendiente') this.pendingSamples.set(id, candidato);
    if (resultado === 'confirmado') this.#confirmar(datosDe(alumno, id), candidato);
  }

  #confirmar(datos: ReturnType<typeof datosDe>, { smoothedRssi, lastRssi, count }: Candidato): void {
    const timestamp = Date.now();
    const deteccion: Deteccion = {
      ...datos,
      rssi: smoothedRssi,
      rawRssi: lastRssi,
      samples: count,
      timestamp,
      isoDate: new Date(timestamp).toISOString(),
      method: 'BLE_PROXIMITY',
    };
    this.pendingSamples.delete(datos.id_alumnado);
    this.detectedStudents.set(datos.id_alumnado, deteccion);
    this.#seguir(datos, smoothedRssi).firstHeardEpoch = deteccion.timestamp;
    window.TesmorBridge?.haptic('success');
    window.TesmorBridge?.playBeep('ble-detected');
    this.avisar('onDetected', deteccion);
  }

  #seguir({ id_alumnado, nombre }: { id_alumnado: string; nombre: string }, smoothedRssi: number): Presencia {
    const presencia: Presencia = {
      id_alumnado,
      nombre,
      status: 'IN_CLASS',
      lastSeenEpoch: Date.now(),
      departureTime: null,
      smoothedRssi,
    };
    this.trackedPresence.set(id_alumnado, presencia);
    return presencia;
  }

  _handleTrackedStudentSignal(id: string, rssi: number): void {
    const presencia = this.trackedPresence.get(id);
    if (!presencia) return;
    const duracionFuera = oirDeNuevo(presencia, rssi, this.rssiThreshold);
    if (duracionFuera === undefined) return;
    window.TesmorBridge?.haptic('success');
    window.TesmorBridge?.playBeep('success');
    this.avisar('onReturnedClassroom', { id_alumnado: id, nombre: presencia.nombre, rssi, duracionFuera });
  }

  protected despedir(presencia: Presencia, momento: number, reason: Avisos['onLeftClassroom']['reason']): void {
    presencia.status = 'AWAY';
    presencia.departureTime = momento;
    const { id_alumnado, nombre } = presencia;
    this.avisar('onLeftClassroom', { id_alumnado, nombre, lastSeen: momento, reason });
  }
}
