import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { simularTelefono } from '../../runtime/plataforma/simuladores/telefono';
import { guardarPropio } from '../comun/datos-propios';
import { StudentAttendanceEngine } from './motor';

const CLASE = { Id_Horario_Clase: 9 };
const ALUMNO = { nroControl: '—', matricula: 'ab12', id: 57, fullName: 'Ana Ruiz', curp: 'X' };
const YA = { skipBiometric: true };

let estado: object | (() => Promise<object>);
let enLinea: boolean;
let consultas: number;
let motor: StudentAttendanceEngine;
let sucesos: string[];

beforeEach(() => {
  vi.useFakeTimers();
  abrirPagina('https://tesmor.example/alumnos/dashboard.html');
  simularTelefono();
  estado = { success: true, registrado: false };
  [enLinea, consultas, sucesos] = [true, 0, []];
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => enLinea);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (ruta: string) => {
    if (!ruta.includes('estado-clase?idClase=9')) return Response.json({});
    consultas++;
    return Response.json(typeof estado === 'function' ? await estado() : estado);
  });
  motor = new StudentAttendanceEngine();
  motor.on('statusChange', ({ mode, status }) => sucesos.push(`${mode} ${status}`));
  motor.on('confirmed', ({ mode, metodo, estado: marca }) => sucesos.push(`${mode} ${marca} ${metodo}`));
});

test('without a mark the phone falls silent after 75 looks; those without a network do not count', async () => {
  expect(await motor.startBlePresence(CLASE, ALUMNO, YA)).toEqual({
    success: true,
    mode: 'ble',
    beaconName: 'TQ_AB12',
    biometricVerified: true,
  });
  enLinea = false;
  await vi.advanceTimersByTimeAsync(18_000);
  expect(consultas).toBe(0);
  enLinea = true;
  await vi.advanceTimersByTimeAsync(75 * 1800);
  expect([consultas, sucesos]).toEqual([75, ['ble broadcasting']]);
  await vi.advanceTimersByTimeAsync(1800);
  expect(sucesos).toEqual(['ble broadcasting', 'ble stopped', 'ble timeout']);
  expect(motor.checkNow()).toBeNull();
});

test('without a network a phone that the school has refused stays silent, and somebody has to say why', async () => {
  localStorage.setItem('tesmor_cached_student', JSON.stringify({ alumno: { Id_Alumnado: 57 } }));
  guardarPropio('telefono', 'no');
  enLinea = false;
  const rechazo = { success: false, reason: 'DEVICE_UNAUTHORIZED', sinExplicar: true };
  expect(await motor.startBlePresence(CLASE, ALUMNO, YA)).toEqual(rechazo);
  expect(sucesos).toEqual([]);
});

test.each(['FALTA', 'Inasistencia', 'AUSENTE', 'JUSTIFICADO', 'EN_PAUSA'])('%s is no presence', async (marca) => {
  await motor.startNfcContact(CLASE, ALUMNO, YA);
  estado = { success: true, registrado: true, estado: marca };
  motor.confirmDirectly({ estadoFinal: marca });
  await vi.advanceTimersByTimeAsync(3000);
  expect(sucesos).toEqual(['nfc ready']);
  estado = { success: true, registrado: true, estado: 'RETARDO' };
  await vi.advanceTimersByTimeAsync(4000);
  expect(sucesos).toEqual(['nfc ready', 'nfc RETARDO NFC', 'nfc stopped']);
});

test('each start is confirmed once, by its own answers, and only its own mode ends with it', async () => {
  let contestar = (_: object) => {};
  estado = () =>
    new Promise((listo) => {
      contestar = listo;
    });
  await motor.startBlePresence(CLASE, ALUMNO, YA);
  await vi.advanceTimersByTimeAsync(600);
  motor.confirmDirectly({});
  motor.confirmDirectly({});
  await motor.startNfcContact(CLASE, ALUMNO, YA);
  contestar({ success: true, registrado: true, estado: 'PRESENTE' });
  await vi.advanceTimersByTimeAsync(500);
  window.dispatchEvent(new Event('pagehide'));
  await vi.advanceTimersByTimeAsync(5000);
  expect(sucesos).toEqual(['ble broadcasting', 'ble ASISTENCIA BLE', 'ble stopped', 'nfc ready', 'nfc stopped']);
  expect(consultas).toBe(1);
});

test.each([
  ['is off', { fallas: { 'BluetoothLe.startAdvertising': 'Bluetooth apagado' } }, /Enciende el Bluetooth/],
  ['can only listen', { sin: ['BluetoothLe'] }, /no puede transmitir por Bluetooth/],
])('a phone whose Bluetooth %s says so at once, and nothing runs', async (_, telefono, message) => {
  simularTelefono(telefono);
  expect(await motor.startBlePresence(CLASE, ALUMNO, YA)).toEqual({
    success: false,
    reason: 'RADIO_UNAVAILABLE',
    message: expect.stringMatching(message),
  });
  await vi.advanceTimersByTimeAsync(10_000);
  expect([motor.activeMode, consultas, sucesos]).toEqual([null, 0, ['ble stopped']]);
});

test('a refused student leaves what runs as it is', async () => {
  simularTelefono({ sin: ['BiometricAuthNative'] });
  await motor.startBlePresence({}, ALUMNO, YA);
  const errores: string[] = [];
  motor.on('error', ({ type }) => errores.push(type));
  expect(await motor.startNfcContact(CLASE, ALUMNO)).toEqual({ success: false, reason: 'BIOMETRIC_REJECTED' });
  expect([motor.activeMode, errores]).toEqual(['ble', ['BIOMETRIC_REJECTED']]);
});
