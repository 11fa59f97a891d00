import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type OpcionesTelefono, simularTelefono } from '../../runtime/plataforma/simuladores/telefono';
import { BleAttendanceEngine } from './motor-radar';

const CLASE = [
  { Id_Alumnado: 2331, Nombre_Completo: 'Beto Lara', Nro_de_Control: 'B-0002' },
  { Id_Alumnado: 7, Nombre_Completo: 'Ana Ruiz', Nro_de_Control: '2331', CURP: 'RUAA090101MDFZNNA1' },
  { Id_Alumnado: 8, Nombre_Completo: 'Caro Paz', Nro_de_Control: 'TW45', Estado_Asistencia: 'RETARDO' },
];
const ANA = 'TQ_2331';

let radar: BleAttendanceEngine;
let telefono: ReturnType<typeof simularTelefono>;
/** What the radar told, in order. */
let avisos: string[];

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00') });
  for (const nivel of ['log', 'debug', 'warn', 'error'] as const) vi.spyOn(console, nivel).mockReturnValue();
});
afterEach(async () => {
  await radar.stopRadar();
});

async function encender(opciones: OpcionesTelefono = {}) {
  telefono = simularTelefono(opciones);
  radar = new BleAttendanceEngine();
  avisos = [];
  radar.onStudentDetected(({ nombre, rssi, samples }) => avisos.push(`${nombre}: ${rssi} dBm, ${samples}`));
  radar.onStudentLeftClassroom(({ nombre, reason }) => avisos.push(`sale ${nombre}: ${reason}`));
  radar.onStudentReturnedClassroom(({ nombre, duracionFuera }) => avisos.push(`vuelve ${nombre}: ${duracionFuera} s`));
  radar.onError((mensaje) => avisos.push(mensaje));
  radar.setClassContext(41, CLASE);
  await radar.startRadar();
}

const pasar = (segundos: number) => vi.advanceTimersByTimeAsync(segundos * 1000);
const oir = (localName: string, rssi = -50, manufacturerData: Record<string, string> = {}) =>
  telefono.emitir('BluetoothLe.onScanResult', { rssi, localName, manufacturerData });

/** The phone calls every 10 seconds for so long. */
async function estar(localName: string, segundos: number) {
  for (let pasados = 0; pasados < segundos; pasados += 10) {
    oir(localName);
    await pasar(10);
  }
  oir(localName);
}

/** Each packet with the seconds that pass before it. */
test.each<[string, [number, number][], string | undefined]>([
  ['one strong packet', [[0, -50]], '-50 dBm, 1'],
  [
    'two good ones in time',
    [
      [0, -60],
      [2, -60],
    ],
    '-60 dBm, 2',
  ],
  [
    'two good ones too far apart',
    [
      [0, -60],
      [6.5, -60],
    ],
    undefined,
  ],
  [
    'a third one just in time',
    [
      [0, -60],
      [6.5, -60],
      [0.4, -60],
    ],
    '-60 dBm, 3',
  ],
  [
    'three weak ones',
    [
      [0, -72],
      [1, -72],
      [1, -72],
    ],
    '-72 dBm, 3',
  ],
  [
    'a window that starts over',
    [
      [0, -60],
      [8, -60],
      [2, -60],
    ],
    '-60 dBm, 2',
  ],
  [
    'a phone next door',
    [
      [0, -80],
      [1, -80],
      [1, -80],
      [1, -80],
    ],
    undefined,
  ],
  [
    'a signal at the very limit',
    [
      [0, -70],
      [1, -90],
      [1, -70],
    ],
    undefined,
  ],
  [
    'halves round up',
    [
      [0, -60],
      [1, -50],
    ],
    '-55 dBm, 2',
  ],
  [
    'a strength that the phone does not know',
    [
      [0, 127],
      [1, 127],
      [1, 127],
    ],
    undefined,
  ],
])('%s', async (_, paquetes, esperado) => {
  await encender();
  for (const [segundos, rssi] of paquetes) {
    await pasar(segundos);
    oir(ANA, rssi);
  }
  expect(avisos).toEqual(esperado ? [`Ana Ruiz: ${esperado}`] : []);
});

const enHexadecimal = (texto: string) => Buffer.from(texto).toString('hex');

test.each([
  ['a control number before another student of that id', { nombre: ANA }, 'Ana Ruiz'],
  ['an id', { nombre: 'TQ_7' }, 'Ana Ruiz'],
  ['a CURP written otherwise', { nombre: 'TQ_ruaa-090101-mdfznna1' }, 'Ana Ruiz'],
  ['bytes with our header', { bytes: 'TW2331' }, 'Ana Ruiz'],
  ['bytes of a record', { bytes: '{"x":1,"m":"B-0002"}' }, 'Beto Lara'],
  ['bytes too short for an id', { bytes: '7' }, undefined],
  ['a name of ours without an id, whatever the bytes', { nombre: 'TQ_', bytes: 'TW2331' }, undefined],
  ['somebody of another class', { nombre: 'TQ_9999' }, undefined],
  ['who is late already', { nombre: 'TQ_TW45' }, undefined],
])('knows %s', async (_, { nombre = '', bytes = '' }: { nombre?: string; bytes?: string }, quien) => {
  await encender();
  oir(nombre, -50, { 21591: enHexadecimal(bytes) });
  expect(avisos).toEqual(quien ? [`${quien}: -50 dBm, 1`] : []);
});

