import { beforeEach, expect, test, vi } from 'vitest';
import { campoPorId, estaAbierto, porId } from '../../runtime/elementos';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import { Permisos } from '../../shell/permisos/permisos';
import pagina from './reportes-estadisticas.page';

vi.mock('../../runtime/grafica/lienzo', () => ({}));

const datos = (data: unknown) => Response.json({ success: true, data });
const negar = () => Response.json({ success: false }, { status: 500 });

const ALUMNO = { Nombre_Completo: '<b>Ana</b> Ruiz', Nro_de_Control: '2301', Grado: '1°', Grupo: 'A', Faltas: 3 };
const registro = (Estatus = 'Asistió') => ({ Fecha: '2026-10-12', Nombre_Alumno: 'Ana Ruiz', Estatus });

/** Server's answers by their address without `/api/`. Tests replace single ones. */
let servidor: Record<string, (consulta: URLSearchParams) => Response>;
let pedidos: string[];

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-10-19T10:00:00'), toFake: ['Date'] });
  vi.spyOn(console, 'warn').mockReturnValue();
  pedidos = [];
  servidor = {
    'reportes/estadisticas-generales': () => datos({ PorcentajeAsistencia: 62.5, Faltas: 1234 }),
    'reportes/tendencia-diaria': () => datos([{ Fecha: '2026-10-12', Puntuales: 30, ConRetraso: 2, Faltas: 1 }]),
    'reportes/ranking-faltas': () => datos([{ ...ALUMNO, PorcentajeInasistencia: 15.1 }]),
    'reportes/clases/estadisticas-generales': () => datos({ PorcentajeAsistencia: 90 }),
    'reportes/clases/asistencia-por-profesor': () => datos([{ Profesor: 'Luis Ángel Pérez Gómez' }]),
    'filtros/grupos': () => datos([{ Id_Grupo: 'A', Grupo: 'Grupo A' }]),
  };
  vi.stubGlobal('fetch', async (direccion: string) => {
    const { pathname, search, searchParams } = new URL(direccion, location.href);
    const camino = pathname.replace('/api/', '');
    pedidos.push(camino + search);
    return (servidor[camino] ?? (() => datos([])))(searchParams);
  });
  vi.resetModules(); // a page that was just opened
});

const dice = (id: string) => porId(id).textContent?.trim();
const enCalma = () => vi.waitFor(() => expect(estaAbierto('loading-overlay')).toBe(false));
const pulsar = async (selector: string) => {
  document.querySelector<HTMLElement>(selector)?.click();
  await enCalma();
};

async function abrir(consulta = '') {
  abrirPagina(`https://tolmera.tesmor.example/admin/reportes-estadisticas.html${consulta}`);
  document.body.innerHTML = pagina.body.markup;
  window.TesmorPermissions = new Permisos('1', { _allAccess: true });
  await import('./reportes-estadisticas.entry');
  await vi.waitFor(() => expect(pedidos.length).toBeGreaterThan(9));
  await enCalma();
}

test('what came is drawn, and nothing is made up for what did not', async () => {
  await abrir();
  const cifras = ['porcentaje', 'hora-promedio', 'faltas', 'sin-salida'].map((cual) => dice(`kpi-plantel-${cual}`));
  expect(cifras).toEqual(['62.5%', '--:--', '1,234', '0']);
  expect(porId('tendencia').querySelector('[role="img"]')?.getAttribute('aria-label')).toContain('30 (12 oct 2026)');
  expect(dice('metodo')).toBe('Sin datos disponibles');
  expect(dice('ranking-faltas-body')).toContain('<b>Ana</b> Ruiz');

  servidor['reportes/estadisticas-generales'] = () => datos({ PorcentajeAsistencia: 0, DiasConRegistros: 0 });
  await pulsar('[data-preset="hoy"]');
  expect(dice('kpi-plantel-porcentaje')).toBe('--%');
});

test.each([
  ['/plantel', 15, 15.1, '', 'reportes/ranking-faltas', 'ranking-faltas-body'],
  ['/clases', 20, 20.1, '?tipo=clases', 'reportes/clases/ranking-inasistencias', 'clases-ranking-body'],
])('%s: a percentage of %d is not red yet, one of %d is', async (_, justo, pasado, consulta, reporte, lugar) => {
  servidor[reporte] = () =>
    datos([justo, pasado].map((uno) => ({ ...ALUMNO, Nro_de_Control: uno, PorcentajeInasistencia: uno })));
  await abrir(consulta);
  const rojos = [...porId(lugar).querySelectorAll('.text-bad-ink')].map(({ textContent }) => textContent);
  expect(rojos).toEqual([`${pasado}%`]);
});

