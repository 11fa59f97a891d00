// A teacher's phone on a bad line: pages end, answers come late or never, the device's store fails. In the end the
// school must have for each student the mark that the teacher saw last.
import { setImmediate } from 'node:timers/promises';
import { forceCloseDatabase, IDBFactory } from 'fake-indexeddb';
import { unwrap } from 'idb';
import Swal from 'sweetalert2';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Azar } from '../../../../local-server/azar';
import { type Captura, captura, esAnterior } from '../../../../local-server/tienda/asistencia/capturas';
import type { Tienda } from '../../../../local-server/tienda/tienda';
import { abrirPagina, almacenCon } from '../../../runtime/pagina-de-prueba';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import { leerClase, leerClasePrevia } from '../../comun/datos/clases';

const ALUMNOS = { 7: [1, 2, 3], 8: [4, 5] };
type Clase = keyof typeof ALUMNOS;

/** The fate of one request. */
interface Suerte {
  /** Milliseconds until the request is at the school, and until its answer is back. */
  ida: number;
  vuelta: number;
  pierde?: 'peticion' | 'respuesta';
  estado?: number;
}
const BIEN: Suerte = { ida: 50, vuelta: 50 };

/** The school's marks, by class and student. */
let escuela: Record<string, unknown>;
/** When the school's marks were made. Undefined for a server that keeps whatever arrives last. */
let momentos: Map<string, Captura> | undefined;
let linea: () => Suerte;
let hayRed: boolean;
let hayEspacio: boolean;
let pagina: Awaited<ReturnType<typeof cargarPagina>>;
/** The number of the current page. Requests of a page that has ended get no answer. */
let vida = 0;
const alTerminar: (() => void)[] = [];
let reloj: typeof setTimeout;
/** The day's events, which a failing test prints. */
let bitacora: string[];

for (const lugar of [window, document] as EventTarget[]) {
  const escuchar = lugar.addEventListener.bind(lugar);
  lugar.addEventListener = (...oyente) => {
    escuchar(...oyente);
    alTerminar.push(() => lugar.removeEventListener(...oyente));
  };
}

const apuntar = (que: string) => void bitacora.push(`${new Date().toISOString().slice(14, 23)} ${que}`);

/** Gives the database time to work between two ticks of the faked clock. */
async function respirar() {
  for (let i = 0; i < 12; i++) await setImmediate();
}

async function pasar(ms: number, paso = 100) {
  await respirar();
  for (let queda = ms; queda > 0; queda -= paso) {
    vi.advanceTimersByTime(Math.min(paso, queda));
    await respirar();
  }
}

function atender(direccion: string, cuerpo: Record<string, unknown>): Response {
  const clase = Number(
    cuerpo.id_horario_clase ?? cuerpo.id_horario_clase_actual ?? /\d+/.exec(direccion)?.[0],
  ) as Clase;
  const marcar = (id: unknown, estado: unknown, hecha?: unknown) => {
    const reloj = { ahora: () => new Date() };
    const una = captura({ reloj } as Tienda, Number(hecha) || undefined, Number(cuerpo.timestamp_envio));
    const clave = `${clase}/${id}`;
    const otra = momentos?.get(clave);
    if (hecha && otra && esAnterior(una, otra)) return;
    momentos?.set(clave, una);
    escuela[clave] = estado;
  };
  const peticiones: Record<string, () => unknown> = {
    'smart-delta': () => ({
      alumnos: ALUMNOS[clase].map((id) => ({ id_alumnado: id, estado_actual: escuela[`${clase}/${id}`] })),
      estado_activacion: { clase_activa: true },
    }),
    'registrar-masivo': () => {
      for (const { id_alumnado, estado, timestamp_captura } of cuerpo.asistencias as Record<string, string>[])
        marcar(id_alumnado, estado, timestamp_captura ?? cuerpo.timestamp_captura);
    },
    'movimiento-alumno': () => {
      const estado = cuerpo.tipo_movimiento === 'REINGRESO' ? cuerpo.estado_restaurar : 'EN_PAUSA';
      marcar(cuerpo.id_alumnado, estado, cuerpo.timestamp_captura);
    },
    'sincronizar-clase-anterior': () => {
      for (const id of ALUMNOS[7]) marcar(id, 'RETARDO');
    },
  };
  const [, hacer] = Object.entries(peticiones).find(([nombre]) => direccion.includes(nombre)) ?? [];
  return Response.json({ success: hacer !== undefined, data: hacer?.() }, { status: hacer ? 200 : 404 });
}

