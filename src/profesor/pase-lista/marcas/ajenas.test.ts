import { IDBFactory } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SALIDA_HABITUAL } from '../../comun/salida-habitual';
import { guardarSalidaTemporal } from '../../comun/salidas-temporales';
import { cargarAlumnos } from '../clase/lista';
import { abrirClaseDePrueba, alumno, escuelaCon, ponerMotor } from '../clase-de-prueba';
import { cambiar, estadoDe, state } from '../estado';
import { acomodarAlumnos } from '../filas/lista';
import { estaFuera } from '../filas/orden';
import { restaurarSalidasTemporales } from '../salida-temporal/salida-temporal';
import { abrirSesion } from '../sesion';
import { seguirMarcasAjenas } from './ajenas';
import { marcarAlumno } from './marcar';

const eventos = new EventTarget();

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }); // the device's store needs the others
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('EventSource', function abrir() {
    return Object.assign(eventos, { close() {} });
  });
});

afterEach(async () => {
  await vi.advanceTimersByTimeAsync(60_000); // the page asks for the list again only after a while
  Object.assign(window, { TesmorOffline: undefined });
});

const llegaMarca = (idAlumnado: string, estadoFinal: string, fecha?: string) =>
  eventos.dispatchEvent(
    new MessageEvent('asistencia_actualizada', { data: JSON.stringify({ idAlumnado, estadoFinal, fecha }) }),
  );

test("a check-in shows at once; an older mark of the teacher's own doesn't replace the one that waits", async () => {
  const { fecha } = abrirClaseDePrueba([alumno(1, { estado_actual: 'RETARDO' }), alumno(2)]);
  const asistencias = [{ id_alumnado: '1', estado: 'RETARDO' }];
  await ponerMotor().DB.encolarAsistencia({ id_horario_clase: 7, fecha, asistencias });
  seguirMarcasAjenas();
  for (const idAlumnado of ['1', '2']) llegaMarca(idAlumnado, 'PRESENTE');
  await vi.waitFor(() => expect(state.alumnos.map(estadoDe)).toEqual(['RETARDO', 'PRESENTE']));
});

test("a correction of last week's list leaves today's as it is; one of today's shows also when the class is concluded", async () => {
  const { fecha } = abrirClaseDePrueba([alumno(1), alumno(2)]);
  cambiar().claseActiva = false;
  seguirMarcasAjenas();
  llegaMarca('1', 'PRESENTE', '2026-01-06');
  llegaMarca('2', 'PRESENTE', `${fecha}T00:00:00.000Z`);
  await vi.waitFor(() => expect(state.alumnos.map(estadoDe)).toEqual([null, 'PRESENTE']));
});

test.each([
  ['excuses an absence', 'AUSENTE', 'JUSTIFICADO'],
  ['deletes that approval', 'JUSTIFICADO', 'AUSENTE'],
])('the open roll follows when the office %s', async (_, antes, despues) => {
  vi.stubGlobal('fetch', async () => {
    const alumnos = [alumno(1, { estado_actual: despues })];
    return Response.json({ success: true, data: { alumnos, estado_activacion: { clase_activa: true } } });
  });
  abrirClaseDePrueba([alumno(1, { estado_actual: antes })]);
  seguirMarcasAjenas();
  eventos.dispatchEvent(new MessageEvent('asistencia_updated', { data: JSON.stringify({ idAlumnado: 1 }) }));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(state.alumnos.map(estadoDe)).toEqual([despues]);
});

