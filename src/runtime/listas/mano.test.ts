import Swal from 'sweetalert2';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { campo } from '../../pages/campo';
import { fichaLateral } from '../../pages/ficha';
import { preguntarYHacer } from '../avisos/gestion';
import { prepararFicha } from '../dialogos/ficha';
import { porId } from '../elementos';
import { notificaciones } from '../pagina-de-prueba';
import { accion } from './accion';
import { type Lista, prepararLista } from './lista';

interface Alumno {
  id: string;
  nombre: string;
}

const [ANA, LUIS, SARA] = ['ANA', 'LUIS', 'SARA'].map((nombre) => ({ id: nombre, nombre })) as [Alumno, Alumno, Alumno];
const EVA = { id: 'EVA', nombre: 'EVA' };

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const nombres = () => [...document.querySelectorAll('td.name')].map(({ textContent }) => textContent);
const filas = () => porId('lista').querySelector('tbody') as HTMLElement;
const boton = (nombre: string) => document.querySelector(`[aria-label="Editar a ${nombre}"]`) as HTMLButtonElement;
const tocar = (lugar: Element) => lugar.dispatchEvent(new Event('pointerdown', { bubbles: true, composed: true }));

let enServidor: Alumno[];
let contesta: Promise<unknown>;
let lista: Lista<Alumno>;

beforeEach(async () => {
  const campos = [campo({ id: 'correo', etiqueta: 'Correo' })];
  document.body.innerHTML = `<div id="lista"></div>${fichaLateral({ id: 'ficha', titulo: 'Ficha', campos }).markup}`;
  enServidor = [ANA, LUIS, SARA];
  contesta = Promise.resolve();
  const ficha = prepararFicha<Alumno>('ficha', {
    titulo: () => 'Editar alumno',
    guardar: async () => 'Alumno guardado',
    alGuardar: () => void lista.recargar(),
  });
  lista = prepararLista<Alumno>('lista', {
    async pedir() {
      await contesta;
      return enServidor;
    },
    clave: ({ id }) => id,
    columnas: [
      { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
      {
        papel: 'acciones',
        titulo: 'Acciones',
        celda: (uno) =>
          accion({
            icono: 'edit',
            texto: 'Editar',
            leyenda: `Editar a ${uno.nombre}`,
            alPulsar: () => ficha.abrir(uno),
          }),
      },
    ],
    cosas: 'alumnos',
    vacio: { title: 'Nadie' },
  });
  await esperar(() => expect(nombres()).toEqual(['ANA', 'LUIS', 'SARA']));
});

afterEach(() => {
  Swal.close();
  vi.useRealTimers();
});

test('under a working hand rows keep their places, with the newest data; then they move, and no press is in time', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  tocar(boton('LUIS'));
  enServidor = [EVA, { ...LUIS, nombre: 'LUIS ÁNGEL' }, SARA];
  await lista.recargar();
  expect(nombres()).toEqual(['ANA', 'LUIS ÁNGEL', 'SARA']);
  expect([...filas().children].map((fila) => fila.hasAttribute('data-ya-no-esta'))).toEqual([true, false, false]);

  await vi.advanceTimersByTimeAsync(2000);
  tocar(boton('SARA'));
  await vi.advanceTimersByTimeAsync(2000);
  expect(nombres()).toEqual(['ANA', 'LUIS ÁNGEL', 'SARA']);
  await vi.advanceTimersByTimeAsync(1100);
  expect(nombres()).toEqual(['EVA', 'LUIS ÁNGEL', 'SARA']);
  expect(filas().querySelector('[data-ya-no-esta]')).toBeNull();
  expect(filas().style.pointerEvents).toBe('none');
  await vi.advanceTimersByTimeAsync(1000);
  expect(filas().style.pointerEvents).toBe('');
});