function pedir(direccion: string, { method, body, signal }: RequestInit): Promise<Response> {
  const suya = vida;
  return new Promise((listo, falla) => {
    const contestar = (respuesta?: Response) => {
      if (suya === vida) respuesta ? listo(respuesta) : falla(new TypeError('Failed to fetch'));
    };
    if (!hayRed) return contestar();
    const suerte = linea();
    if (method === 'POST') apuntar(`sale  ${body} ${JSON.stringify(suerte)}`);
    signal?.addEventListener('abort', () => contestar());
    reloj(() => {
      if (suerte.pierde === 'peticion') return contestar();
      if (method === 'POST') apuntar(`llega ${body}`);
      const respuesta = suerte.estado
        ? new Response('', { status: suerte.estado })
        : atender(direccion, JSON.parse(String(body ?? '{}')));
      reloj(() => contestar(suerte.pierde ? undefined : respuesta), suerte.vuelta);
    }, suerte.ida);
  });
}

async function cargarPagina() {
  vi.resetModules();
  Object.assign(window, { TesmorOffline: undefined, _tesmorSesion: undefined });
  const { default: marcado } = await import('../pase-lista.page');
  document.body.innerHTML = marcado.body.markup;
  const { crearMotor } = await import('../../offline/motor');
  await import('../../offline/envio/entregas'); // loaded here, since its loading time is not part of the faked clock
  const motor = crearMotor();
  window.TesmorOffline = motor;
  const { alCambiar, buscarAlumno, cambiar, estadoDe, state } = await import('../estado');
  alCambiar((await import('../dibujo')).dibujar);
  cambiar().clases = Object.keys(ALUMNOS).map((Id_Horario_Clase) => leerClase({ Id_Horario_Clase }));
  (await import('../dejar-clase')).cuidarMarcas();
  (await import('../recarga')).ponerseAlDiaTrasLaDesconexion();
  return {
    motor,
    state,
    cambiar,
    marcaDe: (id: number) => {
      const alumno = buscarAlumno(id);
      return alumno && estadoDe(alumno);
    },
    ...(await import('../clase/clase-previa')),
    ...(await import('../clase/seleccion')),
    ...(await import('../salida-temporal/salida-temporal')),
    ...(await import('./marcar')),
    ...(await import('./marcar-todos')),
  };
}

/** Ends the page: by a reload, or `deGolpe`, as a phone does without a word. */
async function terminar({ deGolpe = false } = {}) {
  apuntar(deGolpe ? 'muere' : 'recarga');
  if (!deGolpe) for (const evento of ['beforeunload', 'pagehide']) window.dispatchEvent(new Event(evento));
  vida++;
  for (const dejar of alTerminar.splice(0)) dejar();
  await respirar();
}

async function encender(clase: Clase = 7) {
  pagina = await cargarPagina();
  void pagina.seleccionarClase(clase);
  await pasar(500);
}

const enEstaVida = (hacer: () => void) => {
  const suya = vida;
  return () => void (suya === vida && hacer());
};

beforeEach(async () => {
  vi.useFakeTimers({
    now: new Date('2026-10-13T10:20:00'),
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'],
  });
  [escuela, momentos, linea, hayRed, hayEspacio, bitacora] = [{}, new Map(), () => BIEN, true, true, []];
  abrirPagina('https://secundaria7.tesmor.example/profesor/pase-lista.html');
  const { setInterval: cadaTanto } = globalThis;
  reloj = setTimeout;
  vi.stubGlobal('setTimeout', (hacer: () => void, ms?: number) => reloj(enEstaVida(hacer), ms));
  vi.stubGlobal('setInterval', (hacer: () => void, ms?: number) => cadaTanto(enEstaVida(hacer), ms));
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((ms) => {
    const limite = new AbortController();
    setTimeout(() => limite.abort(), ms);
    return limite.signal;
  });
  vi.stubGlobal('fetch', pedir);
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => hayRed);
  const siHayEspacio = <Datos extends unknown[], T>(guardar: (...datos: Datos) => T) =>
    function (this: unknown, ...datos: Datos): T {
      if (!hayEspacio) throw new DOMException('lleno', 'QuotaExceededError');
      return guardar.apply(this, datos);
    };
  const { put } = IDBObjectStore.prototype;
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(siHayEspacio(put));
  vi.stubGlobal('localStorage', almacenCon(siHayEspacio(localStorage.setItem.bind(localStorage))));
  await encender();
});
afterEach(async () => {
  await terminar({ deGolpe: true }); // the timers that were there are faked ones
});

