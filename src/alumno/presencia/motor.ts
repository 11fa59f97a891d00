import { mensajeDe } from '../../runtime/controles';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import type { Eventos } from '../../runtime/tipos/eventos';
import { type AlumnoPresente, type ClasePresente, idDeClase } from '../comun/baliza';
import { type EstadoClase, esPresencia } from '../comun/datos/clase';
import { preguntarPorElTelefono, sirveSinRed, tomarElDerecho } from '../comun/telefono-propio';
import { requestBiometricAuthorization } from './autorizacion';
import { emitirBluetooth, emitirNfc, llamarAlDocente } from './emisiones';
import { type Modo, type SucesosDePresencia, sinOyentes } from './oyentes';
import { checkStatus, type Vigilancia, vigilar } from './vigilancia';

interface Opciones {
  /** The caller has verified that the student holds the phone. */
  skipBiometric?: boolean;
  /** Sends the teacher no notice: the class is over, or on another day. */
  sinLlamar?: boolean;
}

interface Rechazo {
  success: false;
  reason: SucesosDePresencia['error']['type'];
  /** What the student can do about a phone that doesn't transmit. */
  message?: string;
  /** The phone isn't the student's, and the caller has to say so: the school can't be asked to change that. */
  sinExplicar?: boolean;
}

type Resultado = { success: true; mode: Modo; beaconName?: string; biometricVerified: true } | Rechazo;

const TEXTOS: Record<Modo, { motivo: string; rechazo: string }> = {
  ble: {
    motivo:
      'Verifica tu identidad con Face ID, huella o tu PIN de pantalla para autorizar la transmisión de presencia por Bluetooth.',
    rechazo: 'Se requiere verificación biométrica para activar la transmisión de asistencia por Bluetooth.',
  },
  nfc: {
    motivo:
      'Verifica tu identidad con Face ID, huella o tu PIN de pantalla para habilitar la antena NFC y registrar tu asistencia.',
    rechazo: 'Se requiere verificación biométrica para habilitar el pase de lista por NFC.',
  },
};

const horaActual = () => enLaEscuela().toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });

/** Lets the teacher's phone find the student's, by Bluetooth or by touch, and learns when the roll call has it. */
export class StudentAttendanceEngine {
  activeMode: Modo | null = null;
  currentClass?: ClasePresente;
  student?: AlumnoPresente;
  isConfirmed = false;
  readonly listeners = sinOyentes();
  #emision = new AbortController();
  #vigilancia?: Vigilancia;

  constructor() {
    // Otherwise the phone would go on transmitting for a page that is gone.
    addEventListener('pagehide', () => this.stopAll());
  }

  on<S extends keyof SucesosDePresencia>(suceso: S, oyente: (datos: SucesosDePresencia[S]) => unknown): void {
    if (Object.hasOwn(this.listeners, suceso)) this.listeners[suceso].push(oyente);
  }

  emit<S extends keyof SucesosDePresencia>(suceso: S, datos: SucesosDePresencia[S]): void {
    for (const oyente of this.listeners[suceso]) {
      try {
        oyente(datos);
      } catch (error) {
        console.error(`[StudentAttendance] Falló un oyente de ${suceso}:`, error);
      }
    }
  }

  startBlePresence = (clase: ClasePresente, alumno: AlumnoPresente, opciones?: Opciones) =>
    this.#iniciar('ble', clase, alumno, opciones);

  startNfcContact = (clase: ClasePresente, alumno: AlumnoPresente, opciones?: Opciones) =>
    this.#iniciar('nfc', clase, alumno, opciones);

