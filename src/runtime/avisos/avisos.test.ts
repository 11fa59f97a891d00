import { html } from 'lit-html';
import Swal from 'sweetalert2';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { botonDelDialogo, notificaciones } from '../pagina-de-prueba';
import { PeticionRechazada } from '../peticiones/contestacion';
import { leerConLasTeclas } from '../teclas-de-lectura';
import { confirmarAccion } from './confirmacion';
import { abrirDialogo, abrirDialogoEnSuTurno } from './dialogo';
import { elegirEntre } from './elegir-entre';
import { preguntarYHacer } from './gestion';
import { mostrarNotificacion } from './notificacion';
import { renderEducationalEmptyState } from './vacio';

const ventana = () => document.querySelector('.swal2-modal');
const pulsar = (texto: string) =>
  [...document.querySelectorAll('button')].find((boton) => boton.textContent === texto)?.click();
/** Takes the size from everything: by it the kit takes things for visible, and here even a hidden message has one. */
const ocultarLoOculto = () =>
  void vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([] as unknown as DOMRectList);

afterEach(() => {
  Swal.close();
  document.body.replaceChildren();
});

test.each([
  ['Sí, continuar', true],
  ['Cancelar', false],
])('"%s" answers %s', async (boton, respuesta) => {
  const pregunta = confirmarAccion('Eliminar <b>1A</b>');
  expect(ventana()?.querySelector('h2')?.textContent).toBe('Eliminar <b>1A</b>');
  pulsar(boton);
  expect(await pregunta).toBe(respuesta);
});

test('after a press of the mouse, Enter answers one question and the next; one that it has opened begins on "Cancelar"', async () => {
  leerConLasTeclas();
  document.body.dispatchEvent(new MouseEvent('mousedown', { buttons: 1, detail: 1 }));
  const conEnter = (donde?: Element) =>
    donde?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  const responder = async (enfocado: string) => {
    const pregunta = confirmarAccion('Eliminar grupo');
    await vi.waitFor(() => expect(document.activeElement?.textContent).toBe(enfocado));
    conEnter(botonDelDialogo(enfocado));
    pulsar(enfocado);
    await pregunta;
  };
  await responder('Sí, continuar');
  await responder('Sí, continuar');
  conEnter(document.body);
  await responder('Cancelar');
});

test('a press beside a question closes it once people can have read it; Enter leaves one that nobody has asked for', async () => {
  const reloj = vi.spyOn(performance, 'now').mockReturnValue(0);
  const pregunta = abrirDialogoEnSuTurno({
    titulo: 'Tu sesión expiró',
    confirmar: 'Iniciar sesión',
    cancelar: 'Ahora no',
  });
  const pulsarAlLado = () => document.querySelector<HTMLElement>('.swal2-container')?.click();
  await vi.waitFor(() => expect(document.activeElement?.textContent).toBe('Ahora no'));
  pulsarAlLado();
  expect(Swal.isVisible()).toBe(true);
  reloj.mockReturnValue(600);
  pulsarAlLado();
  expect(Swal.isVisible()).toBe(false);
  expect((await pregunta).confirmado).toBe(false);
});

test('Enter in a field answers who has typed there, and not who has opened the question with it', async () => {
  ocultarLoOculto();
  const reloj = vi.spyOn(performance, 'now').mockReturnValue(0);
  const pregunta = abrirDialogo({
    titulo: 'Nota para todos',
    contenido: html`<input value="10">`,
    cancelar: 'Cancelar',
    alConfirmar: () => campo?.value,
  });
  const campo = ventana()?.querySelector('input');
  const conEnter = () => {
    const tecla = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
    reloj.mockReturnValue(900); // a busy page hears of it late
    campo?.dispatchEvent(tecla);
  };
  reloj.mockReturnValue(200);
  conEnter();
  expect(Swal.isLoading()).toBe(false);
  if (campo) campo.value = '9';
  campo?.dispatchEvent(new InputEvent('input', { bubbles: true }));
  conEnter();
  expect((await pregunta).valor).toBe('9');
});

const MOUSE = { buttons: 1, detail: 1 };

test.each([
  ['Enter answers at once after a press of the mouse', 'Enter', MOUSE, '', true],
  ['the space bar does not: somebody may be typing on', ' ', MOUSE, '', false],
  ['nor does Enter after another key', 'Enter', MOUSE, 'keydown', false],
  ['nor after a file was chosen, by keys that no page hears', 'Enter', MOUSE, 'change', false],
  ["nor after a screen reader's press", 'Enter', { buttons: 1 }, '', false],
])('a question: %s', (_, key, pulsacion, despues, alMomento) => {
  leerConLasTeclas();
  const archivos = document.body.appendChild(document.createElement('input'));
  archivos.type = 'file';
  document.body.dispatchEvent(new MouseEvent('mousedown', { ...pulsacion, bubbles: true }));
  if (despues) archivos.dispatchEvent(new Event(despues, { bubbles: true }));
  void confirmarAccion('Eliminar grupo');
  const contestar = () =>
    botonDelDialogo('Sí, continuar')?.dispatchEvent(
      new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }),
    );
  expect(contestar()).toBe(alMomento);
  expect(contestar()).toBe(false);
});