function marcar(id: number, estado: EstadoAsistencia) {
  apuntar(`marca ${id} ${estado}`);
  pagina.marcarAlumno(id, estado);
}

async function marcarTodos() {
  apuntar('todos presentes');
  void pagina.marcarTodos('PRESENTE');
  await respirar();
  const botones = [...(Swal.getActions()?.querySelectorAll('button') ?? [])];
  botones.find(({ textContent }) => textContent === 'Sí, marcar a todos')?.click();
  await respirar();
}

const enLaEscuela = () => expect(escuela, bitacora.join('\n'));

test.each([
  ['one student', () => marcar(1, 'PRESENTE')],
  ['the whole class', marcarTodos],
])('a mark that somebody got while he was out stays after a reload: %s', async (_, marcarDeNuevo) => {
  marcar(1, 'PRESENTE');
  await pasar(3000);
  void pagina.confirmarSalidaTemporal(1);
  await pasar(1000);
  await marcarDeNuevo();
  await pasar(3000);
  await terminar();
  await encender();
  marcar(2, 'AUSENTE');
  await pasar(3000);
  enLaEscuela().toMatchObject({ '7/1': 'PRESENTE', '7/2': 'AUSENTE' });
});

test.each([
  ['has changed class and come back', 7000, 3500],
  ['has waited as long as a request may take', 16_000, 12_500],
])('a save that arrives late does not undo the correction of a teacher who %s', async (_, ida, hastaCorregir) => {
  linea = () => ({ ...BIEN, ida });
  marcar(1, 'AUSENTE');
  await pasar(2100);
  linea = () => BIEN;
  if (hastaCorregir < 12_000) void pagina.seleccionarClase(8);
  await pasar(hastaCorregir);
  void pagina.seleccionarClase(7);
  await pasar(300);
  marcar(1, 'PRESENTE');
  await pasar(3 * 60_000, 1000);
  enLaEscuela().toEqual({ '7/1': 'PRESENTE' });
});

test('marks of the class before that arrive late do not undo those made by hand', async () => {
  pagina.cambiar().clasePreviaConsecutiva = leerClasePrevia({ id_horario_clase: 6, asistencias_registradas: 3 });
  void pagina.copiarDeLaClaseAnterior();
  await pasar(200);
  linea = () => ({ ...BIEN, ida: 20_000 });
  Swal.clickConfirm();
  await pasar(15_500);
  linea = () => BIEN;
  marcar(1, 'PRESENTE');
  await pasar(3 * 60_000, 1000);
  enLaEscuela().toEqual({ '7/1': 'PRESENTE', '7/2': 'RETARDO', '7/3': 'RETARDO' });
});

test.each([
  ['goes out', 'EN_PAUSA', () => {}, () => pagina.confirmarSalidaTemporal(1)],
  ['is back', 'RETARDO', () => pagina.confirmarSalidaTemporal(1), () => pagina.marcarReingresoTemporal(1)],
])(
  'a phone without a network that dies as soon as it shows that a student %s tells the school once it is on again',
  async (_, marca, antes, moverse) => {
    escuela['7/1'] = 'RETARDO';
    await encender();
    void antes();
    await pasar(500);
    hayRed = false;
    void moverse();
    await pasar(100);
    await terminar({ deGolpe: true });
    hayRed = true;
    await encender(8);
    await pasar(3000);
    enLaEscuela().toEqual({ '7/1': marca });
  },
);

test('a phone that dies while its teacher marks without a pause has saved all but the last seconds', async () => {
  for (const id of [1, 2, 3, 1, 2]) {
    marcar(id, 'AUSENTE');
    await pasar(1500);
  }
  await terminar({ deGolpe: true });
  await pasar(1000);
  enLaEscuela().toEqual({ '7/1': 'AUSENTE', '7/2': 'AUSENTE', '7/3': 'AUSENTE' });
});

/** The events of a day and how often each happens. Those in `SUCESOS` need an open class. */
const SUCESOS = { marcar: 12, marcarTodos: 1, salir: 3, volver: 3 };
const PERCANCES = { cambiarDeClase: 3, recargar: 2, morir: 1, guardarTelefono: 1, red: 2, espacio: 1, base: 1 };

const MARCAS = ['PRESENTE', 'AUSENTE', 'RETARDO', 'JUSTIFICADO'] as const;

/** Marks of the last so many milliseconds may be lost with a phone that dies on a dead line. */
const ULTIMAS_MS = 9000;

