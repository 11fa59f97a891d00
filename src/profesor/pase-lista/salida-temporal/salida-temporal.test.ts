import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { esperar } from '../../../runtime/esperar';
import { claveDeSalidaTemporal } from '../../../runtime/sesion/claves';
import { abrirClaseDePrueba, alumno, ponerMotor } from '../clase-de-prueba';
import { buscarAlumno, cambiar, estadoDe, hayMarcasSinGuardar, state } from '../estado';
import { acomodarAlumnos } from '../filas/lista';
import { estaFuera } from '../filas/orden';
import { guardarAsistencia } from '../marcas/guardado';
import { ponerMarca } from '../marcas/marcar';
import { atenderEnlaceDeSalida } from './pulsaciones';
import { confirmarSalidaTemporal, marcarReingresoTemporal, restaurarSalidasTemporales } from './salida-temporal';

/** What the server was asked, as its last word and the marks or movement in it. */
let peticiones: unknown[][];
let llegaElMovimiento: boolean;

const AHORA = new Date('2026-10-13T10:30:00').getTime();
const MINUTO = 60_000;
const CLAVE_DE = (id: number) => claveDeSalidaTemporal(7, id);

beforeEach(() => {
  vi.useFakeTimers({ now: AHORA });
  peticiones = [];
  llegaElMovimiento = true;
  vi.stubGlobal('fetch', async (direccion: string, { body }: RequestInit) => {
    const { asistencias, tipo_movimiento, estado_restaurar } = JSON.parse(String(body));
    const marcas = asistencias?.map(({ estado }: { estado: string }) => estado);
    peticiones.push([direccion.split('/').pop(), ...(marcas ?? [tipo_movimiento, estado_restaurar])]);
    if (!marcas && !llegaElMovimiento) throw new TypeError('Failed to fetch');
    return Response.json({ success: true });
  });
});
afterEach(() => {
  localStorage.clear();
});

const elAlumno = () => buscarAlumno(1) ?? expect.fail();

