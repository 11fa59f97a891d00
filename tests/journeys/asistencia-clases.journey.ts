/*
 * Three journeys through the attendance desk at `/admin/asistencia-clases.html`, seen by the
 * account `direccion`. In the first, a teacher's page is open beside the desk, and what she does
 * there has to appear on the desk without a reload. The second prepares its classes in the
 * server's own store, with the clock moved on, before the desk is opened. The third takes the
 * figures of the report dialog as its measure for the exported sheet, then opens the printed page.
 */
import type { Page } from '@playwright/test';
import { activarClase } from '../../local-server/tienda/asistencia/clases';
import { recibirHoja } from './comun/hoja';
import { abrirClase, activar, fila } from './comun/pase-lista';
import { expect, test } from './journey';

const API = '/api/asistencia-clases';

/**
 * Waits for a first card, because the page may count as loaded before its classes have come.
 */
async function abrirMesa(page: Page) {
  await page.goto('/admin/asistencia-clases.html');
  await expect(page.locator('#clases-grid article').first()).toBeVisible();
}

test('the desk follows a class that begins and a student who goes out', async ({ entrarComo }) => {
  const mesa = await entrarComo('direccion');
  const docente = await entrarComo('docente');
  await abrirMesa(mesa);
  // A locator is looked up again at each use, so this one serves while filters hide and show the
  // card. Subject and starting hour together pick it out, as a subject may have several classes.
  const clase = mesa.getByRole('article').filter({ hasText: 'Matemáticas III' }).filter({ hasText: '10:20 -' });
  await expect(mesa.getByRole('button', { name: 'En curso (5)' })).toHaveAttribute('aria-pressed', 'true');
  await expect(mesa.locator('#clases-grid article')).toHaveCount(5);
  await mesa.getByRole('button', { name: /^Por iniciar/ }).click();
  await expect(clase).toContainText('Por iniciar');
  await mesa.getByRole('button', { name: 'Todas (63)' }).click();
  await mesa.getByRole('button', { name: 'Página siguiente' }).click();
  // With six cards to a page, the second page holds 7 to 12 of the 63.
  await expect(mesa.getByText('Mostrando 7-12 de 63 clases')).toBeVisible();
  await mesa.getByRole('button', { name: 'En curso (5)' }).click();
  // The class must be absent from those in progress now; otherwise its card further down would
  // prove nothing about the teacher's start.
  await expect(clase).toBeHidden();

  await abrirClase(docente);
  // On a busy machine the notice may be gone before the teacher's own page is ready.
  await Promise.all([expect(mesa.getByText('Clase iniciada: Matemáticas III')).toBeVisible(), activar(docente)]);
  // Five classes become six while the same filter stays pressed, so the desk has taken in the new
  // class without being asked.
  await expect(mesa.getByRole('button', { name: 'En curso (6)' })).toHaveAttribute('aria-pressed', 'true');
  await expect(clase).toContainText('Supervisión en vivo');

  await fila(docente, 3).getByRole('button', { name: 'Salida temporal al baño' }).click();
  await docente.getByRole('button', { name: 'Sanitario' }).click();
  await expect(mesa.getByText('Salida a sanitario: ')).toBeVisible();
  await expect(mesa.getByRole('region', { name: 'Salidas temporales' })).toContainText('0m / 15m');
});

test('the office closes the classes that are over', async ({ entrarComo, escuela, pasarMinutos }) => {
  const page = await entrarComo('direccion');
  const { tienda, cuenta } = escuela.escuelas.cuenta('docente');
  // Narrows the account to a teacher's, whose `persona` has the `Id_Profesor` needed below. It
  // also stops the test with a clear message if the account is of another kind.
  if (cuenta.portal !== 'profesor') throw new Error('no such teacher');
  await pasarMinutos(200);
  const deHoy = tienda.horariosDe(cuenta.persona.Id_Profesor).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  // Hours are compared as text, which sorts rightly as long as they have two digits: '07:50' comes
  // before '10:20', whereas '7:50' would come after it.
  for (const horario of deHoy.filter(({ Hora_Inicio }) => Hora_Inicio >= '10:20')) activarClase(tienda, horario);
  await abrirMesa(page);

  const message = 'Hay otro cierre en proceso.';
  // The refusal is set up before the press and serves for one request: nothing lifts it below, yet
  // the second press goes through.
  escuela.fallar({
    metodo: 'POST',
    ruta: `${API}/cerrar-finalizadas`,
    estado: 409,
    cuerpo: { success: false, message },
  });
  await page.getByRole('button', { name: 'Cerrar finalizadas' }).click();
  await page.getByRole('button', { name: 'Sí, cerrar' }).click();
  await expect(page.getByText(message)).toBeVisible();
  // The question isn't opened again: after a refusal it has to stay, so that the same button can
  // be pressed once more.
  await page.getByRole('button', { name: 'Sí, cerrar' }).click();
  await expect(page.getByText('Se cerraron 2 clases finalizadas')).toBeVisible();
});

