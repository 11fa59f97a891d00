import { IDBFactory } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { estaAbierto } from '../../../runtime/elementos';
import { notificaciones } from '../../../runtime/pagina-de-prueba';
import type { Lote } from '../../comun/datos/pase-lista';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { buscarAlumno, cambiar, hayMarcasSinGuardar, state } from '../estado';
import { guardarAsistencia, volverAGuardar } from './guardado';
import { marcarAlumno, ponerMarca } from './marcar';

/** Batches that reached the server, as "id mark" texts. */
let llegadas: string[][];
let servidor: (lote: Lote, signal?: AbortSignal | null) => Response | Promise<Response>;
let motor: ReturnType<typeof ponerMotor>;

const BIEN = () => Response.json({ success: true });
const textos = ({ asistencias }: Pick<Lote, 'asistencias'>) =>
  asistencias.map(({ id_alumnado, estado }) => `${id_alumnado} ${estado}`);

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  llegadas = [];
  servidor = BIEN;
  vi.stubGlobal('fetch', async (_: string, { body, signal }: RequestInit) => {
    const lote: Lote = JSON.parse(String(body));
    llegadas.push(textos(lote));
    return servidor(lote, signal);
  });
  abrirClaseDePrueba([1, 2, 3, 4].map((id) => alumno(id)));
  motor = ponerMotor();
});
afterEach(() => void Object.assign(window, { TesmorOffline: undefined }));

/** Waits until a batch has reached the server, which answers as `responder` says. */
const alLlegar = (responder: typeof servidor) =>
  new Promise<void>((llego) => {
    servidor = (...peticion) => {
      llego();
      return responder(...peticion);
    };
  });

const enCola = async () =>
  (await motor.DB.obtenerColaAsistencia()).map((captura) => textos(captura as unknown as Lote));
const indicador = () => document.getElementById('indicador-guardado-silencioso')?.textContent?.trim();

test('marks made during a save go with the next one, each once', async () => {
  let responder = () => {};
  const llegada = alLlegar(() => new Promise((listo) => (responder = () => listo(BIEN()))));
  marcarAlumno(1, 'PRESENTE');
  marcarAlumno(2, 'PRESENTE');
  const guardado = guardarAsistencia();
  await llegada;
  marcarAlumno(2, 'AUSENTE');
  void guardarAsistencia();
  servidor = BIEN;
  responder();
  await guardado;
  expect(llegadas).toEqual([['1 PRESENTE', '2 PRESENTE'], ['2 AUSENTE']]);
  expect([hayMarcasSinGuardar(), indicador()]).toEqual([false, 'Guardado']);
});

test('the save button shows for as long as marks are unsaved', async () => {
  const seVe = () => estaAbierto('fab-guardar');
  marcarAlumno(1, 'PRESENTE');
  await null;
  expect(seVe()).toBe(true);
  await guardarAsistencia();
  expect(seVe()).toBe(false);
});

test("the class's card says that its roll has been taken as soon as the server has a mark", async () => {
  const tarjeta = () => document.querySelector('.clase-card')?.textContent;
  await null;
  expect(tarjeta()).not.toContain('Registrada');
  marcarAlumno(1, 'PRESENTE');
  await guardarAsistencia();
  expect(tarjeta()).toContain('Registrada');
});

test('marks are called saved when the device has them in its copy too', async () => {
  const orden: string[] = [];
  const otraEscritura = async () => {
    const tx = motor.DB.db?.transaction('alumnos', 'readwrite');
    for (let vez = 0; vez < 100; vez++) await tx?.store.count();
    orden.push('the database is free');
  };
  await motor.DB.ready();
  const escritura = otraEscritura();
  marcarAlumno(1, 'PRESENTE');
  await guardarAsistencia();
  orden.push(`${indicador()}`);
  await escritura;
  expect(orden).toEqual(['the database is free', 'Guardado']);
});

test('a student who is refused costs nobody else a mark, and is not asked for again until his changes', async () => {
  servidor = ({ asistencias }) =>
    asistencias.some(({ id_alumnado }) => id_alumnado === '3')
      ? Response.json({ success: false, message: 'Alumno 3 cambió de grupo.' }, { status: 422 })
      : BIEN();
  for (const { id } of state.alumnos) ponerMarca(id, 'PRESENTE');
  await guardarAsistencia();
  expect(state.asistenciaModificada).toEqual({ 3: 'PRESENTE' });
  expect([await enCola(), indicador()]).toEqual([[], 'Alumno 3 cambió de grupo.']);

  llegadas = [];
  marcarAlumno(1, 'RETARDO');
  await guardarAsistencia();
  expect(llegadas).toEqual([['1 RETARDO']]);
  marcarAlumno(3, 'AUSENTE');
  await guardarAsistencia();
  await volverAGuardar();
  expect(llegadas).toEqual([['1 RETARDO'], ['3 AUSENTE'], ['3 AUSENTE']]);
});