test.each([
  ['without a mark', {}, 'PRESENTE'],
  ['who came late', { estado_actual: 'RETARDO' }, 'RETARDO'],
])('a student %s goes out and returns as he was', async (_, suyo, estado) => {
  abrirClaseDePrueba([alumno(1, suyo)]);
  await confirmarSalidaTemporal(1);
  expect([estadoDe(elAlumno()), estaFuera(elAlumno())]).toEqual(['EN_PAUSA', true]);
  await marcarReingresoTemporal(1);
  expect([estadoDe(elAlumno()), estaFuera(elAlumno())]).toEqual([estado, false]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(peticiones).toEqual([
    ['movimiento-alumno', 'SALIDA_TEMPORAL', estado],
    ['movimiento-alumno', 'REINGRESO', estado],
  ]);
  expect(localStorage.getItem(CLAVE_DE(1))).toBeNull();
});

test.each([
  ['the class is still open', () => {}],
  ['the class has ended', () => void Object.assign(cambiar(), { claseActiva: false })],
  ['another class has been opened', () => void abrirClaseDePrueba([alumno(1)], { Id_Horario_Clase: 8 })],
])('a return that the server does not hear of is saved as a mark: %s', async (_, mientrasTanto) => {
  abrirClaseDePrueba([alumno(1, { estado_actual: 'RETARDO' })]);
  await confirmarSalidaTemporal(1);
  llegaElMovimiento = false;
  const regreso = marcarReingresoTemporal(1);
  mientrasTanto();
  await regreso;
  await vi.advanceTimersByTimeAsync(2000);
  expect(peticiones.at(-1)).toEqual(['registrar-masivo', 'RETARDO']);
  expect(hayMarcasSinGuardar()).toBe(false);
});

test('the list says that a student is out once the device has stored it: the phone may die at any moment', async () => {
  abrirClaseDePrueba([alumno(1)]);
  acomodarAlumnos();
  await null;
  const { DB } = ponerMotor();
  vi.spyOn(DB, 'hayAnterioresEnCola').mockResolvedValue(false);
  vi.spyOn(DB, 'encolarAsistencia').mockImplementation(() => esperar(300) as Promise<never>);
  const seVeFuera = () => document.querySelector('.btn-banio')?.getAttribute('aria-pressed');
  void confirmarSalidaTemporal(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(seVeFuera()).toBe('false');
  await vi.advanceTimersByTimeAsync(200);
  Object.assign(window, { TesmorOffline: undefined });
  expect(seVeFuera()).toBe('true');
});

test('a return is not overwritten by older marks that still wait on the device', async () => {
  abrirClaseDePrueba([alumno(1, { estado_actual: 'RETARDO' })]);
  const DB = { hayAnterioresEnCola: async () => true, encolarAsistencia: vi.fn(async () => ({})) };
  const motor = { DB: { ...DB, guardarAlumnosClase: async () => {} }, Env: { isOnline: () => true } };
  const Sync = { playAudioBeep() {}, hapticFeedback() {} };
  Object.assign(window, { TesmorOffline: { ...motor, Sync, sincronizar() {}, actualizarBadgesTabbar() {} } });
  await confirmarSalidaTemporal(1);
  await marcarReingresoTemporal(1);
  await vi.advanceTimersByTimeAsync(2000);
  Object.assign(window, { TesmorOffline: undefined });
  const asistencias = [expect.objectContaining({ estado: 'RETARDO' })];
  expect(DB.encolarAsistencia).toHaveBeenLastCalledWith(expect.objectContaining({ asistencias }));
});

test.each([
  [
    'is back before the server has heard of the way out',
    async () => {
      void confirmarSalidaTemporal(1);
      await vi.advanceTimersByTimeAsync(200);
      void marcarReingresoTemporal(1);
    },
    'RETARDO',
  ],
  [
    'goes out before his mark has arrived',
    async () => {
      ponerMarca('1', 'PRESENTE');
      void guardarAsistencia();
      await vi.advanceTimersByTimeAsync(200);
      void confirmarSalidaTemporal(1);
    },
    'EN_PAUSA',
  ],
])('on a slow line the last that the teacher did stays: who %s', async (_, hacer, estado) => {
  abrirClaseDePrueba([alumno(1, { estado_actual: 'RETARDO' })]);
  const cola: unknown[] = [];
  const DB = {
    tomarTurno: Date.now,
    hayAnterioresEnCola: async () => cola.length > 0,
    encolarAsistencia: async () => ({ id: cola.push('') }),
    eliminarDeColaAsistencia: async () => void cola.pop(),
    guardarAlumnosClase: async () => {},
    guardarClases: async () => {},
  };
  const motor = { DB, Env: { isOnline: () => true }, Sync: { playAudioBeep() {}, hapticFeedback() {} } };
  Object.assign(window, { TesmorOffline: { ...motor, sincronizar() {}, actualizarBadgesTabbar() {} } });
  const contestar = fetch;
  vi.stubGlobal('fetch', async (...peticion: Parameters<typeof fetch>) => {
    await new Promise((listo) => setTimeout(listo, 800));
    return contestar(...peticion);
  });
  await hacer();
  await vi.advanceTimersByTimeAsync(10_000);
  Object.assign(window, { TesmorOffline: undefined });
  expect([estadoDe(elAlumno()), estaFuera(elAlumno())]).toEqual([estado, estado === 'EN_PAUSA']);
});

test('a return that waits for the way out to arrive says when it was made', async () => {
  abrirClaseDePrueba([alumno(1)]);
  const horas: unknown[][] = [];
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    const { timestamp_captura, timestamp_envio } = JSON.parse(String(body));
    horas.push([timestamp_captura - AHORA, timestamp_envio - AHORA]);
    await new Promise((listo) => setTimeout(listo, 800));
    return Response.json({ success: true });
  });
  void confirmarSalidaTemporal(1);
  await vi.advanceTimersByTimeAsync(200);
  void marcarReingresoTemporal(1);
  await vi.advanceTimersByTimeAsync(2000);
  expect(horas).toEqual([
    [0, 0],
    [200, 800],
  ]);
});

const DE_CASA = { idAlu: '1', idHorario: '7', nombre: 'Alumno 1', estadoPrevio: 'PRESENTE' };

test.each([
  [
    'the roll call',
    { inicioEpoch: AHORA - 2 * MINUTO, duracionSegundos: 600, motivo: 'Enfermería', estadoPrevio: 'RETARDO' },
    {},
    [2, 600, 'Enfermería', 'RETARDO'],
  ],
  [
    "the teacher's home, which does not know his mark",
    { ...DE_CASA, inicioEpoch: AHORA },
    { estado_actual: 'RETARDO' },
    [0, 480, 'Sanitario', 'RETARDO'],
  ],
  [
    'another device',
    null,
    { estado_actual: 'EN_PAUSA', minutos_en_banio: 5, estado_previo_banio: 'RETARDO' },
    [5, 480, 'Sanitario', 'RETARDO'],
  ],
])('a pass given by %s goes on', (_, guardado, suyo, esperado) => {
  abrirClaseDePrueba([alumno(1, suyo), alumno(2)]);
  if (guardado) localStorage.setItem(CLAVE_DE(1), JSON.stringify(guardado));
  restaurarSalidasTemporales();
  const { inicioEpoch = 0, duracionSegundos, motivo, estadoPrevio } = state.temporizadoresBanio[1] ?? {};
  expect([(AHORA - inicioEpoch) / MINUTO, duracionSegundos, motivo, estadoPrevio]).toEqual(esperado);
  expect(estadoDe(elAlumno())).toBe('EN_PAUSA');
  expect(Object.keys(state.temporizadoresBanio)).toEqual(['1']);
});

