import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { preguntarAlEntrar, preguntarPorElTelefono, sirveSinRed, tomarElDerecho } from '../comun/telefono-propio';

let contestar: (direccion: URL, opciones: RequestInit) => Response | Promise<Response>;

/** Every page load brings a new guard. */
async function nuevaGuardia() {
  vi.resetModules();
  const { TesmorDeviceAttendanceGuard } = await import('./guardia');
  return new TesmorDeviceAttendanceGuard();
}

const CELULAR = 'Mozilla/5.0 (Linux; Android 15; moto g04) Chrome/140.0.0.0 Mobile Safari/537.36';
const COMPUTADORA = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64) Chrome/140.0.0.0 Safari/537.36';
const navegarCon = (navegador: string) => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(navegador);

beforeEach(() => {
  navegarCon(CELULAR);
  abrirPagina('https://tesmor.example/alumnos/escaner.html', { tesmor_tenant_id: 'orvic318' });
  for (const salida of ['warn', 'error', 'debug'] as const) vi.spyOn(console, salida).mockReturnValue();
  contestar = () => Response.json({ success: true, esAutorizado: true });
  vi.stubGlobal('fetch', async (direccion: string, opciones: RequestInit) =>
    contestar(new URL(direccion, location.origin), opciones),
  );
});

test('all who ask at once get one id, which the phone gives back to an emptied browser', async () => {
  const preferencias = enElTelefono();
  const guardia = await nuevaGuardia();
  const [id, otro] = await Promise.all([guardia.getDeviceId(), guardia.getDeviceId()]);
  expect(id).toMatch(/^DEV_[\da-f-]{36}$/);
  expect([otro, localStorage.tesmor_device_id, preferencias.get('tesmor_device_id')]).toEqual([id, id, id]);
  localStorage.clear();
  expect(await (await nuevaGuardia()).getDeviceId()).toBe(id);
});

test('the id that the server assigns replaces the own one everywhere, also when the device is refused', async () => {
  const preferencias = enElTelefono({ tesmor_device_id: 'DEV_viejo' });
  const pedidos: unknown[] = [];
  contestar = ({ searchParams }, { headers }) => {
    pedidos.push(searchParams.get('deviceId'), new Headers(headers).get('X-Device-Id'));
    return Response.json({ success: true, esAutorizado: false, deviceId: 'DEV_asignado' });
  };
  expect(await (await nuevaGuardia()).verifyDeviceStatus()).toMatchObject({ authorized: false });
  expect(pedidos).toEqual(['DEV_viejo', 'DEV_viejo']);
  expect([localStorage.tesmor_device_id, preferencias.get('tesmor_device_id')]).toEqual([
    'DEV_asignado',
    'DEV_asignado',
  ]);
});

test.each([
  ['a status that is no success', () => new Response('{}', { status: 404 }), 'HTTP_404'],
  ['an answer of another kind', () => new Response('<html>Red escolar</html>'), expect.any(String)],
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), expect.any(String)],
  ['a yes without success', () => Response.json({ esAutorizado: true }), undefined],
])('%s counts as not authorised', async (_, respuesta, error) => {
  contestar = respuesta;
  const estado = await (await nuevaGuardia()).verifyDeviceStatus();
  expect([estado.authorized, estado.error]).toEqual([false, error]);
});

const ACTIVO = { dispositivoActivo: { modelo: 'Moto G' }, correoMascara: 'a***@escuela.mx' };
test.each([
  [
    'names the device that has the right',
    { authorized: false, data: ACTIVO },
    /actual es: Moto G\.[\s\S]*a\*\*\*@escuela/,
  ],
  ['offers it also after a refused check-in', { data: { ...ACTIVO, error: 'DISPOSITIVO_NO_AUTORIZADO' } }, /Moto G/],
  ['only informs when the status could not be read', { authorized: false, error: 'HTTP_404' }, undefined],
  ['only informs while the server is in trouble', { data: { ...ACTIVO, status: 503 } }, undefined],
  ['only informs when nothing could be moved', { data: { message: 'Sin registro' } }, undefined],
])('without the dialog kit it %s', async (_, estado, pregunta) => {
  vi.doMock('sweetalert2', () => ({ default: undefined }));
  const preguntar = vi.fn(() => false);
  vi.stubGlobal('confirm', preguntar);
  vi.stubGlobal('alert', vi.fn());
  const guardia = await nuevaGuardia();
  await new Promise<void>((cancelada) => guardia.showTransferModal(estado, undefined, cancelada));
  if (pregunta) expect(preguntar).toHaveBeenCalledWith(expect.stringMatching(pregunta));
  else expect(preguntar).not.toHaveBeenCalled();
});

