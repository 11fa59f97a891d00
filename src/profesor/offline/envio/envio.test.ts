/*
 * Exercises the sending of queued offline captures against an in-memory IndexedDB and a stubbed
 * `fetch`. A test queues captures through `almacen`, lets `servidor` decide the answers, runs
 * `envio.sincronizarTodo()` and then reads what came of it: the requests in `llegadas`, the states
 * in `estados`, what is left in the queues and the dialog on the page. These variables are shared
 * and rebuilt before each test, so a test may replace `servidor` or empty `llegadas` halfway.
 * Where days or minutes must pass, only the timers or the clock that matter are faked, so that
 * promises and the database keep running.
 */
import { IDBFactory } from 'fake-indexeddb';
import Swal from 'sweetalert2';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../../runtime/pagina-de-prueba';
import { OfflineDB } from '../almacen/offline-db';
import { type EstadoDeEnvio, SyncManager } from './sync-manager';

/**
 * `pedida` is the method and the address in one string, such as `PUT /api/profesor-agenda/a%2Fb`.
 * `cuerpo` is the parsed JSON body, or an empty object for a request without one.
 */
interface Llegada {
  pedida: string;
  cuerpo: Record<string, unknown>;
}

/**
 * Functions rather than ready responses, because the body of a `Response` can be read only once
 * and each request needs its own.
 */
const BIEN = () => Response.json({ success: true });
/**
 * Status 200 with a page instead of JSON: the status alone would make it look like a delivery.
 */
const PORTAL_DE_WIFI = () => new Response('<html>Inicia sesión en la red</html>');

let almacen: OfflineDB;
let envio: SyncManager;
let estados: EstadoDeEnvio[];
/** Requests that reached the server, in order. */
let llegadas: Llegada[];
/**
 * Looked up anew at each request, so an assignment in the middle of a test, or even inside an
 * answer, holds from the next request on.
 */
let servidor: (llegada: Llegada) => Response | Promise<Response>;

beforeEach(() => {
  // A new factory holds no databases, so nothing queued by one test is seen by the next. It has to
  // be in place before the `OfflineDB` below is built.
  vi.stubGlobal('indexedDB', new IDBFactory());
  abrirPagina('https://secundaria7.tesmor.example/profesor/pase-lista.html', { tesmor_cached_profesor: '{"id":"P1"}' });
  llegadas = [];
  estados = [];
  servidor = BIEN;
  vi.stubGlobal('fetch', async (direccion: string, { method, body }: RequestInit) => {
    const llegada = { pedida: `${method} ${direccion}`, cuerpo: JSON.parse(String(body ?? '{}')) };
    // Recorded before the answer is made, so requests that end in a network error count too, and
    // `llegadas.length` inside a `servidor` already includes the request being answered.
    llegadas.push(llegada);
    return servidor(llegada);
  });
  almacen = new OfflineDB();
  envio = new SyncManager(almacen, async () => {});
  envio.onStatusChange((estado) => estados.push(estado));
});
afterEach(() => {
  Swal.close();
});

/**
 * Queues one capture for class 7 on one fixed date, with the same mark for each student given.
 * Without students the list is empty, which is how the tests express that a class was merely
 * opened.
 */
const marcar = (estado: string, ...alumnos: string[]) =>
  almacen.encolarAsistencia({
    id_horario_clase: 7,
    fecha: '2026-10-13',
    asistencias: alumnos.map((id_alumnado) => ({ id_alumnado, estado })),
  });
/**
 * One string per request, such as `1 AUSENTE,2 AUSENTE`, and an empty string for an empty list. It
 * fails on a body without `asistencias`, so it suits only tests whose requests are all attendance.
 */
const marcas = () =>
  llegadas.map(({ cuerpo }) =>
    (cuerpo.asistencias as { id_alumnado: string; estado: string }[])
      .map(({ id_alumnado, estado }) => `${id_alumnado} ${estado}`)
      .join(),
  );
/**
 * Gives `undefined` when no dialog is open, which is what the tests compare with to see that
 * nothing was said.
 */
const dialogo = () => document.querySelector('.swal2-modal')?.textContent;
/**
 * Two real milliseconds: enough for the clock to move on between two captures, and for work
 * already under way to get a turn.
 */
const despues = () => new Promise((listo) => setTimeout(listo, 2));

test('what a dead line or a server in trouble did not take is tried again while the page stays open', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  // The manager from `beforeEach` was built before the timers were faked, so the test needs one
  // whose interval it can move by hand.
  new SyncManager(almacen, async () => {});
  const pasarUnMinuto = () => vi.advanceTimersByTimeAsync(60_000);
  await pasarUnMinuto();
  // A minute with empty queues must not cause a request.
  expect(llegadas).toEqual([]);
  await marcar('PRESENTE', '1');
  servidor = () => new Response('', { status: 503 });
  await pasarUnMinuto();
  await vi.waitFor(() => expect(marcas()).toEqual(['1 PRESENTE']), 10_000);
  servidor = BIEN;
  await despues();
  await pasarUnMinuto();
  await vi.waitFor(async () => expect(await almacen.obtenerColaAsistencia()).toEqual([]), 10_000);
});