test('whom another device has brought back to the room is back here too, by the mark or by the list', async () => {
  const fuera = { estado_actual: 'EN_PAUSA', minutos_en_banio: 5 };
  const sesion = abrirClaseDePrueba([alumno(1, fuera), alumno(2, fuera), alumno(3, fuera)]);
  const yaVolvio = { estado_actual: 'PRESENTE' };
  vi.stubGlobal('fetch', async () => {
    const alumnos = [alumno(1, yaVolvio), alumno(2, yaVolvio), alumno(3, fuera)];
    return Response.json({ success: true, data: { alumnos, estado_activacion: { clase_activa: true } } });
  });
  restaurarSalidasTemporales();
  seguirMarcasAjenas();
  const quienesEstanFuera = () => state.alumnos.filter(estaFuera).map(({ id }) => id);
  llegaMarca('1', 'PRESENTE');
  await vi.waitFor(() => expect(quienesEstanFuera()).toEqual(['2', '3']));
  await cargarAlumnos();
  expect(quienesEstanFuera()).toEqual(['3']);

  guardarSalidaTemporal(sesion.idClase, 1, {
    ...SALIDA_HABITUAL,
    inicioEpoch: Date.now(),
    estadoPrevio: 'PRESENTE',
    avisado: true,
  });
  abrirSesion(sesion.clase); // the phone had given the pass, and opens the class again
  await cargarAlumnos();
  expect(quienesEstanFuera()).toEqual(['3']);
});

test.each([
  ['before the list', [], {}],
  ["while the teacher's own mark is being saved", [alumno(1)], { 1: 'AUSENTE' as const }],
])('a check-in that comes %s has the list asked for again', async (_, alumnos, sinGuardar) => {
  vi.stubGlobal('fetch', escuelaCon([alumno(1, { estado_actual: 'PRESENTE' })]));
  abrirClaseDePrueba(alumnos);
  cambiar().claseActiva = alumnos.length > 0;
  cambiar().asistenciaModificada = sinGuardar;
  seguirMarcasAjenas();
  llegaMarca('1', 'PRESENTE');
  await vi.advanceTimersByTimeAsync(0);
  cambiar().asistenciaModificada = {};
  await vi.advanceTimersByTimeAsync(10_000);
  expect(state.alumnos.map(estadoDe)).toEqual(['PRESENTE']);
});

test('absences that another device has marked bring one new list, those marked here none', async () => {
  const suyas = [alumno(1, { estado_actual: 'AUSENTE' }), alumno(2), alumno(3)];
  const faltan = suyas.map((uno) => ({ ...uno, estado_actual: 'AUSENTE' }));
  const pedidas: string[] = [];
  vi.stubGlobal('fetch', async (direccion: string) => {
    pedidas.push(direccion);
    return Response.json({ success: true, data: { alumnos: faltan, estado_activacion: { clase_activa: true } } });
  });
  abrirClaseDePrueba(suyas);
  seguirMarcasAjenas();
  const listas = () => pedidas.filter((direccion) => direccion.includes('smart-delta')).length;
  llegaMarca('1', 'FALTA');
  await vi.advanceTimersByTimeAsync(2000);
  expect(listas()).toBe(0);
  for (const id of ['2', '3']) llegaMarca(id, 'FALTA');
  await vi.advanceTimersByTimeAsync(2000);
  expect([listas(), ...state.alumnos.map(estadoDe)]).toEqual([1, 'AUSENTE', 'AUSENTE', 'AUSENTE']);
});

test.each([
  ['a mark', () => void llegaMarca('1', 'PRESENTE')],
  ['the next list', () => void cargarAlumnos()],
])(
  'whom %s brings as present is not missed in the room, nor is he when he is marked absent later',
  async (_, llega) => {
    vi.stubGlobal('fetch', escuelaCon([alumno(1, { estado_actual: 'PRESENTE' })]));
    abrirClaseDePrueba([alumno(1, { estado_actual: 'AUSENTE' })]);
    cambiar().noEnAula = { 1: true };
    acomodarAlumnos();
    seguirMarcasAjenas();
    const seLeBusca = () => document.querySelector('.badge-no-en-aula') !== null;
    await null;
    expect(seLeBusca()).toBe(true);
    llega();
    await vi.waitFor(() => expect(state.alumnos.map(estadoDe)).toEqual(['PRESENTE']));
    expect(seLeBusca()).toBe(false);
    marcarAlumno(1, 'AUSENTE');
    await null;
    expect(seLeBusca()).toBe(false);
  },
);
