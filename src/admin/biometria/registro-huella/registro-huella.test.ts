import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, estaAbierto, porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { type EscritorioSimulado, simularEscritorio } from '../../../runtime/plataforma/simuladores/escritorio';
import { SocketDePrueba } from '../lector/agente-de-prueba';
import { FingerprintSDK } from '../lector/lector';
import pagina from './registro-huella.page';

const ANA = { Id_Alumnado: 7, Nro_de_Control: ' 2301 ', ApPat: 'Ruiz', Nombre: 'Ana' };
const json = (cuerpo: object, status = 200) => Response.json(cuerpo, { status });
const registradas = (tieneHuella1: boolean, tieneHuella2: boolean) =>
  json({ success: true, data: { tieneHuella1, tieneHuella2 } });

// Who is led to the sign-in goes seconds later, when another test may be at its page.
location.assign = () => {};

const servidor = vi.fn<(pedido: string, cuerpo: unknown) => Promise<Response>>();
let maquina: EscritorioSimulado;

beforeEach(() => {
  for (const nivel of ['log', 'warn', 'error'] as const) vi.spyOn(console, nivel).mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string, { method, body }: RequestInit) =>
    servidor(`${method} ${direccion}`, body && JSON.parse(String(body))),
  );
  vi.stubGlobal('FingerprintSDK', FingerprintSDK);
  maquina = simularEscritorio({ respuestas: { BIO_START_CAPTURE: [] } });
});

/** The machine has answered before the next page is there. */
afterEach(() => new Promise<void>((listo) => setTimeout(listo, 20)));

const dice = (id: string) => porId(id).textContent?.trim();
const pulsar = (id: string) => botonPorId(id).click();
/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const puedeEmpezar = () => esperar(() => expect(botonPorId('btn-iniciar').disabled).toBe(false));
const hayLector = () => esperar(() => expect(estaAbierto('btn-iniciar')).toBe(true));

/** Opens the page as the list of students does. The server answers one request after the other. */
async function abrir(consulta: string, ...respuestas: (Response | Promise<Response>)[]) {
  servidor.mockReset();
  for (const respuesta of respuestas) servidor.mockImplementationOnce(async () => respuesta);
  abrirPagina(`https://tesmor.example/admin/Biometria/registro-huella.html${consulta}`);
  document.body.innerHTML = pagina.body.markup;
  vi.resetModules();
  await import('./registro-huella.entry');
}

const leer = (veces: number) => {
  for (let vez = 1; vez <= veces; vez++) maquina.decir({ tipo: 'BIO_SAMPLE_ACQUIRED', sampleBase64: `muestra${vez}` });
};

test.each([
  ['?id=7&nro=2301', '/api/alumnos/7'],
  ['?id=null&nro=%202301', '/api/alumnos/2301'],
  ['?id=a%2Fb', '/api/alumnos/a%2Fb'],
])('%s asks for the student under %s', async (consulta, direccion) => {
  await abrir(consulta, json({ data: ANA }), registradas(false, false));
  await puedeEmpezar();
  expect(servidor.mock.calls.map(([pedido]) => pedido)).toEqual([`GET ${direccion}`, 'GET /api/biometria/estado/7']);
  expect([dice('alumno-nombre'), dice('alumno-control'), dice('alumno-letra')]).toEqual(['Ruiz Ana', '2301', 'R']);
});

test.each<[string, string, Response[], string]>([
  ['an address without a student', '?id=undefined', [], 'No se proporcionó un ID de alumno válido.'],
  [
    'a student whom the school does not know',
    '?id=7',
    [json({ success: false, message: 'No existe.' }, 422)],
    'Error al cargar datos del alumno: No existe.',
  ],
  ['a refusal without words', '?id=7', [json({ success: false }, 404)], 'Error al cargar alumno (404)'],
  ['a record of nobody', '?id=7', [json({ success: true, data: {} })], 'Expediente del alumno no encontrado'],
  [
    'a person without the right',
    '?id=7',
    [json({ success: false }, 403)],
    'Su sesión ha expirado o no tiene permisos.',
  ],
])('%s gets no fingerprint, whatever the reader says', async (_, consulta, respuestas, motivo) => {
  await abrir(consulta, ...respuestas);
  await esperar(() => expect(dice('mensaje-texto')).toContain(motivo));
  maquina.decir({ tipo: 'BIO_DEVICE_STATUS', deviceConnected: true });
  expect(dice('mensaje-texto')).toContain(motivo);
  expect(botonPorId('btn-iniciar').disabled).toBe(true);
});