test.each([
  ['has taken it', 200],
  ['is in trouble', 503],
  ['refuses it', 422],
])('that a class was opened is told before its marks, which go too where the school %s', async (_, status) => {
  await marcar('');
  await marcar('PRESENTE', '1');
  // The status under test is given only to the empty list; marks are answered with 200. So in the
  // 503 and 422 rows the marks must go although the notice before them failed.
  servidor = ({ cuerpo }) =>
    Response.json({ success: true }, { status: (cuerpo.asistencias as unknown[]).length ? 200 : status });
  await envio.sincronizarTodo();
  expect(marcas()).toEqual(['', '1 PRESENTE']);
});

test('what waits for the script that sends it goes with the next try', async () => {
  await marcar('PRESENTE', '1');
  // The module that does the sending is loaded during a run, so making it throw imitates a script
  // that could not be fetched. The run then reports `pending` without ever having said `syncing`,
  // and the capture stays.
  vi.doMock('./entregas', () => {
    throw new Error('script not loaded');
  });
  await envio.sincronizarTodo();
  expect([llegadas, estados]).toEqual([[], [{ state: 'pending', pendientes: 1 }]]);
  vi.doUnmock('./entregas');
  await envio.sincronizarTodo();
  expect([marcas(), estados.at(-1)]).toEqual([['1 PRESENTE'], { state: 'synced', count: 1 }]);
});

test('everything captured reaches the server in its order, as the server wants it', async () => {
  const evento = { id_evento: 'a/b', titulo: 'Junta' };
  const parcial = {
    idPeriodo: 2,
    idMateria: 'FIS',
    idGrupo: 'A',
    idProfesor: 'P1',
    calificaciones: [{ idAlumnado: '1' }],
  };
  // The captures are queued in an order unlike the expected one, with attendance last, so the
  // order of the requests can come only from the sender.
  const red = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  await almacen.encolarBitacora({ descripcion: 'Nota' });
  await almacen.encolarCalificacionesParcial(parcial);
  await almacen.encolarCalificacionesActividad(5, [{ idAlumnado: '1' }]);
  await almacen.encolarJustificacion({ id_alumnado: 1, principal_motivo: 'Salud', fecha_justificada: '2026-10-12' });
  await almacen.encolarEventoAgenda({ titulo: 'Nueva' });
  await almacen.encolarEventoAgenda(evento);
  await almacen.encolarMovimiento({ id_horario_clase: 7, id_alumnado: 1, tipo_movimiento: 'REINGRESO' });
  const { timestamp } = await marcar('PRESENTE', '1');
  // The listener must be there before the run starts, because the event is dispatched during it
  // and would otherwise be missed.
  const colas = new Promise((listo) =>
    document.addEventListener('tesmor:cola-enviada', (evento) => listo((evento as CustomEvent).detail.colas), {
      once: true,
    }),
  );

  red.mockReturnValue(true);
  await envio.sincronizarTodo();
  // Eight captures make nine requests, since grades of a period are first captured and then
  // consolidated. An agenda entry with an id becomes a PUT with the id encoded, `a/b` as `a%2Fb`;
  // one without an id is a POST.
  expect(llegadas.map(({ pedida }) => pedida)).toEqual([
    'POST /api/profesor-asistencia/registrar-masivo',
    'POST /api/profesor-asistencia/movimiento-alumno',
    'POST /api/profesor-agenda',
    'PUT /api/profesor-agenda/a%2Fb',
    'POST /api/profesor-asistencia/justificaciones',
    'POST /api/calificaciones/captura',
    'POST /api/calificaciones/consolidar-periodo',
    'POST /api/calificaciones/actividades/5/calificar',
    'POST /api/profesor-bitacora',
  ]);
  // `timestamp_captura` must be the time stored when the mark was queued, not the time of sending,
  // which travels separately. The offline flag is expected under both spellings.
  expect(llegadas[0]?.cuerpo).toEqual({
    id_horario_clase: 7,
    fecha: '2026-10-13',
    asistencias: [{ id_alumnado: '1', estado: 'PRESENTE' }],
    es_captura_offline: true,
    esCapturaOffline: true,
    timestamp_captura: timestamp,
    timestamp_envio: expect.any(Number),
  });
  // Agenda entries go out exactly as queued, without these times. The request that consolidates
  // carries the keys of the period but not the grades.
  const horas = { timestamp_captura: expect.any(Number), timestamp_envio: expect.any(Number) };
  expect(llegadas.map(({ cuerpo }) => cuerpo)).toEqual(
    expect.arrayContaining([
      evento,
      { ...parcial, ...horas },
      { idPeriodo: 2, idMateria: 'FIS', idGrupo: 'A', idProfesor: 'P1', ...horas },
    ]),
  );
  // The count is of captures, not of requests: 8 here, although 9 were sent.
  expect(estados).toEqual([
    { state: 'syncing', pendientes: 8 },
    { state: 'synced', count: 8 },
  ]);
  expect(await colas).toEqual(['asistencia', 'movimientos', 'agenda', 'justificaciones', 'calificaciones', 'bitacora']);
});