test("the day's report is read, exported and printed with the same figures", async ({ entrarComo }) => {
  const page = await entrarComo('direccion');
  await abrirMesa(page);
  await page.getByRole('button', { name: 'Generar reporte' }).click();
  const reporte = page.getByRole('dialog', { name: 'Reporte de asistencia a clases' });
  // `allTextContents` doesn't wait for anything, so a first digit has to be there before the
  // figures are read.
  await expect(reporte.locator('.figure').first()).toHaveText(/\d/);
  const totales = (await reporte.locator('.figure').allTextContents()).map(Number);
  expect(totales[0]).toBeGreaterThan(0);

  const { nombre, filas } = await recibirHoja(page, () => reporte.getByRole('button', { name: 'Exportar' }).click());
  expect(nombre).toBe('reporte-asistencia-clases-2026-10-13.xlsx');
  // The third row of the sheet repeats the figures in the order of the dialog. Five rows of the
  // sheet are not classes: with 40 classes in the first figure it must have 45 rows.
  expect(filas[2]).toEqual(totales);
  expect(filas.length - 5).toBe(totales[0]);
  await expect(page.getByText('Reporte exportado correctamente')).toBeVisible();

  const imprimir = reporte.getByRole('button', { name: 'Imprimir' });
  // The wait for the popup begins together with the click; begun afterwards, it could miss a
  // window that opens at once.
  const [hoja] = await Promise.all([page.waitForEvent('popup'), imprimir.click()]);
  await expect(hoja.getByRole('heading', { name: 'Reporte de asistencia a clases' })).toBeVisible();
  await expect(hoja.getByText('Generado el: 13 de octubre de 2026')).toBeVisible();
  // A solid border shows that the styles have reached the new window, and not just the text.
  await expect(hoja.locator('td').first()).toHaveCSS('border-top-style', 'solid');
  await expect(hoja.getByRole('row', { name: 'Física II 5° B 07:50 - 08:40' })).toBeVisible();
  // From here on `window.open` gives null, as it does in a browser that blocks popups, and the
  // page has to say so.
  await page.evaluate(() => {
    window.open = () => null;
  });
  await imprimir.click();
  await expect(page.getByText('El navegador bloqueó la ventana de impresión')).toBeVisible();
});

test('what cannot be loaded keeps its figures and says so, and a lost network is told while it lasts', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('direccion');
  await abrirMesa(page);
  const aviso = page.getByText('El servidor está ocupado.');
  const message = 'El servidor está ocupado.';
  // Until it is told otherwise: the desk also asks by itself, whenever something happens in class.
  escuela.estorbar(({ camino }) =>
    camino === `${API}/clases-en-curso` ? { estado: 503, cuerpo: { success: false, message } } : undefined,
  );
  await page.getByTitle('Refrescar datos ahora').click();
  await expect(aviso).toBeVisible();
  await expect(page.locator('#total-clases-activas')).toHaveText('5');
  await expect(page.locator('#clases-grid article')).toHaveCount(5);
  await expect(page.locator('#incidencias-list')).toContainText('NO ENTRÓ');

  const sinRed = page.getByText('Sin conexión a internet. Los datos mostrados pueden no estar actualizados.');
  await page.context().setOffline(true);
  await expect(sinRed).toBeVisible();
  escuela.estorbar(() => undefined);
  await page.context().setOffline(false);
  await expect(page.getByText('Conexión restaurada. Sincronizando datos...')).toBeVisible();
  await expect(sinRed).toBeHidden();
  await expect(aviso).toBeHidden();
});
