import { beforeEach, expect, test, vi } from 'vitest';
import { barraDeFiltros, buscador, desplegable } from '../../pages/filtros';
import { coincide } from '../formato/busqueda';
import { accion } from './accion';
import { prepararLista, type Tramo } from './lista';

interface Alumno {
  id: string;
  nombre: string;
}

const NOMBRES = ['NÚÑEZ ANA', 'PEÑA LUIS', 'RUIZ SARA', 'SOTO IVÁN', 'TOVAR EVA'];
const padron = () => NOMBRES.map((nombre, lugar) => ({ id: String(lugar), nombre }));

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const lugar = () => document.getElementById('lista') as HTMLElement;
const nombres = () => [...lugar().querySelectorAll('td.name')].map(({ textContent }) => textContent);
const boton = (nombre: string) =>
  [...lugar().querySelectorAll('button')].find(
    (uno) => (uno.getAttribute('aria-label') ?? uno.textContent?.trim()) === nombre,
  ) as HTMLButtonElement;
const casilla = (nombre: string) => lugar().querySelector(`[aria-label="Seleccionar ${nombre}"]`) as HTMLInputElement;

function escribir(valor: string, campo = 'buscar') {
  const control = document.querySelector(`[name="${campo}"]`) as HTMLInputElement;
  control.value = valor;
  control.dispatchEvent(new Event('change', { bubbles: true }));
}

beforeEach(() => {
  document.body.innerHTML = `${
    barraDeFiltros('filtros', [
      buscador({ nombre: 'buscar', ejemplo: 'Buscar' }),
      desplegable({ nombre: 'grado', todos: 'Todos los grados', opciones: [['3', 'Tercero']] }),
    ]).markup
  }<div id="lista"></div>`;
});

