import type { Page } from '@playwright/test';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase, mostrarEnLaPuerta } from './comun/aula';
import { leerQr } from './comun/camara';
import { responderNueve } from './comun/encuesta';
import { abrirClase, activar, TELEFONO } from './comun/pase-lista';
import { createTask, signIn } from './comun/velmar';
import { expect, test } from './journey';
import { entrar } from './persona';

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

test.describe('A student', () => {
  // Past the minute that one class ends and the next begins.
  test.use({ ahora: '2026-10-13T10:22:00' });

  const PENDIENTE = 'Repasar ecuaciones';
  const CORREO = 'juan.pablo@correo.mx';

  async function entrarEnElPortal(telefono: Page, usuario: string, clave: string) {
    await telefono.goto('/index.html?mode=alumno');
    await entrar(telefono, usuario, clave);
    await telefono.waitForURL('**/alumnos/*.html');
  }

  async function irAVelmar(telefono: Page) {
    await telefono.getByRole('button', { name: 'Abrir menú de navegación' }).click();
    await telefono.getByRole('link', { name: 'TESMOR Velmar' }).click();
  }

  test('a newcomer gets to know himself, is heard in class and plans his work, which no classmate finds on his phone', async ({
    abrirPortal,
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const { persona } = alumnoEnClase(escuela, 'alumno.encuesta');
    const nombre = persona.Nombre_Completo;
    escuela.velmar.agregar({ nombre, email: CORREO });
    const telefono = await abrirPortal('alumno', TELEFONO);
    const docente = await entrarComo('docente', TELEFONO);
    const [aparato, radar] = [await ponerEnTelefono(telefono), await ponerEnTelefono(docente)];
    const suya = docente.locator('.alumno-row', { hasText: nombre });

    await test.step('he signs in, answers the survey, and his home knows what came of it', async () => {
      await entrarEnElPortal(telefono, 'alumno.encuesta', escuela.clave);
      await responderNueve(telefono);
      await telefono.getByRole('textbox').fill('¿Qué te gusta de tu trabajo?');
      await telefono.getByRole('button', { name: 'Enviar encuesta' }).click();
      await telefono.getByRole('link', { name: 'Ir a mi Dashboard' }).click();
      await expect(telefono.getByRole('region', { name: 'Mi perfil vocacional' })).toContainText(
        'Ciencia y tecnología',
      );
    });

    const plantel = await test.step('he corrects his address, and his teacher has it', async () => {
      await telefono.goto('/alumnos/configuracion.html');
      await telefono.getByLabel('Correo electrónico').fill(CORREO);
      await telefono.getByRole('button', { name: 'Guardar cambios' }).click();
      await expect(dialogo(telefono, '¡Datos actualizados!')).toBeVisible();
      await docente.goto('/profesor/alumnos.html');
      await docente.getByRole('button', { name: 'Tercer Semestre - A' }).click();
      await docente.getByRole('button', { name: nombre, exact: true }).click();
      await expect(docente.locator('#panel-expediente')).toContainText(CORREO);
      return telefono.locator('#disp-institucion').innerText();
    });

    await test.step('the gate reads his credential, and his home tells when he came', async () => {
      await telefono.goto('/alumnos/credencial-qr.html');
      const credencial = telefono.locator('#qrcode canvas');
      await expect(credencial).toBeVisible();
      await expect(telefono.locator('#card-institution-name')).toHaveText(plantel);
      expect(await mostrarEnLaPuerta(escuela, await leerQr(credencial))).toMatchObject({ success: true });
      await telefono.goto('/alumnos/dashboard.html');
      await expect(telefono.locator('#lista-historial article').first()).toContainText('10:22');
    });

    await test.step("the teacher's phone hears his, and both say that he is there", async () => {
      await abrirClase(docente);
      await activar(docente);
      await telefono.getByRole('button', { name: 'Transmitir por Bluetooth' }).click();
      await expect(dialogo(telefono, 'Transmitiendo presencia Bluetooth')).toBeVisible();
      await expect.poll(aparato.baliza).toBeDefined();
      await radar.oirBaliza({ ...aparato.baliza(), rssi: -50 });
      await expect(suya.getByRole('button', { name: 'Presente' })).toHaveAttribute('aria-pressed', 'true');
      await pasarMinutos(0.1);
      await dialogo(telefono, '¡Presencia confirmada!').getByRole('button').click();
      await expect(telefono.getByRole('region', { name: 'Clase actual' })).toContainText('¡Asistencia confirmada');
    });

    await test.step('he studies for a while, writes down in Velmar what is left, and comes back', async () => {
      await telefono.goto('/alumnos/tecnicas-estudio.html');
      await telefono.getByRole('button', { name: /Pomodoro/ }).click();
      await telefono.getByRole('button', { name: 'Iniciar sesión' }).click();
      await pasarMinutos(26);
      await dialogo(telefono, '¡Bloque de enfoque completado!').getByRole('button').click();
      await irAVelmar(telefono);
      await telefono.getByRole('button', { name: 'Iniciar sesión' }).click();
      await signIn(telefono, CORREO);
      await createTask(telefono, PENDIENTE);
      await telefono.getByRole('button', { name: 'Abrir menú lateral' }).click();
      await telefono.getByRole('link', { name: 'Ir al portal escolar Tesmor' }).click();
      await telefono.waitForURL('**/alumnos/*.html');
    });

    const cambiarDePersona = async (usuario: string) => {
      await telefono.getByTitle('Opciones de cuenta y sistema').click();
      await telefono.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
      await telefono.waitForURL(/logout=true/);
      await entrarEnElPortal(telefono, usuario, escuela.clave);
      await irAVelmar(telefono);
    };

    await test.step('a classmate who borrows the phone finds nothing of it in Velmar', async () => {
      await cambiarDePersona('alumno');
      await expect(telefono.getByLabel('¿Cómo te llamas?')).toBeVisible();
    });

    await test.step('for him it is still there', async () => {
      await telefono.goto('/alumnos/dashboard.html');
      await cambiarDePersona('alumno.encuesta');
      await expect(telefono.getByRole('article').filter({ hasText: PENDIENTE })).toBeVisible();
    });
  });
});
