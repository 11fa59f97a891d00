/*
 * Tests the money cards against the real page markup, with the network replaced by one answer that
 * the test sets. A test sets `respuesta`, imports the loader, runs it and reads the text off the
 * page. What they guard is the difference between a zero and a missing figure.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../../../runtime/elementos';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import pagina from '../dashboard.page';

// The drawing canvas is replaced by an empty module; the tests read text, not charts.
vi.mock('../../../runtime/grafica/lienzo', () => ({}));

/** The server's answer to every request. */
let respuesta: { success: boolean; data?: object };

beforeEach(() => {
  abrirPagina('https://tesmor.example/admin/dashboard.html');
  document.body.innerHTML = pagina.body.markup;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  // Reads `respuesta` when the call is made, so a test can change the answer between two loads.
  vi.stubGlobal('fetch', async () => Response.json(respuesta, { status: respuesta.success ? 200 : 500 }));
  vi.resetModules(); // a page that was just opened
});

const cifras = (id: string) => [...porId(id).querySelectorAll('.figure')].map(({ textContent }) => textContent);
const cajaActiva = () => !porId('cob-caja').classList.contains('invisible');

// A row holds its name, the answer, the two texts on the card's front and whether the desk's badge
// shows.
test.each([
  ['no answer', { success: false }, ['—', '—'], false],
  ['an answer without figures', { success: true, data: {} }, ['—', '—'], false],
  ['a day without income', { success: true, data: { Ingresos_Hoy: 0, Pagos_Hoy: 0 } }, ['$0.00', '0'], false],
  ['an open desk', { success: true, data: { Ingresos_Hoy: 50, Pagos_Hoy: 1, Id_Corte: 7 } }, ['$50.00', '1'], true],
])("%s: what the day's cash says", async (_, contesta, dice, activa) => {
  respuesta = contesta;
  // Imported here and not at the top: after resetModules this gives a fresh module, without state
  // from an earlier test.
  const { cargarCobranzaDelDia } = await import('./dia');
  await cargarCobranzaDelDia();
  expect(['cob-ingresos-hoy', 'cob-pagos-hoy'].map((id) => porId(id).textContent)).toEqual(dice);
  expect(cajaActiva()).toBe(activa);
});

test('what the server leaves out of its figures is a dash, and what it counts as none is a zero', async () => {
  respuesta = {
    success: true,
    data: { estadisticas: { TotalRecaudadoMes: 0, TotalRecaudado: 1500, IndiceCobranza: 0 } },
  };
  await (await import('./cobranza')).cargarCobranza();
  // The overdue amount is missing, hence the dash. The month's 0 gives way to the 1500 beside it,
  // while the index of 0 is shown as a figure.
  expect(cifras('cobranza')).toEqual(['$1,500.00', '—', '0.0%']);
  respuesta = { success: true, data: { Total_Esperado: 900 } };
  await (await import('./ciclo-escolar')).cargarResumenFinanciero();
  expect(cifras('resumen-financiero')).toEqual(['$900.00', '—', '—', '—']);
  expect(document.querySelectorAll('.figure.is-name')).toHaveLength(0); // only names may break
  respuesta = { success: true, data: { resumen: { Total_Reprobados: 0 } } };
  await (await import('../academico/calificaciones')).cargarCalificaciones();
  expect(cifras('calificaciones')).toEqual(['—', '— / —', '0']);
});
