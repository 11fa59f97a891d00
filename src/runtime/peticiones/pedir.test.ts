import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { listaDe, texto } from '../registro';
import { PeticionRechazada, SinRespuesta } from './contestacion';
import { type Envio, intentar, pedir, traer } from './pedir';

const servidor = vi.fn<(direccion: string, opciones: RequestInit) => Promise<Response>>();
const SIN_CONEXION = 'No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.';
const SIN_SERVICIO = 'El servicio no responde por ahora. Inténtalo de nuevo en unos minutos.';

beforeEach(() => {
  abrirPagina('https://tolmera.tesmor.example/profesor/x.html', { tesmor_device_id: 'DEV_1' });
  for (const salida of ['warn', 'error'] as const) vi.spyOn(console, salida).mockReturnValue();
  vi.stubGlobal('fetch', servidor.mockReset());
});

const json = (cuerpo: unknown, status = 200) => Response.json(cuerpo, { status });
const pagina = (status: number) => new Response('<h1>Bienvenido a la red</h1>', { status });

test.each([
  ['a list', json({ success: true, data: [{ Id: 1 }, { id: 2 }] }), ['1', '2']],
  ['a list that is null', json({ success: true, data: null }), []],
  ['an answer that does not say whether it is a success', json({ data: [{ id: 3 }] }), ['3']],
  ['something that is no list', json({ success: true, data: 'x' }), TypeError],
  ['a refusal', json({ success: false, message: 'Sin permiso.' }, 403), 'PeticionRechazada 403: Sin permiso.'],
  ['a refusal that looks well', json({ success: false, mensaje: 'Hoy no.' }), 'PeticionRechazada 200: Hoy no.'],
  ['a refusal in other words', json({ error: 'Falta el grupo.' }, 422), 'PeticionRechazada 422: Falta el grupo.'],
  ['a refusal for programs', json({ error: 'SIN_CICLO' }, 409), 'PeticionRechazada 409: No se pudo.'],
  ['an expired session', json({}, 401), 'PeticionRechazada 401: No se pudo.'],
  ["a hotel's page", pagina(200), 'SinRespuesta 200: Error del servidor. Status: 200'],
  ['the page of a filter', pagina(403), 'SinRespuesta 403: Error del servidor. Status: 403'],
  ['nothing but a status', new Response('', { status: 503 }), `SinRespuesta 503: ${SIN_SERVICIO}`],
  [
    'a guard against too many requests',
    new Response('Too many requests', { status: 429 }),
    'SinRespuesta 429: Demasiadas solicitudes. Intenta de nuevo en unos segundos.',
  ],
  ['no answer', new TypeError('Failed to fetch'), `SinRespuesta undefined: ${SIN_CONEXION}`],
])('who asks for a list and gets %s', async (_, contestada, esperado) => {
  if (contestada instanceof Error) servidor.mockRejectedValue(contestada);
  else servidor.mockResolvedValue(contestada);
  const leer = ({ data }: Record<string, unknown>) => listaDe(data, (uno) => texto(uno, 'Id', 'id'));
  const llega = await pedir('/api/x', { leer, siSeNiega: 'No se pudo.' }).catch((error) => {
    if (error instanceof PeticionRechazada) return `PeticionRechazada ${error.estado}: ${error.message}`;
    return error instanceof SinRespuesta ? `SinRespuesta ${error.estado}: ${error.message}` : error.constructor;
  });
  expect(llega).toEqual(esperado);
});

test('who only has something done gets the words of the server, which may say all with the status', async () => {
  servidor.mockResolvedValueOnce(json({ success: true, message: 'Alumno guardado.' }));
  expect(await pedir('/api/x', { metodo: 'PUT' })).toBe('Alumno guardado.');
  for (const respuesta of [new Response(null, { status: 204 }), new Response('OK')]) {
    servidor.mockResolvedValueOnce(respuesta);
    expect(await pedir('/api/x', { metodo: 'DELETE' })).toBe('');
  }
  servidor.mockResolvedValueOnce(pagina(200));
  await expect(pedir('/api/x', { metodo: 'DELETE' })).rejects.toThrow(SinRespuesta);
  servidor.mockResolvedValueOnce(new Response('', { status: 500 }));
  expect(await intentar('/api/x', { metodo: 'DELETE' })).toEqual({
    aceptada: false,
    estado: 500,
    mensaje: '',
    datos: '',
  });
});

