import type { Page } from '@playwright/test';
import { DOMINIO, ESCUELAS, TELEFONO_DE_SOPORTE } from '../../src/runtime/ajustes';
import { direccionDeWhatsApp } from '../../src/runtime/whatsapp';
import { expect, test } from './journey';

const abrir = async (page: Page) => {
  await page.goto('/conocenos.html');
  return page.getByRole('group', { name: 'Pantallas de ejemplo' });
};

test('a school leaves its data in three steps, and loses nothing when the server refuses', async ({
  page,
  escuela,
  comprobarAccesibilidad,
}) => {
  await abrir(page);
  await page.getByRole('link', { name: 'Solicitar información' }).click();
  const institucion = page.getByLabel('Nombre de la institución');
  await institucion.press('Enter');
  await expect(page.getByText('El nombre de la institución es requerido')).toBeVisible();
  await expect(page.getByText('Selecciona un nivel educativo')).toBeVisible();
  await expect(institucion).toBeFocused();
  await page.getByLabel('Nivel educativo').selectOption('Secundaria');
  await institucion.fill(' Colegio <i>Mirador</i> ');
  await institucion.press('Enter');

  const correo = page.getByLabel('Correo electrónico');
  await page.getByLabel('Tu nombre').fill('Irene Lagos');
  await page.getByLabel('Teléfono').fill('5551234567');
  await correo.fill('irene@mirador');
  await correo.press('Enter');
  await expect(page.getByText('Ingresa un correo electrónico válido')).toBeVisible();
  await correo.fill('irene@mirador.mx');
  await page.getByRole('button', { name: 'Continuar' }).click();
  await page.getByRole('checkbox', { name: 'Gestión financiera' }).check();
  await comprobarAccesibilidad(page);

  escuela.fallar({ metodo: 'POST', ruta: '/api/leads', estado: 429 });
  const aviso = page.waitForEvent('dialog');
  const enviar = page.getByRole('button', { name: 'Enviar solicitud' });
  const pulsado = enviar.click();
  const dialogo = await aviso;
  expect(dialogo.message()).toBe('Hubo un error al enviar tu solicitud. Intenta de nuevo o contáctanos por WhatsApp.');
  await dialogo.accept();
  await pulsado;
  await expect(page.getByRole('link', { name: 'WhatsApp' })).toHaveAttribute(
    'href',
    direccionDeWhatsApp(TELEFONO_DE_SOPORTE),
  );
  await page.setViewportSize({ width: 360, height: 640 });
  await enviar.click();
  const resumen = page.getByRole('status').filter({ hasText: 'Recibimos tu solicitud' });
  await expect(resumen.getByRole('heading')).toBeInViewport();
  await expect(resumen).toContainText('Institución:Colegio <i>Mirador</i>');
  await expect(resumen).toContainText('Irene Lagos – Sin cargo especificado');
  expect(escuela.peticiones.at(-1)?.cuerpo).toMatchObject({
    NombreInstitucion: 'Colegio <i>Mirador</i>',
    Cargo: '',
    ModulosInteres: 'Gestión financiera',
    Comentarios: null,
    Origen: 'WebVentas',
  });
});