describe.each([
  ['asistencia', () => marcar('PRESENTE', '1')],
  ['agenda', () => almacen.encolarEventoAgenda({ titulo: 'Nueva' })],
  ['calificaciones', () => almacen.encolarCalificacionesActividad(5)],
  ['bitacora', () => almacen.encolarBitacora({ descripcion: 'Nota' })],
] as const)('a capture for %s', (cola, encolar) => {
  // None of these answers proves that the capture was stored, nor that the school itself turned it
  // down with a reason. So the capture must stay queued and be reported as pending, even where the
  // status is 200 or 400.
  test.each([
    ['a Wi-Fi that answers everything', PORTAL_DE_WIFI],
    ['a Wi-Fi that refuses everything', () => new Response('<html>', { status: 400 })],
    ['a refusal without a reason to drop it', () => Response.json({ success: false })],
    ['a server in trouble', () => new Response('', { status: 500 })],
    ['no network', () => Promise.reject(new TypeError('Failed to fetch'))],
  ])('survives %s', async (_, responder) => {
    await encolar();
    servidor = responder;
    await envio.sincronizarTodo();
    expect(await almacen.leerCola(cola)).toHaveLength(1);
    expect(estados.at(-1)).toEqual({ state: 'pending', pendientes: 1 });
  });
});

// The first capture holds students 1 and 2 and fails with 500. The second shares student 2 with it
// and must wait, or the older AUSENTE would later overwrite the newer PRESENTE. The third concerns
// student 3 alone and goes at once.
test('a mark waits for the earlier ones of its student, and for nobody else', async () => {
  await marcar('AUSENTE', '1', '2');
  await despues();
  await marcar('PRESENTE', '2');
  await despues();
  await marcar('PRESENTE', '3');
  let caido = true;
  servidor = ({ cuerpo }) =>
    caido && JSON.stringify(cuerpo).includes('AUSENTE') ? new Response('', { status: 500 }) : BIEN();
  await envio.sincronizarTodo();
  expect(marcas()).toEqual(['1 AUSENTE,2 AUSENTE', '3 PRESENTE']);
  caido = false;
  await envio.sincronizarTodo();
  // The first two requests belong to the first run. In the second run the older mark of student 2
  // goes before the newer one.
  expect(marcas().slice(2)).toEqual(['1 AUSENTE,2 AUSENTE', '2 PRESENTE']);
});

test('a mark that an older request may still undo goes once more when that can no longer come, without a word', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  // The record of marks on their way: the key is class, date and student, the value the mark that
  // was sent. The outer key below is the moment of sending, so it must use the faked clock.
  const enviada = { '7/2026-10-13/1': 'PRESENTE' };
  localStorage.setItem('tesmor_offline_en_camino', JSON.stringify({ [Date.now()]: enviada }));
  await marcar('AUSENTE', '1', '2');
  await envio.sincronizarTodo();
  await envio.sincronizarTodo();
  expect(marcas()).toEqual(['1 AUSENTE,2 AUSENTE']);
  // The second run sends nothing and adds no state, so a mark that waits only to be repeated is
  // not shown as pending.
  expect(estados).toEqual([
    { state: 'syncing', pendientes: 1 },
    { state: 'synced', count: 1 },
  ]);
  vi.setSystemTime(Date.now() + 61_000);
  await envio.sincronizarTodo();
  // Only student 1 goes again, because the earlier request held no mark of student 2 that could
  // arrive late.
  expect(marcas()).toEqual(['1 AUSENTE,2 AUSENTE', '1 AUSENTE']);
  expect(await almacen.obtenerColaAsistencia()).toEqual([]);
});

test('grades that arrived but were not published need only that', async () => {
  await almacen.encolarCalificacionesParcial({ idPeriodo: 2, idMateria: 'FIS', idGrupo: 'A', idProfesor: 'P1' });
  // The grades are taken and only the publication fails. The queue entry has to remember that, so
  // that the next run skips `captura` instead of sending the grades twice.
  servidor = ({ pedida }) => (pedida.endsWith('consolidar-periodo') ? new Response('', { status: 500 }) : BIEN());
  await envio.sincronizarTodo();
  llegadas = [];
  servidor = BIEN;
  await envio.sincronizarTodo();
  expect(llegadas.map(({ pedida }) => pedida)).toEqual(['POST /api/calificaciones/consolidar-periodo']);
  expect(estados.at(-1)).toEqual({ state: 'synced', count: 1 });
});

