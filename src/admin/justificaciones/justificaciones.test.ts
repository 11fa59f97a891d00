import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { prepararAlta } from './alta';
import { prepararDetalle } from './detalle';
import { publicarFunciones } from './funciones';
import { prepararJustificaciones } from './lista';
import { pantalla } from './marcado';

/** Waits long: machines are slow while others build on them. */
const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);
const texto = (id: string) => porId(id).textContent?.replace(/\s+/g, ' ').trim();

let contestar: (direccion: string) => unknown;
let pedidos: [metodo: string, direccion: string, cuerpo?: unknown][];

const PENDIENTE = {
  Id_Justificacion: 7,
  Nombre_Alumno: 'Ana <b>Peña</b>',
  Nro_Control: '21310100',
  Fecha_Inicio: '2025-03-04T00:00:00.000Z',
  Fecha_Fin: '2025-03-04T00:00:00.000Z',
  Tipo: 'Médica',
  Motivo: 'Reposo',
  Estado: 'Pendiente',
};

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/justificaciones.html');
  document.body.innerHTML = pantalla.markup;
  pedidos = [];
  contestar = () => ({ success: true, data: [PENDIENTE] });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', async (direccion: string, { method, body }: { method: string; body?: string }) => {
    pedidos.push([method, direccion, ...(body ? [JSON.parse(body)] : [])] as (typeof pedidos)[number]);
    return Response.json(await contestar(direccion));
  });
});

test('rows show the days as written, open only real documents, and count in the figures whatever is searched', async () => {
  const filas = [
    PENDIENTE,
    { ...PENDIENTE, Id_Justificacion: 8, Fecha_Fin: '2025-03-06', Estado: 'Aprobada', Documento_URL: ' /docs/8.pdf ' },
    { ...PENDIENTE, Id_Justificacion: 9, Fecha_Inicio: 'ayer', Estado: 'En revisión', Documento_URL: 'javascript:x' },
  ];
  contestar = () => ({ success: true, data: filas });
  prepararJustificaciones();
  await esperar(() => expect(texto('cifras')).toBe('1 Pendientes 1 Aprobadas 0 Rechazadas 3 Total'));
  const celdas = [...document.querySelectorAll('#justificaciones tbody tr')].map((fila) => fila.textContent ?? '');
  expect(celdas[0]).toMatch(/Ana <b>Peña<\/b>21310100\s*04\/03\/2025Médica/);
  expect(celdas[1]).toContain('04/03/2025 - 06/03/2025');
  expect(celdas[2]).toContain('ayer - 04/03/2025');
  expect([...document.querySelectorAll('#justificaciones a')].map((uno) => uno.getAttribute('href'))).toEqual([
    '/docs/8.pdf',
  ]);
  expect(document.querySelectorAll('[title="Aprobar"]')).toHaveLength(1);

  const buscador = document.querySelector<HTMLInputElement>('[name="buscar"]');
  if (buscador) buscador.value = 'nadie';
  buscador?.dispatchEvent(new Event('change', { bubbles: true }));
  expect(texto('justificaciones')).toContain('No se encontraron justificaciones');
  expect(texto('cifras')).toContain('3 Total');
  expect(pedidos).toHaveLength(2);
});

test('who waits for a decision is listed, whatever the dates', async () => {
  const con = (Id_Justificacion: number, Estado: string) => ({ ...PENDIENTE, Id_Justificacion, Estado });
  const todas = [con(1, 'Pendiente'), con(2, 'Aprobada'), con(3, 'Rechazada'), con(4, 'Pendiente')];
  contestar = (direccion) => ({ success: true, data: direccion.includes('fecha_inicio') ? todas.slice(2) : todas });
  prepararJustificaciones();
  await esperar(() => expect(texto('cifras')).toBe('2 Pendientes 0 Aprobadas 1 Rechazadas 3 Total'));
});

