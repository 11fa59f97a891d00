import { IDBFactory } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { estaAbierto, porId } from '../../../runtime/elementos';
import { notificaciones } from '../../../runtime/pagina-de-prueba';
import { copiarAlumno, leerAlumnos } from '../../comun/datos/alumnos';
import { leerClase } from '../../comun/datos/clases';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { conectarControles } from '../controles';
import { ponerClases } from '../dia/tarjetas';
import { cambiar, estadoDe, hayMarcasSinGuardar, state } from '../estado';
import { guardarAsistencia } from '../marcas/guardado';
import { marcarAlumno } from '../marcas/marcar';
import { abrirSesion, cambiarActivacion, type Sesion } from '../sesion';
import { cargarAlumnos } from './lista';

const lista = (...alumnos: object[]) =>
  Response.json({ success: true, data: { alumnos, estado_activacion: { clase_activa: true } } });

/** Answers to the requests for a class's students, each when its time has come. */
let responder: Record<string, (respuesta: Response) => void>;
let sesion: Sesion;

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  responder = {};
  vi.stubGlobal('fetch', (direccion: string, { method }: RequestInit) =>
    method === 'POST'
      ? Promise.resolve(Response.json({ success: true }))
      : new Promise<Response>((listo) => {
          responder[/smart-delta\/(\w+)/.exec(direccion)?.[1] ?? direccion] = listo;
        }),
  );
  sesion = abrirClaseDePrueba([alumno(1)]);
});
afterEach(() => void Object.assign(window, { TesmorOffline: undefined }));

const pedida = (clase: string) => vi.waitFor(() => expect(responder).toHaveProperty(clase));
const marcas = () => state.alumnos.map((uno) => `${uno.id} ${estadoDe(uno)}`);

test('a late list never shows in another class', async () => {
  const primera = cargarAlumnos();
  await pedida('7');
  abrirSesion(leerClase({ Id_Horario_Clase: 8 }));
  const segunda = cargarAlumnos();
  await pedida('8');
  responder[8]?.(lista(alumno(5)));
  await segunda;
  responder[7]?.(lista(alumno(1)));
  await primera;
  expect(marcas()).toEqual(['5 null']);
});

test('of two lists on their way the newer one counts, whichever comes last', async () => {
  const antes = cargarAlumnos();
  await pedida('7');
  const { 7: responderAntes } = responder;
  responder = {};
  const despues = cargarAlumnos();
  await pedida('7');
  responder[7]?.(lista(alumno(1, { estado_actual: 'PRESENTE' })));
  await despues;
  responderAntes?.(Response.json({ success: true, data: { alumnos: [alumno(1)] } }));
  await antes;
  expect([marcas(), state.claseActiva]).toEqual([['1 PRESENTE'], true]);
});

test.each([
  ['opened', true],
  ['closed', false],
])('a list asked for before the class was %s leaves it so', async (_, clase_activa) => {
  const carga = cargarAlumnos();
  await pedida('7');
  cambiarActivacion(sesion, { clase_activa, clase_cerrada: !clase_activa });
  const estado_activacion = { clase_activa: !clase_activa };
  responder[7]?.(Response.json({ success: true, data: { alumnos: [alumno(1), alumno(2)], estado_activacion } }));
  await carga;
  expect([marcas(), state.claseActiva]).toEqual([['1 null', '2 null'], clase_activa]);
});

test.each([
  ['has asked for the list', false, '1 2 3'],
  ['is correcting marks, and a list comes by itself', true, '2 1 3'],
])('the teacher %s: places as in the list or as they are', async (_, sigueComoEsta, orden) => {
  const presente = (id: number) => alumno(id, { estado_actual: 'PRESENTE' });
  cambiar().alumnos = leerAlumnos([presente(2), presente(1), alumno(3)]);
  const carga = cargarAlumnos({ sigueComoEsta });
  await pedida('7');
  responder[7]?.(lista(presente(1), presente(2), alumno(3)));
  await carga;
  expect(state.alumnos.map(({ id }) => id).join(' ')).toBe(orden);
});

test('who marks everybody before the list is there hears that it is on its way', async () => {
  abrirClaseDePrueba([]);
  cambiar().claseActiva = false;
  conectarControles();
  const marcarATodos = () => {
    const menu = porId('select-marcado-rapido', HTMLSelectElement);
    menu.value = 'PRESENTE';
    menu.dispatchEvent(new Event('change'));
  };
  const carga = cargarAlumnos();
  await pedida('7');
  marcarATodos();
  expect(notificaciones().at(-1)).toContain('Los alumnos se están cargando');
  responder[7]?.(lista(alumno(1)));
  await carga;
  marcarATodos();
  await vi.waitFor(() => expect(marcas()).toEqual(['1 PRESENTE']));
});