test.each([
  ['a session that expired', 401],
  ['one of the office, opened in another tab,', 403],
])('%s is asked once, and the teacher told how much waits: once more only when he asks', async (_, status) => {
  await marcar('PRESENTE', '1');
  await almacen.encolarBitacora({ descripcion: 'Nota' });
  // With a teacher still cached, a 403 is taken as a matter of the class, as a later test shows.
  // Without one it concerns the session, like a 401.
  if (status === 403) localStorage.removeItem('tesmor_cached_profesor');
  servidor = () => new Response('', { status });
  await envio.sincronizarTodo();
  // Two captures in two queues but one request: once the session is refused, the rest of the run
  // would meet the same answer.
  expect(llegadas).toHaveLength(1);
  const aviso = () => document.querySelector('.swal2-modal')?.textContent;
  await vi.waitFor(() => expect(aviso()).toContain('2 registro(s)'));
  Swal.clickCancel();
  await vi.waitFor(() => expect(aviso()).toBeUndefined());
  await envio.sincronizarTodo();
  expect(aviso()).toBeUndefined();
  const pulsar = () => envio.sincronizarTodo({ explicaTodo: true });
  // Both presses are made before either has finished. Together with the two runs before, four
  // calls may make only three requests.
  await Promise.all([pulsar(), pulsar()]); // many press twice
  await vi.waitFor(() => expect(aviso()).toContain('2 registro(s)'));
  expect(llegadas).toHaveLength(3);
});

/**
 * Moves the clock 24 hours on from wherever it stands. Refused captures are not sent again on the
 * same day, so the tests use this to reach their next try.
 */
const OTRO_DIA = () => vi.setSystemTime(Date.now() + 86_400_000);

test('a refused student costs nobody else the mark, goes once more, and is dropped once the teacher has read why', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const clase = { Id_Horario_Clase: 7, Nombre_Materia: 'Física', Hora_Inicio: '08:40:00' };
  // The class and the names are stored on the device beforehand, since the dialog takes from there
  // what it needs to turn id 2 into a name and `08:40:00` into `08:40`.
  await almacen.guardarClases('2026-10-13', [clase]);
  await almacen.guardarAlumnosClase(7, [{ Id_Alumnado: 2, Nombre_Completo: 'Luis Ávila' }], '2026-10-13');
  await marcar('PRESENTE', '1', '2', '3');
  servidor = ({ cuerpo }) =>
    JSON.stringify(cuerpo).includes('"2"')
      ? Response.json({ success: false, message: 'Luis <b>ya no</b> es de este grupo.' }, { status: 422 })
      : BIEN();
  await envio.sincronizarTodo();
  // A refused batch is split in halves until the culprit stands alone: 1, 2, 3 is refused, then 1,
  // 2 is refused, then 1 is taken, 2 refused and 3 taken. Only student 2 stays in the queue.
  const lotes = ['1 PRESENTE,2 PRESENTE,3 PRESENTE', '1 PRESENTE,2 PRESENTE', '1 PRESENTE', '2 PRESENTE', '3 PRESENTE'];
  expect(marcas()).toEqual(lotes);
  expect(await almacen.obtenerColaAsistencia()).toMatchObject([{ asistencias: [{ id_alumnado: '2' }] }]);

  const aviso = () => document.querySelector('.swal2-modal');
  // The tags are expected in the text itself, so the server's message must be shown as plain text
  // and not parsed as HTML.
  await vi.waitFor(() => expect(aviso()?.textContent).toContain('Luis <b>ya no</b> es de este grupo.'));
  expect(aviso()?.textContent).toContain('Asistencia, 13/10/2026');
  expect(aviso()?.textContent).toContain('Física, 08:40\nPresente: Luis Ávila');
  Swal.clickCancel();
  await envio.sincronizarTodo();
  // Cancelling keeps the mark, and another run on the same day does not send it again.
  expect(llegadas).toHaveLength(lotes.length);

  OTRO_DIA();
  lotes.push('2 PRESENTE');
  await envio.sincronizarTodo();
  await vi.waitFor(() => expect(aviso()?.textContent).toContain('Registros no aceptados'));
  // Closing is neither confirming nor cancelling. The capture may be dropped only after a
  // confirmation, so it must still be there, and the next run shows the dialog again without a new
  // request.
  Swal.close(); // as another dialog in its place would
  await despues();
  expect(await almacen.obtenerColaAsistencia()).toHaveLength(1);
  await envio.sincronizarTodo();
  await vi.waitFor(() => expect(aviso()).not.toBeNull());
  Swal.clickConfirm();
  await vi.waitFor(async () => expect(await almacen.obtenerColaAsistencia()).toEqual([]));
  expect(llegadas).toHaveLength(lotes.length);
});

