import { beforeEach, expect, test, vi } from 'vitest';
import { simularEscritorio } from '../../../runtime/plataforma/simuladores/escritorio';
import { SocketDePrueba } from './agente-de-prueba';
import { FingerprintSDK } from './lector';

let oido: unknown[];

/** Creates a reader client whose callbacks write down what they hear. */
function crear(): FingerprintSDK {
  const sdk = new FingerprintSDK();
  sdk.onConnectionChange = (conexion) => oido.push(conexion);
  sdk.onDeviceConnected = ({ name }) => oido.push(`reader ${name}`);
  sdk.onDeviceDisconnected = () => oido.push('no reader');
  sdk.onSampleAcquired = ({ sample, quality, total }) => oido.push([sample, quality, total]);
  sdk.onError = ({ type, message }) => oido.push(`${type}: ${message}`);
  return sdk;
}

const intentarConectar = (sdk: FingerprintSDK) => sdk.connect().catch(({ message }: Error) => message);

beforeEach(() => {
  vi.useFakeTimers();
  oido = [];
  globalThis.chrome = undefined;
  SocketDePrueba.abiertos = [];
  vi.stubGlobal('WebSocket', SocketDePrueba);
  for (const nivel of ['log', 'error'] as const) vi.spyOn(console, nivel).mockReturnValue();
});

const SIN_AGENTE = 'connection: No se pudo conectar con el lector DigitalPersona USB.';

test.each<[string, (socket: SocketDePrueba) => unknown, unknown, unknown[]]>([
  [
    'has a reader',
    (socket) => {
      socket.abrir();
      socket.contestar({ devices: [{ name: 'Uno' }, { name: 'Otro' }] });
    },
    true,
    ['connecting', 'connected', 'reader Uno'],
  ],
  [
    'has none',
    (socket) => {
      socket.abrir();
      socket.contestar({ devices: [] });
    },
    true,
    ['connecting', 'connected', 'device: Sensor DigitalPersona no detectado.'],
  ],
  ['says nothing', (socket) => socket.abrir(), true, ['connecting', 'connected', 'reader U.are.U 4500']],
  [
    'is not there',
    (socket) => {
      socket.dispatchEvent(new Event('error'));
      socket.cortar();
    },
    'No se pudo conectar con el lector DigitalPersona',
    ['connecting', 'disconnected', SIN_AGENTE, 'disconnected', 'no reader'],
  ],
  ['never takes the call', () => {}, 'Timeout de conexión', ['connecting']],
  [
    'goes away before it has told its readers',
    (socket) => {
      socket.abrir();
      socket.cortar();
    },
    'No se pudo conectar con el lector DigitalPersona',
    ['connecting', 'connected', 'disconnected', 'no reader'],
  ],
])('connecting where the service %s', async (_, pasar, resultado, avisos) => {
  const conexion = intentarConectar(crear());
  for (const socket of SocketDePrueba.abiertos) pasar(socket);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await conexion).toBe(resultado);
  expect(oido).toEqual(avisos);
});

test('the late end of a socket that was given up leaves the new one alone', async () => {
  const sdk = crear();
  const primera = intentarConectar(sdk);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await primera).toBe('Timeout de conexión');
  void sdk.connect();
  const [viejo, nuevo] = SocketDePrueba.abiertos;
  nuevo?.abrir();
  viejo?.cortar();
  expect(sdk.connected).toBe(true);
});

test('a reader that was missing is looked for again without a new socket', async () => {
  const sdk = crear();
  void sdk.connect();
  const [socket] = SocketDePrueba.abiertos;
  socket?.abrir();
  socket?.contestar({ devices: [] });
  await vi.advanceTimersByTimeAsync(0);
  const otra = sdk.connect();
  socket?.contestar({ devices: [{ name: 'Uno' }] });
  await otra;
  expect([sdk.deviceReady, SocketDePrueba.abiertos.length, oido.at(-1)]).toEqual([true, 1, 'reader Uno']);
});

test('what the service says of a capture reaches the page, whole or in part', async () => {
  const sdk = crear();
  await expect(sdk.startCapture()).rejects.toThrow('No conectado al sensor DigitalPersona');
  void sdk.connect();
  const [socket] = SocketDePrueba.abiertos;
  socket?.abrir();
  await sdk.startCapture({ alumnoId: '7', numeroHuella: 2 });
  expect(socket?.marcos.map(({ type, id }) => [type, id])).toEqual([
    ['enumerateDevices', 1],
    ['startCapture', 2],
  ]);
  oido = [];
  for (const marco of [
    { type: 'sampleAcquired', data: { sample: 'QQ==', quality: 0 } },
    { type: 'sampleAcquired', data: 'Qg==' },
    { type: 'sampleAcquired' },
    { type: 'error' },
    'no es JSON',
    { type: 'deviceDisconnected' },
  ])
    socket?.decir(marco);
  expect(oido).toEqual([
    ['QQ==', 0, undefined],
    ['Qg==', 'good', undefined],
    'device: Error desconocido del dispositivo',
    'no reader',
  ]);
  expect(sdk.getDeviceInfo()).toEqual({ connected: true, deviceReady: false, capturing: false, isNative: false });
});

test.each<[string, object[], boolean, unknown[]]>([
  ['says nothing', [], false, ['connecting', 'disconnected']],
  [
    'has no reader',
    [{ tipo: 'BIO_DEVICE_STATUS', deviceConnected: false }],
    false,
    ['connecting', 'disconnected', 'device: Sensor DigitalPersona no detectado.'],
  ],
  [
    'has a reader without a name',
    [{ accion: 'BIO_DEVICE_STATUS' }, { tipo: 'BIO_DEVICE_STATUS', deviceConnected: true }],
    true,
    ['connecting', 'connected', 'reader DigitalPersona USB'],
  ],
])('a Windows app that %s is connected all the same', async (_, respuestas, hayLector, avisos) => {
  simularEscritorio({ respuestas: { BIO_CHECK_DEVICE: respuestas } });
  const sdk = crear();
  const conexion = sdk.connect();
  await vi.advanceTimersByTimeAsync(3000);
  expect(await conexion).toBe(true);
  expect(sdk.getDeviceInfo()).toEqual({ connected: true, deviceReady: hayLector, capturing: false, isNative: true });
  expect(oido).toEqual(avisos);
});

test('the Windows app’s template stays until the next capture', async () => {
  const { decir, llamadas } = simularEscritorio();
  const sdk = crear();
  void sdk.connect();
  void sdk.connect();
  await vi.advanceTimersByTimeAsync(0);
  await sdk.startCapture({ alumnoId: '7', numeroHuella: 2 });
  oido = [];
  decir('{"tipo":"BIO_SAMPLE_ACQUIRED","sampleBase64":"QQ=="}');
  decir({ tipo: 'BIO_ENROLLMENT_COMPLETE', templateBase64: 'Qg==' });
  expect(oido).toEqual([['QQ==', 'good', 4]]);
  expect([sdk.capturing, sdk.lastEnrolledTemplate]).toEqual([false, 'Qg==']);
  await sdk.startCapture();
  expect(sdk.lastEnrolledTemplate).toBeUndefined();
  expect(llamadas.at(-1)).toEqual({ operacion: 'BIO_START_CAPTURE', datos: { alumnoId: '', numeroHuella: 1 } });
});
