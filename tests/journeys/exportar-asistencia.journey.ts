/*
 * Downloads today's attendance report, once for the campus and once for classes, and reads the
 * workbook cell by cell. Then the session is taken away, to see that a refused download leaves the
 * page standing.
 */
import type { Page } from '@playwright/test';
import { Workbook } from 'exceljs';
import { soloEnChromium } from './comun/firefox';
import { expect, test } from './journey';

const pulsarExportar = async (page: Page) => {
  // The wait begins before the click, or a quick download could slip past it.
  const [descarga] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Exportar datos' }).click(),
  ]);
  return descarga;
};

test('the head takes along what the figures were counted from, of the campus and of classes', async ({
  entrarComo,
}) => {
  const page = await entrarComo('direccion');
  await page.goto('/admin/reportes-estadisticas.html');
  await page.getByRole('button', { name: 'Hoy' }).click();

  for (const [ambito, titulo, materia] of [
    ['Plantel escolar', 'Reporte de asistencia al plantel', null],
    ['Clases y materias', 'Reporte de asistencia a clases', expect.stringMatching(/\w/)],
  ] as const) {
    await page.getByRole('tab', { name: ambito }).click();
    const libro = new Workbook();
    await libro.xlsx.readFile(await (await pulsarExportar(page)).path());
    const [hoja] = libro.worksheets;
    const leer = (celda: string) => hoja?.getCell(celda).value;
    expect(leer('C2')).toBe(titulo);
    expect(hoja?.getImages()).toHaveLength(1);
    expect(leer('A9')).toBe('TOTAL REGISTROS');
    // Seventeen rows come before the records: with 84 in A10 the last one is in row 101, and the
    // heading of the charts in row 103.
    const ultima = 17 + Number(leer('A10'));
    expect(ultima).toBeGreaterThan(100);
    expect(leer(`F${ultima}`)).toEqual(new Date('2026-10-13'));
    expect(leer(`I${ultima}`)).toEqual(materia);
    expect(leer(`A${ultima + 2}`)).toBe('ANALISIS GRAFICO DE ASISTENCIA');
  }

  soloEnChromium(); // Firefox tells the runner of no download that the school refuses
  await page.context().clearCookies();
  // Without cookies the download fails, and failure() gives the reason as text instead of null.
  expect(await (await pulsarExportar(page)).failure()).toBeTruthy();
  await expect(page.getByRole('heading', { name: 'Reportes y estadísticas' })).toBeVisible();
});
