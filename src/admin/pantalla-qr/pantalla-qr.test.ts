import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import pagina from './pantalla-qr.page';

vi.mock('../../runtime/proyector-qr/dibujar', () => ({
  dibujarQr: (lugar: HTMLElement, texto: string) => {
    lugar.textContent = texto;
  },
}));

/** Constructor that the test's browser lacks. */
function Option(text: string, value: string) {
  return Object.assign(document.createElement('option'), { text, value });
}

const json = (cuerpo: unknown, status = 200) => Response.json(cuerpo, { status });
const CLASE = {
  idSesion: 71,
  idHorarioClase: 7,
  label: 'Física - Grupo 3° A',
  materia: 'Física',
  profesor: 'Ana Ruiz',
};

type Respuesta = () => Response | Promise<Response>;
/** Server's answers by the end of their address. Tests replace single ones. */
let servidor: Record<string, Respuesta>;
let pedidos: { ruta: string; cuerpo: unknown }[];

await import('qr'); // the page has it, too
beforeEach(async () => {
  vi.useFakeTimers();
  abrirPagina('https://tolmera.tesmor.example/admin/pantalla-qr.html');
  document.body.innerHTML = pagina.body.markup;
  for (const salida of ['warn', 'error'] as const) vi.spyOn(console, salida).mockReturnValue();
  vi.stubGlobal('Option', Option);
  pedidos = [];
  servidor = {
    configuracion: () => json({ success: true, configuracion: { TOKEN_REFRESH_SEGUNDOS: '20' } }),
    'clases-activas': () => json({ success: true, clases: [CLASE] }),
    generar: () => json({ success: true, qrData: 'código' }),
  };
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    const ruta = direccion.split('/').at(-1) ?? '';
    pedidos.push({ ruta, cuerpo: body && JSON.parse(String(body)) });
    return servidor[ruta]?.();
  });
  vi.resetModules(); // a page that was just opened
  (await import('./arranque')).arrancar();
});
afterEach(() => {
  if (estado() === 'proyectando') botonPorId('btn-iniciar').click();
});

const pasar = (segundos = 0) => vi.advanceTimersByTimeAsync(segundos * 1000);
const estado = () => porId('proyector').dataset.estado;
const dice = (...ids: string[]) => ids.map((id) => porId(id).textContent);
const cuantos = (buscada: string) => pedidos.filter(({ ruta }) => ruta === buscada).length;

async function elegir(punto: string) {
  const lista = porId('select-punto', HTMLSelectElement);
  lista.value = punto;
  lista.dispatchEvent(new Event('change'));
  await pasar();
}
async function iniciar() {
  botonPorId('btn-iniciar').click();
  await pasar();
}

test('a class is projected under its own name, at the pace of the school', async () => {
  await elegir('SALIDA_CLASE');
  await iniciar();
  expect(pedidos.at(-1)).toEqual({ ruta: 'generar', cuerpo: { puntoAcceso: 'SALIDA_CLASE', idClase: '7' } });
  expect(dice('codigo', 'status-text', 'class-badge', 'time-left')).toEqual([
    'código',
    'Salida de clase — Física',
    'Física — Prof. Ana Ruiz',
    '20s',
  ]);
  await pasar(20);
  expect(cuantos('generar')).toBe(2);
});

test('no code stays longer than it counts', async () => {
  const configuracion = { TOKEN_REFRESH_SEGUNDOS: '60', TOKEN_EXPIRACION_SEGUNDOS: '10' };
  servidor.configuracion = () => json({ success: true, configuracion });
  document.body.innerHTML = pagina.body.markup;
  vi.resetModules();
  (await import('./arranque')).arrancar();
  await iniciar();
  expect(dice('time-left')).toEqual(['10s']);
});

test.each<[string, Respuesta, string]>([
  [
    'who may not',
    () => json({ mensaje: 'Tu autorización no incluye clases.' }, 403),
    'Tu autorización no incluye clases.',
  ],
  ['a refusal without a word', () => json({}, 404), 'Error HTTP 404'],
  ['an answer without a code', () => json({ success: true }), 'Token inválido'],
])('%s: the projection stops and says why, and can be started again', async (_, respuesta, motivo) => {
  const sana = servidor.generar;
  servidor.generar = respuesta;
  await elegir('ENTRADA_CLASE');
  await iniciar();
  expect([estado(), ...dice('error-alert', 'status-text', 'codigo')]).toEqual([
    'pausa',
    `Fallo al generar QR: ${motivo}`,
    'Proyección detenida.',
    '',
  ]);
  const revisiones = cuantos('clases-activas');
  await pasar(60);
  expect(cuantos('clases-activas')).toBe(revisiones);
  Object.assign(servidor, { generar: sana });
  await iniciar();
  expect([estado(), ...dice('error-alert', 'codigo')]).toEqual(['proyectando', '', 'código']);
});

test('a class that was closed ends its projection, and a check without an answer does not', async () => {
  await elegir('ENTRADA_CLASE');
  await iniciar();
  servidor['clases-activas'] = () => json({}, 500);
  await pasar(31);
  expect(estado()).toBe('proyectando');
  servidor['clases-activas'] = () => json({ success: true, clases: [] });
  servidor.generar = () => json({ mensaje: 'La clase no está activa.' }, 409);
  await pasar(20);
  expect([estado(), ...dice('error-alert')]).toEqual(['pausa', 'La clase fue cerrada. Proyección detenida.']);
});

test('without a class nothing is asked for, and a list that comes late replaces no newer one', async () => {
  let llegaTarde = (_: Response) => {};
  servidor['clases-activas'] = () => new Promise((llega) => (llegaTarde = llega));
  await elegir('ENTRADA_CLASE');
  await iniciar();
  expect([estado(), ...dice('error-alert')]).toEqual(['pausa', 'Seleccione una clase activa antes de iniciar.']);
  expect(cuantos('generar')).toBe(0);

  servidor['clases-activas'] = () => json({ success: true, clases: [CLASE] });
  await elegir('SALIDA_CLASE');
  llegaTarde(json({ success: true, clases: [{ ...CLASE, idSesion: 80, label: 'Otra' }] }));
  await pasar();
  expect(dice('select-clase')).toEqual([CLASE.label]);
});

test('whoever stops before the code has come sees neither code nor error', async () => {
  let llega = (_: Response) => {};
  servidor.generar = () => new Promise((listo) => (llega = listo));
  await iniciar();
  await iniciar();
  llega(json({ mensaje: 'No.' }, 403));
  await pasar(60);
  expect([estado(), ...dice('codigo', 'error-alert')]).toEqual(['reposo', '', '']);
  expect(cuantos('generar')).toBe(1);
});
