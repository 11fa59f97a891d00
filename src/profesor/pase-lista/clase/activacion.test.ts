/*
 * Checks what a teacher sees when activating a class while the network fails, the server refuses
 * or an answer is slow. Each test opens a class through `abrirClaseDePrueba`, sets it back to
 * inactive, replaces `fetch` with its own server and then looks at `state`, the page or the
 * offline queue. Where waiting matters, fake timers move the clock, so the limits are tested
 * without real delays.
 */
import { IDBFactory } from 'fake-indexeddb';
import Swal from 'sweetalert2';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { estaAbierto, porId } from '../../../runtime/elementos';
import { esperar } from '../../../runtime/esperar';
import { leerClase } from '../../comun/datos/clases';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { cambiar, state } from '../estado';
import { traerHerramientas } from '../herramientas/traer';
import { abrirSesion } from '../sesion';
import { activarClaseAbierta, esperarSuHora } from './activacion';

// A new factory for each test, so no queue is carried over from the one before.
beforeEach(() => void vi.stubGlobal('indexedDB', new IDBFactory()));
// `ponerMotor` hangs the engine on `window`. Tests that don't call it must run without one.
afterEach(() => void Object.assign(window, { TesmorOffline: undefined }));

const negativa = { success: false, message: 'La clase inicia a las 12:00.' };

// The last value says whether the roll begins, and all the expectations follow from it. A 502 with
// an HTML page counts like a lost network, but a 409 is the server's own decision and is
// respected.
test.each([
  ['without a network the roll begins', () => Promise.reject(new TypeError('Failed to fetch')), true],
  ['while the server is down the roll begins', () => new Response('<h1>502</h1>', { status: 502 }), true],
  ['outside its hours a class stays closed', () => Response.json(negativa, { status: 409 }), false],
])('%s', async (_, respuesta, seMarca) => {
  vi.stubGlobal('fetch', async () => respuesta());
  const { DB } = ponerMotor();
  abrirClaseDePrueba([alumno(1)]);
  await traerHerramientas();
  // `abrirClaseDePrueba` leaves the class active, so it is closed here and marked as one that may
  // be activated.
  Object.assign(cambiar(), { claseActiva: false, estadoActivacion: { puede_activar: true } });
  await activarClaseAbierta();
  expect([state.claseActiva, Boolean(state.estadoActivacion?.es_offline)]).toEqual([seMarca, seMarca]);
  const titulo = seMarca ? 'Clase activada (Modo offline)' : 'Horario no autorizado para activar clase';
  await vi.waitFor(() => expect(Swal.getTitle()?.textContent).toBe(titulo));
  // The activation waits in the queue as one entry without marks. After a refusal nothing may be
  // queued.
  expect(await DB.obtenerColaAsistencia()).toMatchObject(seMarca ? [{ asistencias: [] }] : []);
});

test.each([
  ['activates it', 200],
  ['refuses to', 409],
])('on a line that hardly works the roll begins at once, and goes on as the server %s', async (_, status) => {
  vi.useFakeTimers();
  // Overrides the factory from `beforeEach`: the queue is expected to work here without IndexedDB
  // as well.
  vi.stubGlobal('indexedDB', undefined);
  const { DB } = ponerMotor();
  const clase_activa = status === 200;
  vi.stubGlobal('fetch', async (direccion: string) => {
    if (!direccion.endsWith('/activar'))
      return Response.json({ success: true, data: { alumnos: [alumno(1)], estado_activacion: { clase_activa } } });
    // Only the activation is slow. At 4 seconds it has no answer yet, so the roll runs offline
    // with one entry queued. At 11 seconds the answer is in, and it decides whether the class
    // stays open.
    await esperar(10_000);
    return Response.json(clase_activa ? { success: true, data: {} } : negativa, { status });
  });
  abrirClaseDePrueba([alumno(1)]);
  await traerHerramientas();
  Object.assign(cambiar(), { claseActiva: false, estadoActivacion: { puede_activar: true } });
  void activarClaseAbierta();
  await vi.advanceTimersByTimeAsync(4000);
  expect([state.claseActiva, state.estadoActivacion?.es_offline]).toEqual([true, true]);
  expect(await DB.obtenerColaAsistencia()).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(7000);
  expect([state.claseActiva, state.estadoActivacion?.es_offline]).toEqual([clase_activa, undefined]);
  // Empty in both cases: neither an accepted nor a refused activation may be left to be sent
  // again.
  expect(await DB.obtenerColaAsistencia()).toEqual([]);
});

