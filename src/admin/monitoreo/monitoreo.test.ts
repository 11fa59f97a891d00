import { beforeEach, expect, test, vi } from 'vitest';
import { boton, porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { contarFiltros, esDelTurno } from './filtros';
import pagina from './monitoreo.page';
import { etiquetaDeCumplimiento, tonoDeSalud } from './vistas/directivo';

test.each([
  [{}, 'Todos los datos'],
  [{ idGrupo: '3-A' }, '1 filtro activo'],
  [{ turno: 'MAT', rango: 'semana' }, '2 filtros activos'],
])('the counter of %o says "%s"', (otros, texto) => {
  expect(contarFiltros({ turno: 'TODOS', idGrupo: 'TODOS', idPeriodo: 'TODOS', rango: 'hoy', ...otros })).toBe(texto);
});

test.each([
  ['TODOS', { turno: 'Mixto', idTurno: '' }, true],
  [' trn0009 ', { turno: 'Mixto', idTurno: 'TRN0009' }, true],
  ['mixto', { turno: 'Mixto', idTurno: 'T9' }, true],
  ['VES', { turno: 'Vespertino', idTurno: 'T2' }, true],
  ['VESPERTINO', { turno: 'Tarde', idTurno: 'TRN0002' }, true],
  ['VES', { turno: 'Matutino', idTurno: 'TRN0001' }, false],
  ['T9', { turno: 'Mixto', idTurno: 'T8' }, false],
])('shift %s and a classroom of %o: %s', (elegido, aula, esSuya) => {
  expect(esDelTurno(aula, elegido)).toBe(esSuya);
});

test('health and compliance have the colours of their limits', () => {
  expect([85, 84, 70, 69].map(tonoDeSalud)).toEqual(['ok', 'warn', 'warn', 'bad']);
  expect([90, 75, 74].map((una) => etiquetaDeCumplimiento(una)[0])).toEqual(['Excelente', 'Regular', 'Atención']);
});

const GRUPOS = [
  { Id_Grupo: ' G1 ', NomGrado: '1°', Grupo: 'A', Turno: 'Matutino', Id_Turno: 'TRN0001' },
  { Id_Grupo: 'G1', NomGrado: '1°', Grupo: 'A', Turno: 'Matutino', Id_Turno: 'TRN0001' },
  { Id_Grupo: 'G2', NomGrado: '', Grupo: 'B', Turno: '', Id_Turno: 'TRN0002' },
];

const enviar = (cuerpo: object, status = 200) => Response.json({ success: status === 200, ...cuerpo }, { status });

/** What the server answers, by the end of the address; a test puts its own in place of one. */
let servidor: Record<string, () => Response | Promise<Response>>;
let pedidos: URL[];

beforeEach(() => {
  abrirPagina('https://tolmera.tesmor.example/admin/monitoreo.html');
  document.body.innerHTML = pagina.body.markup;
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(console, 'warn').mockReturnValue();
  pedidos = [];
  servidor = {
    user: () => enviar({ user: { roleId: 1 } }),
    opciones: () => enviar({ data: { turnos: [{ Id_Turno: 'VES', Turno: 'Vespertino' }], grupos: GRUPOS } }),
    adaptativo: () => enviar({ data: {}, rolEfectivo: '3' }),
  };
  vi.stubGlobal('fetch', async (direccion: string) => {
    const pedida = new URL(direccion, location.href);
    pedidos.push(pedida);
    return servidor[pedida.pathname.split('/').at(-1) ?? '']?.();
  });
  vi.resetModules(); // a page that was just opened
});

const enCalma = () => vi.waitFor(() => expect(porId('loader-monitoreo-overlay').className).toBe('hidden'));
const dice = (id: string) => porId(id).textContent?.trim();

async function abrir() {
  await import('./monitoreo.entry');
  await vi.waitFor(() => expect(pedidos.some(({ pathname }) => pathname.endsWith('adaptativo'))).toBe(true));
  await enCalma();
}

async function elegir(id: string, valor: string) {
  const lista = porId(id, HTMLSelectElement);
  lista.value = valor;
  lista.dispatchEvent(new Event('change', { bubbles: true }));
}

const aulas = () => [...porId('select-filtro-grupo', HTMLSelectElement).options].map(({ text }) => text);

test('what the server leaves out is neither good nor bad', async () => {
  await abrir();
  expect(['salud-puntos', 'salud-estado', 'directivo-cumplimiento', 'directivo-asistencia'].map(dice)).toEqual([
    '--',
    '--',
    '--%',
    '--%',
  ]);
  expect(dice('lista-directivo-clases')).toBe('Sin registros de clases para el filtro actual');
  expect(dice('badge-rol-activo')).toBe('Mando directivo');
});

test('classrooms are listed once, and after a shift was chosen as they come', async () => {
  await abrir();
  expect(aulas()).toEqual(['Todas las aulas', '1° "A" — Matutino', 'B — General']);
  await elegir('select-filtro-grupo', 'G1');
  await elegir('select-filtro-turno', 'VES');
  expect(aulas()).toEqual(['Todos los grupos', '- B ()']);
  expect(pedidos.at(-1)?.search).toBe('?turno=VES&idGrupo=TODOS&idPeriodo=TODOS&rango=hoy&rolVista=3');
  porId('filtros', HTMLFormElement).reset();
  expect(aulas()).toHaveLength(4);
});

test('old figures say of when they are, until new ones come; who never had any says so', async () => {
  const { adaptativo } = servidor;
  servidor.adaptativo = () => enviar({ message: 'Sin servicio' }, 503);
  await abrir();
  expect(dice('aviso-cifras')).toContain('Aún no hay cifras que mostrar. Sin servicio');
  expect(dice('lista-directivo-clases')).toBe('Error de conexión.');

  Object.assign(servidor, { adaptativo });
  boton('btn-actualizar').click();
  await enCalma();
  expect(dice('aviso-cifras')).toBe('');
  servidor.adaptativo = () => enviar({}, 500);
  await elegir('select-filtro-rango', 'semana');
  await enCalma();
  expect(dice('aviso-cifras')).toMatch(/Ves las cifras de las \d\d:\d\d, de antes de cambiar los filtros\./);
});

test("the newest request's answer stays, whichever comes last", async () => {
  await abrir();
  let llegaTarde = (_: Response) => {};
  servidor.adaptativo = () => new Promise((llega) => (llegaTarde = llega));
  await elegir('select-filtro-rango', 'semana');
  servidor.adaptativo = () => enviar({ data: { saludInstitucional: { score: 70 } } });
  await elegir('select-filtro-rango', 'parcial');
  await enCalma();
  llegaTarde(enviar({ data: { saludInstitucional: { score: 1 } } }));
  await new Promise((seguir) => setTimeout(seguir));
  expect(dice('salud-puntos')).toBe('70');
});

test('the view is that of the role which the server names, badge and title those of the perspective', async () => {
  await abrir();
  servidor.adaptativo = () => enviar({ data: { hoy: { Total_Ingresado_Hoy: 1234.5 } }, rolEfectivo: 8 });
  await elegir('select-perspectiva-rol', '7');
  expect(porId('vista-jefe-docentes').className).toBe('');
  await enCalma();
  expect([porId('vista-jefe-docentes').className, porId('vista-finanzas').className]).toEqual(['hidden', '']);
  expect(['titulo-panel-vista', 'finanzas-hoy', 'badge-filtro-contador'].map(dice)).toEqual([
    'Cumplimiento docente',
    '$1,234.50',
    'Todos los datos',
  ]);
});