test('who is missed while he is out, and comes back, is in the room', async () => {
  abrirClaseDePrueba([alumno(1)]);
  await confirmarSalidaTemporal(1);
  ponerMarca('1', 'AUSENTE');
  cambiar().noEnAula = { 1: true };
  await marcarReingresoTemporal(1);
  expect([estadoDe(elAlumno()), state.noEnAula]).toEqual(['PRESENTE', {}]);
});

test.each([
  ["the teacher's home has sent out", DE_CASA, 'RETARDO'],
  ['a phone had sent out that died at once', { motivo: 'Sanitario', estadoPrevio: 'RETARDO' }, 'EN_PAUSA'],
])('the school hears once of whom %s', async (_, guardado, estado_actual) => {
  abrirClaseDePrueba([alumno(1, { estado_actual })]);
  const salida = { inicioEpoch: AHORA, duracionSegundos: 600 };
  localStorage.setItem(CLAVE_DE(1), JSON.stringify({ ...guardado, ...salida }));
  restaurarSalidasTemporales(); // as the device remembers the list; it comes from the school at once
  for (let vez = 0; vez < 2; vez++) {
    restaurarSalidasTemporales();
    await vi.advanceTimersByTimeAsync(3000);
  }
  expect(peticiones).toEqual([['movimiento-alumno', 'SALIDA_TEMPORAL', 'RETARDO']]);
  expect(state.temporizadoresBanio[1]).toMatchObject(salida);
});

test.each([
  ['takes marks', true, 'EN_PAUSA', ['SALIDA_TEMPORAL']],
  ['does not', false, 'PRESENTE', []],
])(
  'a class that %s: who is sent out of it from an address or from the home',
  async (_, claseActiva, estado, avisos) => {
    for (const deCasa of [false, true]) {
      abrirClaseDePrueba([alumno(1, { estado_actual: 'PRESENTE' })]);
      history.replaceState(null, '', '?marcarBanio=1');
      Object.assign(cambiar(), { claseActiva });
      if (deCasa) localStorage.setItem(CLAVE_DE(1), JSON.stringify({ ...DE_CASA, inicioEpoch: AHORA }));
      peticiones = [];
      restaurarSalidasTemporales();
      atenderEnlaceDeSalida();
      await vi.advanceTimersByTimeAsync(3000);
      expect([estadoDe(elAlumno()), peticiones.map(([, tipo]) => tipo)]).toEqual([estado, avisos]);
      expect(localStorage.getItem(CLAVE_DE(1)) !== null).toBe(claseActiva);
      localStorage.clear();
    }
  },
);

test('a mark that a student got while he was out stays when the list comes again', () => {
  abrirClaseDePrueba([alumno(1, { estado_actual: 'AUSENTE' })]);
  localStorage.setItem(CLAVE_DE(1), JSON.stringify({ inicioEpoch: AHORA, estadoPrevio: 'PRESENTE' }));
  restaurarSalidasTemporales();
  expect([estaFuera(elAlumno()), estadoDe(elAlumno())]).toEqual([true, 'AUSENTE']);
});

test('who is marked while he is out is still out when the class is opened again', async () => {
  abrirClaseDePrueba([alumno(1)]);
  await confirmarSalidaTemporal(1);
  ponerMarca('1', 'PRESENTE');
  await guardarAsistencia();
  const guardada = localStorage.getItem(CLAVE_DE(1)) ?? expect.fail();
  abrirClaseDePrueba([alumno(1, { estado_actual: 'PRESENTE' })]);
  localStorage.setItem(CLAVE_DE(1), guardada);
  restaurarSalidasTemporales();
  expect(estaFuera(elAlumno())).toBe(true);
});

test('who did not come back last week is in the room today', () => {
  abrirClaseDePrueba([alumno(1)]);
  localStorage.setItem(CLAVE_DE(1), JSON.stringify({ ...DE_CASA, inicioEpoch: AHORA - 7 * 24 * 60 * MINUTO }));
  restaurarSalidasTemporales();
  expect([estaFuera(elAlumno()), estadoDe(elAlumno())]).toEqual([false, null]);
  expect(localStorage.getItem(CLAVE_DE(1))).toBeNull();
});