test('what fails says so in its place, once for all, and leaves no figure of another period', async () => {
  await abrir();
  const sano = { ...servidor };
  for (const reporte of ['estadisticas-generales', 'ranking-faltas', 'comparativa-grupos'])
    servidor[`reportes/${reporte}`] = negar;
  await pulsar('[data-preset="hoy"]');
  expect(notificaciones()).toEqual(['Error al cargar datos del plantel']);
  expect(dice('kpi-plantel-faltas')).toBe('--');
  expect(dice('ranking-faltas-body')).toContain('No se pudo consultar la asistencia.');
  expect(porId('tendencia').querySelector('[role="img"]')).toBeTruthy();

  servidor = sano;
  await pulsar('#ranking-faltas-body button');
  expect(dice('ranking-faltas-body')).toContain('2301');
  expect(dice('kpi-plantel-faltas')).toBe('1,234');
});

test('the address opens the classes; pass and paper name what was filtered, and no sample', async () => {
  const antes = history.length;
  await abrir('?tipo=clases&de=menu');
  expect([estaAbierto('clases-dashboard-section'), estaAbierto('plantel-dashboard-section')]).toEqual([true, false]);
  const pase = () => ['grado-grupo', 'profesor', 'turno'].map((cual) => dice(`ticket-${cual}`));
  expect(pase()).toEqual(['Todos los grupos', 'Luis Ángel Pérez Gómez', 'Todos los turnos']);
  expect(dice('ticket-aula-materia')).toBe('--');

  servidor['reportes/clases/comparativa-materias'] = () => datos([{ Materia: 'Química' }, { Materia: 'Inglés' }]);
  servidor['reportes/clases/asistencia-por-profesor'] = () =>
    datos([{ Profesor: 'Eva Soto' }, { Profesor: 'Luis Gil' }]);
  porId('filter-grupo', HTMLSelectElement).value = 'A';
  await pulsar('#aplicar-filtros');
  expect([pase()[0], dice('ticket-aula-materia'), pase()[1]]).toEqual(['Grupo A', 'Química', '--']);
  porId('filter-grupo', HTMLSelectElement).value = ''; // nobody has asked for these figures yet
  expect(dice('clases-de-que')).toBe('Del 19 sep 2026 al 19 oct 2026 · Grupo A');
  porId('filter-grupo', HTMLSelectElement).value = 'A';
  expect(history.length).toBe(antes);

  await pulsar('#tab-plantel');
  expect(location.search).toBe('?tipo=plantel&de=menu');
  expect(dice('label-modo-activo')).toBe('Ámbito actual: Plantel escolar');
  expect(pedidos.at(-1)).toMatch(/\?fechaInicio=2026-09-19&fechaFin=2026-10-19&idGrupo=A$/);
});

test.each([
  ['hoy', '2026-10-19'],
  ['7d', '2026-10-12'],
  ['30d', '2026-09-19'],
  ['mes', '2026-10-01'],
])('the period "%s" begins on %s and ends today', async (periodo, inicio) => {
  await abrir();
  await pulsar(`[data-preset="${periodo}"]`);
  expect([campoPorId('fecha-inicio').value, campoPorId('fecha-fin').value]).toEqual([inicio, '2026-10-19']);
  expect(document.querySelectorAll('#periodos [aria-pressed="true"]')).toHaveLength(1);
  expect(pedidos.at(-1)).toContain(`fechaInicio=${inicio}&fechaFin=2026-10-19`);
});

test('a start after the end takes the end along, and asks for nothing yet', async () => {
  await abrir();
  const preguntas = pedidos.length;
  Reflect.get(campoPorId('fecha-inicio'), '_flatpickr').setDate('2026-10-25', true);
  expect(campoPorId('fecha-fin').value).toBe('2026-10-25');
  expect(pedidos).toHaveLength(preguntas);
});

const filas = () => [...porId('reporte-especifico').querySelectorAll('tbody tr')];

