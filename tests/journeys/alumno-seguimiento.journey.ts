import type { Page } from '@playwright/test';
import { expect, test } from './journey';

const SOPORTE = '/alumnos/ews-soporte.html';
const INCIDENCIAS = '/alumnos/incidencias.html';

const dialogo = (page: Page, titulo: string) => page.getByRole('dialog', { name: titulo });
const cifra = (page: Page, leyenda: string) =>
  page.locator('.tesmor-figures > div', { hasText: leyenda }).locator('.figure');

test('a student at risk reads why and asks for help, also without a network', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('alumno.riesgo', { viewport: { width: 360, height: 740 } });
  escuela.fallar({ metodo: 'GET', ruta: '/api/asistencia-movil/ews-status', estado: 500, cuerpo: { success: false } });
  await page.goto(SOPORTE);
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.getByText('Requiere Atención Urgente')).toBeVisible();
  await expect(page.getByRole('listitem').getByRole('heading')).toHaveText([
    'Alerta de inasistencia',
    'Alerta académica',
    'Alerta de colegiatura',
  ]);

  const SOLICITAR = { metodo: 'POST', ruta: '/api/alumno/ews/solicitar-intervencion' };
  escuela.fallar({ ...SOLICITAR, estado: 422, cuerpo: { success: false, message: 'Sé más específico.' } });
  const pedir = page.getByRole('button', { name: 'Solicitar apoyo o tutoría' });
  const solicitud = dialogo(page, 'Solicitud de tutoría');
  const enviar = solicitud.getByRole('button', { name: 'Enviar Solicitud' });
  await pedir.click();
  await solicitud.getByRole('textbox').fill('Álgebra');
  await enviar.click();
  await expect(solicitud).toContainText('Error al procesar: Sé más específico.');
  await page.keyboard.press('Escape');
  await page.reload();
  await pedir.click();
  await expect(solicitud.getByRole('textbox')).toHaveValue('Álgebra');
  await page.context().setOffline(true);
  await enviar.click();
  await dialogo(page, 'Guardada en el dispositivo').getByRole('button').click();
  await page.context().setOffline(false);
  const { tienda } = escuela.escuelas.cuenta('alumno.riesgo');
  const solicitudes = () =>
    tienda.intervenciones.filter(({ Motivo_Intervencion }) => Motivo_Intervencion === 'Álgebra');
  await expect.poll(solicitudes).toHaveLength(1);
  const conAyuda = page.getByText('Intervención activa');
  await page.reload();
  await expect(page.getByText('Alerta de inasistencia')).toBeVisible();
  await expect(conAyuda).toBeHidden();

  const orientacion = await entrarComo('direccion');
  await orientacion.goto(`/admin/Seguimiento_ABC/perfil-alumno.html?id=${solicitudes()[0]?.Id_Alumnado}`);
  await expect(orientacion.getByText('Sin Intervención')).toBeVisible();
  await orientacion.getByRole('button', { name: '+ Seguimiento' }).click();
  const seguimiento = orientacion.getByRole('dialog', { name: 'Seguimiento' });
  await seguimiento.getByLabel('Descripción').fill('Tiene asesoría los martes');
  await seguimiento.getByRole('button', { name: 'Guardar' }).click();
  await expect(orientacion.getByText('Mejoría · Tiene asesoría los martes')).toBeVisible();
  await page.reload();
  await expect(conAyuda).toBeVisible();
});

test('home and support say the same number of absences left, and without a network too; where nobody knows it none', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno.riesgo');
  const enInicio = async () => {
    await page.goto('/alumnos/dashboard.html');
    await expect(page.locator('#stat-asistencia')).toHaveText(/%/);
    return page.locator('.asistencia-global').getByText(/faltas? permitidas?/);
  };
  const enSoporte = async () => {
    await page.goto(SOPORTE);
    await expect(page.getByText('Estado General de Alerta')).toBeVisible();
    return page.getByText('Faltas permitidas restantes');
  };
  const quedan = (await (await enInicio()).locator('b').textContent()) ?? '';
  expect(quedan).toMatch(/^\d+$/);
  await expect(await enSoporte()).toHaveText(`Faltas permitidas restantes: ${quedan}`);
  escuela.estorbar(({ camino }) => (camino.startsWith('/api/') ? { perder: 'peticion' } : undefined));
  await expect(await enSoporte()).toHaveText(`Faltas permitidas restantes: ${quedan}`);

  escuela.estorbar(({ camino }) =>
    camino.endsWith('/resumen-asistencia')
      ? { estado: 200, cuerpo: { success: true, resumen: { PorcentajeAsistencia: 71 } } }
      : undefined,
  );
  await expect(await enSoporte()).toBeHidden();
  await expect(await enInicio()).toBeHidden();
});

test('a student signs a report that the question names; a lost answer is no clean record', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  const caida = { metodo: 'GET', ruta: '/api/alumno/incidencias', estado: 500, cuerpo: { success: false } };
  escuela.fallar(caida);
  await page.goto(INCIDENCIAS);
  await expect(page.getByRole('button', { name: 'Reintentar' })).toBeVisible();
  await expect(page.getByText('impecable')).toBeHidden();
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(cifra(page, 'Por firmar')).toHaveText('2');
  await expect(cifra(page, 'Menciones positivas')).toHaveText('1');

  await page.getByRole('button', { name: 'Firmar enterado: Material' }).click();
  const pregunta = dialogo(page, '¿Confirmar firma de enterado?');
  await expect(pregunta).toContainText('Material, 29 de septiembre de 2026.');
  await pregunta.getByRole('button', { name: 'Sí, firmar' }).click();
  await dialogo(page, '¡Firma registrada!').getByRole('button').click();
  await expect(cifra(page, 'Por firmar')).toHaveText('1');
  await expect(page.getByRole('listitem').filter({ hasText: 'Material' })).toContainText('Firmado');

  escuela.fallar(caida);
  await page.reload();
  await expect(page.getByText('Ves los datos del 13 oct')).toBeVisible();
  await expect(cifra(page, 'Por firmar')).toHaveText('1');
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange'))); // back from another app
  await expect(page.getByText('Ves los datos del 13 oct')).toBeHidden();
});