test('a list that does not come again is said to be old, and is asked for until it comes', async () => {
  const esVieja = () => estaAbierto('banner-lista-vieja');
  const contestar = fetch;
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  expect([await cargarAlumnos(), esVieja()]).toEqual([false, true]);
  vi.stubGlobal('fetch', contestar);
  vi.advanceTimersByTime(10_000);
  vi.useRealTimers();
  await pedida('7');
  responder[7]?.(lista(alumno(1, { estado_actual: 'AUSENTE' })));
  await vi.waitFor(() => expect([marcas(), esVieja()]).toEqual([['1 AUSENTE'], false]));
});

test.each([
  ['of last week says its day', '', ['Lista del 6 oct', 1]],
  ['of last week says its day, also after marks were put on it', 'PRESENTE', ['Lista del 6 oct', 1]],
  ['of another school year is nobody’s list', '2026-10-12', ['Lista sin actualizar', 0]],
])('without a network a list %s', async (_, marcaOInicio, dice) => {
  vi.useFakeTimers({ now: new Date('2026-10-06T10:30:00'), toFake: ['Date'] });
  const { DB } = ponerMotor({ enLinea: false });
  await DB.guardarAlumnosClase('7', [alumno(1)]);
  vi.setSystemTime(new Date('2026-10-13T10:30:00'));
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  if (marcaOInicio === 'PRESENTE') {
    const copia = (await DB.obtenerAlumnosClase('7')) ?? [];
    await DB.guardarAlumnosClase('7', leerAlumnos(copia).map(copiarAlumno));
  }
  abrirClaseDePrueba([], { Inicio_Ciclo: marcaOInicio.startsWith('2026') ? marcaOInicio : '' });
  await cargarAlumnos();
  expect([porId('lista-vieja-de').textContent, state.alumnos.length]).toEqual(dice);
  expect(estaAbierto('banner-lista-vieja')).toBe(dice[1] === 1);
});

test('without a network a list of today opens where classes begin before their school year', async () => {
  const { DB } = ponerMotor({ enLinea: false });
  await DB.guardarAlumnosClase('7', [alumno(1)]);
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  abrirClaseDePrueba([], { Inicio_Ciclo: '9999-08-31' });
  await cargarAlumnos();
  expect(state.alumnos).toHaveLength(1);
});

test('a mark saved while the list was on its way stays', async () => {
  const carga = cargarAlumnos();
  await pedida('7');
  marcarAlumno(1, 'AUSENTE');
  await guardarAsistencia();
  responder[7]?.(lista(alumno(1), alumno(2, { estado_actual: 'PRESENTE' })));
  await carga;
  expect(marcas()).toEqual(['1 AUSENTE', '2 PRESENTE']);
});

test('what was marked until the list said that the class is closed is saved', async () => {
  const carga = cargarAlumnos();
  await pedida('7');
  marcarAlumno(1, 'AUSENTE');
  responder[7]?.(Response.json({ success: true, data: { alumnos: [alumno(1)] } }));
  await carga;
  expect([marcas(), state.claseActiva, hayMarcasSinGuardar()]).toEqual([['1 AUSENTE'], false, false]);
});

test('marks that wait on the device lie over what the server knows', async () => {
  const { DB } = ponerMotor();
  const asistencias = [{ id_alumnado: '1', estado: 'RETARDO' }];
  const hoy = abrirClaseDePrueba([]).fecha;
  await DB.encolarAsistencia({ id_horario_clase: 7, fecha: hoy, asistencias });
  await DB.encolarAsistencia({
    id_horario_clase: 7,
    fecha: '2026-01-05',
    asistencias: [{ id_alumnado: '2', estado: 'AUSENTE' }],
  });
  const carga = cargarAlumnos();
  await pedida('7');
  responder[7]?.(lista(alumno(1), alumno(2)));
  await carga;
  expect(marcas()).toEqual(['1 RETARDO', '2 null']);
});

test.each([
  ['today', 0, true],
  ['in a week', 7, false],
])('without a network the class of %s opens from the device, %i days on: %s', async (_, dias, seMarca) => {
  const { DB } = ponerMotor({ enLinea: false });
  const { clase } = abrirClaseDePrueba([]);
  await DB.guardarAlumnosClase(7, [alumno(9, { estado_actual: 'AUSENTE' }), alumno(10)]);
  cambiar().fechaSeleccionada = new Date(Date.now() + dias * 86_400_000);
  abrirSesion(clase);
  await cargarAlumnos();
  expect([marcas(), state.claseActiva]).toEqual([[seMarca ? '9 AUSENTE' : '9 null', '10 null'], seMarca]);
  expect(state.estadoActivacion?.motivo_bloqueo).toBe(seMarca ? undefined : 'FECHA_DISTINTA');
});