const NEGAR_TODO = (status: number) => () => Response.json({ success: false, message: 'Bad Request' }, { status });

// A new manager does the second run, so what is known of the refusals has to outlast the one that
// met them. The GET requests get an empty list, which tells that none of the captures is there
// yet.
test.each([400, 422])(
  'a server that refused everything with %i, and is mended, has it all the next day',
  async (status) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    await marcar('PRESENTE', '1', '2');
    await almacen.encolarCalificacionesActividad(5, [{ idAlumnado: '1' }]);
    await almacen.encolarEventoAgenda({ titulo: 'Nueva' });
    await almacen.encolarBitacora({ descripcion: 'Nota' });
    servidor = NEGAR_TODO(status);
    await envio.sincronizarTodo();
    await vi.waitFor(() => expect(dialogo()).toContain('siguen en tu dispositivo'));
    Swal.clickCancel();
    OTRO_DIA();
    servidor = ({ pedida }) => (pedida.startsWith('GET') ? Response.json({ success: true, data: [] }) : BIEN());
    await new SyncManager(almacen, async () => {}).sincronizarTodo();
    expect(Object.values(await almacen.leerColas()).flat()).toEqual([]);
  },
);

test('what was refused holds back nothing that is newer, and does not come after it', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  await marcar('AUSENTE', '1', '2');
  await almacen.encolarEventoAgenda({ titulo: 'Vieja', id_evento: 4 });
  servidor = NEGAR_TODO(422);
  await envio.sincronizarTodo();
  // Student 2 now has a newer mark than the refused one, and entry 4 a newer title.
  await marcar('PRESENTE', '2', '3');
  await almacen.encolarEventoAgenda({ titulo: 'Nueva', id_evento: 4 });
  llegadas = [];
  servidor = BIEN;
  await envio.sincronizarTodo();
  OTRO_DIA();
  await envio.sincronizarTodo();
  // Requests with neither a title nor marks are filtered out. On the next day only student 1 is
  // sent from the old capture: repeating student 2 or the title `Vieja` would undo what is newer.
  const escrito = llegadas.map(({ cuerpo }) => cuerpo.titulo ?? cuerpo.asistencias);
  expect(escrito.filter(Boolean)).toMatchObject([
    [{ id_alumnado: '2' }, { id_alumnado: '3' }],
    'Nueva',
    [{ id_alumnado: '1', estado: 'AUSENTE' }],
  ]);
});

test('a remark that is written later leaves the refused grade beside it', async () => {
  // `escritos` names the fields the teacher filled in. The later remark does not write `valor`, so
  // it cannot stand in for the refused 8, which must stay in the queue.
  const notas = (nota: object) => almacen.encolarCalificacionesActividad(5, [{ idAlumnado: '1', ...nota }]);
  await notas({ valor: 8, escritos: ['idAlumnado', 'valor'] });
  servidor = NEGAR_TODO(400);
  await envio.sincronizarTodo();
  await notas({ retroalimentacion: 'Bien', escritos: ['idAlumnado', 'retroalimentacion'] });
  servidor = BIEN;
  await envio.sincronizarTodo();
  expect(await almacen.obtenerColaCalificaciones()).toMatchObject([{ calificaciones: [{ valor: 8 }] }]);
});

test.each([
  ['still theirs', { success: true, data: [{ Id_Horario_Clase: 7 }] }, 1],
  ['now somebody else’s', { success: true, data: [{ Id_Horario_Clase: 8 }] }, 0],
  ['not told', { success: false }, 1],
])('marks that are forbidden wait unless their class has been given away: it is %s', async (_, clases, quedan) => {
  // The two requests are the marks and a question about the classes of that day. Only a list that
  // arrives without class 7 makes the refusal final; a list that still has it, or an answer
  // without success, leaves the marks waiting in silence.
  await marcar('PRESENTE', '1', '2');
  const negativa = { success: false, message: 'Esta clase es de otro docente.' };
  servidor = ({ pedida }) =>
    pedida.includes('clases-del-dia?fecha=2026-10-13')
      ? Response.json(clases)
      : Response.json(negativa, { status: 403 });
  await envio.sincronizarTodo();
  expect(llegadas).toHaveLength(2);
  if (!quedan) {
    await vi.waitFor(() => expect(dialogo()).toContain(negativa.message));
    Swal.clickConfirm();
  }
  await vi.waitFor(async () => expect(await almacen.obtenerColaAsistencia()).toHaveLength(quedan));
  expect(dialogo()).toBeUndefined();
});

