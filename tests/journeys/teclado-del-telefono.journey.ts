import type { Page } from '@playwright/test';
import { idPersona } from '../../local-server/tienda/avisos/avisos';
import { escribirMensaje } from '../../local-server/tienda/avisos/mensajes';
import { abrirCaja } from '../../local-server/tienda/cobranza/caja';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, activar, fila } from './comun/pase-lista';
import { retener } from './comun/retener';
import { ponerTeclado, subeElTeclado, TELEFONO_CON_TECLADO, teclearEnTelefono, tocarDondeEsta } from './comun/teclado';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

test('the press that ends writing sends the message, and marks the student whom a search has found', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  escribirMensaje(tienda, {
    Id_Profesor: String(idPersona(escuela.escuelas.cuenta('docente').cuenta)),
    Id_Tutor: Number(idPersona(escuela.escuelas.cuenta('tutor').cuenta)),
    Id_Alumnado: persona.Id_Alumnado,
    Remitente: 'Tutor',
    Mensaje: 'Recado',
  });
  const page = await entrarComo('docente', TELEFONO_CON_TECLADO);
  await ponerTeclado(page);
  await page.goto('/profesor/notificaciones.html');
  await page.getByRole('article').filter({ hasText: 'Recado' }).getByRole('link').tap();
  await teclearEnTelefono(page.getByRole('textbox', { name: 'Mensaje', exact: true }), 'Buenos días');
  await tocarDondeEsta(page.getByRole('button', { name: 'Enviar', exact: true }));
  await expect(page.locator('.burbuja').last()).toContainText('Buenos días');

  await abrirClase(page);
  await activar(page);
  await teclearEnTelefono(page.getByRole('searchbox', { name: 'Buscar alumno' }), 'a');
  const falta = fila(page, 12).getByRole('button', { name: 'Falta' });
  await falta.scrollIntoViewIfNeeded();
  await tocarDondeEsta(falta);
  await expect(falta).toHaveAttribute('aria-pressed', 'true');

  await page.goto('/profesor/captura-calificaciones.html');
  await page.getByRole('tab', { name: /ctividades/ }).tap();
  await page.getByRole('button', { name: 'Nueva actividad' }).tap();
  const nombre = page.getByRole('textbox', { name: 'Nombre' });
  await expect(nombre).toBeFocused();
  await teclearEnTelefono(nombre, 'Examen unidad 2');
  const tardia = page.getByRole('checkbox', { name: /tard/ });
  await tardia.scrollIntoViewIfNeeded();
  await tocarDondeEsta(tardia);
  await expect(tardia).toBeChecked();
});

for (const [que, quien, direccion, nombre, altura] of [
  ['a grade', 'docente', '/profesor/captura-calificaciones.html', /^Calificación de/, 250],
  ['a payment’s remark', 'finanzas', '/admin/cobranza/registro-pago.html?alumno=', 'Observaciones', 290],
  ['a thought’s notes in Velmar', 'velmar', '/velmar/?vista=buzon', /^Notas o detalles/, 290],
] as const)
  test(`who touches ${que} twice writes there, and presses nothing that sticks to the page's foot`, async ({
    entrarComo,
    escuela,
  }) => {
    abrirCaja(escuela.escuelas.principal, { Nombre_Completo: 'Ventanilla' }, { Id_Caja: 1, Fondo_Inicial: 500 });
    const page = await entrarComo(quien, TELEFONO_CON_TECLADO);
    await ponerTeclado(page);
    await page.goto(quien === 'finanzas' ? direccion + alumnoEnClase(escuela).persona.Id_Alumnado : direccion);
    if (quien === 'finanzas') {
      await page.getByRole('checkbox').first().tap();
      await page.getByRole('button', { name: 'Transferencia' }).tap();
    }
    const campo = page.getByRole('textbox', { name: nombre }).first();
    await campo.evaluate((uno, hasta) => scrollBy(0, uno.getBoundingClientRect().top - hasta), altura);
    await tocarDondeEsta(campo);
    await subeElTeclado(page);
    await tocarDondeEsta(campo);
    await page.keyboard.type('9');
    await expect(campo).toHaveValue('9');
    await expect(campo).toBeFocused();
  });

test('a thumb that slips down from the lowest grade or remark in view publishes nothing', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO_CON_TECLADO);
  await page.goto('/profesor/captura-calificaciones.html');
  const boton = page.getByRole('button', { name: 'Guardar y publicar en boletas' });
  for (const width of [360, 800]) {
    await page.setViewportSize({ width, height: 740 });
    const [pie, publicar] = [await page.locator('.pie-rapida').boundingBox(), await boton.boundingBox()];
    expect(publicar?.y).toBeGreaterThan((pie?.y ?? Number.POSITIVE_INFINITY) + 20);
  }
});

