import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { escucharEventos } from './eventos';

class Fuente extends EventTarget {
  static readonly CLOSED = 2;
  static abiertas: Fuente[] = [];
  readyState = 0;
  constructor(readonly url: string) {
    super();
    Fuente.abiertas.push(this);
  }
  close() {
    Fuente.abiertas = Fuente.abiertas.filter((otra) => otra !== this);
  }
  enviar(nombre: string, data: string) {
    this.dispatchEvent(new MessageEvent(nombre, { data }));
  }
}

let callar: (() => void)[] = [];
const escuchar: typeof escucharEventos = (...pedido) => {
  const fin = escucharEventos(...pedido);
  callar.push(fin);
  return fin;
};

const abiertas = () => Fuente.abiertas.length;
const enviar = (nombre: string, data = '{}') => Fuente.abiertas[0]?.enviar(nombre, data);

function mostrar(visible: boolean) {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!visible);
  document.dispatchEvent(new Event('visibilitychange'));
}

/** Has another page take the turn of the hidden pages, until `liberar`. */
function ocuparTurno() {
  let liberar = () => {};
  const libre = new Promise<void>((listo) => {
    liberar = listo;
  });
  const request = async (_turno: string, { ifAvailable }: LockOptions, tarea: (candado: object | null) => unknown) => {
    if (ifAvailable) return tarea(null);
    await libre;
    return tarea({});
  };
  vi.stubGlobal('navigator', { locks: { request } });
  return liberar;
}

beforeEach(() => {
  vi.stubGlobal('EventSource', Fuente);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.useFakeTimers();
});

afterEach(() => {
  for (const fin of callar) fin();
  callar = [];
  mostrar(true);
  window._tesmorEventos = undefined;
});

test('the listeners of a page share one stream, which ends with the last of them', () => {
  const contador = vi.fn();
  const mesa = vi.fn();
  const callarContador = escuchar({ notificaciones_updated: contador });
  const callarMesa = escuchar({ clase_cerrada: mesa });
  enviar('clase_cerrada', '{"idHorarioClase":7}');
  enviar('clase_cerrada', 'no es JSON');
  expect(mesa.mock.calls).toEqual([[{ idHorarioClase: 7 }], [undefined]]);
  expect(contador).not.toHaveBeenCalled();
  expect(abiertas()).toBe(1);
  callarContador();
  expect(abiertas()).toBe(1);
  callarMesa();
  expect(abiertas()).toBe(0);
});

test('a hidden page lets go, and catches up once when it is shown', () => {
  const alVolver = vi.fn();
  escuchar({}, { alVolver });
  mostrar(false);
  expect(abiertas()).toBe(0);
  mostrar(true);
  expect(abiertas()).toBe(1);
  expect(alVolver).toHaveBeenCalledTimes(1);
});

test('a page whose line was cut off catches up once it is back, not while it keeps failing', () => {
  const alOir = vi.fn();
  const alVolver = vi.fn();
  escuchar({}, { alOir, alVolver });
  const pasar = (...sucesos: string[]) => {
    for (const suceso of sucesos) Fuente.abiertas[0]?.dispatchEvent(new Event(suceso));
  };
  pasar('open', 'error', 'error');
  expect(alOir).toHaveBeenCalledTimes(1);
  expect(alVolver).not.toHaveBeenCalled();
  pasar('open', 'open');
  expect(alVolver).toHaveBeenCalledTimes(1);
});

test('of the hidden pages, the one whose turn it is hears', async () => {
  const liberar = ocuparTurno();
  escuchar({}, { turnoOculto: 'docente' });
  mostrar(false);
  await vi.waitFor(() => expect(abiertas()).toBe(0));
  liberar();
  await vi.waitFor(() => expect(abiertas()).toBe(1));
});

test('inside the Windows app there is no stream', () => {
  vi.stubGlobal('__TESMOR_DESKTOP_ENV__', {});
  escuchar({});
  expect(abiertas()).toBe(0);
});

test.each([
  ['its browser tries again by itself', {}, 0, []],
  ['its browser gives up', {}, Fuente.CLOSED, [30]],
  ['it insists', { insistir: true }, 0, [5]],
])('after a failure, where %s, a page opens a new stream in time', (_, opciones, readyState, segundos) => {
  escuchar({}, opciones);
  const [primera] = Fuente.abiertas;
  if (primera) primera.readyState = readyState;
  primera?.dispatchEvent(new Event('error'));
  const nuevas: number[] = [];
  for (let segundo = 1; segundo <= 60; segundo++) {
    vi.advanceTimersByTime(1000);
    if (Fuente.abiertas.some((fuente) => fuente !== primera) && !nuevas.length) nuevas.push(segundo);
  }
  expect(nuevas).toEqual(segundos);
});