test('a long report has pages; its states are read to the letter', async () => {
  await abrir();
  const ESTADOS = ['Asistió', 'Retardo', 'RETARDO', 'Falta', 'FALTA', 'Justificado'];
  servidor['reportes/datos-exportacion-general'] = () =>
    datos(Array.from({ length: 25 }, (_, lugar) => registro(ESTADOS[lugar])));
  await pulsar('[data-report="general"]');
  await vi.waitFor(() => expect(filas()).toHaveLength(10));
  expect(dice('reporte-especifico')).toContain('Mostrando 1-10 de 25 registros');
  const tonos = filas().map((fila) => fila.querySelector('.tesmor-badge')?.className.split(' ')[1]);
  expect(tonos.slice(0, 6)).toEqual(['is-ok', 'is-warn', '', 'is-bad', '', 'is-info']);

  const exportar = document.querySelector<HTMLButtonElement>('[data-action="export-excel"]');
  exportar?.click();
  expect(exportar?.disabled).toBe(true); // a second press makes no second file
  await vi.waitFor(() => expect(exportar?.disabled).toBe(false), 10_000);

  await pulsar('#btn-volver-dashboard');
  expect([estaAbierto('reporte-especifico'), estaAbierto('plantel-dashboard-section')]).toEqual([false, true]);
});

test("a large school's report comes few days at a time, each day once and in order", async () => {
  await abrir();
  servidor['reportes/estadisticas-generales'] = () => datos({ TotalAlumnos: 1400 });
  servidor['reportes/datos-exportacion-general'] = (consulta) => {
    const [inicio = '', fin = ''] = ['fechaInicio', 'fechaFin'].map((cual) => consulta.get(cual) ?? '');
    const dias = Array.from({ length: 31 }, (_, dia) => `2026-10-${String(dia + 1).padStart(2, '0')}`);
    return datos(dias.filter((dia) => inicio <= dia && dia <= fin).map((Fecha) => ({ ...registro(), Fecha })));
  };
  campoPorId('fecha-inicio').value = '2026-10-01';
  campoPorId('fecha-fin').value = '2026-10-09';
  await pulsar('[data-report="general"]');
  await vi.waitFor(() => expect(filas()).toHaveLength(9));
  const dias = filas().map((fila) => fila.querySelector('td')?.textContent?.match(/\d+/)?.[0]);
  expect(dias.map(Number)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9]);
  expect(pedidos.filter((pedido) => pedido.startsWith('reportes/datos-exportacion-general'))).toHaveLength(5);
});

async function buscar(texto: string) {
  await pulsar('[data-report="alumno"]');
  campoPorId('busqueda-alumno-input').value = texto;
  campoPorId('busqueda-alumno-input').dispatchEvent(new Event('input'));
}

test('of several students who are called alike, the kardex is that of the chosen one', async () => {
  await abrir();
  servidor['reportes/estadisticas-alumno'] = () =>
    datos([ALUMNO, { Nombre_Completo: 'Eva Ruiz', Nro_de_Control: '2302' }]);
  servidor['reportes/datos-exportacion-alumno'] = (consulta) =>
    datos(consulta.get('busquedaAlumno') === '2302' ? [registro()] : [registro(), registro()]);
  await buscar(' ruiz ');
  const hallados = () => [...porId('busqueda-alumno-hallados').querySelectorAll('button')];
  await vi.waitFor(() => expect(hallados()).toHaveLength(2));
  await pulsar('#busqueda-alumno-buscar');
  await vi.waitFor(() => expect(notificaciones()).toEqual(['Elige a quién']));
  expect(['busqueda-alumno-modal', 'busqueda-alumno-hallados'].map(estaAbierto)).toEqual([true, true]);

  hallados()[1]?.click();
  await pulsar('#busqueda-alumno-buscar');
  await vi.waitFor(() => expect(filas()).toHaveLength(1));
  expect(porId('reporte-especifico').querySelector('h2')?.textContent).toBe('Eva Ruiz');
  expect([estaAbierto('busqueda-alumno-modal'), campoPorId('busqueda-alumno-input').value]).toEqual([false, '']);
});

test('a search that the server refuses says so', async () => {
  await abrir();
  servidor['reportes/estadisticas-alumno'] = negar;
  await buscar('ruiz');
  const hallados = porId('busqueda-alumno-hallados');
  await vi.waitFor(() => expect(hallados.textContent).toContain('No se pudo consultar la asistencia.'));
  expect(estaAbierto('plantel-dashboard-section')).toBe(true);
});

test('what a report needs is asked for first', async () => {
  await abrir();
  const preguntas = pedidos.length;
  await pulsar('[data-report="grupo"]');
  campoPorId('fecha-fin').value = '';
  await pulsar('[data-report="general"]');
  await window.exportarPDF?.('grupo');
  await window.exportarExcel?.('alumno');
  expect(notificaciones()).toEqual([
    'Selecciona grado, grupo y turno en los filtros primero',
    'Selecciona fechas de inicio y fin',
    'Genera el reporte primero',
    'Sin datos para exportar',
  ]);
  expect(pedidos).toHaveLength(preguntas);
});