test('whoever has gone on to something else sees the new rows at once, and rows that stay take every press', async () => {
  tocar(boton('LUIS'));
  tocar(document.body);
  enServidor = [ANA, LUIS, SARA, EVA];
  await lista.recargar();
  expect(nombres()).toEqual(['ANA', 'LUIS', 'SARA', 'EVA']);
  expect(filas().style.pointerEvents).toBe('');
  enServidor = [LUIS, SARA, EVA];
  await lista.recargar();
  expect(nombres()).toEqual(['LUIS', 'SARA', 'EVA']);
  expect(filas().style.pointerEvents).toBe('none');
});

test.each([
  ['asked for on the page take a press at once', () => document.body, ''],
  ['saved in a panel take none yet: its button is pressed twice', () => porId('ficha').querySelector('button'), 'none'],
])('rows that move for what somebody has just %s', async (_, pulsado, pointerEvents) => {
  pulsado()?.click();
  enServidor = [LUIS, SARA];
  await lista.recargar();
  expect(nombres()).toEqual(['LUIS', 'SARA']);
  expect(filas().style.pointerEvents).toBe(pointerEvents);
});

test('a panel names whom it is about, and closes when its list is new, or after a while', async () => {
  const estaAbierta = () => !porId('ficha').classList.contains('hidden');
  /** Saves LUIS, and gives the function that has the list's answer come. */
  const guardar = async () => {
    const { length: antes } = notificaciones();
    let llegar = () => {};
    contesta = new Promise<void>((listo) => {
      llegar = listo;
    });
    boton('LUIS').focus();
    boton('LUIS').click();
    await esperar(() => expect(estaAbierta()).toBe(true));
    expect(porId('ficha').querySelector('.body')?.textContent).toContain('LUIS');
    porId('ficha-datos', HTMLFormElement).requestSubmit();
    await esperar(() => expect(porId('lista').getAttribute('aria-busy')).toBe('true'));
    expect(estaAbierta()).toBe(true);
    expect(notificaciones()).toHaveLength(antes);
    return llegar;
  };
  const cerrada = () => esperar(() => expect(estaAbierta()).toBe(false));
  enServidor = [LUIS, SARA];
  (await guardar())();
  await cerrada();
  expect(nombres()).toEqual(['LUIS', 'SARA']);
  expect(notificaciones().at(-1)).toMatch(/Alumno guardado\s*LUIS/);

  vi.useFakeTimers({ shouldAdvanceTime: true });
  const llegar = await guardar();
  await vi.advanceTimersByTimeAsync(2100);
  expect(estaAbierta()).toBe(false);
  llegar();
  vi.useRealTimers();

  enServidor = [{ ...LUIS, nombre: 'LUISA' }, SARA];
  (await guardar())();
  await cerrada();
  expect(notificaciones().at(-1)).not.toContain('LUIS'); // that was his name before
});

test('a question and its notice name whom the pressed row is about, and it waits for the list, too', async () => {
  // Here a hidden message has a size, too, by which the kit takes it for visible.
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([] as unknown as DOMRectList);
  let llegar = () => {};
  contesta = new Promise<void>((listo) => {
    llegar = listo;
  });
  boton('SARA').focus();
  const hecho = preguntarYHacer({
    titulo: '¿Eliminar?',
    texto: 'No se puede deshacer.',
    confirmar: 'Sí, eliminar',
    hacer() {
      enServidor = [ANA, LUIS];
    },
    hecho: 'Eliminado',
    alTerminar: () => void lista.recargar(),
  });
  await esperar(() => expect(Swal.getHtmlContainer()?.textContent).toBe('SARA. No se puede deshacer.'));
  Swal.clickConfirm();
  await esperar(() => expect(porId('lista').getAttribute('aria-busy')).toBe('true'));
  expect(document.body.classList).toContain('swal2-shown');
  llegar();
  expect(await hecho).toBe(true);
  expect(nombres()).toEqual(['ANA', 'LUIS']);
  expect(notificaciones().at(-1)).toMatch(/Eliminado\s*SARA/);
});