describe('who leaves the room', () => {
  test('is announced once, and once on return', async () => {
    await encender();
    await estar(ANA, 160);
    await pasar(60);
    oir(ANA, -100);
    oir(ANA, -50);
    oir(ANA, -50);
    await pasar(12);
    expect(avisos).toEqual(['Ana Ruiz: -50 dBm, 1', 'sale Ana Ruiz: SIGNAL_LOST', 'vuelve Ana Ruiz: 60 s']);
  });

  test('is never one whose phone was not heard, or ended its presence by itself', async () => {
    await encender();
    await estar(ANA, 140);
    await pasar(300);
    expect(avisos).toEqual(['Ana Ruiz: -50 dBm, 1']);
  });

  test('is not told by a radar that slept', async () => {
    await encender();
    await estar(ANA, 160);
    vi.setSystemTime(Date.now() + 600_000);
    await pasar(36);
    expect(avisos).toHaveLength(1);
    await pasar(24);
    expect(avisos.at(-1)).toBe('sale Ana Ruiz: SIGNAL_LOST');
  });
});

describe('the scan', () => {
  const escaneos = () => telefono.llamadas.filter(({ operacion }) => operacion === 'BluetoothLe.requestLEScan');

  test('runs once however often it is asked for, and ends after 15 minutes', async () => {
    await encender();
    const estados = vi.fn();
    radar.onStatusChange(estados);
    await Promise.all([radar.startRadar(), radar.startRadar()]);
    expect(escaneos()).toHaveLength(1);
    await pasar(15 * 60);
    expect(estados.mock.calls).toEqual([
      [{ status: 'stopped', isScanning: false, reason: 'timeout', totalDetectados: 1 }],
    ]);
    expect([radar.isScanning, telefono.recibe('BluetoothLe')]).toEqual([false, false]);
  });

  test('stopped while it starts leaves nothing behind, and the next one hears', async () => {
    await encender();
    await radar.stopRadar();
    const estados = vi.fn();
    radar.onStatusChange(({ status }) => estados(status));
    const arranque = radar.startRadar();
    await radar.stopRadar();
    await arranque;
    expect([radar.isScanning, telefono.recibe('BluetoothLe'), vi.getTimerCount()]).toEqual([false, false, 0]);
    expect(estados).toHaveBeenLastCalledWith('stopped');

    void radar.startRadar();
    void radar.stopRadar();
    await radar.startRadar();
    oir(ANA);
    expect([avisos, telefono.recibe('BluetoothLe')]).toEqual([['Ana Ruiz: -50 dBm, 1'], true]);
  });

  test('goes through the browser when the phone refuses, with one listener after every start', async () => {
    const radio = Object.assign(new EventTarget(), { requestLEScan: async () => ({ stop() {} }) });
    vi.stubGlobal('navigator', { bluetooth: radio });
    await encender({ fallas: { 'BluetoothLe.requestLEScan': 'Bluetooth apagado' } });
    expect(avisos).toEqual(['No se pudo activar la antena Bluetooth nativa: Bluetooth apagado']);
    await radar.stopRadar();
    await radar.startRadar();
    radio.dispatchEvent(Object.assign(new Event('advertisementreceived'), { rssi: -72, name: ANA }));
    expect(radar.pendingSamples.get('7')?.count).toBe(1);
  });

  test('hears once the Bluetooth is on, though it was off at the start', async () => {
    const fallas: Record<string, string> = { 'BluetoothLe.initialize': 'Bluetooth apagado' };
    fallas['BluetoothLe.requestLEScan'] = 'Sin preparar';
    await encender({ fallas });
    expect(radar.oyeTelefonos).toBe(false);
    await radar.stopRadar();
    for (const operacion of Object.keys(fallas)) delete fallas[operacion];
    await radar.startRadar();
    expect(telefono.llamadas.filter(({ operacion }) => operacion === 'BluetoothLe.initialize')).toHaveLength(2);
    expect(radar.oyeTelefonos).toBe(true);
  });

  test('can be played on a device without one', async () => {
    await encender({ sin: ['BluetoothLe'] });
    radar.simulateDetection('B-0002');
    radar.simulateDetection();
    expect(radar.detectedStudents.size).toBe(3);
    expect(radar.simulateStudentDeparture(7)).toBe('7');
    await pasar(90);
    expect(radar.simulateStudentReturn(7)).toBe('7');
    expect(avisos.slice(2)).toEqual(['sale Ana Ruiz: SIMULATED_DEPARTURE', 'vuelve Ana Ruiz: 90 s']);
  });
});
