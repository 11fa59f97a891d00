import { canalEscritorio, type MensajesDelEscritorio } from '../../../runtime/plataforma/escritorio';
import { Agente } from './agente';
import { Anfitrion } from './escritorio';

export type Conexion = 'connecting' | 'connected' | 'disconnected';

/** A percentage, or `excellent`, `good` and `fair`. */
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
  /** Only the Windows app counts. */
  count?: number;
  total?: number;
}

interface Fallo {
  type: 'connection' | 'device';
  message: string;
}

/**
 * The USB fingerprint reader, whoever drives it: the Windows app around the page, else a service on the same machine. It
 * neither counts samples nor ends a capture: the page does.
 */
export class FingerprintSDK {
  readonly wsUrl = 'wss://127.0.0.1:9986';
  ws?: WebSocket;
  /** The Windows app drives the reader. */
  isNative = false;
  /** Somebody who drives readers is there. */
  connected = false;
  /** So is a reader. */
  deviceReady = false;
  capturing = false;
  /** What the Windows app made of all samples since the last start of a capture. Base64. */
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

  /** Ends when it is known whether there is a reader. Fails where nobody drives one. */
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

  /** Whoever pressed "Conectar lector" learns that there is none to connect. */
  _notifyNoReader(motivo?: string): void {
    this.onError?.({ type: 'device', message: motivo || 'Sensor DigitalPersona no detectado.' });
  }

  _notifyConnection(conexion: Conexion): void {
    this.onConnectionChange?.(conexion);
  }
}
