import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Profesor } from '../../local-server/modelo/tipos';
import { formatearMoneda } from '../../src/runtime/formato/dinero';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase, mostrarEnLaPuerta } from './comun/aula';
import { leerQr } from './comun/camara';
import { leerCifra } from './comun/cifras';
import {
  cargo,
  cargos,
  confirmarPago,
  dialogoDePago,
  elegirCargo,
  endeudar,
  pagarConTarjeta,
  paso,
} from './comun/cobranza';
import { contestar, entrarAlCurso, imprimir, presentar } from './comun/curso';
import { responderNueve } from './comun/encuesta';
import { recibirHoja } from './comun/hoja';
import { abrirClase, activar, guardadas, TELEFONO } from './comun/pase-lista';
import { teclear, teclearDia } from './comun/teclas';
import { createTask, signIn } from './comun/velmar';
import { expect, test } from './journey';
import { entrar } from './persona';

// Follows a month in which the whole school works together: what one does, the others see, with the same figures.

const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const aviso = (page: Page, texto: string) => page.getByRole('article').filter({ hasText: texto });
const caja = (page: Page) => page.getByRole('textbox', { name: 'Mensaje', exact: true });
const letrero = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });

/** Brings the school's push message to the phone, whose app is open. */
async function recibirPush(
  { bandeja }: ServidorLocal,
  telefono: Awaited<ReturnType<typeof ponerEnTelefono>>,
  titulo: string,
) {
  const enviado = () => bandeja.mensajes.find(({ medio, asunto }) => medio === 'push' && asunto === titulo);
  await expect.poll(enviado).toBeDefined();
  const { asunto: title, texto: body, url } = enviado() ?? {};
  const notification = { title, body, data: { url } };
  await telefono.ocurre('PushNotifications.pushNotificationReceived', notification);
  return notification;
}