test('where the class is open, and only its new list is slow, the roll begins with the one on the screen', async () => {
  vi.useFakeTimers();
  // The activation succeeds at once, but the request for the list never settles. The class must
  // open without waiting for it for ever.
  vi.stubGlobal('fetch', (direccion: string) =>
    direccion.endsWith('/activar')
      ? Promise.resolve(Response.json({ success: true, data: {} }))
      : new Promise(() => {}),
  );
  abrirClaseDePrueba([alumno(1)]);
  Object.assign(cambiar(), { claseActiva: false, estadoActivacion: { puede_activar: true } });
  // Lets the pending microtasks run, so the button is checked after the change of state above.
  await null;
  expect(estaAbierto('btn-todos-presentes')).toBe(false);
  void activarClaseAbierta();
  await vi.advanceTimersByTimeAsync(4000);
  expect([Swal.getTitle()?.textContent, state.activandoClase]).toEqual(['¡Clase activada exitosamente!', false]);
  expect(estaAbierto('btn-todos-presentes')).toBe(true);
});

test('a class that opens once the teacher has gone on to the next says so on its card, and holds up neither', async () => {
  // Keeps the resolver of each request, so the test chooses when the first one is answered.
  const respuestas: ((respuesta: Response) => void)[] = [];
  vi.stubGlobal('fetch', () => new Promise<Response>((listo) => respuestas.push(listo)));
  abrirClaseDePrueba([alumno(1)]);
  cambiar().clases.push(leerClase({ Id_Horario_Clase: 8, Hora_Inicio: '11:10', Hora_Fin: '12:00' }));
  Object.assign(cambiar(), { claseActiva: false, estadoActivacion: { puede_activar: true } });
  const activacion = activarClaseAbierta();
  await vi.waitFor(() => expect(state.activandoClase).toBe(true));
  abrirSesion(state.clases[1] ?? leerClase({}));
  // The flag belongs to the class on the screen, so opening the second class clears it while the
  // first is still waiting.
  expect(state.activandoClase).toBe(false);
  respuestas[0]?.(Response.json({ success: true, data: {} }));
  await activacion;
  const tarjetas = [...document.querySelectorAll('.clase-card')].map(({ textContent }) => textContent);
  // The late answer shows on the first class's card only, and the open class stays inactive.
  expect(tarjetas.map((texto) => texto?.includes('En curso'))).toEqual([true, false]);
  expect(state.claseActiva).toBe(false);
});

test('who leaves a class while it opens, and comes back, finds it open', async () => {
  let estaActiva = false;
  let activar = () => {};
  vi.stubGlobal('fetch', async (direccion: string) => {
    if (!direccion.endsWith('/activar')) {
      return Response.json({
        success: true,
        data: { alumnos: [alumno(1)], estado_activacion: { clase_activa: estaActiva } },
      });
    }
    // Holds the activation until the test calls `activar`. `estaActiva` changes only after that,
    // so a list fetched earlier still says that the class is closed.
    await new Promise<void>((listo) => {
      activar = listo;
    });
    estaActiva = true;
    return Response.json({ success: true, data: {} });
  });
  const { clase } = abrirClaseDePrueba([alumno(1)]);
  Object.assign(cambiar(), { claseActiva: false, estadoActivacion: { puede_activar: true } });
  const activacion = activarClaseAbierta();
  await vi.waitFor(() => expect(state.activandoClase).toBe(true));
  // Opens the same class anew while its activation is under way. The answer belongs to the earlier
  // opening, yet must reach this one.
  abrirSesion(clase);
  activar();
  await activacion;
  expect(state.claseActiva).toBe(true);
});

test.each([
  ['the server says so', true],
  ['its time has come, where the server does not answer', false],
])('a class that was opened too early can be activated as soon as %s', async (_, contesta) => {
  // The window opens at 10:10, 90 seconds from this time. After one minute it is 10:09:30 and the
  // button is still disabled. After two it is 10:10:30 and it must be enabled.
  vi.useFakeTimers({ now: new Date('2026-10-13T10:08:30') });
  const estado_activacion = { motivo_bloqueo: 'ANTICIPADO', ventana_inicio: '10:10' };
  vi.stubGlobal('fetch', async () => {
    // Here each request fails, so only the clock and `ventana_inicio` can enable the button.
    if (!contesta) throw new TypeError('Failed to fetch');
    const yaPuede = new Date() >= new Date('2026-10-13T10:10:00');
    const data = { alumnos: [alumno(1)], estado_activacion: yaPuede ? { puede_activar: true } : estado_activacion };
    return Response.json({ success: true, data });
  });
  abrirClaseDePrueba([alumno(1)]);
  Object.assign(cambiar(), { claseActiva: false, estadoActivacion: estado_activacion });
  const dejarDeEsperar = esperarSuHora();
  const boton = porId('btn-activar-clase', HTMLButtonElement);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(boton.disabled).toBe(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(boton.disabled).toBe(false);
  // Ends the waiting, which would otherwise outlast the test.
  dejarDeEsperar();
});