function lineaMala(azar: Azar): Suerte {
  const fallo = azar.entero(1, 12);
  return {
    ida: fallo < 4 ? azar.entero(1000, 20_000) : azar.entero(20, 400),
    vuelta: fallo === 4 ? azar.entero(1000, 15_000) : azar.entero(20, 400),
    pierde: fallo === 5 ? 'peticion' : fallo === 6 ? 'respuesta' : undefined,
    estado: fallo === 7 ? 503 : undefined,
  };
}

test.each((process.env.SEMILLAS ?? '1 2 3 4 5').split(' '))(
  'whatever happens, the school has what the teacher saw last: seed %s',
  async (semilla) => {
    if (Number(semilla) % 2) momentos = undefined;
    const azar = new Azar(semilla);
    const visto = new Map<string, { marca: unknown; momento: number }>();
    const clase = () => Number(pagina.state.claseSeleccionada?.id ?? 7) as Clase;
    const ver = (...ids: number[]) => {
      for (const id of ids) visto.set(`${clase()}/${id}`, { marca: pagina.marcaDe(id), momento: Date.now() });
    };
    const cambiarRed = (hay: boolean) => {
      hayRed = hay;
      apuntar(hay ? 'vuelve la red' : 'se va la red');
      window.dispatchEvent(new Event(hay ? 'online' : 'offline'));
    };
    const hacer: Record<keyof typeof SUCESOS | keyof typeof PERCANCES, () => unknown> = {
      marcar() {
        const id = azar.uno(ALUMNOS[clase()]);
        marcar(id, azar.uno(MARCAS));
        ver(id);
      },
      async marcarTodos() {
        await marcarTodos();
        ver(...ALUMNOS[clase()]);
      },
      salir() {
        const id = azar.uno(ALUMNOS[clase()]);
        if (pagina.state.temporizadoresBanio[id]) return;
        apuntar(`sale ${id}`);
        void pagina.confirmarSalidaTemporal(id);
        ver(id);
      },
      volver() {
        const id = ALUMNOS[clase()].find((uno) => pagina.state.temporizadoresBanio[uno]);
        if (!id) return;
        apuntar(`vuelve ${id}`);
        void pagina.marcarReingresoTemporal(id);
        ver(id);
      },
      async cambiarDeClase() {
        apuntar('cambia de clase');
        void pagina.seleccionarClase(clase() === 7 ? 8 : 7);
        await pasar(8000);
        Swal.clickCancel(); // the teacher stays where marks cannot be kept
        await respirar();
      },
      async recargar() {
        await terminar();
        await encender(clase());
      },
      async morir() {
        await terminar({ deGolpe: true });
        for (const [id, { momento }] of visto) if (Date.now() - momento < ULTIMAS_MS) visto.delete(id);
        await encender(clase());
      },
      async guardarTelefono() {
        const oculta = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
        document.dispatchEvent(new Event('visibilitychange'));
        await pasar(500);
        await terminar({ deGolpe: true });
        oculta.mockRestore();
        await encender(clase());
      },
      red: () => cambiarRed(!hayRed),
      espacio() {
        hayEspacio = !hayEspacio;
        apuntar(hayEspacio ? 'hay espacio' : 'dispositivo lleno');
        // What had no room is tried again a little later.
        for (const una of visto.values()) una.momento = Date.now() + 15_000 - ULTIMAS_MS;
      },
      base() {
        apuntar('sin base');
        const { db } = pagina.motor.DB;
        if (db) forceCloseDatabase(unwrap(db as never) as never);
      },
    };
    const bolsa = Object.entries({ ...SUCESOS, ...PERCANCES }).flatMap(([suceso, veces]) =>
      Array<keyof typeof hacer>(veces).fill(suceso as keyof typeof hacer),
    );
    const puedeSer = (suceso: string) =>
      suceso in SUCESOS
        ? pagina.state.claseActiva
        : hayEspacio || !['recargar', 'morir', 'guardarTelefono'].includes(suceso);

    linea = () => lineaMala(azar);
    for (let i = 0; i < 30; i++) {
      const suceso = azar.uno(bolsa);
      if (puedeSer(suceso)) await hacer[suceso]();
      await pasar(azar.uno([200, 700, 1500, 4000]));
    }
    linea = () => BIEN;
    hayEspacio = true;
    cambiarRed(true);
    await pasar(4 * 60_000, 1000);
    enLaEscuela().toMatchObject(Object.fromEntries([...visto].map(([id, { marca }]) => [id, marca])));
  },
);