test.describe('Money', () => {
  async function preguntar(page: Page, pregunta: string) {
    const caja = page.locator('#tesmor-chat-input');
    if (!(await caja.isVisible())) await page.getByRole('button', { name: 'Abrir asistente de IA' }).click();
    await caja.fill(pregunta);
    await page.keyboard.press('Enter');
  }

  const respuesta = (page: Page) => page.locator('.chat-message.bot .message-content').last();

  test('a grade is charged, a family pays by card and at the window, and every sum of it agrees', async ({
    entrarComo,
    escuela,
  }) => {
    const { hijo, cuenta, debe } = endeudar(escuela, [
      ['EXA', 500.1, '2026-10-12'],
      ['SEG', 95, '2026-11-10'],
    ]);
    const { tienda } = escuela.escuelas.cuenta('finanzas');
    const nombre = hijo.Nombre_Completo;
    const tesoreria = await entrarComo('finanzas');
    const familia = await entrarComo('tutor', TELEFONO);
    const telefono = await ponerEnTelefono(familia);
    const direccion = await entrarComo('admin');

    await familia.goto('/tutor/dashboard.html');
    await expect.poll(() => tienda.suscripciones.has('aparato-simulado')).toBe(true);
    await tesoreria.goto('/admin/finanzas.html');
    const ingresos = tesoreria.locator('#kpi-cobranza-dia');
    const antes = await leerCifra(ingresos);

    await test.step('the treasury opens the cash desk and charges the grade', async () => {
      await tesoreria.goto('/admin/cobranza/corte-caja.html');
      await teclear(tesoreria.getByLabel('Monto inicial de caja'), '500');
      await tesoreria.getByRole('button', { name: 'Abrir caja' }).click();
      await expect(letrero(tesoreria, 'Caja abierta correctamente')).toBeVisible();
      await tesoreria.goto('/admin/cobranza/cargos-lote.html');
      await teclearDia(tesoreria.getByLabel('Fecha de vencimiento'), '2026-10-30');
      await elegirCargo(tesoreria, 'Material de laboratorio - $415.75', tienda.cicloActivo()?.Id_Ciclo ?? '');
      const destinatarios = paso(tesoreria, 'Seleccionar destinatarios');
      await destinatarios.getByLabel('Grado').selectOption(hijo.Id_Grado);
      await destinatarios.getByRole('button', { name: 'Previsualizar' }).click();
      await expect(destinatarios.getByRole('row', { name: nombre })).toBeVisible();
      await destinatarios.getByRole('button', { name: 'Siguiente' }).click();
      await tesoreria.getByRole('button', { name: 'Generar cargos' }).click();
      await tesoreria.getByRole('button', { name: 'Sí, generar cargos' }).click();
      await expect(tesoreria.getByRole('dialog', { name: '¡Cargos generados!' })).toBeVisible();
    });

    await test.step("the guardian's phone says what there is to pay, and for whom", async () => {
      const notification = await recibirPush(escuela, telefono, 'Nuevo cargo');
      await expect(letrero(familia, `${nombre}: Material de laboratorio, $415.75. Vence el 30/10/2026.`)).toBeVisible();
      await telefono.ocurre('PushNotifications.pushNotificationActionPerformed', { notification });
      await familia.waitForURL('**/tutor/notificaciones.html?*');
    });

    await test.step('the notice leads to the statement of that child, and two charges are paid by card', async () => {
      const suyo = familia.getByRole('article').filter({ hasText: nombre }).filter({ hasText: 'Material' });
      await suyo.getByRole('link', { name: 'Ver detalle' }).click();
      await familia.waitForURL(`**${cuenta}`);
      await expect(familia.locator('#saldo-total')).toHaveText('$1,010.85');
      await cargo(familia, 'Examen').getByRole('checkbox').check();
      await cargo(familia, 'Material').getByRole('checkbox').check();
      await pagarConTarjeta(familia).click();
      await expect(dialogoDePago(familia)).toContainText('$915.85');
      await confirmarPago(familia);
      await expect(letrero(familia, '¡Pago exitoso!')).toBeVisible();
      await expect(cargos(familia)).toHaveCount(1);
    });

    await test.step('the third is paid at the window', async () => {
      await tesoreria.goto(`/admin/cobranza/registro-pago.html?alumno=${hijo.Id_Alumnado}`);
      await tesoreria.getByRole('checkbox', { name: '$95.00' }).check();
      await expect(tesoreria.getByRole('checkbox', { name: '$415.75' })).toHaveCount(0);
      await tesoreria.getByRole('button', { name: 'Efectivo' }).click();
      await tesoreria.getByRole('button', { name: 'Registrar pago' }).click();
      await tesoreria.getByRole('button', { name: 'Sí, registrar' }).click();
      await expect(tesoreria.getByRole('dialog', { name: '¡Pago registrado!' })).toBeVisible();
      expect(debe()).toEqual([]);
    });

    await test.step('nothing is owed any more, on either side of the window', async () => {
      await recibirPush(escuela, telefono, 'Pago registrado');
      await expect(familia.getByText('Cuenta al Corriente')).toBeVisible();
      await tesoreria.goto('/admin/cobranza/estado-cuenta.html');
      await tesoreria.getByLabel('Buscar por nombre').fill(nombre);
      await expect(tesoreria.getByRole('row', { name: nombre })).toContainText('Al corriente');
    });

    const hoy = antes + 1010.85;
    await test.step('the cash cut has what came in at the window', async () => {
      await tesoreria.goto('/admin/cobranza/corte-caja.html');
      await tesoreria.getByRole('button', { name: 'Cerrar Caja' }).click();
      await expect(tesoreria.getByLabel('Monto contado en caja')).toHaveValue('595.00');
      await tesoreria.getByRole('button', { name: 'Confirmar Cierre' }).click();
      await tesoreria.getByRole('button', { name: 'Sí, cerrar caja' }).click();
      await expect(tesoreria.locator('#historial tbody tr').first()).toContainText('$95.00');
    });

    await test.step('finance panel, staff home and assistant give the same sums', async () => {
      await tesoreria.goto('/admin/finanzas.html');
      await expect(ingresos).toHaveText(formatearMoneda(hoy));
      const pagos = await tesoreria.locator('#kpi-transacciones-hoy').innerText();
      const vencido = await tesoreria.locator('#kpi-cartera-vencida').innerText();
      const deudores = await tesoreria.locator('#kpi-alumnos-rezago').innerText();

      await direccion.goto('/admin/dashboard.html');
      await expect(direccion.locator('#cob-ingresos-hoy')).toHaveText(formatearMoneda(hoy));
      await expect(direccion.locator('#cob-pagos-hoy')).toHaveText(pagos);
      await expect(direccion.locator('#cobranza')).toContainText(vencido);
      await preguntar(direccion, '¿Cuánto se cobró hoy?');
      await expect(respuesta(direccion)).toContainText(`${formatearMoneda(hoy)} en ${pagos} pagos`);
      await preguntar(direccion, '¿Cuántos alumnos tienen adeudos vencidos?');
      await expect(respuesta(direccion)).toContainText(`${deudores} alumnos tienen adeudos vencidos, por ${vencido}`);
    });
  });
});