const COMUNES = { 'X-Tenant-ID': 'tolmera', 'X-Device-Id': 'DEV_1' };
const JSON_ = { 'Content-Type': 'application/json' };
const FORMULARIO = new FormData();

test('what is gone when its deletion is sent again was deleted by the one that nobody answered', async () => {
  const borrar = (id: number) => pedir(`/api/x/${id}`, { metodo: 'DELETE' });
  const yaNoEsta = () => servidor.mockResolvedValueOnce(json({ success: false, message: 'Ya no existe.' }, 404));
  servidor.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await expect(borrar(1)).rejects.toThrow(SIN_CONEXION);
  yaNoEsta();
  await expect(borrar(2)).rejects.toThrow('Ya no existe.');
  servidor.mockResolvedValueOnce(json({ success: false, message: 'Inicia sesión.' }, 401));
  await expect(borrar(1)).rejects.toThrow('Inicia sesión.');
  yaNoEsta();
  expect(await borrar(1)).toBe('');
  yaNoEsta();
  await expect(borrar(1)).rejects.toThrow('Ya no existe.');
});

test.each<[string, Envio, string, string, Record<string, string>, unknown]>([
  [
    'a question',
    { filtros: { grado: 3, buscar: 'Peña & Díaz', turno: '' } },
    'GET',
    '?grado=3&buscar=Pe%C3%B1a+%26+D%C3%ADaz',
    {},
    undefined,
  ],
  ['a record', { cuerpo: { a: 1 } }, 'POST', '', JSON_, '{"a":1}'],
  ['a change without a body', { metodo: 'PATCH' }, 'PATCH', '', JSON_, undefined],
  ['a file', { cuerpo: FORMULARIO }, 'POST', '', {}, FORMULARIO],
  ['a header of its own', { cabeceras: { 'x-tenant-id': 'otra' } }, 'GET', '', { 'x-tenant-id': 'otra' }, undefined],
])('%s is sent as the service takes it', async (_, envio, method, consulta, cabeceras, body) => {
  servidor.mockResolvedValue(json({}));
  await traer('/api/x', envio);
  const [direccion, opciones] = servidor.mock.lastCall ?? [];
  expect(direccion).toBe(`/api/x${consulta}`);
  expect(opciones).toMatchObject({ method, body, credentials: 'include' });
  const enviadas = new Headers(opciones?.headers);
  expect(enviadas.has('Idempotency-Key')).toBe(method !== 'GET');
  enviadas.delete('Idempotency-Key');
  expect(Object.fromEntries(enviadas)).toEqual(Object.fromEntries(new Headers({ ...COMUNES, ...cabeceras })));
});

test('a small one outlives the page where it must; a browser would refuse a large one', async () => {
  servidor.mockImplementation(async () => json({}));
  const foto = 'x'.repeat(70_000);
  for (const envio of [
    { cuerpo: {} },
    { cuerpo: {}, aunqueSeCierre: true },
    { cuerpo: { foto }, aunqueSeCierre: true },
  ])
    await traer('/api/x', envio);
  expect(servidor.mock.calls.map(([, { keepalive }]) => Boolean(keepalive))).toEqual([false, true, false]);
});

test('nobody waits for ever, nor longer than they want to', async () => {
  servidor.mockImplementation((_, { signal }) =>
    signal?.aborted
      ? Promise.reject(signal.reason)
      : new Promise((_seguir, dejar) => signal?.addEventListener('abort', () => dejar(signal.reason))),
  );
  const corte = new AbortController();
  const cortada = pedir('/api/x', { corte: corte.signal });
  corte.abort();
  for (const esperada of [cortada, pedir('/api/x', { corte: corte.signal }), pedir('/api/x', { plazo: 1 })])
    await expect(esperada).rejects.toThrow(SIN_CONEXION);
});
