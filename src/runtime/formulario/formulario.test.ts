import { beforeEach, expect, test, vi } from 'vitest';
import { campo, campoArchivo, casilla, seccion } from '../../pages/campo';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';
import { prepararFicha } from '../dialogos/ficha';
import { prepararPanel } from '../dialogos/panel';
import { porId } from '../elementos';
import { PeticionRechazada } from '../peticiones/contestacion';
import { leerFormulario, llenarFormulario } from './campos';
import { prepararFormulario } from './formulario';
import { motivo } from './motivo';
import { elegir, elegirNueva, ofrecer } from './opciones';

const preguntas = vi.hoisted(() => ({ confirmar: vi.fn() }));
vi.mock('../avisos/confirmacion', () => preguntas);

const grado = campo({ id: 'grado', etiqueta: 'Grado', opciones: [['', 'Selecciona...']] });
const FORMULARIO = html`
<form id="datos">${seccion('Datos', [
  campo({ id: 'curp', etiqueta: 'CURP', atributos: html`required minlength="18" maxlength="18"` }),
  campo({ id: 'domicilio', etiqueta: 'Domicilio', atributos: html`maxlength="10"` }),
  grado,
  casilla({ id: 'activo', etiqueta: 'Activo', marcada: true }),
  campoArchivo({ id: 'acta', etiqueta: 'Acta', tipos: ['pdf', 'png'], maximoMb: 1 }),
])}</form>`;

beforeEach(() => {
  document.body.innerHTML = panelLateral({
    id: 'ficha',
    titulo: 'Ficha',
    contenido: FORMULARIO,
    pie: html`<button type="button" id="cancelar" data-close-modal>Cancelar</button><button form="datos" id="guardar">Guardar</button>`,
  }).markup;
});

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const control = (id: string) => porId(id, HTMLInputElement);
const error = (id: string) => porId(`${id}-error`).textContent;
function escribir(id: string, valor: string) {
  control(id).focus();
  control(id).value = valor;
  control(id).dispatchEvent(new Event('input', { bubbles: true }));
}
const enviar = () => porId('datos').dispatchEvent(new Event('submit', { cancelable: true, bubbles: true }));

function elegirArchivo(archivo: File) {
  Object.defineProperty(control('acta'), 'files', { configurable: true, value: [archivo] });
  control('acta').dispatchEvent(new Event('input', { bubbles: true }));
}

const REGISTRO = { curp: 'NUXA080514MDFRBL09', domicilio: 'Reforma 1', grado: '3', activo: false };

test('what is too long is said, and never cut', () => {
  const guardar = vi.fn();
  prepararFormulario('datos', { mientras: 'Guardando...', guardar });
  llenarFormulario('datos', REGISTRO);
  escribir('curp', 'NUXA080514MDFRBL0');
  escribir('domicilio', 'Reforma 141');
  expect(control('domicilio').hasAttribute('maxlength')).toBe(false);
  enviar();
  expect([error('curp'), error('domicilio')]).toEqual([
    'Debe tener 18 caracteres; van 17.',
    'Escribe como máximo 10 caracteres; van 11.',
  ]);
  expect(document.activeElement?.id).toBe('curp');
  expect(guardar).not.toHaveBeenCalled();
});

test.each([
  ['0026-10-20', 'Escribe el año con sus cuatro cifras.'], // as browsers read "20/10/26"
  ['2026-10-20', ''],
  ['', ''],
])('of the day "%s" the person reads "%s"', (value, dicho) => {
  expect(motivo(Object.assign(document.createElement('input'), { type: 'date', value }))).toBe(dicho);
});

test('a select keeps what the record holds until its choices come, and after', () => {
  prepararFormulario('datos', { mientras: '', guardar: vi.fn() });
  const grados = porId('grado', HTMLSelectElement);
  const ofrecidos = () => [...grados.options].map(({ text }) => text);
  llenarFormulario('datos', REGISTRO);
  expect(leerFormulario('datos')).toEqual({ ...REGISTRO, activo: '' });
  ofrecer(grados, [{ id: '3', nombre: 'Tercero' }]);
  expect([grados.value, grados.selectedOptions[0]?.text]).toEqual(['3', 'Tercero']);

  llenarFormulario('datos', { grado: 'TERCERO ' });
  expect(grados.value).toBe('3');
  llenarFormulario('datos', { grado: { id: 'III', nombre: 'Tercero' } });
  expect(grados.value).toBe('3');
  llenarFormulario('datos', { grado: '9' });
  expect([grados.value, ofrecidos()]).toEqual(['9', ['Selecciona...', 'Tercero', '9']]);
  elegir(grados, '9', 'Noveno');
  expect([grados.value, ofrecidos()]).toEqual(['9', ['Selecciona...', 'Tercero', 'Noveno']]);
  llenarFormulario('datos');
  expect([grados.value, ofrecidos()]).toEqual(['', ['Selecciona...', 'Tercero']]);
  expect(leerFormulario('datos').activo).toBe('on');
});