test("without a network only the school's own no to this student refuses the phone, and each sign-in asks again", async () => {
  const entrar = async (id: number) => {
    localStorage.setItem('tesmor_cached_student', JSON.stringify({ alumno: { id } }));
    localStorage.setItem('tesmor_cambio_de_persona', String(Math.random()));
    await preguntarAlEntrar();
    return sirveSinRed();
  };
  window.TesmorDeviceAttendanceGuard = await nuevaGuardia();
  contestar = () => Promise.reject(new TypeError('Failed to fetch'));
  expect(await entrar(57)).toBe(true);
  contestar = () => Response.json({ success: true, esAutorizado: false });
  expect(await entrar(57)).toBe(false);
  contestar = () => Promise.reject(new TypeError('Failed to fetch'));
  expect([await entrar(58), await entrar(57)]).toEqual([true, false]);
  contestar = () => Response.json({ success: true, esAutorizado: true });
  expect(await entrar(57)).toBe(true);
  contestar = () => Response.json({ success: true, esAutorizado: false });
  await preguntarAlEntrar();
  expect(sirveSinRed()).toBe(true);
});

test.each([
  ['a phone in its browser asks once', CELULAR, false, ['true']],
  ['the phone app asks once', COMPUTADORA, true, ['true']],
  ['a computer asks nothing', COMPUTADORA, false, []],
])('at the sign-in %s; its first use takes the right, not a look', async (_, navegador, enLaApp, alEntrar) => {
  navegarCon(navegador);
  if (enLaApp) enElTelefono();
  const consultas: (string | null)[] = [];
  contestar = ({ searchParams }) => {
    consultas.push(searchParams.get('soloConsulta'));
    const dispositivoActivo = consultas.includes(null) ? { deviceId: 'DEV_1' } : undefined;
    return Response.json({ success: true, esAutorizado: true, dispositivoActivo });
  };
  window.TesmorDeviceAttendanceGuard = await nuevaGuardia();
  localStorage.setItem('tesmor_cached_student', '{"alumno":{"id":57}}');
  localStorage.setItem('tesmor_cambio_de_persona', '1');
  await preguntarAlEntrar();
  for (let uso = 0; uso < 2; uso++) {
    expect((await preguntarPorElTelefono())?.authorized).toBe(true);
    await tomarElDerecho();
  }
  expect(consultas).toEqual([...alEntrar, 'true', null, 'true']);
});

test('a phone that has just taken over also serves without a network', async () => {
  localStorage.setItem('tesmor_cached_student', '{"alumno":{"id":57}}');
  const guardia = await nuevaGuardia();
  contestar = () => Response.json({ success: true, esAutorizado: false });
  await guardia.verifyDeviceStatus();
  expect(sirveSinRed()).toBe(false);
  contestar = () => Response.json({ success: true });
  await guardia.confirmTransfer('123456');
  expect(sirveSinRed()).toBe(true);
});

const callar = () => Promise.reject(new TypeError('Failed to fetch'));
const negar = () => Response.json({ success: false, message: 'Código incorrecto o expirado.' }, { status: 400 });
test.each([
  ['gets no answer', callar, true],
  ['gets no answer', callar, false],
  ['is refused, since an earlier try has used it up', negar, true],
  ['is refused', negar, false],
])('where the code %s the status tells whether the phone has taken over', async (_, confirmar, esAutorizado) => {
  const guardia = await nuevaGuardia();
  contestar = ({ pathname }) =>
    pathname.endsWith('confirmar-transferencia') ? confirmar() : Response.json({ success: true, esAutorizado });
  const respuesta = await guardia.confirmTransfer('123456').catch(() => undefined);
  expect(respuesta?.success ?? false).toBe(esAutorizado);
});

test.each([
  [429, undefined],
  [503, undefined],
  [403, { authorized: false }],
])('at the gate an answer with status %i judges the phone: %o', async (status, dictamen) => {
  window.TesmorDeviceAttendanceGuard = await nuevaGuardia();
  contestar = () => Response.json({}, { status });
  const estado = await preguntarPorElTelefono();
  expect(estado && { authorized: estado.authorized }).toEqual(dictamen);
});