test('a capture waits until it is known which fingerprints the school has', async () => {
  let contestar = (_: Response) => {};
  const estado = new Promise<Response>((llegar) => {
    contestar = llegar;
  });
  await abrir('?id=7', json({ data: ANA }), estado);
  await esperar(() => expect(estaAbierto('btn-iniciar') && servidor.mock.calls.length === 2).toBe(true));
  expect(botonPorId('btn-iniciar').disabled).toBe(true);
  contestar(registradas(true, false));
  await puedeEmpezar();
  expect([dice('huella-1-texto'), dice('paso-texto')]).toEqual(['✓ Registrada', 'Seleccione el dedo para la Huella 2']);

  pulsar('btn-iniciar');
  expect(dice('mensaje-texto')).toBe('Primero seleccione un dedo en el panel de manos.');
  pulsar('dedo-medio-izq');
  pulsar('btn-iniciar');
  servidor.mockResolvedValueOnce(json({ success: true, data: { bytes: 6 } }));
  leer(4);
  maquina.decir({ tipo: 'BIO_ENROLLMENT_COMPLETE', templateBase64: 'todas' });
  await esperar(() => expect(estaAbierto('completo')).toBe(true));
  expect(servidor.mock.lastCall).toEqual([
    'POST /api/biometria/registrar-huella',
    { idAlumnado: '7', numeroHuella: 2, huella: 'todas' },
  ]);
});

test('a print that somebody else has given is taken anew, with the same finger, and the other one stays', async () => {
  await abrir('?id=7', json({ data: ANA }), registradas(true, false));
  await puedeEmpezar();
  await esperar(() => expect(estaAbierto('btn-iniciar')).toBe(true));
  const registrar = async (numero: number, huella: string) => {
    pulsar('dedo-indice-der');
    pulsar('btn-iniciar');
    servidor.mockResolvedValueOnce(json({ success: true }));
    leer(4);
    maquina.decir({ tipo: 'BIO_ENROLLMENT_COMPLETE', templateBase64: huella });
    await esperar(() => expect(estaAbierto('completo')).toBe(true));
    expect(servidor.mock.lastCall?.[1]).toEqual({ idAlumnado: '7', numeroHuella: numero, huella });
  };
  await registrar(2, 'ajena');
  pulsar('repetir-2');
  expect([estaAbierto('completo'), dice('paso-texto')]).toEqual([false, 'Seleccione el dedo para la Huella 2']);
  await registrar(2, 'suya');
  pulsar('repetir-1');
  pulsar('dedo-indice-der');
  expect(estaAbierto('eleccion')).toBe(false); // it is the other print's
});

test('the finger whose print was saved is marked, and one that is chosen meanwhile comes next', async () => {
  await abrir('?id=7', json({ data: ANA }), registradas(false, false));
  await puedeEmpezar();
  await hayLector();
  pulsar('dedo-indice-der');
  pulsar('btn-iniciar');
  servidor.mockResolvedValueOnce(json({ success: true }));
  leer(4);
  pulsar('dedo-indice-izq');
  maquina.decir({ tipo: 'BIO_ENROLLMENT_COMPLETE', templateBase64: 'suya' });
  await esperar(() => expect(dice('paso-texto')).toBe('Seleccione el dedo para la Huella 2'));
  expect(['der', 'izq'].map((lado) => botonPorId(`dedo-indice-${lado}`).disabled)).toEqual([true, false]);
  expect(dice('dedo-elegido')).toBe('Índice Izq.');
});

