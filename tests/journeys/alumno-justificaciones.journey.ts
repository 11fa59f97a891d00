import { rmSync, writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { retener } from './comun/retener';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';
import { ocultar } from './persona';

const PAGINA = '/alumnos/justificaciones.html';
const SOLICITAR = { metodo: 'POST', ruta: '/api/alumno/justificaciones/solicitar' };
const FOTO = { name: 'receta.png', mimeType: 'image/png', buffer: Buffer.alloc(100_000, '\x89PNG', 'latin1') };

const dialogo = (page: Page, titulo: string) => page.getByRole('dialog', { name: titulo });
const filas = (page: Page) => page.locator('#historial tbody tr');

async function llenar(page: Page, detalle: string) {
  await page.getByLabel('Fecha a justificar').selectOption('MANUAL');
  await page.getByLabel('Motivo principal').selectOption('Médico');
  await page.getByLabel('Detalle').fill(detalle);
  await page.getByLabel('Subir comprobante').setInputFiles(FOTO);
}

test("a certificate handed in without a network arrives once, and the staff's decision is there", async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('alumno');
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(PAGINA);
  await expect(page.getByText('No tienes solicitudes de justificantes')).toBeVisible();
  await expect(page.locator('#fecha option:checked')).toHaveText('Selecciona una inasistencia detectada');
  await page.context().setOffline(true);
  await llenar(page, 'Fiebre <b>alta</b>');
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await dialogo(page, 'Guardado en el dispositivo').getByRole('button').click();
  await expect(filas(page).first()).toContainText('Pendiente offline');
  // The photo is kept elsewhere: a phone's would not fit into this store.
  expect(await page.evaluate(() => Object.values(localStorage).join('').length)).toBeLessThan(FOTO.buffer.length);

  escuela.fallar({ ...SOLICITAR, perder: 'respuesta' });
  await page.context().setOffline(false);
  const suyas = () => tienda.justificaciones.filter(({ Motivo }) => Motivo.startsWith('Fiebre'));
  await expect.poll(suyas).toHaveLength(1);
  const repetida = page.waitForResponse(`**${SOLICITAR.ruta}`);
  await page.goto('/alumnos/dashboard.html');
  expect(await (await repetida).json()).toMatchObject({ success: true });
  expect(suyas().map(({ comprobante }) => comprobante?.contenido.length)).toEqual([FOTO.buffer.length]);

  const control = await entrarComo('control');
  await control.goto('/admin/justificaciones.html');
  await control.locator('tr', { hasText: 'Fiebre' }).getByRole('button', { name: 'Aprobar' }).click();
  await control.getByRole('dialog').getByRole('button', { name: 'Aprobar' }).click();
  await expect(control.locator('tr', { hasText: 'Fiebre' })).toContainText('Aprobada');
  await page.goto(PAGINA);
  await expect(filas(page)).toHaveCount(1);
  await expect(filas(page)).toContainText('APROBADA');
  await filas(page).getByRole('button', { name: 'Ver el detalle' }).click();
  await expect(dialogo(page, 'Detalle del justificante')).toContainText('Fiebre <b>alta</b>');
});

test('the day that a student types is the one that is sent, with the first of the files that they drop', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno');
  await page.goto(PAGINA);
  await llenar(page, 'Cita');
  const dia = page.getByLabel('Indica la fecha exacta');
  await expect(dia).toHaveValue('2026-10-13');
  await dia.fill('');
  const enviar = () => page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await enviar();
  await dialogo(page, 'Fecha requerida').getByRole('button').click();
  await expect(dia).toHaveValue('');

  await teclearDia(dia, '2026-09-15');
  await page.getByLabel('Subir comprobante').evaluate((campo) => {
    const dataTransfer = new DataTransfer();
    for (const nombre of ['cita.pdf', 'otra.pdf']) dataTransfer.items.add(new File(['%PDF-1.4'], nombre));
    campo.dispatchEvent(new DragEvent('drop', { bubbles: true, cancelable: true, dataTransfer }));
  });
  await expect(page.getByText('cita.pdf')).toBeVisible();
  await expect(page.locator('#comprobante:valid')).toBeAttached();
  const contesta = await retener(page, `**${SOLICITAR.ruta}`);
  await enviar();
  await expect(page.getByRole('button', { name: 'Enviando solicitud...' })).toBeVisible();
  await page.getByLabel('Detalle').click({ force: true }); // the next one waits until this one has arrived
  await page.keyboard.type('Otra cita');
  await expect(page.getByLabel('Detalle')).toHaveValue('Cita');
  await contesta();
  await dialogo(page, '¡Solicitud enviada!').getByRole('button').click();
  await expect(dia).toBeHidden();
  const suya = escuela.escuelas.cuenta('alumno').tienda.justificaciones.find(({ Motivo }) => Motivo.startsWith('Cita'));
  expect([suya?.Fecha_Inicio, suya?.comprobante?.nombre]).toEqual(['2026-09-15', 'cita.pdf']);
});

