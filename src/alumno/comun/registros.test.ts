import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { crearPendiente, getOfflineQueue, type Registro, recuperarCola, saveOfflineAttendance } from './cola-registros';
import { syncOfflineAttendanceQueue } from './envio-registros';

const REGISTRO: Registro = {
  qrData: '',
  tipoMovimiento: 'ENTRADA',
  contexto: 'CLASE',
  webauthnVerificado: false,
  webauthnCredentialId: null,
  deviceId: 'DEV_1',
};

let contestar: Record<string, () => Response | Promise<Response>>;
const recibidos: string[] = [];

const entrar = (id: number) => localStorage.setItem('tesmor_cached_student', JSON.stringify({ alumno: { id } }));
const escanear = (...codigos: string[]) => {
  for (const qrData of codigos)
    saveOfflineAttendance(crearPendiente({ ...REGISTRO, qrData }, new Date('2026-10-13T13:05:00Z'), '07:05'));
};
const esperan = () => getOfflineQueue().map(({ bodyData }) => bodyData.qrData);
const negar =
  (message: string, status = 409) =>
  () =>
    Response.json({ success: false, message }, { status });

beforeEach(() => {
  abrirPagina('https://tesmor.example/alumnos/escaner.html', { tesmor_tenant_id: 'orvic318' });
  entrar(57);
  recibidos.length = 0;
  contestar = {};
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    const { qrData, timestampEscaneo, esSincronizacionOffline } = JSON.parse(body);
    expect([timestampEscaneo, esSincronizacionOffline]).toEqual(['2026-10-13T13:05:00.000Z', true]);
    recibidos.push(qrData);
    return contestar[qrData]?.() ?? Response.json({ success: true });
  });
});

test('in the order of the scans: what the school has goes, what it refuses stays', async () => {
  escanear('a', 'b', 'c', 'd', 'e');
  contestar = {
    b: negar('Tu teléfono no está autorizado.'),
    c: negar('Ya registraste tu entrada hoy'),
    d: negar('ya registraste tu entrada', 200),
    e: negar('', 503),
  };
  expect(await syncOfflineAttendanceQueue()).toMatchObject({
    entregados: 1,
    rechazados: [{ motivo: 'Tu teléfono no está autorizado.' }, { motivo: 'ya registraste tu entrada' }],
  });
  expect(recibidos).toEqual(['a', 'b', 'c', 'd', 'e']);
  expect(esperan()).toEqual(['b', 'd', 'e']);
});

test('a network that fails ends the round; what was scanned meanwhile waits too', async () => {
  escanear('a', 'b', 'c');
  contestar.b = () => {
    escanear('d');
    throw new TypeError('Failed to fetch');
  };
  const [envio, otro] = await Promise.all([syncOfflineAttendanceQueue(), syncOfflineAttendanceQueue()]);
  expect([envio?.entregados, otro]).toEqual([1, undefined]);
  expect(recibidos).toEqual(['a', 'b']);
  expect(esperan()).toEqual(['b', 'c', 'd']);
});

test('another student on the phone neither sees nor sends it, not even when signing in halfway', async () => {
  escanear('a', 'b');
  contestar.a = () => {
    entrar(58);
    return Response.json({ success: true });
  };
  await syncOfflineAttendanceQueue();
  expect([recibidos, esperan()]).toEqual([['a'], []]);
  entrar(57);
  expect(esperan()).toEqual(['b']);
});

test('the phone gives the list back to an emptied browser', async () => {
  const preferencias = enElTelefono();
  escanear('a');
  await vi.waitFor(() => expect(preferencias.size).toBe(1));
  localStorage.removeItem('tesmor_offline_asistencias');
  await recuperarCola();
  expect(esperan()).toEqual(['a']);
  await syncOfflineAttendanceQueue();
  await recuperarCola();
  expect(esperan()).toEqual([]);
});

test('nothing counts as kept that is not', () => {
  const { getItem } = localStorage;
  vi.stubGlobal('localStorage', {
    getItem: getItem.bind(localStorage),
    setItem: () => {
      throw new DOMException('', 'QuotaExceededError');
    },
  });
  expect(() => escanear('a')).toThrow(DOMException);
  vi.unstubAllGlobals();
  localStorage.removeItem('tesmor_cached_student');
  expect(() => escanear('a')).toThrow('no sabe de quién');
});