test('only the samples of a capture count, and one that is refused can be repeated', async () => {
  await abrir('?id=7', json({ data: ANA }), registradas(false, true));
  await puedeEmpezar();
  await hayLector();
  leer(4);
  pulsar('dedo-pulgar-der');
  pulsar('btn-iniciar');
  leer(2);
  pulsar('btn-reiniciar');
  leer(4);
  expect([servidor.mock.calls.length, dice('captura-cuenta'), dice('huella-1-texto')]).toEqual([
    2,
    '0 / 4',
    'Pendiente',
  ]);

  const terminada = { tipo: 'BIO_ENROLLMENT_COMPLETE' };
  for (const [motivo, respuesta, ...despues] of [
    ['Sesión expirada o no autorizada. Por favor reingrese al sistema.', json({ success: false }, 401)],
    ['Está repetida.', json({ success: false, message: 'Está repetida.' }), terminada],
    ['Error del servidor (500)', json({ success: false }, 500), terminada],
  ] as const) {
    pulsar('btn-iniciar');
    servidor.mockResolvedValueOnce(respuesta);
    leer(5);
    despues.forEach(maquina.decir);
    await esperar(() => expect(dice('mensaje-texto')).toBe(`Error al guardar la huella: ${motivo}`));
    expect(botonPorId('btn-iniciar').disabled).toBe(false);
    expect(servidor.mock.lastCall?.[1]).toEqual({ idAlumnado: '7', numeroHuella: 1, huella: 'muestra4' });
  }
  expect(servidor).toHaveBeenCalledTimes(5);
});

test('the quality of a sample is drawn as a share in one of three colours', async () => {
  await abrir('?id=7', json({ data: ANA }), registradas(false, false));
  await puedeEmpezar();
  const { style, classList } = porId('calidad-barra');
  const dibujadas = [49.6, 79, 80, 120, 'excellent', 'fair', '95'].map((quality) => {
    maquina.decir({ tipo: 'BIO_QUALITY_REPORTED', quality });
    return `${style.width} ${classList}`;
  });
  expect(dibujadas).toEqual([
    '50% text-warn',
    '79% text-warn',
    '80% text-ok',
    '100% text-ok',
    '95% text-ok',
    '55% text-warn',
    '30% text-bad',
  ]);
});

test('without a reader its error stays: no button is named that is not there', async () => {
  const sinLector = { tipo: 'BIO_DEVICE_STATUS', deviceConnected: false, error: 'No hay lector.' };
  maquina = simularEscritorio({ respuestas: { BIO_CHECK_DEVICE: [sinLector] } });
  let contestar = (_: Response) => {};
  const alumno = new Promise<Response>((llegar) => {
    contestar = llegar;
  });
  await abrir('?id=7', alumno, registradas(false, false));
  await esperar(() => expect(dice('mensaje-texto')).toBe('No hay lector.'));
  contestar(json({ data: ANA }));
  await puedeEmpezar();
  expect([dice('mensaje-texto'), estaAbierto('btn-iniciar')]).toEqual(['No hay lector.', false]);
});

test('where nothing drives a reader people learn what to install', async () => {
  globalThis.chrome = undefined;
  vi.stubGlobal('WebSocket', SocketDePrueba);
  await abrir('?id=7', json({ data: ANA }), registradas(false, false));
  await puedeEmpezar();
  const [socket] = SocketDePrueba.abiertos;
  socket?.dispatchEvent(new Event('error'));
  await esperar(() => expect(botonPorId('btn-conectar').disabled).toBe(false));
  socket?.cortar();
  expect(dice('mensaje-texto')).toContain('Verifique que el DigitalPersona Lite Client esté instalado');
});

test('a reader that is unplugged in the midst of a capture is gone, and plugged in again it begins anew', async () => {
  await abrir('?id=7', json({ data: ANA }), registradas(false, false));
  await puedeEmpezar();
  await hayLector();
  pulsar('dedo-pulgar-der');
  pulsar('btn-iniciar');
  leer(2);
  expect(botonPorId('btn-iniciar').disabled).toBe(true);
  maquina.decir({ tipo: 'BIO_DEVICE_STATUS', deviceConnected: false });
  expect([dice('conexion-texto'), estaAbierto('lector')]).toEqual(['Desconectado', false]);
  expect(dice('mensaje-texto')).toContain('El lector se ha desconectado');
  maquina.decir({ tipo: 'BIO_DEVICE_STATUS', deviceConnected: true });
  expect([estaAbierto('lector'), botonPorId('btn-iniciar').disabled]).toEqual([true, false]);
});