  /** Starts a mode once phone and student are verified. Until then a mode that runs goes on. */
  async #iniciar(
    modo: Modo,
    clase: ClasePresente,
    alumno: AlumnoPresente,
    opciones: Opciones = {},
  ): Promise<Resultado> {
    const ajeno = await this.#revisarTelefono(() => this.#iniciar(modo, clase, alumno, opciones));
    if (ajeno) return ajeno;
    const { motivo, rechazo } = TEXTOS[modo];
    if (!opciones.skipBiometric && !(await requestBiometricAuthorization(motivo)).authorized)
      return this.#rechazar('BIOMETRIC_REJECTED', rechazo);

    this.stopAll();
    Object.assign(this, { activeMode: modo, currentClass: clase, student: alumno, isConfirmed: false });
    this.#emision = new AbortController();
    const { signal } = this.#emision;
    mantenerPantallaEncendida(signal);
    window.TesmorBridge?.haptic('selection');
    const comun = { clase, student: alumno, biometricVerified: true } as const;
    let beaconName: string | undefined;
    try {
      if (modo === 'ble') beaconName = await emitirBluetooth(alumno, signal);
      else await emitirNfc(alumno, clase, signal);
    } catch (error) {
      if (!signal.aborted) this.stopAll();
      const message = mensajeDe(error);
      return { ...this.#rechazar('RADIO_UNAVAILABLE', message), message };
    }
    // Somebody has stopped it meanwhile, or started another.
    if (signal.aborted) return { success: true, mode: modo, biometricVerified: true };
    void tomarElDerecho();
    if (beaconName && !opciones.sinLlamar) llamarAlDocente(clase, beaconName);
    this.emit('statusChange', {
      mode: modo,
      status: modo === 'ble' ? 'broadcasting' : 'ready',
      ...(beaconName && { beaconName }),
      ...comun,
    });
    this.#vigilar(modo, idDeClase(clase));
    return { success: true, mode: modo, ...(beaconName && { beaconName }), biometricVerified: true };
  }

  async #revisarTelefono(reintentar: () => unknown): Promise<Rechazo | undefined> {
    const estado = await preguntarPorElTelefono();
    if (estado?.authorized ?? sirveSinRed()) return undefined;
    const rechazo = this.#rechazar('DEVICE_UNAUTHORIZED', 'Dispositivo no autorizado para asistencias escolares.');
    if (!estado) return { ...rechazo, sinExplicar: true };
    window.TesmorDeviceAttendanceGuard?.showTransferModal(estado, reintentar);
    return rechazo;
  }

  #rechazar(type: Rechazo['reason'], message: string): Rechazo {
    window.TesmorBridge?.haptic('warning');
    this.emit('error', { type, message });
    return { success: false, reason: type };
  }

  #vigilar(modo: Modo, idClase: string | number) {
    if (!idClase) return;
    this.#vigilancia = vigilar(idClase, {
      alLeer: (estado) => this.#leer(modo, estado),
      alAgotarse: () => {
        this.stopAll();
        this.emit('statusChange', {
          mode: modo,
          status: 'timeout',
          message: 'Tiempo de espera agotado. Puedes reintentar o usar tu credencial QR.',
        });
      },
    });
  }

  #leer(modo: Modo, leido: EstadoClase) {
    const { success, registrado, sesionDocente, metodo, ...marca } = leido;
    const clase = this.currentClass;
    if (sesionDocente) this.emit('sesionDocenteChange', { sesionDocente, clase });
    if (!success || !registrado || !esPresencia(marca.estado || 'ASISTENCIA')) return;
    const { estado, hora, ultimoMovimiento, retrasoMinutos, observaciones } = marca;
    this.#confirmar(2000, {
      mode: modo,
      estado,
      hora,
      metodo: metodo || modo.toUpperCase(),
      ultimoMovimiento,
      retrasoMinutos,
      observaciones,
      sesionDocente,
      clase,
    });
  }

  /** Confirms the student's presence by an attendance event, also when no mode runs. */
  confirmDirectly(evento: Partial<Eventos['asistencia_actualizada']> = {}): void {
    const estado = evento.estadoFinal || evento.estado || 'ASISTENCIA';
    if (this.isConfirmed || !esPresencia(estado)) return;
    const mode = this.activeMode ?? 'HARDWARE';
    this.#confirmar(1500, {
      mode,
      estado,
      hora: evento.hora || horaActual(),
      metodo: evento.metodo || mode.toUpperCase(),
      ultimoMovimiento: evento.tipoMovimiento || 'ENTRADA_INICIAL',
      retrasoMinutos: evento.retrasoMinutos || 0,
      observaciones: evento.observaciones || '',
      sesionDocente: evento.sesionDocente,
      clase: this.currentClass,
    });
  }

  /** Confirms the student's presence. The mode runs on for a moment, so that both phones can show that it worked. */
  #confirmar(gracia: number, datos: SucesosDePresencia['confirmed']) {
    this.isConfirmed = true;
    this.#dejarDeVigilar();
    void window.TesmorBridge?.playBeep('success');
    window.TesmorBridge?.haptic('success');
    this.emit('confirmed', datos);
    const emision = this.#emision;
    setTimeout(() => emision === this.#emision && this.stopAll(), gracia);
  }

  #dejarDeVigilar() {
    this.#vigilancia?.terminar();
    this.#vigilancia = undefined;
  }

  stopAll(): void {
    this.#emision.abort();
    this.#dejarDeVigilar();
    const mode = this.activeMode;
    this.activeMode = null;
    if (mode) this.emit('statusChange', { mode, status: 'stopped' });
  }

  /** Asks at once whether the student is marked. Gives null while no mode runs. */
  checkNow = (): Promise<EstadoClase | null> | null => this.#vigilancia?.revisar() ?? null;

  checkStatus = checkStatus;
  requestBiometricAuthorization = requestBiometricAuthorization;
  resolveUrl = (ruta: string): string => window.TesmorBridge?.resolveApiUrl(ruta) ?? ruta;

  async getHardwareCapabilities() {
    const puente = window.TesmorBridge;
    return {
      ble: (await puente?.checkBleCapabilities()) ?? { supported: false, label: 'Sin soporte BLE' },
      nfc: (await puente?.checkNfcCapabilities()) ?? { supported: false, label: 'Sin soporte NFC' },
    };
  }
}