/** Takes a photo as a phone does that is held upright: lying, with a note that says how to turn it. */
async function fotografiar(page: Page): Promise<Buffer> {
  const lienzo = await page.evaluate(() => {
    const foto = Object.assign(document.createElement('canvas'), { width: 2400, height: 1800 });
    const puntos = new ImageData(foto.width, foto.height);
    new Uint32Array(puntos.data.buffer).forEach((_, i, colores) => {
      colores[i] = 0xff000000 + Math.random() * 0xffffff;
    });
    foto.getContext('2d')?.putImageData(puntos, 0, 0);
    return foto.toDataURL('image/jpeg');
  });
  const foto = Buffer.from(lienzo.slice(lienzo.indexOf(',') + 1), 'base64');
  const girada = Buffer.from('ffe100224578696600004d4d002a00000008000101120003000000010006000000000000', 'hex');
  return Buffer.concat([foto.subarray(0, 2), girada, foto.subarray(2)]);
}

test("a phone's photo arrives upright, and small enough for a slow line", async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno');
  await page.goto(PAGINA);
  await llenar(page, 'Varicela');
  const buffer = await fotografiar(page);
  await page.getByLabel('Subir comprobante').setInputFiles({ name: 'IMG_1.jpeg', mimeType: 'image/jpeg', buffer });
  await expect(page.locator('#comprobante:valid')).toBeAttached(); // the form has looked at it
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await expect(dialogo(page, '¡Solicitud enviada!')).toBeVisible();
  const { justificaciones } = escuela.escuelas.cuenta('alumno').tienda;
  const comprobante = justificaciones.find(({ Motivo }) => Motivo.startsWith('Varicela'))?.comprobante;
  if (!comprobante) throw new Error('no proof came');
  expect(comprobante.nombre).toBe('IMG_1.jpg');
  expect(comprobante.contenido.length).toBeLessThan(buffer.length / 2);
  const cabeza = comprobante.contenido.indexOf('ffc0', 'hex'); // a JPEG's size: height, then width
  expect([7, 5].map((lugar) => comprobante.contenido.readUInt16BE(cabeza + lugar))).toEqual([1200, 1600]);
});

test('what the school refuses is told once, and what is written outlives the page', async ({
  entrarComo,
  escuela,
}, datos) => {
  const page = await entrarComo('alumno');
  const faltas = { metodo: 'GET', ruta: '/api/alumno/faltas-injustificadas' };
  escuela.fallar({ ...faltas, estado: 200, cuerpo: { success: true, faltas: [] } });
  await page.goto(PAGINA);
  await llenar(page, 'Consulta');
  // The form stays as it is while a student who comes back to the page waits for the school's new answer.
  escuela.fallar({ ...faltas, retraso: 60_000 });
  const pregunta = page.waitForRequest(`**${faltas.ruta}`);
  await ocultar(page, true);
  await ocultar(page, false);
  await pregunta;
  await expect(page.locator('#manual')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('Detalle')).toHaveValue('Consulta');
  await expect(page.getByLabel('Motivo principal')).toHaveValue('Médico');
  const receta = datos.outputPath('receta.pdf');
  writeFileSync(receta, '%PDF-1.4');
  await page.getByLabel('Subir comprobante').setInputFiles(receta);
  await expect(page.locator('#comprobante:valid')).toBeAttached();
  rmSync(receta);
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await expect(page.getByText('El archivo no se pudo leer. Elígelo de nuevo.')).toBeVisible();
  await expect(page.getByLabel('Detalle')).toHaveValue('Consulta');
  await page.getByLabel('Subir comprobante').setInputFiles(FOTO);
  const rechazo = { ...SOLICITAR, estado: 403, cuerpo: { success: false, message: 'El documento no es legible.' } };
  escuela.fallar(rechazo);
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await expect(page.getByText('Error al enviar: El documento no es legible.')).toBeVisible();
  await expect(page.getByLabel('Detalle')).toHaveValue('Consulta');

  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await dialogo(page, 'Guardado en el dispositivo').getByRole('button').click();
  escuela.fallar(rechazo);
  await page.context().setOffline(false);
  const negativa = dialogo(page, 'Tu justificante no fue aceptado');
  await expect(negativa).toContainText('El documento no es legible.');
  await negativa.getByRole('button').click();
  await expect(page.getByText('No tienes solicitudes de justificantes')).toBeVisible();
  await page.reload();
  await expect(page.getByText('No tienes solicitudes de justificantes')).toBeVisible();
  await expect(negativa).toBeHidden();

  await llenar(page, 'Consulta');
  escuela.fallar({ ...SOLICITAR, estado: 200, cuerpo: { success: true, message: 'Entrega también el original.' } });
  await page.getByRole('button', { name: 'Enviar solicitud' }).click();
  await expect(dialogo(page, '¡Solicitud enviada!')).toContainText('Entrega también el original.');
});
