import type { Page } from '@playwright/test';
import { retener } from './comun/retener';
import { ponerTablero, TABLERO } from './comun/tablero';
import { expect, test } from './journey';
import { entrar } from './persona';

const tarjeta = (page: Page, clave: string) => page.locator(`[data-dash-widget="dash_${clave}"]`);

test('the treasurer adds the debts to the board and calls a guardian', async ({ entrarComo, escuela }) => {
  ponerTablero(escuela, 'finanzas', ['cobranza_dia']);
  const page = await entrarComo('finanzas');
  await page.goto(TABLERO);
  await expect(page.locator('#cob-ingresos-hoy')).toHaveText(/^\$[\d,]+\.\d\d$/);
  await page.getByRole('button', { name: 'Añadir tarjeta' }).click();
  const catalogo = page.getByRole('region', { name: 'Catálogo de tarjetas y módulos' });
  await catalogo.getByRole('searchbox').fill('adeudos vencidos');
  await catalogo
    .getByRole('article')
    .filter({ hasText: 'Tabla de adeudos vencidos' })
    .getByRole('button', { name: 'Añadir al panel' })
    .click();
  const primera = tarjeta(page, 'adeudos').locator('tbody tr').first();
  await expect(primera.getByRole('link').first()).toHaveAttribute('href', /^tel:\d{10}$/);
  await expect(page.locator('#adeudos-badge')).toHaveText(/^\d+$/);
});

test('what is done goes to the end of the list, also tomorrow; without its lists nobody says that all is well', async ({
  entrarComo,
  escuela,
}) => {
  ponerTablero(escuela, 'admin', ['resoluciones']);
  const page = await entrarComo('admin');
  await page.goto(TABLERO);
  const cuenta = page.locator('#badge-resoluciones-count');
  const tareas = tarjeta(page, 'resoluciones').getByRole('listitem');
  await expect(cuenta).toHaveText('10 pendientes');
  const hecha = (await tareas.first().locator('b').textContent()) ?? '';
  await tareas.first().getByRole('checkbox').check();
  await expect(cuenta).toHaveText('9 pendientes');
  await expect(tareas.last()).toContainText(hecha);
  await page.reload();
  await expect(cuenta).toHaveText('9 pendientes');
  await expect(tareas.last().getByRole('checkbox')).toBeChecked();
  await tareas.last().getByRole('checkbox').uncheck();
  await expect(tareas.first()).toContainText(hecha);
  await tareas.first().getByRole('link', { name: 'Ver expediente' }).click();
  await expect(page.locator('#breadcrumb-nombre')).toHaveText(hecha.split(': ')[1] ?? '');
  await page.goBack();

  escuela.estorbar(({ camino }) => (/alumnos-riesgo|adeudos-vencidos/.test(camino) ? { estado: 500 } : undefined));
  await page.reload();
  await expect(tarjeta(page, 'resoluciones')).toContainText('Error al cargar tareas pendientes.');
  await expect(cuenta).toHaveText('0 tareas');
});

test('who ticks one task after the other, each where it stands, ticks no other one', async ({
  entrarComo,
  escuela,
}) => {
  ponerTablero(escuela, 'admin', ['resoluciones']);
  const page = await entrarComo('admin');
  await page.goto(TABLERO);
  const casillas = tarjeta(page, 'resoluciones').getByRole('checkbox');
  await expect(casillas).toHaveCount(10);
  await casillas.first().scrollIntoViewIfNeeded();
  const primeras = (await casillas.all()).slice(0, 3);
  const dicen = await Promise.all(primeras.map((una) => una.getAttribute('aria-label')));
  const sitios = await Promise.all(primeras.map((una) => una.boundingBox()));
  for (const sitio of sitios) if (sitio) await page.mouse.click(sitio.x + sitio.width / 2, sitio.y + sitio.height / 2);
  await expect(page.locator('#badge-resoluciones-count')).toHaveText('7 pendientes');
  for (const dice of dicen) await expect(page.getByLabel(dice ?? '', { exact: true })).toBeChecked();
});

test('the period chosen last is the one that shows, and stays chosen', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  ponerTablero(escuela, 'direccion', ['alumnos_riesgo']);
  const page = await entrarComo('direccion');
  await page.goto(TABLERO);
  const filas = tarjeta(page, 'alumnos_riesgo').locator('tbody tr');
  /** Reads the first rows: the others come bit by bit. */
  const primeras = async () => (await filas.allTextContents()).slice(0, 10);
  await expect(filas.first()).toBeVisible();
  const delMes = await primeras();

  const periodo = page.getByLabel('Periodo');
  await periodo.selectOption('Últimos 7 días');
  await expect.poll(primeras).not.toEqual(delMes);
  const deLaSemana = await primeras();

  const llega = await retener(page, '**/alumnos-riesgo?dias=30');
  await periodo.selectOption('Últimos 30 días');
  await periodo.selectOption('Últimos 7 días');
  await expect(page.locator('#alumnos-riesgo')).not.toHaveAttribute('aria-busy');
  await llega();
  expect(await primeras()).toEqual(deLaSemana);
  const siguiente = page.waitForRequest(/alumnos-riesgo\?dias=7/);
  await pasarMinutos(5);
  await siguiente;
});

test.describe('shortly before midnight', () => {
  test.use({ ahora: '2026-10-13T23:50:00' });
  test('a page left open tells of a wrong password, and then marks the new day', async ({
    abrirPortal,
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    ponerTablero(escuela, 'admin', ['calendario', 'alertas_seguridad']);
    const page = await entrarComo('admin');
    await page.goto(TABLERO);
    const hoy = tarjeta(page, 'calendario').locator('[aria-current="date"]');
    await expect(hoy).toHaveText('13');
    await expect(tarjeta(page, 'calendario')).toContainText('Aniversario del plantel');
    const alertas = page.locator('#alertas-seg-badge');
    await expect(alertas).toHaveText('1');
    const otra = await abrirPortal('personal');
    await otra.goto('/index.html');
    await entrar(otra, 'control', 'adivinada');
    await expect(otra.getByText('Usuario o contraseña incorrectos.')).toBeVisible();
    await pasarMinutos(5);
    await expect(alertas).toHaveText('2');
    await expect(hoy).toHaveText('13');
    await pasarMinutos(10);
    await expect(hoy).toHaveText('14');
  });
});