const abrir = (
  pedir: (filtros: Record<string, string>, pagina: number) => Promise<Alumno[] | Tramo<Alumno>>,
  mas = {},
) =>
  prepararLista<Alumno>('lista', {
    filtros: 'filtros',
    pedir,
    clave: ({ id }) => id,
    columnas: [
      { papel: 'nombre', titulo: 'Nombre', celda: ({ nombre }) => nombre },
      {
        papel: 'acciones',
        titulo: 'Acciones',
        celda: ({ nombre }) => accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${nombre}`, alPulsar() {} }),
      },
    ],
    cosas: 'alumnos',
    porPagina: 2,
    lote: {
      nombre: ({ nombre }) => nombre,
      cuenta: ['alumno seleccionado', 'alumnos seleccionados'],
      botones: () => accion({ icono: 'delete', texto: 'Eliminar', leyenda: 'Eliminar', alPulsar() {} }),
    },
    vacio: { title: 'Aún no hay alumnos' },
    ...mas,
  });

test('after a save the page, the ticks and the focus are where they were, also for a row that moved', async () => {
  let todos = padron();
  const lista = abrir(async () => todos);
  await esperar(() => expect(nombres()).toEqual(['NÚÑEZ ANA', 'PEÑA LUIS']));
  boton('Página siguiente').click();
  casilla('SOTO IVÁN').click();
  boton('Editar SOTO IVÁN').focus();

  const [ana, luis, sara, ivan, eva] = todos as [Alumno, Alumno, Alumno, Alumno, Alumno];
  todos = [ana, luis, { ...ivan, nombre: 'ROSAS IVÁN' }, { ...sara }, eva];
  await lista.recargar();
  expect(nombres()).toEqual(['ROSAS IVÁN', 'RUIZ SARA']);
  expect(casilla('ROSAS IVÁN').checked).toBe(true);
  expect(document.activeElement).toBe(boton('Editar ROSAS IVÁN'));

  todos = [ana, luis, sara, eva];
  await lista.recargar();
  expect(lugar().querySelector('.tesmor-batch')).toBeNull();
  expect(document.activeElement).toBe(boton('Editar RUIZ SARA'));

  todos = [ana];
  await lista.recargar();
  expect(nombres()).toEqual(['NÚÑEZ ANA']);
});

test('a list that cannot be read again stays, with the reason', async () => {
  const pedir = vi.fn(async () => padron());
  const lista = abrir(pedir);
  await esperar(() => expect(nombres()).toHaveLength(2));
  vi.spyOn(console, 'warn').mockReturnValue();
  pedir.mockRejectedValueOnce(new Error('La escuela no contesta.'));
  await lista.recargar();
  expect(lugar().textContent).toContain('La escuela no contesta.');
  expect(nombres()).toHaveLength(2);
  boton('Reintentar').click();
  await esperar(() => expect(lugar().textContent).not.toContain('La escuela no contesta.'));
});

test('nothing yet, nothing found and not loaded are told apart', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const pedir = vi.fn(async ({ buscar = '' }: Record<string, string>): Promise<Alumno[]> => {
    if (buscar === 'falla') throw new Error('La escuela no contesta.');
    return [];
  });
  abrir(pedir);
  await esperar(() => expect(lugar().textContent).toContain('Aún no hay alumnos'));
  escribir('falla');
  await esperar(() => expect(lugar().textContent).toContain('La escuela no contesta.'));
  escribir(' nunez ');
  await esperar(() => expect(lugar().textContent).toContain('Nada coincide con “nunez”'));
  expect(pedir).toHaveBeenLastCalledWith({ buscar: 'nunez', grado: '' }, 1);
  boton('Limpiar filtros').click();
  await esperar(() => expect(lugar().textContent).toContain('Aún no hay alumnos'));
});

test('a filter that the rows at hand answer asks nobody, and begins at the first page', async () => {
  const pedir = vi.fn(async () => padron());
  const lista = abrir(pedir, { aqui: { buscar: ({ nombre }: Alumno, valor: string) => coincide(valor, nombre) } });
  await esperar(() => expect(nombres()).toHaveLength(2));
  boton('Página siguiente').click();
  escribir('nunez');
  expect(nombres()).toEqual(['NÚÑEZ ANA']);
  expect(lista.filas()).toHaveLength(1);
  expect(pedir).toHaveBeenCalledOnce();
  escribir('3', 'grado');
  await esperar(() => expect(pedir).toHaveBeenLastCalledWith({ grado: '3' }, 1));
});

test('where the server pages, ticks go along, and a page that is gone gives way to the last one', async () => {
  let todos = padron();
  const pedir = vi.fn(async (_: unknown, pagina: number) => ({
    filas: todos.slice((pagina - 1) * 2, pagina * 2),
    total: todos.length,
  }));
  const lista = abrir(pedir);
  await esperar(() => expect(nombres()).toHaveLength(2));
  casilla('NÚÑEZ ANA').click();
  boton('Página 3').click();
  await esperar(() => expect(nombres()).toEqual(['TOVAR EVA']));
  expect(lugar().textContent).toContain('1 alumno seleccionado');
  todos = todos.slice(0, 4);
  await lista.recargar();
  expect(nombres()).toEqual(['RUIZ SARA', 'SOTO IVÁN']);
  expect(lugar().textContent).toContain('Mostrando 3-4 de 4 alumnos');
});

test('a large school’s list waits for a filter, or for somebody who wants everything', async () => {
  const pedir = vi.fn(async () => padron());
  const basta = ({ grado = '' }: Record<string, string>, [cambiado]: string[]) => grado !== '' || cambiado === 'buscar';
  const guia = { title: 'Aplica filtros', description: 'Hay muchos.', actionText: 'Ver todos', basta };
  const lista = abrir(pedir, { guia });
  await esperar(() => expect(lugar().textContent).toContain('Aplica filtros'));
  boton('Ver todos').click();
  await esperar(() => expect(nombres()).toHaveLength(2));
  escribir('3', 'grado');
  escribir('', 'grado');
  await esperar(() => expect(lugar().textContent).toContain('Aplica filtros'));
  expect(pedir).toHaveBeenCalledTimes(2);

  // Who clears the filters wants to begin anew, also where there was nothing to clear.
  boton('Ver todos').click();
  await esperar(() => expect(nombres()).toHaveLength(2));
  document.querySelector('form')?.reset();
  await esperar(() => expect(lugar().textContent).toContain('Aplica filtros'));
  expect(pedir).toHaveBeenCalledTimes(3);
  document.querySelector('form')?.reset();
  await lista.consultar();
  await new Promise((seguir) => setTimeout(seguir));
  expect(nombres()).toHaveLength(2);
});

test('a filter for the rows at hand asks for them, where nobody has yet', async () => {
  const guia = { title: 'Aplica filtros', description: 'Hay muchos.' };
  abrir(async () => padron(), {
    guia,
    aqui: { buscar: ({ nombre }: Alumno, valor: string) => coincide(valor, nombre) },
  });
  await esperar(() => expect(lugar().textContent).toContain('Aplica filtros'));
  escribir('nunez');
  await esperar(() => expect(nombres()).toEqual(['NÚÑEZ ANA']));
});

test('many rows come in turns, and a record that the server sends twice shows twice', async () => {
  const muchos = Array.from({ length: 150 }, (_, lugar) => ({ id: String(lugar % 149), nombre: `ALUMNO ${lugar}` }));
  const cuadros: FrameRequestCallback[] = [];
  vi.stubGlobal('requestAnimationFrame', (uno: FrameRequestCallback) => cuadros.push(uno));
  abrir(async () => muchos, { porPagina: undefined });
  await esperar(() => expect(nombres()).toHaveLength(20));
  await esperar(() => {
    for (const uno of cuadros.splice(0)) uno(0);
    expect(nombres()).toHaveLength(150);
  });
  expect(nombres().at(-1)).toBe('ALUMNO 149');
});
