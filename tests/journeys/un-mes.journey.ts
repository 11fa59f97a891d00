import type { Page } from '@playwright/test';
import { alumnoEnClase } from './comun/aula';
import { TELEFONO } from './comun/pase-lista';
import { expect, test } from './journey';

// A month at the school in which everybody works together: what one does, the others see, with the same figures.

const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const aviso = (page: Page, texto: string) => page.getByRole('article').filter({ hasText: texto });

test.describe('A worry', () => {
  const OCURRIDO = 'Empujó a un compañero en la escalera.';
  const RECADO = '¿Qué pasó hoy en la escalera?';
  const RESPUESTA = 'Nadie se lastimó. ¿Puede venir el jueves?';
  const APOYO = 'No me concentro en clase.';

  const caja = (page: Page) => page.getByRole('textbox', { name: 'Mensaje', exact: true });
  const burbujas = (page: Page) => page.locator('.burbuja');

  test('a grave incident reaches office, student and family, and every screen has the same new risk', async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const { persona, tienda, leccion } = alumnoEnClase(escuela);
    const nombre = persona.Nombre_Completo;
    const profesor = tienda.profesores.get(tienda.asignacionDe(leccion).Id_Profesor)?.Nombre_Completo ?? '';
    const [docente, alumno, tutor, oficina] = await Promise.all([
      entrarComo('docente', TELEFONO),
      entrarComo('alumno', TELEFONO),
      entrarComo('tutor', TELEFONO),
      entrarComo('direccion'),
    ]);
    const expediente = docente.locator('#panel-expediente');

    await Promise.all([
      alumno.goto('/alumnos/dashboard.html'),
      tutor.goto('/tutor/mensajes.html'),
      oficina.goto('/admin/caja-notificaciones.html'),
    ]);
    await expect(alumno.locator('#semaforo-container')).toContainText('Óptimo');

    const puntos = await test.step('the teacher reports what happened, and the risk in the file rises', async () => {
      await docente.goto('/profesor/alumnos.html');
      await docente.getByRole('button', { name: 'Tercer Semestre - A' }).click();
      await docente.getByRole('button', { name: nombre, exact: true }).click();
      await expect(expediente).toContainText(/BAJO \(\d+ pts\)/);
      await expediente.getByRole('button', { name: 'Registrar incidencia' }).click();
      const reporte = dialogo(docente, 'Registrar incidencia');
      await reporte.getByLabel('Severidad').selectOption('Crítica');
      await reporte.getByLabel('Descripción').fill(OCURRIDO);
      await reporte.getByRole('button', { name: 'Registrar incidencia' }).click();
      await expect(expediente).toContainText(OCURRIDO);
      await expect(expediente).toContainText(/MEDIO \(\d+ pts\)/);
      return Number(/\((\d+) pts\)/.exec(await expediente.innerText())?.[1]);
    });

    await test.step('the office reads it at once, and finds the same risk behind it', async () => {
      await aviso(oficina, OCURRIDO).getByRole('link').click();
      await expect(oficina.locator('#breadcrumb-nombre')).toHaveText(nombre);
      await expect(oficina.locator('#gauge-score')).toHaveText((puntos / 100).toFixed(2));
      await expect(oficina.locator('#gauge-nivel')).toHaveText('Medio');
    });

    await test.step('the student hears of it, reads it and signs', async () => {
      await pasarMinutos(0.5);
      await expect(alumno.locator('#semaforo-container')).toContainText('Oportunidad de mejora');
      await alumno
        .getByRole('link', { name: /notificaciones/i })
        .first()
        .click();
      await aviso(alumno, OCURRIDO).getByRole('link').click();
      await alumno.getByRole('button', { name: 'Firmar enterado: Conducta' }).click();
      await alumno.getByRole('button', { name: 'Sí, firmar' }).click();
      await dialogo(alumno, '¡Firma registrada!').getByRole('button').click();
      await expect(alumno.getByRole('listitem').filter({ hasText: OCURRIDO })).toContainText('Firmado');
    });

    await test.step('the guardian asks the teacher, who answers; what was read in the chat is no news to the bell', async () => {
      const campana = tutor.locator('#tutor-notif-badge');
      const sinLeer = await campana.innerText();
      await tutor.locator('#lista-hilos').getByRole('button', { name: profesor }).click();
      await caja(tutor).fill(RECADO);
      await caja(tutor).press('Enter');
      await docente.goto('/profesor/notificaciones.html');
      await aviso(docente, RECADO).getByRole('link').click();
      await expect(burbujas(docente)).toContainText([RECADO]);
      await caja(docente).fill(RESPUESTA);
      await caja(docente).press('Enter');
      await pasarMinutos(0.1);
      await expect(burbujas(tutor).last()).toContainText(RESPUESTA);
      await expect(campana).toHaveText(sinLeer);
    });

    await test.step('the student asks for help, and the office has the request in the file', async () => {
      await alumno.goto('/alumnos/ews-soporte.html');
      await expect(alumno.getByText('En Oportunidad / Preventivo')).toBeVisible();
      await alumno.getByRole('button', { name: 'Solicitar apoyo o tutoría' }).click();
      await alumno.getByLabel('Descripción de solicitud de tutoría').fill(APOYO);
      await alumno.getByRole('button', { name: 'Enviar Solicitud' }).click();
      await dialogo(alumno, '¡Solicitud Registrada!').getByRole('button').click();
      await expect(alumno.getByText('Intervención activa')).toBeVisible();
      await oficina.reload();
      await expect(oficina.getByRole('region', { name: 'Intervenciones' })).toContainText(APOYO);
    });

    await test.step("the group's tutor and the management read the same level", async () => {
      await docente.goto('/profesor/tutorados.html');
      await expect(docente.getByRole('row', { name: nombre })).toContainText(`Medio (${puntos} pts)`);
      await oficina.goto('/admin/monitoreo.html');
      await oficina.getByRole('tab', { name: 'Alumnos riesgo' }).click();
      await expect(oficina.getByRole('row', { name: nombre })).toContainText('MEDIO');
    });
  });
});
