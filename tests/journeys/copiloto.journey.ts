import type { Page } from '@playwright/test';
import { ponerEnTelefono } from './comun/apps';
import { TELEFONO } from './comun/pase-lista';
import { retener } from './comun/retener';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

const CHAT = '/api/profesor-copiloto/chat';

const cajon = (page: Page) => page.getByRole('dialog', { name: 'Copiloto docente' });
const burbujas = (page: Page) => page.getByRole('log', { name: 'Conversación' }).locator('.burbuja');

async function abrir(page: Page, boton = 'Abrir asistente de IA') {
  await page.getByRole('button', { name: boton }).click();
  await expect(cajon(page).getByLabel('Pregunta', { exact: true })).toBeFocused();
}

async function preguntar(page: Page, texto: string) {
  await page.getByLabel('Pregunta', { exact: true }).fill(texto);
  await page.keyboard.press('Enter');
}

test('a teacher learns who is missing, writes home about it, and goes on asking on the next page', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  const { decir } = await oirConSustituto(page);
  const { pulsarAtras } = await ponerEnTelefono(page);
  await page.goto('/profesor/dashboard.html');
  await expect(page.locator('#clases-hoy article')).toHaveCount(3);
  expect(escuela.peticiones.filter(({ camino }) => camino.includes('copiloto'))).toEqual([]);

  await abrir(page, 'Abrir copiloto');
  await expect(cajon(page)).toContainText('Daniel Martínez Morales • 3 clases hoy');
  await page.getByRole('button', { name: '¿Quién faltó hoy?' }).click();
  await expect(burbujas(page).last()).toContainText(/Hoy faltaron \d+ alumnos:.*Todavía sin pase de lista:/s);
  await expect(burbujas(page).last().getByRole('link', { name: 'Pasar lista de 3° A' })).toBeVisible();
  const citatorio = page.getByRole('button', { name: /^Citatorio para/ }).first();
  const alumno = (await citatorio.innerText()).replace('Citatorio para ', '');
  await citatorio.click();
  await expect(burbujas(page).last()).toContainText(`hablar de la asistencia de ${alumno}`);
  await comprobarAccesibilidad(page);
  await preguntar(page, 'Generar rúbrica de maqueta');
  await expect(burbujas(page).last()).toContainText('Entrega');
  await expect(burbujas(page).getByText('Generar rúbrica de maqueta')).toBeInViewport();
  const seMueve = ({ scrollWidth, clientWidth }: Element) => scrollWidth > clientWidth;
  expect(await page.getByRole('log', { name: 'Conversación' }).evaluate(seMueve)).toBe(false);
  expect(await burbujas(page).last().locator('div:has(> table)').evaluate(seMueve)).toBe(true);

  await page.getByRole('link', { name: 'Escribir a su tutor' }).click();
  await page.waitForURL('**/profesor/alumnos.html?id=*');
  await expect(page.getByRole('dialog')).toContainText(alumno);
  await page.getByRole('dialog').getByRole('button', { name: 'Cerrar' }).click();
  await abrir(page);
  await expect(burbujas(page)).toHaveCount(1);
  await page.getByRole('button', { name: 'Dictar por voz (Español)' }).click();
  await decir('¿Cuántas faltas lleva?');
  await expect(burbujas(page).last()).toContainText(new RegExp(`${alumno}.*falta`, 's'));
  const microfono = page.locator('#btn-copiloto-voz');
  await expect(microfono).toHaveAttribute('aria-pressed', 'true');
  await pulsarAtras();
  await expect(cajon(page)).toBeHidden();
  await expect(microfono).toHaveAttribute('aria-pressed', 'false');
  expect(page.url()).toContain('/profesor/alumnos.html');
});

test('each answer stands under its question; what failed, was refused or cleared is not lost', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await abrir(page);
  await page.evaluate(() => window.TesmorCopilotoProfesor?.open());
  const llegaLaPrimera = await retener(page, `**${CHAT}`, 1);
  const pedida = page.waitForRequest(`**${CHAT}`);
  await preguntar(page, '¿Qué clases tengo hoy?');
  await pedida;
  await preguntar(page, 'Generar rúbrica de evaluación de maqueta');
  await expect(burbujas(page).nth(4)).toContainText('Rúbrica para evaluar: maqueta');
  await llegaLaPrimera();
  await expect(burbujas(page).nth(2)).toContainText('Hoy tienes 3 clases');

  for (const [falla, dicho] of [
    [{ estado: 500 }, 'No se pudo conectar con el servicio en este momento.'],
    [{ estado: 200, cuerpo: '<html>Wi-Fi</html>' }, 'Ocurrió una intermitencia de red.'],
    [{ estado: 200, cuerpo: { success: true } }, 'No se pudo conectar con el servicio en este momento.'],
  ] as const) {
    escuela.fallar({ metodo: 'POST', ruta: CHAT, ...falla });
    await preguntar(page, '¿Quién faltó?');
    await expect(burbujas(page).last()).toContainText(dicho);
    await expect(page.getByLabel('Pregunta', { exact: true })).toHaveValue('¿Quién faltó?');
  }
  const pregunta = page.getByLabel('Pregunta', { exact: true });
  escuela.fallar({ metodo: 'POST', ruta: CHAT, estado: 500 });
  const llegaTarde = await retener(page, `**${CHAT}`);
  await preguntar(page, 'Generar rúbrica');
  await page.getByRole('button', { name: 'Reiniciar conversación' }).click();
  await llegaTarde();
  await expect(burbujas(page)).toHaveText([/Conversación reiniciada/]);
  await expect(pregunta).toHaveValue('');
  await page.getByRole('button', { name: 'Deshacer' }).click();
  await expect(burbujas(page).nth(4)).toContainText('Rúbrica para evaluar: maqueta');

  await page.getByRole('tab', { name: 'Buzón Dirección' }).click();
  await page.getByLabel('Título Breve').fill('Más sillas');
  await page.getByLabel('Descripción Detallada').fill('Faltan seis');
  escuela.fallar({ metodo: 'POST', ruta: '/api/profesor-copiloto/sugerencia', estado: 500 });
  await page.getByRole('button', { name: 'Enviar propuesta con folio' }).click();
  await expect(cajon(page)).toContainText('No se pudo registrar la sugerencia en este momento.');
  await expect(page.getByLabel('Descripción Detallada')).toHaveValue('Faltan seis');
  await page.getByRole('button', { name: 'Enviar propuesta con folio' }).click();
  await expect(cajon(page)).toContainText(/Folio Oficial: SUG-DOC-\d+/);
  await expect(page.getByLabel('Título Breve')).toHaveValue('');
  await comprobarAccesibilidad(page);

  await page.keyboard.press('Escape');
  await expect(cajon(page)).toBeHidden();
  await expect(page.getByRole('button', { name: 'Abrir asistente de IA' })).toBeFocused();
});