test('a visitor takes the roll, looks into a portal, and finds the own school', async ({
  page,
  comprobarAccesibilidad,
}) => {
  const pantallas = await abrir(page);
  await comprobarAccesibilidad(page);
  const renata = page.getByRole('group', { name: /CASTILLO/ });
  await renata.getByRole('button', { name: 'Presente' }).click();
  await renata.getByRole('button', { name: 'Retardo' }).click();
  await expect(renata.getByRole('button', { pressed: true })).toHaveText('Retardo');
  await pantallas.getByRole('button', { name: 'Familias' }).click();
  await page.getByRole('button', { name: 'Estado de cuenta', exact: true }).click();
  await expect(page.getByText('Inscripción').filter({ visible: true })).toHaveCount(1);

  const portales = page.getByRole('button', { name: /^Portales dedicados/ });
  const ventana = page.getByRole('dialog', { name: 'Portales dedicados' });
  await portales.click();
  await ventana.getByRole('button', { name: /^Portal del Profesor/ }).click();
  await ventana.getByRole('button', { name: 'Calif.' }).click();
  await expect(ventana.getByText('Promedio del grupo: 8.0')).toBeVisible();
  await comprobarAccesibilidad(page);
  await page.keyboard.press('Escape');
  await expect(ventana).toBeHidden();
  await portales.click();
  await expect(ventana.getByRole('button', { name: /^Portal del Alumno/ })).toBeVisible();
  await page.mouse.click(5, 5);
  await expect(ventana).toBeHidden();

  const pregunta = (texto: string) => page.getByRole('button', { name: texto });
  await pregunta('¿Funciona sin internet?').click();
  await pregunta('¿Quién ve los datos de un alumno?').click();
  await expect(page.getByRole('button', { expanded: true })).toHaveText(/¿Quién ve los datos/);

  await page.getByRole('button', { name: 'Mi institución' }).click();
  const [{ id, nombreCompleto }, ...otras] = ESCUELAS;
  const enlaceA = (nombre: string) => page.getByRole('link', { name: nombre });
  await page.getByLabel('Buscar institución').fill(nombreCompleto.toUpperCase());
  await expect(enlaceA(nombreCompleto)).toHaveAttribute('href', `https://${id}.${DOMINIO}/`);
  for (const otra of otras) await expect(enlaceA(otra.nombreCompleto)).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(page.getByLabel('Buscar institución')).toBeHidden();
});

test('the screens change by themselves while somebody looks, but not under the pointer', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const pantallas = await abrir(page);
  const elegida = pantallas.getByRole('button', { pressed: true });
  await expect(elegida).toHaveText('Docentes');
  await expect
    .poll(async () => {
      await page.clock.runFor(9500);
      return elegida.textContent();
    })
    .toBe('Familias');
  await page.getByText('María José Aguilar Reyes', { exact: true }).hover();
  await page.clock.runFor(30_000);
  await expect(elegida).toHaveText('Familias');
});

test('on a phone nothing jumps while the page is read', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.route('**/fuentes/**', async (ruta) => {
    await page.locator('h1').scrollIntoViewIfNeeded(); // the text is there before its font
    await ruta.continue();
  });
  await abrir(page);
  const saltos = await page.evaluate(async () => {
    await document.fonts.ready;
    let suma = 0;
    const vigia = new PerformanceObserver((lista) => {
      for (const salto of lista.getEntries()) suma += (salto as PerformanceEntry & { value: number }).value;
    });
    vigia.observe({ type: 'layout-shift', buffered: true });
    for (let y = 0; y < document.body.scrollHeight; y += 500) {
      scrollTo({ top: y, behavior: 'instant' });
      await new Promise(requestAnimationFrame);
    }
    return suma;
  });
  expect(saltos).toBeLessThan(0.01);
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(360);
  await page.getByRole('button', { name: 'Menú' }).click();
  await page.getByRole('navigation').getByRole('link', { name: 'Preguntas' }).click();
  await expect(page.getByRole('heading', { name: 'Lo que suelen preguntar' })).toBeInViewport();
  await expect(page.getByRole('navigation')).toBeHidden();
});

for (const [pagina, titulo] of [
  ['privacidad', 'Aviso de privacidad'],
  ['terminos', 'Términos y condiciones'],
  ['cookies', 'Cookies'],
] as const)
  test(`people read the page "${titulo}"`, async ({ page, comprobarAccesibilidad }) => {
    await page.goto(`/${pagina}.html`);
    await expect(page.getByRole('heading', { level: 1 })).toHaveText(titulo);
    await comprobarAccesibilidad(page);
  });
