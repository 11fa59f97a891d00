/*
 * Follows justifications for absence from both sides: students ask for them through the server's
 * API, and staff approve, reject, register and delete them on the admin page. Each test starts by
 * putting the school in a known state, then works through the dialogs and checks the table rows.
 * Refusals, whether from the form's own checks or from the server, must leave the typed data and
 * the list as they were.
 */
import type { Page } from '@playwright/test';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';

const PNG =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
/**
 * The content is plain text, which lets a later test compare the stored document with it as a
 * string.
 */
const PDF = { name: 'receta.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };

/** Asks the server as the page's own scripts do. */
const pedir = (page: Page, direccion: string, cuerpo?: object) =>
  page.evaluate(
    async ([url, body]) => {
      const headers = { 'Content-Type': 'application/json' };
      // The fetch runs inside the page, so it goes out with that user's session, and the relative
      // address needs a portal page to be open. Without a body it is a GET. The status is not
      // checked: a refusal comes back as its JSON.
      return (await fetch(url, body ? { method: 'POST', headers, body } : {})).json();
    },
    [direccion, cuerpo && JSON.stringify(cuerpo)] as const,
  );

/** Sends a request as the student's own screen does. */
const solicitar = (alumno: Page, fecha: string, detalle: string) =>
  pedir(alumno, '/api/alumno/justificaciones/solicitar', {
    fecha,
    motivo: 'Médico',
    detalle,
    comprobanteBase64: PNG,
    comprobanteNombre: 'receta.png',
  });

/**
 * The text must occur in a single row, since clicking on several matches fails in strict mode.
 */
const fila = (page: Page, texto: string) => page.locator('#justificaciones tbody tr').filter({ hasText: texto });

test("staff open the proof of a student's request, approve one and reject another", async ({ entrarComo }) => {
  const alumno = await entrarComo('alumno');
  await alumno.goto('/alumnos/credencial-qr.html');
  await solicitar(alumno, '2026-10-12', 'Fiebre');
  await solicitar(alumno, '2026-11-13', 'Dentista');
  const page = await entrarComo('control');
  await page.goto('/admin/justificaciones.html');
  await expect(fila(page, 'Fiebre')).toContainText('Pendiente');

  // Starts listening before the click, because the new tab could open before a later listener was
  // there.
  const ventana = page.context().waitForEvent('page');
  await fila(page, 'Fiebre').getByRole('link', { name: 'Ver el documento' }).click();
  await expect((await ventana).locator('img')).toBeVisible();

  await fila(page, 'Fiebre').getByRole('button', { name: 'Aprobar' }).click();
  // The row and the dialog both have an "Aprobar" button, so the second press is looked for inside
  // the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Aprobar' }).click();
  await expect(fila(page, 'Fiebre')).toContainText('Aprobada');

  await fila(page, 'Dentista').getByRole('button', { name: 'Ver detalle' }).click();
  const detalle = page.getByRole('dialog', { name: 'Detalle de justificación' });
  await page.emulateMedia({ media: 'print' }); // families get it on paper
  await expect(detalle.getByText('Registrado:')).toBeVisible();
  // Role lookups skip hidden elements, so a count of zero means that the print styles hide the
  // buttons. The switch back to screen must come before "Rechazar" can be pressed.
  await expect(detalle.getByRole('button')).toHaveCount(0);
  await page.emulateMedia({ media: 'screen' });
  await detalle.getByRole('button', { name: 'Rechazar' }).click();
  const pregunta = page.getByRole('dialog', { name: 'Motivo del rechazo' });
  // The first press goes without a reason and has to keep the question open; the second, with one,
  // closes the detail too.
  await pregunta.getByRole('button', { name: 'Rechazar' }).click();
  await expect(pregunta).toContainText('¡Debes especificar un motivo!');
  await pregunta.getByRole('textbox').fill('La receta no tiene fecha');
  await pregunta.getByRole('button', { name: 'Rechazar' }).click();
  await expect(detalle).toBeHidden();
  await expect(fila(page, 'Dentista')).toContainText('Rechazada');

  const { historial } = await pedir(alumno, '/api/alumno/justificaciones/historial');
  // The order counts: the request for 13 November, which was also sent last, comes before the one
  // for 12 October.
  expect(historial.map(({ Detalle, Estado }: Record<string, string>) => [Detalle, Estado])).toEqual([
    ['Dentista', 'Rechazada'],
    ['Fiebre', 'Aprobada'],
  ]);
});

test('school control registers a justification with its document; nothing typed is lost on the way', async ({
  entrarComo,
  escuela,
}) => {
  const { cuenta } = escuela.escuelas.cuenta('alumno');
  // Narrows the account to a student's, without which the fields below could not be read from its
  // person.
  if (cuenta.portal !== 'alumno') throw new Error('no such student');
  const { Id_Alumnado, Nro_de_Control, Nombre_Completo } = cuenta.persona;
  const page = await entrarComo('control');
  await page.goto(`/admin/justificaciones.html?alumno=${Id_Alumnado}`);
  const alta = page.getByRole('dialog', { name: 'Nueva justificación' });
  const control = alta.getByLabel('Número de Control');
  const guardar = alta.getByRole('button', { name: 'Guardar' });
  await expect(control).toHaveValue(Nro_de_Control);
  await expect(alta).toContainText(`✓ ${Nombre_Completo}`);
  // An unknown number must drop the student chosen through the address, which is why saving later
  // asks to choose someone.
  await control.fill('00000');
  await expect(alta).toContainText('Alumno no encontrado');

  await teclearDia(alta.getByLabel('Fecha Inicio'), '2026-10-12');
  await teclearDia(alta.getByLabel('Fecha Fin'), '2026-10-11');
  await alta.getByLabel('Tipo').selectOption('Médica');
  await alta.getByLabel('Motivo').fill('Cirugía menor');
  const documento = alta.getByLabel('Documento de Soporte');
  // 6 × 2^20 is 6,291,456 bytes, shown as 6.0 MB and over the limit of 5. The fill text is
  // repeated up to that size.
  await documento.setInputFiles({ ...PDF, buffer: Buffer.alloc(6 * 2 ** 20, '%PDF-1.4') });
  await guardar.click();
  // A single press must report all three problems together: the end date a day before the start,
  // the heavy file and the missing student.
  await expect(alta).toContainText('La fecha de fin no puede ser anterior a la fecha de inicio');
  await expect(alta).toContainText('“receta.pdf” pesa 6.0 MB; el máximo es 5 MB.');
  await expect(alta).toContainText('Elige a quién');

  await control.fill(Nombre_Completo);
  await alta.getByRole('button', { name: Nro_de_Control }).click();
  // The end now equals the start, which is accepted as a justification for one day.
  await teclearDia(alta.getByLabel('Fecha Fin'), '2026-10-12');
  await documento.setInputFiles(PDF);
  const message = 'El servidor está ocupado.';
  // The fault answers one request: the same button succeeds on the next press, with nothing typed
  // again in between.
  escuela.fallar({ metodo: 'POST', ruta: '/api/justificaciones', estado: 503, cuerpo: { success: false, message } });
  await guardar.click();
  await expect(alta).toContainText(`Error al guardar: ${message}`);
  await expect(alta.getByLabel('Motivo')).toHaveValue('Cirugía menor');
  await guardar.click();
  await expect(alta).toBeHidden();

  const enlace = fila(page, 'Cirugía menor').getByRole('link', { name: 'Ver el documento' });
  // Fetches the link from within the page, with the staff session, to show that the stored
  // document has the content that was uploaded.
  const guardado = await enlace.evaluate(async (uno: HTMLAnchorElement) => (await fetch(uno.href)).text());
  expect(guardado).toBe(String(PDF.buffer));
});

test('what the server refuses to delete stays in the list', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('control');
  await page.goto('/admin/justificaciones.html');
  const filas = page.locator('#justificaciones tbody tr');
  await expect(page.locator('#cifras')).toContainText('14');
  escuela.fallar({
    metodo: 'DELETE',
    ruta: '/api/justificaciones/:Id_Justificacion',
    estado: 409,
    cuerpo: { success: false, message: 'El periodo ya está cerrado.' },
  });
  await filas.first().getByRole('button', { name: 'Eliminar' }).click();
  const si = page.getByRole('button', { name: 'Sí, eliminar' });
  // The first confirmation meets the 409 and the list keeps its 14 rows. The question stays open,
  // so the same button is pressed again, and this time the list drops to 13.
  await si.click();
  await expect(page.getByText('Error: El periodo ya está cerrado.')).toBeVisible();
  await expect(filas).toHaveCount(14);
  await si.click();
  await expect(filas).toHaveCount(13);
});