test('what has just been registered is chosen, not another one that is called alike', () => {
  const grados = porId('grado', HTMLSelectElement);
  const ofrecidos = [
    { id: '3', nombre: 'Tercero' },
    { id: '12', nombre: 'Tercero' },
  ];
  ofrecer(grados, ofrecidos.slice(0, 1));
  elegirNueva(grados, '12', 'Tercero');
  expect(grados.value).toBe('12');
  ofrecer(grados, ofrecidos);
  expect([grados.value, grados.length]).toEqual(['12', 3]);
});

test('choices that are called alike say what tells them apart, and no others', () => {
  const grados = porId('grado', HTMLSelectElement);
  ofrecer(grados, [
    { id: '1', nombre: 'José Ruiz', distintivo: 'E-01' },
    { id: '2', nombre: 'Ana Luna', distintivo: 'E-02' },
    { id: '3', nombre: 'Jose Ruiz', distintivo: 'E-03' },
  ]);
  expect([...grados.options].slice(1).map(({ text }) => text)).toEqual([
    'José Ruiz (E-01)',
    'Ana Luna',
    'Jose Ruiz (E-03)',
  ]);
});

test.each([
  ['notas.txt', 'x', '“notas.txt” no se puede usar. Elige un archivo PDF o PNG, hasta 1 MB.'],
  ['acta.pdf', '', '“acta.pdf” está vacío.'],
  ['acta.pdf', `%PDF${'x'.repeat(1_300_000)}`, '“acta.pdf” pesa 1.2 MB; el máximo es 1 MB.'],
  ['acta.pdf', '<html>', '“acta.pdf” no es un PDF, aunque así se llame.'],
  ['ACTA.PDF', '%PDF-1.7', ''],
  ['acta.png', '%PDF-1.7', ''],
])('the file %s is taken or refused in words', async (nombre, contenido, motivo) => {
  const guardar = vi.fn(async () => {});
  prepararFormulario('datos', { mientras: '', guardar });
  llenarFormulario('datos', REGISTRO);
  const archivo = new File([contenido], nombre);
  elegirArchivo(archivo);
  await esperar(() => expect(error('acta')).toBe(motivo));
  await esperar(() => {
    enviar();
    expect(guardar).toHaveBeenCalledTimes(motivo ? 0 : 1);
  });
  if (!motivo) expect(guardar).toHaveBeenCalledWith(expect.anything(), { acta: archivo });
});