test.describe('An absence', () => {
  const RECETA = { name: 'receta.png', mimeType: 'image/png', buffer: Buffer.from('\x89PNG receta', 'latin1') };

  test('a child is missing, the doctor’s paper explains it, and every screen takes the absence back', async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const { tienda, persona } = alumnoEnClase(escuela);
    const { Nombre_Completo: nombre, Nro_de_Control, Id_Alumnado } = persona;
    const [tutor] = tienda.tutoresDe(Id_Alumnado);
    const hermana = tienda.hijosDe(tutor?.Id ?? 0).find((hijo) => hijo !== persona);
    const [docente, admin, control, familia, alumno] = await Promise.all([
      entrarComo('docente'),
      entrarComo('admin'),
      entrarComo('control'),
      entrarComo('tutor', TELEFONO),
      entrarComo('alumno', TELEFONO),
    ]);
    const suya = docente.locator('.alumno-row', { hasText: nombre });

    /** Reads the child's absences of this month, as family, early warning and reports count them. */
    async function contarFaltas() {
      await familia.goto(`/tutor/dashboard.html?idAlumnado=${Id_Alumnado}`);
      const enCasa = await leerCifra(familia.locator('#stat-faltas'));
      await admin.goto(`/admin/Seguimiento_ABC/perfil-alumno.html?id=${Id_Alumnado}`);
      const factores = await admin.getByRole('region', { name: 'Factores de riesgo' }).innerText();
      const enAlerta = Number(/(\d+) faltas/.exec(factores)?.[1]);
      await admin.goto('/admin/reportes-estadisticas.html');
      await admin.getByRole('button', { name: 'Reporte por alumno' }).click();
      await admin.getByPlaceholder('Nombre completo o no. de control...').fill(Nro_de_Control);
      await admin.locator('#busqueda-alumno-hallados').getByRole('button').first().click();
      await admin.keyboard.press('Enter');
      const dias = admin.locator('#reporte-especifico tbody tr');
      await expect(dias.last()).toContainText('13 oct 2026');
      const enKardex = await dias.filter({ hasText: 'Falt' }).count();
      return [enCasa, enAlerta, enKardex];
    }

    await test.step('he is marked missing in class, the robot notes it, and his mother hears while she looks at his sister', async () => {
      await familia.goto(`/tutor/dashboard.html?idAlumnado=${hermana?.Id_Alumnado}`);
      await expect(familia.locator('#student-name')).toHaveText(hermana?.Nombre_Completo ?? '');
      await abrirClase(docente);
      await activar(docente);
      await docente.getByRole('button', { name: 'Todos presentes' }).click();
      await suya.getByRole('button', { name: 'Falta', exact: true }).click();
      await pasarMinutos(2 / 60);
      await admin.goto('/admin/configuracion-sistema.html?tab=robot');
      await admin.getByRole('tab', { name: 'Robot de faltas' }).click();
      await admin.getByRole('button', { name: 'Ejecutar ahora' }).click();
      await Promise.all([
        expect(letrero(familia, `${nombre} no tiene registro de entrada hoy`)).toBeVisible(),
        expect(letrero(admin, 'Robot ejecutado')).toBeVisible(),
        admin.getByRole('button', { name: 'Sí, ejecutar' }).click(),
      ]);
    });

    const [faltas = 0, ...segunOtros] = await contarFaltas();
    expect(segunOtros).toEqual([faltas, faltas]);

    await test.step('he hands in the doctor’s paper without a network; it arrives once', async () => {
      await alumno.goto('/alumnos/justificaciones.html');
      const fecha = alumno.getByLabel('Fecha a justificar');
      await expect(fecha).toContainText('martes 13 de octubre');
      await alumno.context().setOffline(true);
      await fecha.selectOption({ index: 1 });
      await alumno.getByLabel('Motivo principal').selectOption('Médico');
      await alumno.getByLabel('Detalle').fill('Fiebre');
      await alumno.getByLabel('Subir comprobante').setInputFiles(RECETA);
      await alumno.getByRole('button', { name: 'Enviar solicitud' }).click();
      await alumno.getByRole('dialog', { name: 'Guardado en el dispositivo' }).getByRole('button').click();
      await expect(alumno.locator('#historial')).toContainText('Pendiente offline');
      await alumno.context().setOffline(false);
      await expect(alumno.locator('#historial tbody tr')).toHaveText([/PENDIENTE/]);
    });

    await test.step('the office approves it', async () => {
      await control.goto('/admin/justificaciones.html');
      const solicitud = control.getByRole('row').filter({ hasText: nombre }).filter({ hasText: 'Fiebre' });
      await solicitud.getByRole('button', { name: 'Aprobar' }).click();
      await control.getByRole('dialog').getByRole('button', { name: 'Aprobar' }).click();
      await expect(solicitud).toContainText('Aprobada');
      await expect(letrero(familia, 'Justificación aprobada')).toBeVisible();
    });

    await test.step('roll call, daily attendance and the family read that it is excused', async () => {
      await expect(suya).toContainText('Justificad');
      await control.goto('/admin/gestionar-asistencia.html');
      await control.getByLabel('Búsqueda').fill(Nro_de_Control);
      await expect(control.getByRole('row', { name: nombre })).toContainText('Justificad');
      await expect(familia.locator('#today-section')).toContainText(/justificado/i);
      await expect(alumno.locator('#historial')).toContainText('APROBADA');
    });

    await test.step('it counts no longer as an absence, and the exported sheet says why', async () => {
      expect(await contarFaltas()).toEqual([faltas - 1, faltas - 1, faltas - 1]);
      await admin.getByRole('button', { name: 'Volver al tablero' }).click();
      await admin.getByRole('button', { name: 'Hoy' }).click();
      await admin.getByRole('button', { name: 'Reporte general' }).click();
      const { filas } = await recibirHoja(admin, () => admin.getByRole('button', { name: 'Exportar Excel' }).click());
      expect(filas.find((fila) => fila.includes(nombre))).toContain('Justificado');
    });
  });
});