test.each([
  ['is told', 'RETARDO', false],
  ['is not told of their own', 'RETARDO', true],
  ['is not told of the same', 'AUSENTE', false],
])('whose marks come after newer ones %s', async (_, estado, esPropia) => {
  // `marcas_vigentes` is what stands on the server in place of a mark that came too late. It is
  // worth telling only if it differs from what was sent and is not the teacher's own newer mark.
  const seCuenta = estado === 'RETARDO' && !esPropia;
  const message = 'Ana: Retardo (10:20)';
  await marcar('AUSENTE', '1', '2');
  await despues();
  if (esPropia) await marcar('RETARDO', '1');
  const marcas_vigentes = [{ id_alumnado: '1', estado }];
  // The request being answered is already counted, so the first one gets the standing mark and
  // later ones an empty list.
  servidor = () =>
    Response.json({ success: true, message, data: { marcas_vigentes: llegadas.length > 1 ? [] : marcas_vigentes } });
  await envio.sincronizarTodo();
  expect(await almacen.obtenerColaAsistencia()).toEqual([]);
  if (seCuenta) await vi.waitFor(() => expect(dialogo()).toContain(message));
  // Waits until the dialog module is loaded, and a little more, so that a dialog shown by mistake
  // would be there by now. Without this the check for silence could pass too early.
  await import('../dialogos');
  await despues();
  expect(dialogo()?.includes(message) ?? false).toBe(seCuenta);
});

const parcial = {
  idPeriodo: 2,
  idMateria: 'FIS',
  idGrupo: 'A',
  idProfesor: 'P1',
  calificaciones: [
    { idAlumnado: '1', calificacionFinal: 8.5 },
    { idAlumnado: '2', calificacionFinal: 7 },
  ],
};
/**
 * What the dialogs need to speak of the grades: the name of the class, and the students' names by
 * id.
 */
const deFisica = { clase: 'Física', nombres: { 1: 'Ana', 2: 'Beto' } };
const destinos = () => llegadas.map(({ pedida }) => pedida.split('/').at(-1));

test('grades of a class are published although one student has left it, whose grade is told', async () => {
  await almacen.encolarCalificacionesParcial(parcial, deFisica);
  servidor = ({ cuerpo }) =>
    JSON.stringify(cuerpo).includes('"2"')
      ? Response.json({ success: false, message: 'El alumno no existe.' }, { status: 400 })
      : BIEN();
  await envio.sincronizarTodo();
  // Three captures because the pair is refused and then each student is tried alone: 1 is taken, 2
  // is not. The publication follows all the same, for the grade that arrived.
  expect(destinos()).toEqual(['captura', 'captura', 'captura', 'consolidar-periodo']);
  await vi.waitFor(() => expect(dialogo()).toContain('El alumno no existe.'));
  expect(dialogo()).toContain('Beto: 7');
  expect(dialogo()).not.toContain('Ana');
  Swal.clickConfirm();
  await vi.waitFor(async () => expect(await almacen.obtenerColaCalificaciones()).toEqual([]));
});

test('what the teacher did not write of a grade goes out as the server has it by then', async () => {
  // Each row lacks what the teacher left untouched: student 1 has no remark and student 2 no
  // grade. The address in `filas` is where the present values are asked for before sending.
  const escritas = [
    { idAlumnado: '1', calificacionFinal: 9 },
    { idAlumnado: '2', observaciones: 'Mejora' },
  ];
  await almacen.encolarCalificacionesParcial(
    { ...parcial, calificaciones: escritas },
    { ...deFisica, filas: '/filas' },
  );
  const nota = { idAlumnado: '1', retroalimentacion: 'Bien' };
  await almacen.encolarCalificacionesActividad(5, [nota], null, { ...deFisica, filas: '/notas' });
  // Served at both addresses; period grades use `Calificacion_Final` and `Observaciones`, the
  // activity `Calificacion` and `Entregado`. The ids are numbers here and strings in the captures,
  // and must still match.
  const filas = [
    { Id_Alumnado: 1, Calificacion_Final: 6, Observaciones: 'Corregida', Calificacion: 70, Entregado: false },
    { Id_Alumnado: 2, Calificacion_Final: 9.5, Observaciones: 'Vieja' },
  ];
  let caido = true;
  servidor = ({ pedida }) => {
    if (!pedida.startsWith('GET')) return BIEN();
    return caido ? new Response('', { status: 503 }) : Response.json({ success: true, data: filas });
  };
  await envio.sincronizarTodo();
  // While the present rows cannot be read nothing is posted, since a grade with gaps could erase
  // what the server has.
  expect(destinos()).toEqual(['filas', 'notas']);
  caido = false;
  llegadas = [];
  await envio.sincronizarTodo();
  expect(destinos()).toEqual(['filas', 'captura', 'consolidar-periodo', 'notas', 'calificar']);
  // Student 1 keeps the written 9 and takes `Corregida` from the server instead of losing it.
  // Student 2 keeps `Mejora` and takes 9.5.
  expect(llegadas[1]?.cuerpo.calificaciones).toEqual([
    { idAlumnado: '1', calificacionFinal: 9, observaciones: 'Corregida' },
    { idAlumnado: '2', calificacionFinal: 9.5, observaciones: 'Mejora' },
  ]);
  expect(llegadas[4]?.cuerpo.calificaciones).toEqual([
    { idAlumnado: '1', valor: 70, entregado: false, retroalimentacion: 'Bien' },
  ]);
});