test('a rejection needs its reason, and keeps it while the server refuses', async () => {
  prepararJustificaciones();
  prepararDetalle();
  publicarFunciones();
  await esperar(() => expect(texto('cifras')).toContain('1 Total'));
  window.verDetalle?.(' 7 ');
  porId('rechazar', HTMLButtonElement).click();
  const motivo = () => porId('motivo-rechazo', HTMLTextAreaElement);
  const rechazar = async () => {
    const boton = document.querySelector<HTMLButtonElement>('.swal2-confirm');
    await esperar(() => expect(boton?.disabled).toBe(false));
    boton?.click();
  };
  const dicho = () => document.querySelector('.swal2-validation-message')?.textContent;
  await esperar(() => expect(motivo()).toBeTruthy());
  await rechazar();
  await esperar(() => expect(dicho()).toBe('¡Debes especificar un motivo!'));

  motivo().value = 'Sin fecha';
  contestar = (direccion) =>
    direccion.endsWith('rechazada')
      ? { success: false, message: 'Ya no existe.' }
      : { success: true, data: [PENDIENTE] };
  await rechazar();
  await esperar(() => expect(dicho()).toBe('Error: Ya no existe.'));
  expect(motivo().value).toBe('Sin fecha');
  expect(pedidos.find(([metodo]) => metodo === 'PUT')).toEqual([
    'PUT',
    '/api/justificaciones/7/rechazada',
    { motivo_rechazo: 'Sin fecha' },
  ]);
});

test('half a number justifies nobody: a student is chosen, and forgotten when another one is typed', async () => {
  vi.useFakeTimers();
  prepararAlta(() => {});
  const control = porId('alta-control', HTMLInputElement);
  const escribir = async (numero: string) => {
    control.value = numero;
    control.dispatchEvent(new Event('input', { bubbles: true }));
    await vi.advanceTimersByTimeAsync(1000);
  };
  const alumno = (Nro_de_Control: string, Nombre_Completo: string) => ({ Nro_de_Control, Nombre_Completo });
  contestar = () => ({ success: true, data: [alumno('213101', 'Luis'), alumno('213102', 'Ana')] });
  await escribir('21310');
  expect([texto('alta-alumno'), control.validationMessage]).toEqual(['', 'Elige a quién']);
  [...porId('alta-hallados').querySelectorAll('button')].find((uno) => uno.textContent?.includes('Ana'))?.click();
  expect([control.value, texto('alta-alumno'), control.validity.valid]).toEqual(['213102', '✓ Ana', true]);
  await escribir('21310');
  expect([texto('alta-alumno'), control.validationMessage]).toEqual(['', 'Elige a quién']);
});

test('who has written a justification reads where to sign in again once the session has ended', async () => {
  contestar = () => ({ success: true, data: { Nro_de_Control: '213102', Nombre_Completo: 'Ana' } });
  prepararAlta(() => {}).abrirPara('7');
  await esperar(() => expect(texto('alta-alumno')).toBe('✓ Ana'));
  const escrito = { inicio: '2026-09-14', fin: '2026-09-14', tipo: 'Médica', motivo: 'Reposo' };
  for (const [nombre, value] of Object.entries(escrito)) Object.assign(porId(`alta-${nombre}`), { value });
  vi.stubGlobal('fetch', async () => Response.json({ success: false }, { status: 401 }));
  porId('alta-datos').dispatchEvent(new Event('submit', { cancelable: true, bubbles: true }));
  const salida = () => porId('alta-datos').querySelector('[role="alert"] a')?.getAttribute('href');
  await esperar(() => expect(salida()).toBe('/index.html?mode=personal&reauth=true'));
});

test('a year counts once it is whole: nobody is excused since the year 26', async () => {
  prepararJustificaciones();
  prepararAlta(() => {});
  await esperar(() => expect(texto('cifras')).toContain('1 Total'));
  const poner = (id: string, dia: string) => {
    porId(id, HTMLInputElement).value = dia;
    porId(id).dispatchEvent(new Event('change', { bubbles: true }));
  };
  pedidos = [];
  for (const ano of ['0002', '0020', '0202', '2026']) poner('desde', `${ano}-09-15`);
  expect(pedidos).toContainEqual(['GET', '/api/justificaciones?fecha_inicio=2026-09-15']);
  expect(pedidos).toHaveLength(2);

  poner('alta-inicio', '0026-09-14');
  porId('alta-datos').dispatchEvent(new Event('submit', { cancelable: true, bubbles: true }));
  expect(texto('alta-inicio-error')).toBe('Escribe el año con sus cuatro cifras.');
});