test('a notice leaves the question that is open', async () => {
  const pregunta = confirmarAccion('Eliminar grupo');
  mostrarNotificacion('Sin conexión', 'warning');
  expect(notificaciones()).toEqual(['Sin conexión']);
  expect(document.querySelector('.tesmor-toast')?.closest('[aria-hidden="true"]')).toBeNull();
  pulsar('Sí, continuar');
  expect(await pregunta).toBe(true);
});

test('a warning keeps its time, whatever is reported after it', () => {
  vi.useFakeTimers();
  mostrarNotificacion('Tiempo excedido: Ana', 'warning');
  vi.advanceTimersByTime(200);
  for (const nombre of ['Luis', 'Eva', 'Beto', 'Beto']) mostrarNotificacion(`Entró ${nombre}`, 'success');
  expect(notificaciones()).toEqual(['Tiempo excedido: Ana', 'Entró Eva', 'Entró Beto']);
  vi.advanceTimersByTime(2799);
  expect(document.querySelector('.is-leaving')).toBeNull();
  vi.advanceTimersByTime(301);
  expect(notificaciones()).toEqual(['Entró Eva', 'Entró Beto']);
});

test('at the foot of the page one notice stands, the newest', () => {
  mostrarNotificacion('Sin señal', 'warning');
  for (const nombre of ['Luis', 'Eva']) mostrarNotificacion(`Falta ${nombre}`, 'error', { alPie: true });
  expect(notificaciones()).toEqual(['Sin señal', 'Falta Eva']);
});

test('a warning stays while somebody points at it', () => {
  vi.useFakeTimers();
  mostrarNotificacion('Sin señal', 'warning');
  const letrero = document.querySelector('.tesmor-toast');
  vi.advanceTimersByTime(2900);
  letrero?.dispatchEvent(new Event('mouseenter'));
  vi.advanceTimersByTime(60_000);
  expect(notificaciones()).toEqual(['Sin señal']);
  letrero?.dispatchEvent(new Event('mouseleave'));
  vi.advanceTimersByTime(400);
  expect(notificaciones()).toEqual([]);
});

test('a long notice stays until slow readers are through, and while the keyboard is on its button', () => {
  vi.useFakeTimers();
  mostrarNotificacion('Guardado', 'success');
  mostrarNotificacion('Salida a sanitario', 'info', {
    texto: 'Matemáticas III · Aula: 12 · Grupo: 2B · '.repeat(2),
    seCierra: true,
  });
  vi.advanceTimersByTime(4000);
  expect(notificaciones()).toHaveLength(1);
  document.querySelector<HTMLElement>('[aria-label="Cerrar aviso"]')?.focus();
  vi.advanceTimersByTime(60_000);
  expect(notificaciones()).toHaveLength(1);
  (document.activeElement as HTMLElement).blur();
  vi.advanceTimersByTime(400);
  expect(notificaciones()).toEqual([]);
});

test.each([
  ['closes late enough for slow readers', {}, 3000],
  ['closes at its time when the person goes on', { sigueEnOtroSitio: true }, 2000],
])('a dialog with a long text %s, and waits for who points at it', async (_, opciones, cierra) => {
  vi.useFakeTimers();
  const texto = 'El alumno ha quedado en el padrón.';
  const cerrado = vi.fn();
  void abrirDialogo({ titulo: 'Alumno inscrito', texto, cierraEn: 2000, ...opciones }).then(cerrado);
  const pasar = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  await pasar(cierra - 100);
  ventana()?.dispatchEvent(Object.assign(new Event('pointermove'), { pointerType: 'mouse' }));
  await pasar(60_000);
  expect(cerrado).not.toHaveBeenCalled();
  ventana()?.dispatchEvent(new Event('pointerleave'));
  await pasar(200);
  expect(cerrado).toHaveBeenCalled();
});

test('a form stays open with its error until its value is good', async () => {
  ocultarLoOculto();
  const guardar = vi.fn().mockRejectedValueOnce(new Error('Falta el <motivo>')).mockResolvedValue('folio 7');
  const respuesta = abrirDialogo({
    titulo: 'Motivo',
    contenido: html`<input name="motivo" />`,
    confirmar: 'Guardar',
    alConfirmar: guardar,
  });
  pulsar('Guardar');
  await vi.waitFor(() =>
    expect(document.querySelector('.swal2-validation-message')?.textContent).toBe('Falta el <motivo>'),
  );
  expect(ventana()?.querySelector('input')).not.toBeNull();
  pulsar('Guardar');
  expect(await respuesta).toEqual({ confirmado: true, valor: 'folio 7' });
});

