import { read, utils } from '@e965/xlsx';
import { beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, campoPorId, estaAbierto, porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { pedirSaldos } from '../../comun/datos/cobranza/cuentas';
import { escribirHojaXml } from '../../comun/hoja-xml';
import pagina from './estado-cuenta.page';
import { hojaDeSaldos } from './hoja';

const datos = (data: unknown) => Response.json({ success: true, data });

const ALUMNOS = [
  { Id_Alumnado: 1, Nombre_Completo: 'Ana López', Saldo_Pendiente: 500.1, Tiene_Vencidos: 1, Estado_Alu: 'Activo' },
  { Id_Alumnado: 2, Nombre_Completo: 'Ana María Ruiz', Saldo_Pendiente: '850.70', Estado_Alu: 'Baja' },
  { Id_Alumnado: 3, Nombre_Completo: 'Eva "&" <Paz>', saldo: -20, Tiene_Vencidos: true },
  { Id_Alumnado: 4, Nombre_Completo: "D'Angelo", Saldo_Pendiente: 0, Tiene_Vencidos: 1, Estado_Alu: 'Huerfano' },
];

/** The server's answers, by the end of the address. */
let servidor: Record<string, () => Response | Promise<Response>>;

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
  servidor = {
    alumnos: () => datos(ALUMNOS),
    abierta: () => datos(null),
    grupos: () => datos([]),
    9: () => datos({}),
  };
  vi.stubGlobal('fetch', async (direccion: string) => servidor[direccion.split('/').at(-1) ?? '']?.());
});

async function abrir(consulta = '', cuantos = ALUMNOS.length) {
  abrirPagina(`https://tolmera.tesmor.example/admin/cobranza/estado-cuenta.html${consulta}`);
  document.body.innerHTML = pagina.body.markup;
  vi.resetModules(); // a page that was just opened
  await import('./estado-cuenta.entry');
  await vi.waitFor(() => expect(filas()).toHaveLength(cuantos));
}
const dice = (donde: Element | null) => donde?.textContent?.replace(/\s+/g, ' ').trim();
const filas = () => [...porId('alumnos').querySelectorAll('tbody tr')];

test('balances are told apart, also those that the school owes, and who has left or has no group looks it', async () => {
  await abrir();
  expect(filas().map((fila) => dice(fila.querySelector('.estado')))).toEqual([
    'Adeudo vencido',
    'Pendiente',
    'Pendiente',
    'Al corriente',
  ]);
  expect(dice(filas()[1]?.querySelector('.name') ?? null)).toContain('Baja');
  expect(dice(filas()[3]?.querySelector('.name') ?? null)).toContain('Sin grupo');
  const cifras = ['alumnos-activos', 'con-adeudo', 'total-adeudo', 'adeudos-vencidos'];
  expect(cifras.map((id) => dice(porId(id)))).toEqual(['2', '2', '$1,330.80', '2']);
});

test('who comes back from another tab sees what is owed by now', async () => {
  await abrir();
  servidor.alumnos = () => datos(ALUMNOS.slice(1));
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(dice(porId('total-adeudo'))).toBe('$830.70'));
});

test('lists may come without a record around them, and groups under other names', async () => {
  servidor.alumnos = () => Response.json(ALUMNOS);
  servidor.grupos = () => Response.json([{ id_grupo: '7 ', nombre: 'Aula B' }]);
  await abrir();
  const grupos = () =>
    [...document.querySelectorAll<HTMLOptionElement>('[name="grupo"] option')].map(({ value, text }) => [value, text]);
  await vi.waitFor(() =>
    expect(grupos()).toEqual([
      ['', 'Todos los grupos'],
      ['7', 'Aula B'],
    ]),
  );
});

test.each([
  ['lopez', 1],
  ['LÓPEZ', 1],
  ['ana', 2],
  ['ana m', 1],
  ['maría ', 1],
  ['lópez ', 1],
])('a search for "%s" minds neither accents nor outer blanks', async (escrito, quedan) => {
  await abrir();
  campoPorId('buscar').value = escrito;
  campoPorId('buscar').dispatchEvent(new Event('change', { bubbles: true }));
  await vi.waitFor(() => expect(filas()).toHaveLength(quedan));
});

test('a student who is not in the list has a statement too', async () => {
  await abrir('?alumno=9');
  await vi.waitFor(() => expect(estaAbierto('estado')).toBe(true));
  expect(dice(porId('estado-alumno'))).toBe('Alumno No. de control- Grupo- Ciclo escolarCiclo actual Saldo total$0.00');
  botonPorId('ver-becas').click();
  expect(dice(porId('becas'))).toBe('No tiene becas o descuentos activos');
  expect(porId('registrar-pago', HTMLAnchorElement).search).toBe('?alumno=9');
});

test('a link opens its statement, named, while the list is still on its way', async () => {
  servidor.alumnos = () => new Promise(() => {});
  servidor[9] = () => datos({ Id_Alumnado: '9', Nombre_Completo: 'Luz Gil', Grupo: 'B' });
  await abrir('?alumno=9', 0);
  await vi.waitFor(() => expect(dice(porId('estado-alumno'))).toContain('Luz Gil No. de control- GrupoB'));
});

test('a cancelled charge owes nothing, and was not paid either', async () => {
  servidor[9] = () => datos({ cargos: [{ Estado: 'CANCELADO', Monto_Original: 80, Saldo_Pendiente: 80 }] });
  await abrir('?alumno=9');
  await vi.waitFor(() => expect(estaAbierto('estado')).toBe(true));
  expect(dice(porId('estado-alumno'))).toContain('Saldo total$0.00');
  expect(dice(porId('cargos').querySelector('td.estado'))).toBe('Cancelado');
});

test('a spreadsheet program adds up the same debts', async () => {
  const texto = escribirHojaXml(hojaDeSaldos(await pedirSaldos(), '2026-03-05'));
  const hoja = read(texto, { type: 'string' }).Sheets['Estado de Cuenta'];
  const renglones = hoja ? utils.sheet_to_json<unknown[]>(hoja, { header: 1 }) : [];
  expect(renglones[1]).toEqual(['Fecha de generación: 2026-03-05  |  Total alumnos: 4  |  Con adeudo: 2']);
  expect(renglones.slice(4, 8).map((fila) => [fila[0], ...fila.slice(4)])).toEqual([
    ['Ana López', 500.1, 'Adeudo vencido'],
    ['Ana María Ruiz', 850.7, 'Pendiente'],
    ['Eva "&" <Paz>', -20, 'Al corriente'],
    ["D'Angelo", 0, 'Al corriente'],
  ]);
  expect(renglones.at(-1)?.slice(4)).toEqual([1330.8, '2 alumno(s)']);
  expect(hoja?.['!merges']).toContainEqual({ s: { r: 9, c: 0 }, e: { r: 9, c: 3 } });
  expect(texto).toContain('>-20.00<');
});
