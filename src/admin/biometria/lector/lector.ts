import { canalEscritorio, type MensajesDelEscritorio } from '../../../runtime/plataforma/escritorio';
import { Agente } from './agente';
import { Anfitrion } from './escritorio';

export type Conexion = 'connecting' | 'connected' | 'disconnected';

/** Quality of a sample: a percentage, or `excellent`, `good` and `fair`. */
export type Calidad = string | number | undefined;

interface Dispositivo {
  name?: string;
  serial?: string;
}

interface Muestra {
  /** Base64. */
  sample: string;
  quality: Calidad;
  format: string;
  /** Samples so far, of `total`. Only the Windows app counts them. */
  count?: number;
  total?: number;
}

interface Fallo {
  type: 'connection' | 'device';
  message: string;
}

/**
 * The USB fingerprint reader, whoever drives it: the Windows app around the page, else a service on the same machine.
 * It neither counts samples nor ends a capture: the page does.
 */
export class FingerprintSDK {
  readonly wsUrl = 'wss://127.0.0.1:9986';
  ws?: WebSocket;
  /** Whether the Windows app drives the reader. */
  isNative = false;
  /** Whether the app or the service is there. */
  connected = false;
  /** Whether a reader is there, too. */
  deviceReady = false;
  capturing = false;
  /** Template that the Windows app made of all samples of the last capture, in Base64. */
  lastEnrolledTemplate?: string;

  onConnectionChange?: (conexion: Conexion) => void;
  onDeviceConnected?: (dispositivo: Dispositivo) => void;
  onDeviceDisconnected?: () => void;
  onSampleAcquired?: (muestra: Muestra) => void;
  onQualityReported?: (informe: { quality?: Calidad; message?: string }) => void;
  onEnrollmentComplete?: (mensaje: MensajesDelEscritorio['BIO_ENROLLMENT_COMPLETE']) => void;
  onError?: (fallo: Fallo) => void;

  readonly #anfitrion = new Anfitrion(this);
  readonly #agente = new Agente(this);

  /** Connects. Ends when it is known whether there is a reader; fails where neither app nor service answers. */
  async connect(): Promise<true> {
    this.isNative = canalEscritorio() !== undefined;
    await (this.isNative ? this.#anfitrion : this.#agente).conectar();
    return true;
  }

  async startCapture({ alumnoId = '', numeroHuella = 1 } = {}): Promise<void> {
    if (!this.connected) throw new Error('No conectado al sensor DigitalPersona');
    this.lastEnrolledTemplate = undefined;
    if (this.isNative) this.#anfitrion.empezar(alumnoId, numeroHuella);
    else this.#agente.empezar();
    this.capturing = true;
  }

  stopCapture(): void {
    this.capturing = false;
    if (this.isNative) this.#anfitrion.terminar();
    else if (this.connected) this.#agente.terminar();
  }

  getDeviceInfo() {
    const { connected, deviceReady, capturing, isNative } = this;
    return { connected, deviceReady, capturing, isNative };
  }

  /** Tells whoever pressed "Conectar lector" that there is none to connect. */
  _notifyNoReader(motivo?: string): void {
    this.onError?.({ type: 'device', message: motivo || 'Sensor DigitalPersona no detectado.' });
  }

  _notifyConnection(conexion: Conexion): void {
    this.onConnectionChange?.(conexion);
  }
}
