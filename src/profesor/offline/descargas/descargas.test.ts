import { IDBFactory } from 'fake-indexeddb';
import Swal from 'sweetalert2';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, notificaciones } from '../../../runtime/pagina-de-prueba';
import { leerClasesDeHoy } from '../../comun/clases-hoy';
import { CATALOGOS_DE_CALIFICACIONES, claveDeCalificaciones } from '../../comun/claves-de-copias';
import { OfflineDB } from '../almacen/offline-db';
import { descargarCacheModoOffline } from './descarga-manual';
import { autoDescargarPaqueteSemanal } from './paquete-semanal';
import type { Avance } from './progreso';

const PAQUETE = '/api/profesor-asistencia/offline-sync-package';
const CLASES = '/api/profesor-dashboard/clases-hoy';
const CLASES_DEL_PASE = '/api/profesor-asistencia/clases-del-dia';

let almacen: OfflineDB;
let pedidas: string[];
/** The server's answers by address; 404 for the others. */
let respuestas: Record<string, unknown>;

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  abrirPagina('https://secundaria7.tesmor.example/profesor/dashboard.html');
  pedidas = [];
  respuestas = {};
  vi.stubGlobal('fetch', async (direccion: string) => {
    pedidas.push(direccion);
    if (!(direccion in respuestas)) return new Response('', { status: 404 });
    return Response.json({ success: true, ...(respuestas[direccion] as object) });
  });
  almacen = new OfflineDB();
});
afterEach(() => Swal.close());

const paquete = (opciones?: object) => autoDescargarPaqueteSemanal(almacen, async () => {}, opciones);
const ventana = () => document.querySelector('.swal2-popup')?.textContent ?? '';

test('the weekly package comes once in ten minutes, or when somebody asks for it', async () => {
  const data = { clases_hoy: [{ idHorarioClase: 7 }], total_clases_semana: 20, total_alumnos: 180 };
  respuestas[PAQUETE] = { data };
  const anunciado = vi.fn();
  window.addEventListener('tesmor:offline-package-updated', (evento) => anunciado((evento as CustomEvent).detail), {
    once: true,
  });
  expect(await paquete()).toEqual({ success: true, data });
  expect(anunciado).toHaveBeenCalledWith(data);
  expect(notificaciones()).toEqual([]);
  expect(leerClasesDeHoy()).toEqual(data.clases_hoy);
  vi.useFakeTimers({ now: Date.now() + 24 * 3600_000, toFake: ['Date'] });
  expect(leerClasesDeHoy()).toBe(null);
  vi.useRealTimers();

  expect(await paquete()).toEqual({ success: true, reason: 'cached' });
  expect(pedidas).toHaveLength(1);
  await paquete({ forzar: true, silencioso: false });
  expect(notificaciones().at(-1)).toContain('Se descargaron 20 clases y 180 alumnos para uso offline.');
});

test('a package that the device could not store is no success, and is asked for again', async () => {
  respuestas[PAQUETE] = { data: { clases_hoy: [{ id: 1 }] } };
  vi.spyOn(almacen, 'guardarPaqueteOffline').mockResolvedValue(false);
  expect(await paquete({ silencioso: false })).toMatchObject({ success: false, error: expect.any(String) });
  expect(notificaciones()).toEqual([]);
  await paquete();
  expect(pedidas).toHaveLength(2);
});

test.each([
  [{}, { success: false, status: 404 }],
  [{ [PAQUETE]: { success: false, data: {} } }, { success: false, reason: 'invalid_response' }],
])('an answer without a package says why: %o', async (dadas, resultado) => {
  respuestas = dadas;
  expect(await paquete()).toEqual(resultado);
});

test('a class whose grades are refused keeps neither the others nor the catalogues from the device', async () => {
  const clase = (Id_Grupo: number) => ({ Id_Materia: 3, Id_Grado: 1, Id_Grupo });
  const raiz = '/api/calificaciones';
  respuestas = {
    [PAQUETE]: { data: {} },
    [`${raiz}/periodos`]: { data: [{ Id_Periodo: 9, Estado: 'ACTIVO' }] },
    [`${raiz}/tipos-actividad`]: { data: [] },
    '/api/profesor-dashboard/mis-asignaciones': { data: { materias: [], asignaciones: [clase(1), clase(2)] } },
    [`${raiz}/grupo?idGrado=1&idGrupo=2&idPeriodo=9&idMateria=3`]: { data: [{ Id_Alumnado: 5 }] },
    [`${raiz}/actividades?idPeriodo=9&idMateria=3&idGrado=1&idGrupo=2`]: { data: [] },
    [`${raiz}/criterios?idMateria=3`]: { data: [] },
  };
  await paquete({ silencioso: false });
  expect(notificaciones().at(-1)).toContain('Faltan: calificaciones');
  expect(await almacen.obtenerGradebookGrupo(CATALOGOS_DE_CALIFICACIONES)).toMatchObject({
    asignaciones: [{ Id_Grupo: '1' }, { Id_Grupo: '2' }],
  });
  const segunda = { idPeriodo: '9', idMateria: '3', idGrado: '1', idGrupo: '2' };
  expect(await almacen.obtenerGradebookGrupo(claveDeCalificaciones(segunda))).toMatchObject({
    gradebookData: [{ Id_Alumnado: '5' }],
  });
});

test('today’s classes are fetched one by one, and what is missing is named', async () => {
  respuestas = {
    [CLASES]: { data: [] },
    [CLASES_DEL_PASE]: {
      data: ['Física', 'Química', 'Arte'].map((Nombre_Materia, lugar) => ({
        Id_Horario_Clase: lugar + 1,
        Nombre_Materia,
      })),
    },
    '/api/profesor-asistencia/smart-delta/1': { data: { alumnos: [{ id_alumnado: 5, porcentaje_asistencia: 0 }] } },
    '/api/profesor-asistencia/lista/2': { alumnos: [{ Id_Alumnado: 6, estado_actual: 'AUSENTE' }, { Id_Alumnado: 7 }] },
  };
  const avances: Avance[] = [];
  const descarga = descargarCacheModoOffline(almacen, (avance) => avances.push(avance));
  await vi.waitFor(() => expect(ventana()).toContain('Caché offline lista'));
  expect(ventana()).toContain('3 clase(s) programada(s):');
  expect(ventana()).toContain('Sin lista de alumnos: Arte.');
  expect(ventana()).not.toContain('Ya puedes ingresar al aula');
  Swal.clickConfirm();
  expect(await descarga).toMatchObject({ success: true, clasesDescargadas: 3, alumnosDescargados: 3 });
  expect(avances.map(({ percent }) => percent)).toEqual([10, 25, 40, 60, 75, 90, 100]);
  expect(await almacen.obtenerAlumnosClase(1)).toMatchObject([{ porcentaje_asistencia: 0 }]);
  expect(await almacen.obtenerAlumnosClase(2)).toMatchObject([
    { Estado_Asistencia: 'AUSENTE', porcentaje_asistencia: 100, Matricula: '6' },
    { Estado_Asistencia: null, nivel_riesgo_ews: 'BAJO' },
  ]);
});

test('a download that learns of no class at all says that it failed', async () => {
  expect(await descargarCacheModoOffline(almacen)).toMatchObject({ success: false });
  await vi.waitFor(() => expect(ventana()).toContain('Error al descargar caché'));
});
