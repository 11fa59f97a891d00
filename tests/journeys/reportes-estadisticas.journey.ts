import { readFile } from 'node:fs/promises';
import { inflateSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { recibirHoja } from './comun/hoja';
import { expect, test } from './journey';

test('the head changes her mind while the server is slow, and sees the day she asked for last', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('direccion');
  await page.goto('/admin/reportes-estadisticas.html');
  const dias = page.locator('#kpi-plantel-dias');
  await expect(dias).toHaveText('25');

  escuela.fallar({ metodo: 'GET', ruta: '/api/reportes/estadisticas-generales', hasta: new Promise(() => {}) });
  const abandonada = page.waitForEvent('requestfailed', (una) => una.url().includes('estadisticas-generales'));
  await page.getByRole('button', { name: 'Últimos 7 días' }).click();
  await expect(page.getByText('Consultando estadísticas del plantel...')).toBeVisible();
  await page.getByRole('button', { name: 'Hoy' }).press('Enter');
  await expect(dias).toHaveText('1');
  expect((await abandonada).url()).toContain('fechaInicio=2026-10-06');

  await page.getByRole('tab', { name: 'Clases y materias' }).click();
  await expect(page.locator('#kpi-clases-dias-con-clases')).toHaveText('1 día con clase');
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Clases y materias' })).toHaveAttribute('aria-selected', 'true');
});

/** Exports the page's report as a PDF, and reads its texts in order. */
async function exportarPdf(page: Page) {
  const descarga = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Exportar PDF' }).click();
  const pdf = await readFile(await (await descarga).path(), 'latin1');
  const hojas = [...pdf.matchAll(/stream\r?\n(.*?)\r?\nendstream/gs)].map(([, hoja = '']) =>
    inflateSync(Buffer.from(hoja, 'latin1')).toString('latin1'),
  );
  return [...hojas.join('').matchAll(/\((.*)\) Tj/g)].map(([, texto = '']) => texto.replace(/\\(.)/g, '$1'));
}

test("reports of the school and of one student leave as files; a group's needs to be told which", async ({
  entrarComo,
  escuela,
}) => {
  const [deFuera] = escuela.escuelas.cuenta('direccion').tienda.alumnos.values();
  if (deFuera) deFuera.Nombre_Completo = `${'Ángel'.normalize('NFD')} Māui Ñáñez`;
  const page = await entrarComo('direccion');
  await page.goto('/admin/reportes-estadisticas.html');
  await page.getByRole('button', { name: 'Hoy' }).click();
  await expect(page.locator('#kpi-plantel-dias')).toHaveText('1');
  await page.getByRole('button', { name: 'Reporte general' }).click();
  const cuantos = page.getByText(/Mostrando 1-10 de \d+ registros/);
  const total = Number((await cuantos.innerText()).match(/de (\d+)/)?.[1]);
  await page.getByRole('button', { name: 'Página siguiente' }).click();
  await expect(page.getByText(`Mostrando 11-20 de ${total}`)).toBeVisible();
  const hoja = await recibirHoja(page, () => page.getByRole('button', { name: 'Exportar Excel' }).click());
  expect(hoja.nombre).toMatch(/^TESMOR_Export_general_\d+\.xlsx$/);
  expect(hoja.filas).toHaveLength(total + 1);
  expect(hoja.filas[0]).toContain('Nombre_Alumno');
  const visible = await page.locator('#reporte-especifico .name').last().innerText();
  const escritos = await exportarPdf(page);
  expect(escritos).toContain(visible);
  expect(escritos.filter((texto) => texto === '13 oct 2026')).toHaveLength(total);
  expect(escritos).toContain('Ángel Maui Ñáñez');
  expect(escritos).toContainEqual(expect.stringMatching(/^Fecha de emisión: 13\/10\/2026, 10:2/));
  const cuantas = (texto: RegExp) => escritos.filter((escrito) => texto.test(escrito)).length;
  expect(cuantas(/^ORVIC 318$/)).toBe(cuantas(/^Página /));
  expect(cuantas(/(Matutino|Vespertino)$/)).toBe(total);

  await page.getByRole('button', { name: 'Últimos 7 días' }).click();
  await page.getByRole('button', { name: 'Reporte por alumno' }).click();
  await page.keyboard.type('hernandez');
  await page.locator('#busqueda-alumno-hallados').getByRole('button').first().click();
  await page.keyboard.press('Enter');
  const nombre = page.getByRole('heading', { name: /Hernández/ });
  await expect(nombre).toBeVisible();
  expect(await page.getByRole('row').count()).toBeLessThan(9);
  const filas = await page
    .locator('#reporte-especifico tbody tr')
    .evaluateAll((todas) =>
      todas.map((una) => [...una.querySelectorAll('td:not(.actions)')].map((celda) => celda.textContent?.trim())),
    );
  const pdf = await exportarPdf(page);
  expect(pdf).toContain(`Ámbito: ALUMNO - ${await nombre.innerText()}`);
  expect(pdf.join('|')).toContain(filas.flat().join('|'));

  const numero = /\d{9}/.exec(await page.locator('#reporte-especifico').innerText())?.[0] ?? '';
  await page.getByRole('button', { name: 'Reporte por alumno' }).click();
  await page.keyboard.type(numero);
  await page.getByRole('button', { name: 'Buscar kardex' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(nombre).toBeVisible();

  await page.getByRole('button', { name: 'Reporte por grupo' }).click();
  await expect(page.getByText('Selecciona grado, grupo y turno en los filtros primero')).toBeVisible();
  await page.getByRole('button', { name: 'Volver al tablero' }).click();
  await expect(page.getByRole('heading', { name: 'Tendencia semanal' })).toBeVisible();
});

test('on a phone the figures are narrowed to one shift', async ({ entrarComo }) => {
  const page = await entrarComo('direccion', { viewport: { width: 360, height: 640 } });
  await page.goto('/admin/reportes-estadisticas.html');
  await expect(page.locator('#kpi-plantel-dias')).toHaveText('25');
  const aplicar = page.getByRole('button', { name: 'Aplicar filtros' });
  await expect(aplicar).toBeHidden();
  await page.getByText('Filtros', { exact: true }).click();
  await page.getByLabel('Turno', { exact: true }).selectOption('MAT');
  const pedida = page.waitForRequest(/idTurno=MAT/);
  await aplicar.click();
  await pedida;
});