test('the first whom a search finds comes into view, also above the keyboard', async ({ abrirPortal, entrarComo }) => {
  const abrir = async (page: Page, direccion: string) => {
    await ponerTeclado(page);
    await page.goto(direccion);
    return page;
  };
  const registro = await abrir(await abrirPortal('tutor', TELEFONO_CON_TECLADO), '/tutor/registro.html');
  await teclearEnTelefono(registro.locator('#search-query'), 'Juan Carlos');
  await expect(registro.getByRole('button', { name: /Juan Carlos/ }).first()).toBeInViewport({ ratio: 0.5 });

  const oficina = await abrir(await entrarComo('admin', TELEFONO_CON_TECLADO), '/admin/gestionar-asistencia.html');
  await teclearEnTelefono(oficina.getByRole('searchbox'), 'Juan');
  const primero = oficina.locator('tbody .name').first();
  await expect(primero).toBeInViewport({ ratio: 0.5 });
  await oficina.goto('/admin/alumnos.html');
  await oficina.getByText('Filtros', { exact: true }).tap();
  const consultar = oficina.getByRole('button', { name: 'Consultar' });
  await consultar.tap();
  await expect(primero).toBeInViewport({ ratio: 0.5 });
  const llega = await retener(oficina, '**/api/alumnos*');
  await consultar.tap();
  await oficina.evaluate(() => scrollTo(0, 0)); // to the figures above, while the list takes its time
  await llega();
  await expect(primero).toBeVisible();
  expect(await oficina.evaluate(() => scrollY)).toBe(0);

  const docente = await abrir(
    await entrarComo('docente', TELEFONO_CON_TECLADO),
    '/profesor/captura-calificaciones.html',
  );
  await docente.getByRole('tab', { name: /ctividades/ }).tap();
  await docente
    .getByRole('button', { name: /^Calificar/ })
    .first()
    .tap();
  await teclearEnTelefono(docente.getByRole('searchbox', { name: 'Buscar alumno' }), 'Juan');
  await expect(docente.locator('#filas-cajon li > p').first()).toBeInViewport({ ratio: 0.5 });
});

test('why a letter was refused stands above the keyboard, with the way to the sign-in', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('admin', TELEFONO_CON_TECLADO);
  await ponerTeclado(page);
  await page.goto('/admin/monitoreo.html');
  await page.getByRole('button', { name: 'Citar docente' }).tap();
  await page.getByLabel('Docente:').selectOption({ index: 1 });
  const motivo = page.getByLabel('Motivo del citatorio:');
  await teclearEnTelefono(motivo, 'Faltan tres pases de lista.');
  await terminarEnServidor(page, escuela);
  await page.getByRole('button', { name: 'Enviar citatorio formal' }).tap();
  await expect(motivo).toBeFocused();
  await subeElTeclado(page);
  await expect(page.getByRole('dialog').getByRole('link', { name: 'Iniciar sesión' })).toBeInViewport({ ratio: 1 });
});

for (const [quien, direccion, campo, respuesta] of [
  ['admin', '/admin/ciclos-escolares.html', 'Pregunta', 'entraron a la escuela'],
  ['docente', '/profesor/dashboard.html', 'Pregunta', 'Hoy faltaron'],
  ['velmar', '/velmar/?vista=metas', 'Tu mensaje para el coach', 'Tomo en cuenta'],
] as const)
  test(`the assistant's answer to ${quien} begins in sight, above the keyboard`, async ({ entrarComo }) => {
    const page = await entrarComo(quien, TELEFONO_CON_TECLADO);
    await ponerTeclado(page);
    await page.goto(direccion);
    if (quien !== 'velmar') await page.getByRole('button', { name: 'Abrir asistente de IA' }).tap();
    await teclearEnTelefono(page.getByRole('textbox', { name: campo, exact: true }), '¿Cuántos faltaron hoy?');
    await tocarDondeEsta(page.getByRole('button', { name: /^Enviar/ }));
    const ultima = page.getByLabel('Conversación').locator('.burbuja, li').last();
    await expect(ultima).toContainText(respuesta);
    const seLee = (burbuja: Element) => {
      const { left, top } = burbuja.getBoundingClientRect();
      return burbuja.contains(document.elementFromPoint(left + 20, top + 45));
    };
    await expect.poll(() => ultima.evaluate(seLee)).toBe(true);
  });
