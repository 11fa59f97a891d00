/*
 * Compares the cash reports on the page with the exported CSV and with the sums and receipts the
 * local server computes itself. The first test changes the grouping and expects one unchanged
 * total, also after a late answer and a failed one. The second opens a past cut from the address
 * and then leaves it for an ordinary report.
 */
import { readFile } from 'node:fs/promises';
import { ingresosDelCorte, pagosDelCorte } from '../../local-server/tienda/cobranza/caja';
import { libroDe, recibosDe } from '../../local-server/tienda/cobranza/libro';
import { formatearMoneda } from '../../src/runtime/formato/dinero';
import { retener } from './comun/retener';
import { expect, test } from './journey';

test('income is the same however it is added up, and the file has what the table shows', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('finanzas');
  const ruta = '/api/cobranza/reportes/ingresos';
  await page.goto('/admin/cobranza/reportes.html');
  const recaudado = page.locator('#total-recaudado');
  const detalle = page.locator('#detalle');
  const titulos = detalle.getByRole('columnheader');
  await expect(titulos).toHaveText(['Fecha', 'Cantidad Pagos', 'Total Ingresos']);
  // Remembered as the measure for the other groupings. It must begin with a digit from 1 to 9, as
  // equal zeros would prove nothing.
  const total = await recaudado.textContent();
  expect(total).toMatch(/^\$[1-9]/);
  const tipo = page.getByLabel('Tipo de reporte');
  await tipo.selectOption('Por concepto');
  await expect(detalle).toContainText('Colegiatura octubre');
  await expect(titulos).toHaveText(['Código', 'Concepto', 'Tipo', 'Cantidad Pagos', 'Total Ingresos']);
  await expect(recaudado).toHaveText(total ?? '');

  // The report by day is held back and overtaken by the one by payment method. When it arrives at
  // last, the headings and the total must stay those of the newer choice.
  const llegaElPrimero = await retener(page, /tipo=DIA/);
  await tipo.selectOption('Ingresos por día');
  await tipo.selectOption('Por método de pago');
  await expect(detalle).toContainText('Efectivo');
  await llegaElPrimero();
  await expect(page.getByRole('button', { name: 'Generar reporte' })).toBeEnabled();
  await expect(titulos).toHaveText(['Método de Pago', 'Cantidad Pagos', 'Total Ingresos']);
  await expect(recaudado).toHaveText(total ?? '');
  // The wait for the download starts before the press, or a quick file could be missed.
  const bajada = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Exportar' }).click();
  const archivo = await bajada;
  expect(archivo.suggestedFilename()).toBe('reporte_cobranza_metodo_2026-10-13.csv');
  // The file starts with a byte order mark, by which spreadsheet programs recognise UTF-8 and show
  // the accents. The headings stand without quotes and the data begins with one.
  expect(await readFile(await archivo.path(), 'utf8')).toMatch(
    /^\uFEFFMétodo de Pago,Cantidad Pagos,Total Ingresos\n"/,
  );

  escuela.fallar({ metodo: 'GET', ruta, estado: 500, cuerpo: { message: 'La base de datos no responde.' } });
  await tipo.selectOption('Por concepto');
  await expect(detalle).toContainText('Error al generar el reporte: La base de datos no responde.');
  // After a failure the old total must go, and the export has nothing to offer, so figures of an
  // earlier report cannot pass for the one that failed.
  await expect(recaudado).toHaveText('—');
  await page.getByRole('button', { name: 'Exportar' }).click();
  await expect(page.getByText('No hay datos para exportar')).toBeVisible();
  await detalle.getByRole('button', { name: 'Reintentar' }).click();
  await expect(recaudado).toHaveText(total ?? '');
});

test('an earlier cut shows its payments, until a report is asked for', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  const corte = libroDe(tienda).cortes.at(-1);
  if (!corte) throw new Error('the cash desk was never open');
  const page = await entrarComo('finanzas');
  await page.goto(`/admin/cobranza/reportes.html?corte=${corte.Id_Corte}`);
  const filas = page.locator('#detalle tbody tr');
  // The table has one row per receipt, not per payment, so the payments of the cut are grouped
  // before they are counted.
  await expect(filas).toHaveCount(recibosDe(pagosDelCorte(tienda, corte)).length);
  await expect(page.getByText(/^Pagos del corte CORTE-\d+, del 13 de octubre de 2026, hecho por ./)).toBeVisible();
  await expect(page.locator('#total-recaudado')).toHaveText(formatearMoneda(ingresosDelCorte(tienda, corte)));
  await expect(page.getByLabel('Fecha de inicio')).toHaveValue('2026-10-13');
  const bajada = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Exportar' }).click();
  const archivo = await bajada;
  expect(archivo.suggestedFilename()).toMatch(/^reporte_cobranza_corte_CORTE-\d+_2026-10-13\.csv$/);
  // Drops the heading line, leaving one line per receipt.
  const renglones = (await readFile(await archivo.path(), 'utf8')).split('\n').slice(1);
  const folios = recibosDe(pagosDelCorte(tienda, corte)).map(({ Folio }) => Folio);
  // Splitting at the quotes and comma between fields puts the folio at index 2: "a","b","F1","c"
  // gives F1. Both lists are sorted because only their contents matter here, not the order of the
  // rows.
  expect(renglones.map((renglon) => renglon.split('","')[2]).sort()).toEqual(folios.sort()); // to compare with the receipts
  // Asking for a report has to replace the cut, which shows in a column that the grouped reports
  // have.
  await page.getByRole('button', { name: 'Generar reporte' }).click();
  await expect(page.getByRole('columnheader', { name: 'Cantidad Pagos' })).toBeVisible();
});
