import { aLoSumo } from '../../../runtime/a-lo-sumo';
import { esLista, type Registro, registroDe, texto } from '../../../runtime/registro';
import type { Calidad, FingerprintSDK } from './lector';

const ESPERA_DE_LA_CONEXION_MS = 5000;
const ESPERA_DE_LOS_LECTORES_MS = 2000;

/** Service on this machine that drives the reader for pages in an ordinary browser. */
export class Agente {
  readonly #sdk: FingerprintSDK;
  #ultimoId = 0;
  readonly #pendientes = new Map<unknown, (respuesta: Registro) => void>();

  constructor(sdk: FingerprintSDK) {
    this.#sdk = sdk;
  }

  /** Connects to the service. One that is connected already is asked again for a reader that was missing. */
  async conectar(): Promise<void> {
    const { ws, deviceReady } = this.#sdk;
    if (ws?.readyState !== WebSocket.OPEN) await this.#abrir();
    else if (!deviceReady) await this._enumerateDevices();
  }

  #abrir(): Promise<void> {
    const sdk = this.#sdk;
    sdk._notifyConnection('connecting');
    const anterior = sdk.ws;
    const socket = new WebSocket(sdk.wsUrl);
    sdk.ws = socket;
    anterior?.close();

    return new Promise((resolver, rechazar) => {
      /** Listens to this socket until a newer one has taken its place. */
      const alPasar = <Clase extends keyof WebSocketEventMap>(
        clase: Clase,
        atender: (evento: WebSocketEventMap[Clase]) => void,
      ) =>
        socket.addEventListener(clase, (evento) => {
          if (sdk.ws === socket) atender(evento);
        });

      alPasar('open', async () => {
        sdk.connected = true;
        sdk._notifyConnection('connected');
        await this._enumerateDevices();
        resolver();
      });
      alPasar('message', ({ data }) => this._handleMessage(data));
      alPasar('error', () => {
        sdk.connected = false;
        sdk._notifyConnection('disconnected');
        sdk.onError?.({ type: 'connection', message: 'No se pudo conectar con el lector DigitalPersona USB.' });
        rechazar(new Error('No se pudo conectar con el lector DigitalPersona'));
      });
      alPasar('close', () => {
        sdk.ws = undefined;
        sdk.connected = sdk.deviceReady = sdk.capturing = false;
        sdk._notifyConnection('disconnected');
        sdk.onDeviceDisconnected?.();
        rechazar(new Error('No se pudo conectar con el lector DigitalPersona'));
      });
      setTimeout(() => {
        if (socket.readyState === WebSocket.OPEN) return;
        socket.close();
        rechazar(new Error('Timeout de conexión'));
      }, ESPERA_DE_LA_CONEXION_MS);
    });
  }

  empezar(): void {
    this._send({ type: 'startCapture', id: this._nextId(), data: { format: 'ANSI', quality: 'good' } });
  }

  terminar(): void {
    this._send({ type: 'stopCapture', id: this._nextId() });
  }

  /** Asks the service for its readers. One that doesn't answer counts as one that has a reader. */
  async _enumerateDevices(): Promise<void> {
    const sdk = this.#sdk;
    const { ws } = sdk;
    const id = this._nextId();
    const respuesta = await aLoSumo(
      ESPERA_DE_LOS_LECTORES_MS,
      new Promise<Registro>((llegar) => {
        this.#pendientes.set(id, llegar);
        this._send({ type: 'enumerateDevices', id });
      }),
    );
    this.#pendientes.delete(id);
    if (sdk.ws !== ws) return;
    const lectores = respuesta ? respuesta.devices : [{ name: 'U.are.U 4500' }];
    if (!esLista(lectores)) return;
    sdk.deviceReady = lectores.length > 0;
    if (lectores[0]) sdk.onDeviceConnected?.(lectores[0]);
    else sdk._notifyNoReader();
  }

  _handleMessage(recibido: string): void {
    let marco: Registro;
    try {
      marco = registroDe(JSON.parse(recibido));
    } catch (error) {
      console.error('Error parsing WebSocket message:', error);
      return;
    }
    const esperada = this.#pendientes.get(marco.id);
    if (esperada) esperada(marco);
    else this.#atender(marco);
  }

  #atender(marco: Registro) {
    const sdk = this.#sdk;
    const data = registroDe(marco.data);
    switch (marco.type) {
      case 'sampleAcquired':
        if (marco.data)
          sdk.onSampleAcquired?.({
            sample: texto(data, 'sample') || (marco.data as string),
            quality: (data.quality as Calidad) ?? 'good',
            format: texto(data, 'format') || 'ANSI',
          });
        return;
      case 'qualityReported':
        return sdk.onQualityReported?.(data);
      case 'deviceConnected':
        sdk.deviceReady = true;
        return sdk.onDeviceConnected?.(data);
      case 'deviceDisconnected':
        sdk.deviceReady = sdk.capturing = false;
        return sdk.onDeviceDisconnected?.();
      case 'error':
        return sdk.onError?.({
          type: 'device',
          message: texto(marco, 'error', 'message') || 'Error desconocido del dispositivo',
        });
    }
  }

  _nextId(): number {
    return ++this.#ultimoId;
  }

  _send(marco: { type: string; id: number; data?: object }): void {
    const { ws } = this.#sdk;
    if (ws?.readyState === WebSocket.OPEN) ws.send(JSON.stringify(marco));
  }
}