test('a refusal for good without a reason is told as one', async () => {
  servidor = () => Response.json({ success: false }, { status: 422 });
  ponerMarca('1', 'PRESENTE');
  await guardarAsistencia();
  expect(indicador()).toBe('El servidor no aceptó la marca');
});

test.each([
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['an expired session', () => Response.json({ success: false }, { status: 401 })],
  ['a server in trouble', () => new Response('<h1>502</h1>', { status: 502 })],
  ['the sign-in page of a Wi-Fi', () => new Response('<html>')],
  ['a refusal without a reason', () => Response.json({ success: false })],
])('with %s the device keeps the marks', async (_, respuesta) => {
  servidor = respuesta;
  marcarAlumno(1, 'AUSENTE');
  await guardarAsistencia();
  expect([await enCola(), indicador()]).toEqual([[['1 AUSENTE']], 'Guardado local']);
  expect(state.alumnos.find(({ id }) => id === '1')?.estado).toBe('AUSENTE');
});

test('on a line that brings no answer the device has the marks after three seconds, and the next ones at once', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let responder = () => {};
  const llegada = alLlegar(() => new Promise((listo) => (responder = () => listo(BIEN()))));
  marcarAlumno(1, 'AUSENTE');
  const guardado = guardarAsistencia();
  await llegada;
  marcarAlumno(2, 'RETARDO');
  void guardarAsistencia();
  vi.advanceTimersByTime(3000);
  await guardado;
  expect([await enCola(), llegadas]).toEqual([[['1 AUSENTE'], ['2 RETARDO']], [['1 AUSENTE']]]);
  responder();
  await vi.waitFor(async () => expect(await enCola()).toEqual([['2 RETARDO']]));
});

test('an answer that comes late still shows whom the school has otherwise, but for who was marked since', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  const marcas_vigentes = [1, 2].map((id_alumnado) => ({ id_alumnado, estado: 'PRESENTE' }));
  const respuesta = () => Response.json({ success: true, data: { marcas_vigentes } });
  let responder = () => {};
  const llegada = alLlegar(() => new Promise((listo) => (responder = () => listo(respuesta()))));
  for (const id of [1, 2]) marcarAlumno(id, 'AUSENTE');
  const guardado = guardarAsistencia();
  await llegada;
  vi.advanceTimersByTime(3000);
  await guardado;
  marcarAlumno(2, 'RETARDO');
  await guardarAsistencia();
  responder();
  const marcas = () => ['1', '2'].map((id) => buscarAlumno(id)?.estado);
  await vi.waitFor(() => expect(marcas()).toEqual(['PRESENTE', 'RETARDO']));
});

test('a mark never overtakes an older one of the same student that still waits', async () => {
  const sincronizar = vi.spyOn(motor, 'sincronizar');
  servidor = () => Response.json({ success: false });
  marcarAlumno(1, 'AUSENTE');
  await guardarAsistencia();
  servidor = BIEN;
  marcarAlumno(1, 'PRESENTE');
  await guardarAsistencia();
  expect(await enCola()).toEqual([['1 AUSENTE'], ['1 PRESENTE']]);
  expect(sincronizar).toHaveBeenCalledOnce();
  marcarAlumno(2, 'PRESENTE');
  await guardarAsistencia();
  expect(llegadas.at(-1)).toEqual(['2 PRESENTE']);
});

test('without a network and without room on the device, marks stay for the next try', async () => {
  servidor = () => Promise.reject(new TypeError('Failed to fetch'));
  motor = ponerMotor({ enLinea: false });
  vi.spyOn(motor.DB, 'encolarAsistencia').mockRejectedValue(new Error('lleno'));
  marcarAlumno(1, 'AUSENTE');
  await guardarAsistencia();
  expect([hayMarcasSinGuardar(), indicador()]).toEqual([true, 'Pendiente de conexión']);
});

test('the button of a class that takes no marks says so', async () => {
  marcarAlumno(1, 'AUSENTE');
  cambiar().claseActiva = false;
  await volverAGuardar();
  expect(notificaciones().at(-1)).toContain('Debes activar la clase');
  expect([llegadas, hayMarcasSinGuardar()]).toEqual([[], true]);
});

test('a mark says how it was taken, unless the student is not in the room', async () => {
  const cuerpos: Lote[] = [];
  servidor = (lote) => {
    cuerpos.push(lote);
    return BIEN();
  };
  cambiar().metodosHardware = { 1: 'BLE_PROXIMITY', 2: 'NFC_CONTACT', 3: 'NFC_CONTACT' };
  cambiar().noEnAula = { 3: true, 4: true };
  for (const id of ['1', '2', '3']) cambiar().asistenciaModificada[id] = 'AUSENTE';
  marcarAlumno(4, 'PRESENTE');
  await guardarAsistencia();
  expect(cuerpos[0]?.asistencias.map(({ observaciones }) => observaciones)).toEqual([
    'Bluetooth Low Energy',
    'Contacto NFC',
    'No está en el aula',
    null,
  ]);
});