describe('grades of a closed period', () => {
  const message = 'El periodo ya está cerrado.';
  const CERRADO = () => Response.json({ success: false, message }, { status: 409 });

  test('stay until it is opened or their teacher gives them up, who hears of it once', async () => {
    await almacen.encolarCalificacionesParcial(parcial, deFisica);
    servidor = CERRADO;
    await envio.sincronizarTodo();
    await vi.waitFor(() => expect(dialogo()).toContain(message));
    expect(dialogo()).toContain('Ana: 8.5');
    Swal.clickCancel();
    await vi.waitFor(() => expect(dialogo()).toBeUndefined());

    // Another manager stands for another page: that the teacher has been told must be remembered
    // outside the instance. Only a run with `explicaTodo` tells it again.
    await new SyncManager(almacen, async () => {}).sincronizarTodo(); // on the next page
    await despues();
    expect(dialogo()).toBeUndefined();
    await envio.sincronizarTodo({ explicaTodo: true });
    await vi.waitFor(() => expect(dialogo()).toContain(message));
    expect(await almacen.obtenerColaCalificaciones()).toHaveLength(1);
    Swal.clickConfirm();
    await vi.waitFor(async () => expect(await almacen.obtenerColaCalificaciones()).toEqual([]));
  });

  test('are not sent again when only their publication was refused', async () => {
    await almacen.encolarCalificacionesParcial(parcial);
    servidor = ({ pedida }) => (pedida.endsWith('captura') ? BIEN() : CERRADO());
    await envio.sincronizarTodo();
    await envio.sincronizarTodo();
    // Unlike other refusals, a closed period is tried again in the very next run, without waiting
    // a day, but only for the step that is left.
    expect(destinos()).toEqual(['captura', 'consolidar-periodo', 'consolidar-periodo']);
  });
});

test('an edit of an agenda entry that no longer exists is refused, a new entry is not', async () => {
  await almacen.encolarEventoAgenda({ titulo: 'Nueva' });
  await almacen.encolarEventoAgenda({ titulo: 'Otra', id_evento: 4 });
  servidor = () => new Response('', { status: 404 });
  await envio.sincronizarTodo();
  // One item in the list: a 404 for entry 4 means that it is gone, while for a new entry it says
  // nothing about the entry, which goes on waiting.
  await vi.waitFor(() => expect(document.querySelectorAll('.swal2-modal li')).toHaveLength(1));
});

/** Captures of each kind, and how the server lists them. */
const ANOTADOS = {
  encolarBitacora: [
    { id_alumnado: 'C7', tipo: 'Merito', descripcion: 'Ayudó' },
    { Nro_de_Control: 'C7', Tipo: 'Merito', Descripcion: 'Ayudó' },
  ],
  encolarEventoAgenda: [
    { titulo: 'Junta', fecha_inicio: '2026-10-14T09:00:00' },
    { Titulo: 'Junta', Fecha_Inicio: '2026-10-14 09:00:00' },
  ],
  encolarJustificacion: [
    { id_alumnado: '7', principal_motivo: 'Salud', fecha_justificada: '2026-10-12' },
    { Principal_Motivo: 'Salud', Fecha_justificada: '2026-10-12T00:00:00.000Z' },
  ],
} as const;

test.each(Object.keys(ANOTADOS) as (keyof typeof ANOTADOS)[])(
  'what was written down stands once although its answer was lost; one more in the same words counts too: %s',
  async (encolar) => {
    const [anotado, enLista] = ANOTADOS[encolar];
    const lista: object[] = [];
    let seContesta = false;
    servidor = ({ pedida }) => {
      // Justifications are listed inside the detail of a student; the other kinds come as a plain
      // list.
      const data = pedida.includes('alumno-detalle') ? { justificaciones: lista } : lista;
      if (pedida.startsWith('GET')) return Response.json({ success: true, data });
      // Stored before the connection breaks, so the server has the entry while the sender knows
      // only of a failure. The next run must find it in the list and not post it again.
      lista.push({ ...enLista, Fecha: new Date().toISOString() });
      if (seContesta) return BIEN();
      throw new TypeError('Failed to fetch');
    };
    const capturarSinRed = async () => {
      const red = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
      await almacen[encolar](anotado);
      red.mockReturnValue(true);
    };
    await capturarSinRed();
    await envio.sincronizarTodo();
    seContesta = true;
    await envio.sincronizarTodo();
    expect([lista.length, estados.at(-1)?.state]).toEqual([1, 'synced']);
    // The same words captured once more are a new fact. The entry already listed must not be taken
    // for it, so the list grows to two.
    await capturarSinRed();
    await envio.sincronizarTodo();
    expect(lista).toHaveLength(2);
  },
);

