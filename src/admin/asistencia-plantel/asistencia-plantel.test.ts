import { beforeEach, expect, test, vi } from 'vitest';
import { botonPorId, porId } from '../../runtime/elementos';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import pagina from './asistencia-plantel.page';

vi.mock('../../runtime/grafica/lienzo', () => ({}));

const datos = (data: unknown) => Response.json({ success: true, data });
const negar = () => Response.json({ success: false }, { status: 500 });

/** Server's answers by the end of their address. Tests replace single ones. */
let servidor: Record<string, () => Response | Promise<Response>>;
let pedidos: string[];

beforeEach(async () => {
  abrirPagina('https://tolmera.tesmor.example/admin/asistencia-plantel.html');
  document.body.innerHTML = pagina.body.markup;
  vi.spyOn(console, 'warn').mockReturnValue();
  pedidos = [];
  servidor = {
    ingresaron: () => datos({ PorcentajeIngreso: 120 }),
    kpi: () => datos({ Puntuales: 1200, ConRetraso: 34 }),
    'asistencia-turno': () => datos([{ Turno: 'Matutino', TotalAsistencias: 1234 }]),
    'tendencia-7dias': () => datos([{ FechaG: '12/05/2025', Presentes: 1234 }, {}]),
    grupos: () => datos([{ GrupoCompleto: '1° <b>A</b>', TotalAsistio: 30, TotalFalto: 2 }]),
    grados: () => datos([{ Id_Grado: 1 }, { Id_Grado: 3 }]),
    turnos: () => datos([]),
  };
  vi.stubGlobal('fetch', async (direccion: string) => {
    pedidos.push(direccion);
    return servidor[new URL(direccion, location.href).pathname.split('/').at(-1) ?? '']?.();
  });
  vi.resetModules(); // a page that was just opened
});

const dice = (...ids: string[]) => ids.map((id) => porId(id).textContent);
const cifras = () => dice('puntuales', 'retardos', 'inasistencias', 'presentes');
const dibuja = (id: string) => porId(id).querySelector('[role="img"]')?.getAttribute('aria-label');
const enCalma = () =>
  vi.waitFor(() => expect(document.querySelector('[aria-busy="true"], [aria-busy="false"]')).toBeNull());

async function abrir() {
  await import('./asistencia-plantel.entry');
  await vi.waitFor(() => expect(pedidos.length).toBeGreaterThan(4));
  await enCalma();
}

function elegirGrado(valor: string) {
  const lista = document.querySelector<HTMLSelectElement>('select[name="grado"]');
  if (lista) lista.value = valor;
  lista?.dispatchEvent(new Event('change', { bubbles: true }));
}

test('the evening shift has another colour than absences', async () => {
  servidor['asistencia-turno'] = () =>
    datos(['Matutino', 'Vespertino'].map((Turno) => ({ Turno, TotalAsistencias: 9 })));
  await abrir();
  const color = (id: string) => porId(id).querySelector('li + li > i')?.getAttribute('style');
  expect(color('por-grupo')).toBe('--color:var(--color-chart-2)');
  expect(color('por-turno')).toBe('--color:var(--color-chart-3)');
});

test('what the server counts is drawn, and what it leaves out is none', async () => {
  await abrir();
  expect([...cifras(), ...dice('porcentaje-ingreso')]).toEqual(['1,200', '34', '0', '1,234', '120%']);
  expect(porId('ingreso-general').textContent).toContain('Ingreso registrado hoy');
  expect(dibuja('ingreso-general')).toBe('Ingresaron: 120%, Pendientes: 0%');
  expect(dibuja('tendencia')).toContain('Asistencias: de 0 () a 1,234 (12/05)');
  expect(pedidos).toContain('/api/asistencia-plantel/kpi');
});

test('no figure passes for a fact that nobody knows, and one notice tells of all that failed', async () => {
  const { kpi, ...sanas } = servidor;
  servidor.kpi = servidor.ingresaron = servidor.grupos = negar;
  await abrir();
  expect([...cifras(), ...dice('porcentaje-ingreso')]).toEqual(['—', '—', '—', '—', '—']);
  expect(notificaciones()).toEqual(['Error al cargar datos del plantel']);

  Object.assign(servidor, sanas, { kpi });
  botonPorId('refrescar').click();
  await enCalma();
  expect(cifras()[0]).toBe('1,200');
  servidor.kpi = negar;
  botonPorId('refrescar').click();
  await enCalma();
  expect(cifras()[0]).toBe('1,200');
  elegirGrado('3');
  await enCalma();
  expect(cifras()[0]).toBe('—');
});

test('the figures are those of the filters as they stand, whichever answer comes last', async () => {
  await abrir();
  let llegaTarde = (_: Response) => {};
  servidor.kpi = () => new Promise((llega) => (llegaTarde = llega));
  elegirGrado('1');
  servidor.kpi = () => datos({ Puntuales: 3 });
  elegirGrado('3');
  await enCalma();
  llegaTarde(datos({ Puntuales: 1 }));
  await new Promise((seguir) => setTimeout(seguir));
  expect(cifras()[0]).toBe('3');
  expect(dice('de-quienes')).toEqual(['Presentes, puntuales, retardos e inasistencias: 3']);
  botonPorId('refrescar').click();
  await enCalma();
  expect(pedidos.filter((direccion) => direccion.includes('kpi')).at(-1)).toBe(
    '/api/asistencia-plantel/kpi?grado=3&grupo=&turno=',
  );
});

test("the groups' chart follows its period and its kind", async () => {
  await abrir();
  const pulsar = (valor: string) => document.querySelector<HTMLButtonElement>(`[value="${valor}"]`)?.click();
  const preguntas = pedidos.length;
  pulsar('line');
  expect(pedidos).toHaveLength(preguntas);
  servidor.grupos = () => datos([{ Grupo: 'B', TotalAsistio: 600 }]);
  pulsar('Mes');
  await enCalma();
  expect(pedidos.at(-1)).toBe('/api/asistencia-plantel/grupos?periodo=Mes');
  expect(dibuja('por-grupo')).toBe('Asistió: 600 (B). Faltó: 0 (B).');
});