test.each([
  ['has their marks', { estado_actual: 'AUSENTE' }, [], ['9 AUSENTE', '10 null']],
  ['sends them later', {}, [{ id_alumnado: '10', estado: 'RETARDO' }], ['9 null', '10 RETARDO']],
  ['has only their names', {}, [], []],
])("without a network yesterday's roll never looks as if it had been lost: the device %s", async (...caso) => {
  const [, enCopia, asistencias, seVe] = caso;
  const { DB } = ponerMotor({ enLinea: false });
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  const { clase } = abrirClaseDePrueba([]);
  cambiar().fechaSeleccionada = new Date(Date.now() - 86_400_000);
  const { fecha } = abrirSesion(clase);
  await DB.guardarAlumnosClase(7, [alumno(9, enCopia), alumno(10)], fecha);
  if (asistencias.length) await DB.encolarAsistencia({ id_horario_clase: 7, fecha, asistencias });
  await cargarAlumnos();
  expect(marcas()).toEqual(seVe);
  if (seVe.length) expect(state.estadoActivacion?.clase_cerrada).toBe(true); // so it can be corrected
});

test('without a network a class that has been concluded is not open again', async () => {
  const { DB } = ponerMotor({ enLinea: false });
  abrirClaseDePrueba([], { estado_lista: 'COMPLETADA' });
  cambiar().claseActiva = false;
  await DB.guardarAlumnosClase(7, [alumno(9)]);
  await cargarAlumnos();
  expect([state.claseActiva, state.estadoActivacion?.clase_cerrada]).toEqual([false, true]);
});

const ABIERTA = { clase_activa: true };
const CERRADA = { clase_activa: false, clase_cerrada: true };

const SIN_ABRIR = { clase_activa: false, puede_activar: true };

test.each([
  [ABIERTA, 'is still to hear of it', SIN_ABRIR, ABIERTA],
  [ABIERTA, 'has opened it too', ABIERTA, ABIERTA],
  [ABIERTA, 'has closed it', CERRADA, CERRADA],
  [CERRADA, 'is still to hear of it', SIN_ABRIR, CERRADA],
  [null, 'is still to hear that it was opened before the page was loaded anew', SIN_ABRIR, ABIERTA],
  [ABIERTA, 'has heard all, and knows better', SIN_ABRIR, SIN_ABRIR],
])('a class that is %j on the device, when the server is back and %s', async (...caso) => {
  const [deAqui, sabe, estado_activacion, queda] = caso;
  const { DB } = ponerMotor();
  ponerClases([...state.clases]);
  if (!sabe.includes('knows better'))
    await DB.encolarAsistencia({ id_horario_clase: 7, fecha: sesion.fecha, asistencias: [] });
  Object.assign(cambiar(), { estadoActivacion: deAqui && { ...deAqui, es_offline: true } });
  const carga = cargarAlumnos({ sigueComoEsta: true });
  await pedida('7');
  responder[7]?.(Response.json({ success: true, data: { alumnos: [alumno(1)], estado_activacion } }));
  await carga;
  expect(state.estadoActivacion).toMatchObject(queda);
  expect(state.claseActiva).toBe(queda.clase_activa);
  expect(porId('clases-container').textContent.includes('Concluida')).toBe(queda === CERRADA); // on its card
});

test.each([
  ['and marked', true],
  ['and not marked yet', false],
])('on a line that hardly works a class opens from the device; %s, it stays open: %s', async (_, marcado) => {
  const { DB } = ponerMotor();
  abrirClaseDePrueba([]);
  cambiar().claseActiva = false;
  await DB.guardarAlumnosClase(7, [alumno(1)]);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const carga = cargarAlumnos();
  await pedida('7');
  vi.advanceTimersByTime(3000);
  vi.useRealTimers();
  await vi.waitFor(() => expect([marcas(), state.claseActiva]).toEqual([['1 null'], true]));
  if (marcado) marcarAlumno(1, 'AUSENTE');
  const estado_activacion = { clase_activa: false, puede_activar: true };
  responder[7]?.(Response.json({ success: true, data: { alumnos: [alumno(1)], estado_activacion } }));
  await carga;
  expect([marcas(), state.claseActiva]).toEqual([[marcado ? '1 AUSENTE' : '1 null'], marcado]);
});

test('a student is read under any of the names that servers and copies use', () => {
  const [uno, otro] = leerAlumnos([
    { Id_Alumnado: 7, Nombre_Completo: 'Ana', porcentaje_asistencia: null, faltas_restantes_sep80: 0 },
    { id_alumnado: ' 8 ', Estado_Asistencia: 'EN_PAUSA', Nro_de_Control: 'C8' },
  ]);
  expect(uno).toMatchObject({ id: '7', control: '7', faltasRestantes: 0, enCopia: { porcentaje_asistencia: null } });
  expect(otro).toMatchObject({ id: '8', control: 'C8', enSalidaTemporal: true, faltasRestantes: 10 });
});