test('who presses twice while a question is being prepared is asked, and sends, once', async () => {
  const antes = vi.fn(async () => true);
  const guardar = vi.fn(async () => {});
  prepararFormulario('datos', { mientras: '', antes, guardar });
  llenarFormulario('datos', REGISTRO);
  enviar();
  enviar();
  await esperar(() => expect(guardar).toHaveBeenCalled());
  await esperar(() => expect(porId('datos').ariaBusy).toBeNull());
  expect([antes, guardar].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  enviar();
  await esperar(() => expect(guardar).toHaveBeenCalledTimes(2));
});

test.each([
  ['beside the form', undefined, '_blank'],
  ['in its place where an iPhone shows one page', true, null],
])('where the session has ended the sign-in opens %s', async (_, standalone, target) => {
  vi.stubGlobal('navigator', Object.assign(Object.create(navigator), { standalone }));
  prepararFormulario('datos', { mientras: '', guardar: () => Promise.reject(new PeticionRechazada('Expiró.', 401)) });
  llenarFormulario('datos', REGISTRO);
  enviar();
  await esperar(() => expect(document.querySelector('#datos a')?.getAttribute('target')).toBe(target));
  vi.unstubAllGlobals();
});

test('a panel asks before it drops what was typed, and waits for what is being sent', async () => {
  let contestar = (_: string | false) => {};
  const guardar = () => new Promise<string | false>((listo) => (contestar = listo));
  const ficha = prepararFicha('ficha', { titulo: () => 'Editar', guardar });
  const cruz = document.querySelector('header [data-close-modal]') as HTMLElement;
  const estaAbierta = () => !porId('ficha').classList.contains('hidden');

  await ficha.abrir(REGISTRO);
  expect(document.activeElement?.id).toBe('curp');
  cruz.click();
  expect(estaAbierta()).toBe(false);

  await ficha.abrir(REGISTRO);
  escribir('domicilio', 'Otro');
  preguntas.confirmar.mockResolvedValueOnce(false);
  cruz.click();
  await esperar(() => expect(preguntas.confirmar).toHaveBeenCalledOnce());
  expect(estaAbierta()).toBe(true);
  enviar();
  porId('cancelar').click();
  expect(estaAbierta()).toBe(true);
  contestar(false);
  await esperar(() => expect(porId('datos').ariaBusy).toBeNull());
  preguntas.confirmar.mockResolvedValueOnce(true);
  cruz.click();
  await esperar(() => expect(estaAbierta()).toBe(false));

  await ficha.abrir(REGISTRO);
  escribir('domicilio', 'Otro');
  porId('cancelar').click();
  expect(estaAbierta()).toBe(false);
  expect(preguntas.confirmar).toHaveBeenCalledTimes(2);
});

test('of two records that are asked for the last one opens', async () => {
  const ficha = prepararFicha<{ curp: string }>('ficha', {
    titulo: (uno) => `Editar ${uno?.curp}`,
    guardar: async () => 'Guardado',
  });
  let traer = (_: { curp: string }) => {};
  const lento = ficha.abrir(() => new Promise((listo) => (traer = listo)));
  await ficha.abrir(async () => ({ curp: 'B' }));
  traer({ curp: 'A' });
  await lento;
  expect(control('curp').value).toBe('B');
  expect(porId('ficha-titulo').textContent).toBe('Editar B');
});

test('a record does not open over what somebody has gone on to', async () => {
  document.body.append(
    document
      .createRange()
      .createContextualFragment(panelLateral({ id: 'otro', titulo: 'Otro', contenido: html`` }).markup),
  );
  const ficha = prepararFicha<{ curp: string }>('ficha', { titulo: () => 'Editar', guardar: async () => 'Guardado' });
  const estaAbierta = () => !porId('ficha').classList.contains('hidden');
  await ficha.abrir(async () => {
    porId('otro').classList.remove('hidden');
    return { curp: 'A' };
  });
  expect(estaAbierta()).toBe(false);
  await ficha.abrir(async () => ({ curp: 'B' })); // this one is asked for from there
  expect(estaAbierta()).toBe(true);
});

test('a panel names the row that was pressed, wherever the focus has gone until its record is there', async () => {
  const fila = (nombre: string) => `<li><button title="Editar" aria-label="Editar a ${nombre}"></button></li>`;
  document.body.insertAdjacentHTML('afterbegin', `<ul>${fila('ANA')}${fila('LUIS')}</ul>`);
  const [deAna, deLuis] = document.querySelectorAll<HTMLElement>('li button');
  const ficha = prepararFicha('ficha', { titulo: () => 'Editar', guardar: async () => 'Guardado' });
  deAna?.focus();
  await ficha.abrir(async () => {
    deLuis?.focus();
    return REGISTRO;
  });
  expect(porId('ficha').querySelector('[data-de-quien]')?.textContent).toBe('ANA');
});

test('what somebody else saved meanwhile stays, but for what was written here', async () => {
  let enServidor = { curp: 'NUXA080514MDFRBL09', domicilio: 'Reforma 1', grado: '3', activo: true };
  const guardar = vi.fn(async () => 'Guardado').mockRejectedValueOnce(new Error('El servidor no contestó'));
  const ficha = prepararFicha<typeof enServidor>('ficha', {
    titulo: () => 'Editar',
    releer: async () => enServidor,
    guardar,
  });
  await ficha.abrir(enServidor);
  escribir('curp', 'NUXA080514MDFRBL08');
  for (const domicilio of ['Juárez 2', 'Juárez 3']) {
    enServidor = { curp: 'NUXA080514MDFRBL07', domicilio, grado: '2', activo: false };
    enviar();
    const sale = { curp: 'NUXA080514MDFRBL08', domicilio, grado: '2', activo: '', acta: undefined };
    await esperar(() => expect(guardar).toHaveBeenLastCalledWith(sale, enServidor, {}));
    await esperar(() => expect(porId('datos').ariaBusy).toBeNull());
  }
});

test('a panel that keeps what is written for its next opening closes unasked, but the page does not', async () => {
  prepararPanel('ficha').abrir();
  prepararFormulario('datos', { mientras: 'Enviando...', conserva: true, guardar: async () => true });
  escribir('domicilio', 'Otro');
  expect(dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false);
  porId('ficha').querySelector<HTMLElement>('header [data-close-modal]')?.click();
  expect(porId('ficha').classList.contains('hidden')).toBe(true);
  expect(control('domicilio').value).toBe('Otro');
});

test('who leaves the page is asked while something is written in an open panel', async () => {
  const ficha = prepararFicha('ficha', { titulo: () => 'Editar', guardar: async () => 'Guardado' });
  const pregunta = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }));
  await ficha.abrir(REGISTRO);
  expect(pregunta()).toBe(false);
  escribir('domicilio', 'Otro');
  expect(pregunta()).toBe(true);
  porId('cancelar').click();
  expect(pregunta()).toBe(false);
});