test.each<[string, boolean, { antes?: string; tecleado?: string; conserva?: boolean }]>([
  ['was typed', true, { tecleado: 'Acuda' }],
  ['stands there from before', true, { antes: 'Acuda' }],
  ['has no word yet', false, {}],
  ['the device keeps', false, { antes: 'Acuda', tecleado: ' hoy', conserva: true }],
])(
  'before a letter that %s is left with the page, the browser asks: %s',
  async (_, sePregunta, { antes = '', tecleado, conserva = false }) => {
    const pregunta = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }));
    const contenido = html`<textarea .value=${antes}></textarea>`;
    const respuesta = abrirDialogo({ titulo: 'Aviso', contenido, cancelar: 'Cancelar', conserva });
    const carta = await vi.waitUntil(() => ventana()?.querySelector('textarea'));
    if (tecleado) carta.dispatchEvent(new Event('input'));
    expect(pregunta()).toBe(sePregunta);
    pulsar('Cancelar');
    await respuesta;
    expect(pregunta()).toBe(false);
  },
);

test('a question without a main answer waits for one that can be chosen', async () => {
  const respuesta = elegirEntre({
    titulo: '¿De qué periodo son?',
    contenido: 'Se publican ahí en cuanto elijas.',
    respuestas: [
      { valor: 2, significa: 'Segundo parcial', resulta: 'cerrado', cerrada: true },
      { valor: 3, significa: 'Tercer parcial', resulta: '28 nuevas' },
    ],
  });
  await vi.waitFor(() => expect(document.activeElement?.textContent).toBe('Se publican ahí en cuanto elijas.'));
  botonDelDialogo('Segundo')?.click();
  expect(ventana()).not.toBeNull();
  botonDelDialogo('Tercer')?.click();
  expect(await respuesta).toBe(3);
});

test('an empty list offers its one step and shows texts as text', () => {
  const agregar = vi.fn();
  document.body.innerHTML = '<div id="lista">Cargando</div>';
  renderEducationalEmptyState('lista', { title: '<i>Sin grupos</i>', actionText: 'Agregar grupo', onAction: agregar });
  const lista = document.getElementById('lista');
  expect(lista?.textContent).not.toContain('Cargando');
  expect(lista?.querySelector('h2')?.textContent).toBe('<i>Sin grupos</i>');
  lista?.querySelector<HTMLElement>('.empty-state-btn')?.click();
  expect(agregar).toHaveBeenCalledOnce();
});

describe('a question that does something', () => {
  const falla = () => document.querySelector('.swal2-validation-message')?.textContent;
  const titulo = () => ventana()?.querySelector('.swal2-title')?.textContent;

  beforeEach(ocultarLoOculto);

  test('tells a refusal in the question, with what was typed, and follows only once it is done', async () => {
    let negarse = () => {};
    const negativa = new Promise((_, rechazar) => {
      negarse = () => rechazar(new PeticionRechazada('Tiene alumnos', 409));
    });
    const servidor = vi.fn().mockReturnValueOnce(negativa).mockResolvedValue(28);
    const motivo = () => ventana()?.querySelector('input') ?? new HTMLInputElement();
    const sucesos: unknown[] = [];
    const respuesta = preguntarYHacer<number>({
      titulo: '¿Eliminar el grupo?',
      contenido: html`<input name="motivo" />`,
      confirmar: 'Sí, eliminar',
      mientras: ['Eliminando...'],
      hacer: () => servidor(motivo().value),
      siFalla: 'No se pudo eliminar',
      hecho: (alumnos) => ({ mensaje: 'Grupo eliminado', texto: `${alumnos} alumnos` }),
      alTerminar: (alumnos) => sucesos.push(alumnos),
    });
    motivo().value = 'Repetido';
    pulsar('Sí, eliminar');
    await vi.waitFor(() => expect(titulo()).toBe('Eliminando...'));
    negarse();
    await vi.waitFor(() => expect(falla()).toBe('No se pudo eliminar: Tiene alumnos'));
    expect([titulo(), motivo().value]).toEqual(['¿Eliminar el grupo?', 'Repetido']);
    expect([notificaciones(), sucesos]).toEqual([[], []]);

    pulsar('Sí, eliminar');
    expect(await respuesta).toBe(true);
    expect(servidor.mock.calls).toEqual([['Repetido'], ['Repetido']]);
    expect([notificaciones(), sucesos]).toEqual([['Grupo eliminado28 alumnos'], [28]]);
  });

  test('does nothing for who thinks better of it', async () => {
    const hacer = vi.fn();
    const respuesta = preguntarYHacer({ titulo: '¿Eliminar?', confirmar: 'Sí', hacer, hecho: 'Eliminado' });
    pulsar('Cancelar');
    expect(await respuesta).toBe(false);
    expect([hacer.mock.calls, notificaciones()]).toEqual([[], []]);
  });

  test('may show its result in a dialog, and the screen follows at once', async () => {
    const alTerminar = vi.fn();
    const respuesta = preguntarYHacer({
      titulo: '¿Recalcular?',
      confirmar: 'Recalcular',
      hacer: () => 7,
      hecho: (folio) => ({ titulo: `Folio ${folio}` }),
      alTerminar,
    });
    pulsar('Recalcular');
    await vi.waitFor(() => expect(titulo()).toBe('Folio 7'));
    expect(alTerminar).toHaveBeenCalledOnce();
    pulsar('Aceptar');
    expect(await respuesta).toBe(true);
  });
});