test('of two notes in the same words the second one is sent although the first one is there', async () => {
  const [anotado, enLista] = ANOTADOS.encolarBitacora;
  const lista: object[] = [];
  let hayLinea = true;
  servidor = ({ pedida }) => {
    if (pedida.startsWith('GET')) return Response.json({ success: true, data: lista });
    if (!hayLinea) throw new TypeError('Failed to fetch');
    // Lets one POST through per run. In the first run the first note is stored and the second
    // fails; in the second run the list shows one such note, which belongs to the first, so the
    // second must still be posted.
    hayLinea = false;
    lista.push({ ...enLista, Fecha: new Date().toISOString() });
    return BIEN();
  };
  await almacen.encolarBitacora(anotado);
  await almacen.encolarBitacora(anotado);
  for (const quedan of [1, 0]) {
    await envio.sincronizarTodo();
    expect(await almacen.obtenerColaBitacora()).toHaveLength(quedan);
    hayLinea = true;
  }
  expect(lista).toHaveLength(2);
});

test('a note is sent though the same words stand there about somebody whose id is this student’s number', async () => {
  const [anotado, enLista] = ANOTADOS.encolarBitacora;
  // The row agrees in words and has 7 as its `Id_Alumnado`, but its `Nro_de_Control` is 12. The
  // capture's `id_alumnado` holds a control number, so this row is about somebody else.
  const ajena = { ...enLista, Id_Alumnado: 7, Nro_de_Control: '12', Fecha: new Date().toISOString() };
  const anotar = vi.fn<() => Response>(BIEN).mockImplementationOnce(() => {
    throw new TypeError('Failed to fetch');
  });
  servidor = ({ pedida }) => (pedida.startsWith('GET') ? Response.json({ success: true, data: [ajena] }) : anotar());
  await almacen.encolarBitacora({ ...anotado, id_alumnado: '7' });
  await envio.sincronizarTodo();
  await envio.sincronizarTodo();
  // The first attempt threw, so a returned response proves that the note was posted a second time.
  expect(anotar).toHaveReturnedWith(expect.any(Response));
});

test('what is captured during a run that was asked for again goes next', async () => {
  await marcar('PRESENTE', '1');
  servidor = async () => {
    // Replaced first, so that the next request is answered plainly. The run asked for from inside
    // the answer must resolve without waiting for the current one, which is itself waiting for
    // this answer. The newer mark then goes in a second round, with `pending` in between.
    servidor = BIEN;
    await marcar('RETARDO', '1');
    await envio.sincronizarTodo();
    return BIEN();
  };
  await envio.sincronizarTodo();
  expect(marcas()).toEqual(['1 PRESENTE', '1 RETARDO']);
  expect(estados.map(({ state }) => state)).toEqual(['syncing', 'pending', 'syncing', 'synced']);
});

test('the phone’s own word on the network starts a run, or says that there is none', async () => {
  let avisar = (_: { connected: boolean }) => {};
  enElTelefono();
  const Network = {
    addListener: (_: string, alCambiar: typeof avisar) => {
      avisar = alCambiar;
      return { remove: async () => {} };
    },
  };
  // The plugin has to be in place before the manager is built, because that is when it subscribes
  // and `avisar` becomes its listener.
  Object.assign(globalThis.TesmorTelefono?.Plugins ?? {}, { Network });
  envio = new SyncManager(almacen, async () => {});
  envio.onStatusChange((estado) => estados.push(estado));
  await marcar('PRESENTE', '1');
  avisar({ connected: false });
  avisar({ connected: true });
  await vi.waitFor(() => expect(estados.at(-1)).toEqual({ state: 'synced', count: 1 }));
  // The loss of network is reported at once with `null`, not with a number of captures.
  expect(estados[0]).toEqual({ state: 'offline', pendientes: null });
});

test('an answer that stalls holds nothing back for longer than its time', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  await almacen.ready();
  const captura = almacen.encolarBitacora({ descripcion: 'Nota' });
  await captura;
  vi.stubGlobal('fetch', async (_: string, { signal }: RequestInit) => {
    // The response begins, but its body never ends unless the request's signal is aborted. So the
    // time limit has to cover reading the body, not only waiting for the headers.
    const cuerpo = new ReadableStream({
      start: (salida) => signal?.addEventListener('abort', () => salida.error(signal.reason)),
    });
    return new Response(cuerpo);
  });
  const corrida = envio.sincronizarTodo();
  await vi.waitFor(() => {
    // Advanced at each check, because the sender may set its timer only after the first one.
    vi.advanceTimersByTime(12_000);
    expect(envio.isSyncing).toBe(false);
  });
  await corrida;
  expect(estados.at(-1)).toEqual({ state: 'pending', pendientes: 1 });
});
