import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { moduloNumero } from '../../src/brivanta/comun/modulos';
import { leerQr } from './comun/camara';
import { contestar, entrarAlCurso, imprimir, presentar } from './comun/curso';
import { expect, test } from './journey';

const ELENA = 'curso@tesmor.example';

async function entrarConAcreditados(page: Page, escuela: ServidorLocal, hasta: number) {
  const elena = escuela.curso.participantes.get(ELENA);
  if (!elena) throw new Error(`The course has no account ${ELENA}`);
  for (let modulo = 1; modulo <= hasta; modulo++) escuela.curso.acreditar(elena, modulo, 90);
  await entrarAlCurso(page, escuela, ELENA);
}

test('a teacher passes one module after the other', async ({ page, escuela }) => {
  await entrarConAcreditados(page, escuela, 1);
  for (const [modulo, horas] of [
    [2, 20],
    [3, 30],
    [4, 40],
  ] as const) {
    await page.locator(`#cardM${modulo}`).getByRole('link', { name: 'Ingresar' }).click();
    await presentar(page, modulo, ELENA);
    await expect(page.locator(`#${moduloNumero(modulo).examen.resultado}`)).toContainText('20/20 aciertos (100%)');
    const despedida = await contestar(page, () => page.clock.runFor(1000));
    expect(despedida).toContain(`${horas} de 50 horas certificadas`);
    await expect(page.getByText(`${horas} de 50 horas acreditadas`)).toBeVisible();
  }
  await expect(page.locator('.unlocked')).toHaveText([/Auditor de alerta temprana/, /Mediador restaurativo con IA/]);
});

test('the last exam brings a certificate that others can check', async ({ page, escuela, comprobarAccesibilidad }) => {
  await entrarConAcreditados(page, escuela, 4);
  await page.goto('/brivanta/modulo5.html');
  escuela.fallar({ metodo: 'POST', ruta: '/api/curso/auth/progreso', perder: 'peticion' });
  await presentar(page, 5, ELENA);
  const certificado = page.getByRole('article', { name: 'Certificado de acreditación' });
  const reintentar = page.getByRole('button', { name: 'Reintentar respaldo ahora' });
  await expect(reintentar).toBeVisible();
  await expect(certificado).toBeHidden();

  await reintentar.click();
  await expect(certificado).toContainText('Elena Robles Ibarra');
  await expect(certificado).toContainText('13 de octubre de 2026');
  expect(await contestar(page, () => page.clock.runFor(1000))).toContain('Certificación oficial completada');
  await expect(page.locator('#examM5ResultBox')).toContainText('respaldada en tu cuenta TESMOR');
  await comprobarAccesibilidad(page);

  await page.goto('/brivanta/aula.html');
  await page.getByRole('link', { name: 'Ver certificado' }).click();
  await expect(certificado).toBeInViewport();
  const folio = await page.locator('#certFolio').innerText();
  const { hojas, texto, titulo } = await imprimir(page, 'Imprimir certificado');
  expect(titulo).toBe('Certificado - Elena Robles Ibarra');
  expect(hojas).toBe(1);
  expect(texto).toMatch(/^Brivanta · Programa.*Elena Robles Ibarra.*Verifica este certificado$/s);

  const codigo = page.getByRole('img', { name: /^Código QR/ });
  await expect(codigo).toHaveJSProperty('complete', true);
  const verificacion = await leerQr(codigo);
  await page.goto(verificacion);
  await expect(page.getByRole('main')).toContainText('Elena Robles Ibarra acreditó 50 horas');
  await expect(page.getByRole('main')).toContainText(folio);
  const ajeno = await page.request.get(verificacion.replace(folio, 'TESMOR-0'));
  expect(await ajeno.text()).toContain('No encontramos este certificado');
});

test('who comes for the certificate on a bad line is told, and has it once the line is back', async ({
  page,
  escuela,
}) => {
  await entrarAlCurso(page, escuela, 'final@tesmor.example');
  escuela.fallar({ metodo: 'GET', ruta: '/api/curso/auth/progreso', perder: 'peticion', veces: 2 });
  await page.getByRole('link', { name: 'Ver certificado' }).click();
  const aviso = page.getByText('No pudimos traer tu certificado.');
  await expect(aviso).toBeInViewport();
  const reintentar = page.locator('#avisoCertificado').getByRole('button', { name: 'Reintentar' });
  await reintentar.click();
  await expect(reintentar).toBeEnabled();
  await reintentar.click();
  await expect(page.getByRole('article', { name: 'Certificado de acreditación' })).toBeInViewport();
  await expect(aviso).toBeHidden();
});

test('a teacher writes a plan for their school and prints it', async ({ page, escuela }) => {
  // Missing before Safari 17.4; the journeys' other helpers need it.
  await page.addInitScript(() => Reflect.deleteProperty(Element.prototype, 'checkVisibility'));
  await entrarConAcreditados(page, escuela, 4);
  await page.goto('/brivanta/modulo5.html');
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).press('Enter');
  const plan = page.getByRole('article', { name: /^Plan maestro de permanencia/ });
  await page.getByLabel('Nombre del plantel').fill(' Técnica <b>5</b> & Cía. ');
  await page.getByLabel('Matrícula inicial').fill('640');
  await page.getByRole('button', { name: 'Ver el plan' }).press('Enter');
  await expect(plan.getByRole('heading').first()).toHaveText('Plan maestro de permanencia: Técnica <b>5</b> & Cía.');
  await expect(plan).toContainText('Aquí son un ejemplo: Abandono histórico (%), Meta de retención (%).');

  await page.reload();
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).press('Enter');
  await expect(page.getByLabel('Matrícula inicial')).toHaveValue('640');
  await page.getByLabel('Abandono histórico (%)').fill('9');
  await page.getByLabel('Meta de retención (%)').fill('94');
  const { hojas, texto, titulo } = await imprimir(page, 'Imprimir el plan');
  expect(titulo).toBe('Plan maestro');
  expect(hojas).toBe(1);
  expect(texto).toMatch(/^Plan maestro de permanencia.*640 estudiantes.*registrada en TESMOR\.$/s);
  expect(texto).not.toContain('ejemplo');
});
