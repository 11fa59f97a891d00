import {
  enviarAlEscritorio,
  escucharTodo,
  type MensajeDeRegistro,
  type MensajesDelEscritorio,
  preguntarAlEscritorio,
} from '../../../runtime/plataforma/escritorio';
import { registroDe } from '../../../runtime/registro';
import type { FingerprintSDK } from './lector';

const ESPERA_DEL_ESTADO_MS = 3000;
const MUESTRAS = 4;

/** Windows app around the page, as the one that drives the reader. */
export class Anfitrion {
  readonly #sdk: FingerprintSDK;
  #escucha?: () => void;

  constructor(sdk: FingerprintSDK) {
    this.#sdk = sdk;
  }

  /** Connects to the app. One that doesn't answer counts as connected: it may still have a reader. */
  async conectar(): Promise<void> {
    const sdk = this.#sdk;
    sdk._notifyConnection('connecting');
    this.#escucha ??= escucharTodo(
      (mensaje) => this._handleNativeMessage(registroDe(mensaje) as Partial<MensajeDeRegistro>),
      (error) => console.error('[FingerprintSDK] Error procesando mensaje nativo:', error),
    );
    const estado = await preguntarAlEscritorio(
      { accion: 'BIO_CHECK_DEVICE' },
      'BIO_DEVICE_STATUS',
      ESPERA_DEL_ESTADO_MS,
    );
    if (!estado) this.#conectado();
  }

  empezar(alumnoId: string, numeroHuella: number): void {
    enviarAlEscritorio({ accion: 'BIO_START_CAPTURE', alumnoId, numeroHuella });
  }

  terminar(): void {
    enviarAlEscritorio({ accion: 'BIO_STOP_CAPTURE' });
  }

  #conectado(): void {
    this.#sdk.connected = true;
    this.#sdk._notifyConnection(this.#sdk.deviceReady ? 'connected' : 'disconnected');
  }

  /** Handles a message of the app. Those without a `tipo` are for others who share the channel. */
  _handleNativeMessage(mensaje: Partial<MensajeDeRegistro>) {
    const sdk = this.#sdk;
    if (!mensaje.tipo) return;
    console.log('[FingerprintSDK] Mensaje nativo recibido:', mensaje.tipo);
    switch (mensaje.tipo) {
      case 'BIO_DEVICE_STATUS':
        return this.#alConocerEstado(mensaje);
      case 'BIO_SAMPLE_ACQUIRED':
        return sdk.onSampleAcquired?.({
          sample: mensaje.sampleBase64 ?? '',
          quality: mensaje.quality ?? 'good',
          format: 'ANSI',
          count: mensaje.sampleCount,
          total: mensaje.total ?? MUESTRAS,
        });
      case 'BIO_QUALITY_REPORTED':
        return sdk.onQualityReported?.({ quality: mensaje.quality, message: mensaje.message });
      case 'BIO_ENROLLMENT_COMPLETE':
        sdk.capturing = false;
        sdk.lastEnrolledTemplate = mensaje.templateBase64;
        return sdk.onEnrollmentComplete?.(mensaje);
      case 'BIO_ERROR':
        sdk.capturing = false;
        return sdk.onError?.({ type: 'device', message: mensaje.message ?? '' });
    }
  }

  #alConocerEstado({
    deviceConnected,
    readerName,
    serialNumber,
    error,
  }: MensajesDelEscritorio['BIO_DEVICE_STATUS']): void {
    const sdk = this.#sdk;
    const estaba = sdk.deviceReady;
    sdk.deviceReady = Boolean(deviceConnected);
    this.#conectado();
    if (sdk.deviceReady)
      sdk.onDeviceConnected?.({ name: readerName || 'DigitalPersona USB', serial: serialNumber || '' });
    else if (estaba) {
      sdk.capturing = false;
      sdk.onDeviceDisconnected?.();
    } else sdk._notifyNoReader(error);
  }
}