test.describe('A worry', () => {
  const OCURRIDO = 'Empujó a un compañero en la escalera.';
  const RECADO = '¿Qué pasó hoy en la escalera?';
  const RESPUESTA = 'Nadie se lastimó. ¿Puede venir el jueves?';
  const APOYO = 'No me concentro en clase.';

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

    await test.step('the student asks for help, and the office finds him among those without attention', async () => {
      await alumno.goto('/alumnos/ews-soporte.html');
      await expect(alumno.getByText('En Oportunidad / Preventivo')).toBeVisible();
      await alumno.getByRole('button', { name: 'Solicitar apoyo o tutoría' }).click();
      await alumno.getByLabel('Descripción de solicitud de tutoría').fill(APOYO);
      await alumno.getByRole('button', { name: 'Enviar Solicitud' }).click();
      await dialogo(alumno, '¡Solicitud Registrada!').getByRole('button').click();
      await oficina.goto('/admin/Seguimiento_ABC/index.html');
      await oficina.getByRole('link', { name: 'Atender' }).click();
      await oficina.getByRole('link', { name: `Ver: ${nombre}` }).click();
      await expect(oficina.getByText('Requiere atención inmediata')).toBeVisible();
      const intervenciones = oficina.getByRole('region', { name: 'Intervenciones' });
      await expect(intervenciones).toContainText(APOYO);
      await expect(alumno.getByText('Intervención activa')).toBeHidden();
      await intervenciones.getByRole('button', { name: 'Seguimiento' }).click();
      const seguimiento = dialogo(oficina, 'Seguimiento');
      await seguimiento.getByLabel('Descripción').fill('Hablamos hoy.');
      await seguimiento.getByRole('button', { name: 'Guardar' }).click();
      await expect(intervenciones).toContainText('EN SEGUIMIENTO');
      await expect(oficina.getByText('Requiere atención inmediata')).toBeHidden();
      await alumno.reload();
      await expect(alumno.getByText('Intervención activa')).toBeVisible();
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
  // Two minutes after one class has ended and the next begun.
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
      await telefono.getByRole('textbox', { name: 'Tu contraseña' }).fill(escuela.clave);
      await telefono.keyboard.press('Enter');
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

test.describe('A teacher', () => {
  test.use({ serviceWorkers: 'allow' });

  const ACTIVIDAD = 'Tarea: ecuaciones lineales';

  /** Gives the teacher an account of the course, which has its own. */
  function inscribirEnElCurso({ curso }: ServidorLocal, { Correo: email, Nombre_Completo: nombre }: Profesor) {
    const [colega] = curso.participantes.values();
    if (!colega) throw new Error('nobody takes the course');
    const participante = { ...colega, email, nombre, creditos: new Map() };
    curso.participantes.set(email, participante);
    return participante;
  }

  test('a roll and grades are the same for student, file and copilot; a course ends in a certificate that holds', async ({
    abrirPortal,
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const { tienda, persona, leccion } = alumnoEnClase(escuela);
    const { Id_Profesor, Id_Materia } = tienda.asignacionDe(leccion);
    const profesor = tienda.profesores.get(Id_Profesor);
    if (!profesor) throw new Error('nobody gives the lesson');
    const nombre = persona.Nombre_Completo;
    const [docente, alumno] = await Promise.all([entrarComo('docente', TELEFONO), entrarComo('alumno', TELEFONO)]);
    const materia = tienda.materiaDe(Id_Materia);
    const boleta = alumno.locator('#lista-calificaciones li', { hasText: materia });
    const asistencia = alumno.locator('#detalle-materias section', { hasText: materia });

    await test.step('he takes the roll: one student is missing', async () => {
      await abrirClase(docente);
      await activar(docente);
      await docente.getByRole('button', { name: 'Todos presentes' }).click();
      await docente
        .locator('.alumno-row', { hasText: nombre })
        .getByRole('button', { name: 'Falta', exact: true })
        .click();
      await pasarMinutos(2 / 60);
      await expect.poll(() => guardadas(escuela).length).toBeGreaterThan(0);
    });

    await test.step('at home, without a network, he grades what the class has handed in', async () => {
      await docente.goto('/profesor/captura-calificaciones.html');
      await docente.getByRole('tab', { name: /Desglose de actividades/ }).click();
      const tarea = docente.locator('#tarjetas-actividades li', { hasText: ACTIVIDAD });
      await expect(tarea).toBeVisible();
      await tarea.getByRole('button', { name: 'Calificar' }).click();
      const cajon = dialogo(docente, ACTIVIDAD);
      await cajon.getByLabel('Buscar alumno').fill(nombre);
      await docente.context().setOffline(true);
      await teclear(cajon.getByRole('textbox', { name: /^Calificación/ }), '4.5');
      await cajon.getByRole('button', { name: 'Guardar calificaciones' }).click();
      await expect(letrero(docente, 'Guardado offline')).toBeVisible();
      await docente.context().setOffline(false);
    });

    const faltas = await test.step('the copilot names who was missing, and knows how often he has been', async () => {
      const dicho = docente.getByRole('log', { name: 'Conversación' }).locator('.burbuja').last();
      const preguntar = async (texto: string) => {
        await docente.getByLabel('Pregunta', { exact: true }).fill(texto);
        await docente.keyboard.press('Enter');
      };
      await docente.getByRole('button', { name: 'Abrir asistente de IA' }).click();
      await preguntar('¿Quién faltó hoy?');
      await expect(dicho).toContainText(`(10:20): ${nombre}`);
      await preguntar(`¿Cuántas faltas lleva ${nombre}?`);
      await expect(dicho).toContainText('injustificada');
      return /(\d+) faltas? injustificada/.exec(await dicho.innerText())?.[1];
    });

    await test.step('he takes the marks over to the period; the student reads the same grade and absences', async () => {
      await docente.keyboard.press('Escape');
      await docente.getByRole('button', { name: 'Trasladar notas al parcial' }).click();
      const nota = await docente.getByRole('textbox', { name: `Calificación de ${nombre}` }).inputValue();
      await docente.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
      await expect(docente.locator('#estado-publicacion')).toContainText('Publicado en boletas');
      await alumno.goto('/alumnos/dashboard.html');
      await expect(boleta.filter({ hasText: 'Segundo parcial' })).toContainText(nota);
      await alumno.getByRole('button', { name: 'Ver por materia' }).click();
      await expect(asistencia).toContainText(new RegExp(`${faltas}\\s*Faltas`));
    });

    const participante = inscribirEnElCurso(escuela, profesor);
    await test.step('he passes the first module of his course', async () => {
      await entrarAlCurso(docente, escuela, participante.email);
      await docente.getByRole('link', { name: 'Ingresar' }).click();
      await presentar(docente, 1, participante.email);
      await contestar(docente, () => docente.clock.runFor(1000));
      await expect(docente.getByText('8 de 50 horas acreditadas')).toBeVisible();
    });

    await test.step('weeks later he prints the certificate, and anybody can check its folio', async () => {
      for (const modulo of [2, 3, 4, 5]) escuela.curso.acreditar(participante, modulo, 90);
      await docente.reload();
      await docente.getByRole('link', { name: 'Ver certificado' }).click();
      const folio = await docente.locator('#certFolio').innerText();
      const { hojas, texto } = await imprimir(docente, 'Imprimir certificado');
      expect(hojas).toBe(1);
      expect(texto).toContain(profesor.Nombre_Completo);
      const nadie = await abrirPortal('personal');
      await nadie.goto(await leerQr(docente.getByRole('img', { name: /^Código QR/ })));
      await expect(nadie.getByRole('main')).toContainText(`${profesor.Nombre_Completo} acreditó 50 horas`);
      await expect(nadie.getByRole('main')).toContainText(folio);
    });
  });
});

test.describe('The administrator', () => {
  // Two minutes after one class has ended and the next begun.
  test.use({ ahora: '2026-10-13T10:22:00' });

  const NORA = { nombre: 'Nora Ibáñez Lara', usuario: 'nora.ibanez', clave: 'Suplente1' };
  const RECADO = '¿Qué tarea quedó pendiente?';

  test('a new colleague takes over a class, is helped in her own portal, and her lost phone is told nothing', async ({
    abrirPortal,
    entrarComo,
    escuela,
  }) => {
    const { tienda, leccion } = alumnoEnClase(escuela);
    const asignacion = tienda.asignacionDe(leccion);
    const materia = tienda.materiaDe(asignacion.Id_Materia);
    const anterior = tienda.profesores.get(asignacion.Id_Profesor)?.Nombre_Completo ?? '';
    const [admin, alumno, tutor, nora] = await Promise.all([
      entrarComo('admin'),
      entrarComo('alumno', TELEFONO),
      entrarComo('tutor', TELEFONO),
      abrirPortal('profesor', TELEFONO),
    ]);
    const telefono = await ponerEnTelefono(nora);
    const clases = (page: Page) => page.locator('#clases-hoy article');
    const oido = () => escuela.bandeja.mensajes.filter(({ medio }) => medio === 'push').map(({ asunto }) => asunto);

    await test.step('the administrator opens her account and gives her the class of a colleague', async () => {
      await admin.goto('/admin/configuracion-sistema.html');
      await admin.getByRole('button', { name: 'Agregar usuario' }).click();
      const alta = dialogo(admin, 'Agregar usuario');
      await alta.getByLabel('Nombre completo').fill(NORA.nombre);
      await alta.getByLabel('Nombre de usuario').fill(NORA.usuario);
      await alta.getByLabel('Contraseña', { exact: true }).fill(NORA.clave);
      await alta.getByLabel('Rol').selectOption('Docente');
      await alta.getByRole('button', { name: 'Guardar' }).click();
      await expect(letrero(admin, 'Usuario creado correctamente')).toBeVisible();
      await admin.goto('/admin/asignaciones.html');
      await admin
        .getByRole('button', { name: `Editar: ${materia}, Tercer Semestre A Matutino, de ${anterior}` })
        .click();
      const cambios = dialogo(admin, /^Editar asignación/);
      await cambios.getByLabel('Profesor *').selectOption({ label: NORA.nombre });
      await cambios.getByRole('button', { name: 'Guardar cambios' }).click();
      await expect(letrero(admin, 'Asignación actualizada')).toBeVisible();
    });

    await test.step('she signs in on her phone and finds the class; its students call her there', async () => {
      await nora.goto('/');
      await entrar(nora, NORA.usuario, NORA.clave);
      await nora.waitForURL('**/profesor/dashboard.html');
      await expect(clases(nora)).toContainText([materia]);
      await nora.clock.runFor(3000);
      await expect.poll(() => tienda.suscripciones.has('aparato-simulado')).toBe(true);
      await alumno.goto('/alumnos/dashboard.html');
      await expect(alumno.getByRole('region', { name: 'Clase actual' })).toContainText(NORA.nombre);
      await alumno.getByRole('button', { name: 'Avisar al docente' }).click();
      await alumno.getByRole('button', { name: 'Sí, avisar ahora' }).click();
      await recibirPush(escuela, telefono, 'Alumnos esperando en el aula');
      await expect(letrero(nora, `3° A espera ${materia}`)).toBeVisible();
    });

    await test.step('the administrator sees what she sees, and opens the class for her', async () => {
      await admin.goto('/admin/configuracion-sistema.html');
      const [portal] = await Promise.all([
        admin.waitForEvent('popup'),
        admin.getByRole('button', { name: `Ir a portal de ${NORA.nombre}` }).click(),
      ]);
      await expect(portal.getByRole('complementary', { name: 'Sesión asistida' })).toContainText(NORA.nombre);
      await expect(clases(portal)).toHaveText(await clases(nora).allTextContents());
      await portal.getByRole('link', { name: 'Pasar lista' }).first().click();
      await activar(portal);
      await expect(alumno.getByRole('region', { name: 'Clase actual' })).toContainText('Nora pasando lista');
      await Promise.all([
        portal.waitForEvent('close'),
        portal.getByRole('button', { name: 'Volver a administrador general' }).click(),
      ]);
    });

    await test.step('back as themselves they block the phone that she has lost', async () => {
      await admin.goto('/admin/dispositivos.html');
      await expect(admin.getByTitle('Opciones de cuenta y sistema')).toContainText('Administrador general');
      const perdido = admin.locator('#dispositivos tr', { hasText: NORA.nombre });
      await perdido.getByRole('button', { name: 'Bloquear' }).click();
      await dialogo(admin, '¿Bloquear dispositivo?').getByRole('button', { name: 'Bloquear' }).click();
      await expect(perdido).toContainText('Bloqueado');
    });

    await test.step('a family writes to her: the phone hears nothing, her inbox has it', async () => {
      const antes = oido();
      await tutor.goto('/tutor/mensajes.html');
      await tutor.locator('#lista-hilos').getByRole('button', { name: NORA.nombre }).click();
      await caja(tutor).fill(RECADO);
      await caja(tutor).press('Enter');
      await nora.goto('/profesor/notificaciones.html');
      await expect(aviso(nora, RECADO)).toBeVisible();
      expect(oido()).toEqual(antes);
    });
  });
});
