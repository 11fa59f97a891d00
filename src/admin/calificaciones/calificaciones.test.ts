import { expect, test, vi } from 'vitest';
import { campoPorId, porId } from '../../runtime/elementos';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { prepararAlta } from './alta';
import { cargarEstadisticas } from './cifras';
import { pantalla } from './marcado';
import { prepararPeriodos } from './periodos';

const esperar = (prueba: () => void) => vi.waitFor(prueba, 10_000);

function abrir(data: unknown) {
  abrirPagina('https://tesmor.example/admin/calificaciones.html');
  document.body.innerHTML = pantalla.markup;
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
}

test('a state that nobody knows, or none, stays what the choice shows', async () => {
  abrir(['ACTIVO', 'EN_REVISION', null].map((Estado, Id_Periodo) => ({ Id_Periodo, Estado, Nombre: 'Uno' })));
  prepararPeriodos(vi.fn());
  const elegidos = () =>
    [...document.querySelectorAll<HTMLSelectElement>('#periodos select')].map(({ value }) => value);
  await esperar(() => expect(elegidos()).toEqual(['ACTIVO', 'EN_REVISION', '']));
});

test('the state that was chosen last is the last one that the server hears of', async () => {
  abrir([{ Id_Periodo: 1, Estado: 'PLANIFICADO' }]);
  prepararPeriodos(vi.fn());
  const lista = () => document.querySelector<HTMLSelectElement>('#periodos select');
  await esperar(() => expect(lista()).toBeTruthy());
  const enviados: unknown[] = [];
  let contestar = () => {};
  vi.stubGlobal('fetch', (_: string, { method, body }: RequestInit) => {
    if (method === 'PUT') enviados.push(JSON.parse(String(body)).estado);
    return new Promise((listo) => {
      contestar = () => listo(Response.json({ success: true, data: [] }));
    });
  });
  for (const estado of ['ACTIVO', 'CERRADO']) {
    Object.assign(lista() ?? {}, { value: estado });
    lista()?.dispatchEvent(new Event('change'));
  }
  await esperar(() => expect(enviados).toEqual(['ACTIVO']));
  contestar();
  await esperar(() => expect(enviados).toEqual(['ACTIVO', 'CERRADO']));
});

test.each([
  [{ Promedio_General: '8', Alumnos_Calificados: 5 }, '8.0 Prom', '8.0'],
  [{ Promedio_General: 0, Alumnos_Calificados: 5 }, '5 Evaluados', '-'],
  [{}, 'En curso', '-'],
])('%o: %s', async (resumen, titular, promedio) => {
  abrir({ resumen });
  await cargarEstadisticas();
  expect(porId('titular').textContent).toBe(titular);
  expect(porId('cifras').querySelectorAll('.figure')[1]?.textContent).toBe(promedio);
});

test.each([
  ['', 'Ciclo 2026-2027'],
  ['2027-02-08', 'Ciclo 2026-2027'],
  ['2027-11-22', 'Ciclo 2027-2028'],
])('a period that begins on "%s" is added to %s, and the form says so', async (inicio, nombre) => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:00:00'), toFake: ['Date'] });
  abrir([
    {
      Id_Ciclo: 'C1',
      Nombre_Ciclo: 'Ciclo 2026-2027',
      Fecha_Inicio: '2026-08-24',
      Fecha_Fin: '2027-07-17',
      Es_Activo: 1,
    },
    {
      Id_Ciclo: 'C2',
      Nombre_Ciclo: 'Ciclo 2027-2028',
      Fecha_Inicio: '2027-08-23',
      Fecha_Fin: '2028-07-14',
      Es_Activo: 1,
    },
  ]);
  await prepararAlta(vi.fn())();
  campoPorId('periodo-inicio').value = inicio;
  campoPorId('periodo-inicio').dispatchEvent(new Event('change'));
  expect(porId('periodo-ciclo').textContent).toBe(nombre);
});

test('a second press on a slow line does not empty the form that the first one opened', async () => {
  abrir([]);
  const respuestas: (() => void)[] = [];
  const data = [{ Id_Ciclo: 'C1' }];
  vi.stubGlobal('fetch', () => new Promise((listo) => respuestas.push(() => listo(Response.json({ data })))));
  const abrirAlta = prepararAlta(vi.fn());
  const [primera, segunda] = [abrirAlta(), abrirAlta()];
  respuestas[1]?.();
  await segunda;
  campoPorId('periodo-nombre').value = 'Primer parcial';
  respuestas[0]?.();
  await primera;
  expect(campoPorId('periodo-nombre').value).toBe('Primer parcial');
});
