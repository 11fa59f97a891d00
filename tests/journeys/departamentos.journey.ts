/*
 * Plays a working day of three offices of the school, treasury, head of teachers and social
 * service, each in its own test and with its own account. The tests act on two sides: through the
 * page as the person in that office, and directly on tienda, the data of the local server, for
 * what others do meanwhile, such as paying or calling a roll. After a direct change the page is
 * usually reloaded to show it, and where it is not, the stale page is what is being tested.
 * Requests made to fail with escuela.fallar show that an action can be repeated and that nothing
 * is reported as done too early.
 */
import { readFile } from 'node:fs/promises';
import type { Alumno } from '../../local-server/modelo/tipos';
import { activarClase } from '../../local-server/tienda/asistencia/clases';
import { archivarAviso } from '../../local-server/tienda/avisos/avisos';
import { saldos } from '../../local-server/tienda/cobranza/libro';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { serviciosDe } from '../../local-server/tienda/personas/servicio-social';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';
import { entrar } from './persona';

test('the treasury lands on its panel, follows a payment to its receipt, and reminds a guardian', async ({
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  const page = await abrirPortal('personal');
  await page.goto('/index.html');
  await entrar(page, 'finanzas', escuela.clave);
  await page.waitForURL('**/admin/finanzas.html');
  const buzon = page.getByRole('tab', { name: /Buzón de tesorería/ });
  await expect(buzon).toContainText('1');

  // Any open charge will do, so the first one is taken. Throwing when there is none explains the
  // failure better than an error further down would.
  const cargo = saldos(tienda).find(({ pendiente }) => pendiente > 0);
  if (!cargo) throw new Error('nobody owes anything');
  registrarPago(tienda, [{ cargo, Monto: 123 }], { Id_Metodo: 1 });
  await page.reload();
  const primero = page.locator('#tabla-transacciones-body tbody tr').first();
  await expect(primero).toContainText('$123.00');
  // The wait begins before the click, as a download that starts at once would otherwise be missed.
  const bajada = page.waitForEvent('download');
  await primero.getByRole('button', { name: /Imprimir comprobante/ }).click();
  // Reading as latin1 turns each byte into one character, so a binary file can be searched for the
  // amount without decoding it.
  expect(await readFile(await (await bajada).path(), 'latin1')).toContain('$123.00');
  await expect(page.getByRole('dialog')).toBeHidden();

  // The payment brought an alert of its own, so the count goes from 1 to 2.
  await expect(buzon).toContainText('2');
  await buzon.click();
  const alerta = page.locator('#buzon-finanzas-feed article').first();
  await expect(alerta).toContainText(`${cargo.Concepto}, $123.00`);
  // Only the first attempt fails. The alert must then stay unread, with its button still there,
  // and the second click takes the count from 2 back to 1.
  escuela.fallar({ metodo: 'PUT', ruta: '/api/caja-notificaciones/admin-marcar-leida/:id', estado: 500 });
  const leida = page.getByRole('button', { name: 'Leída: Pago recibido en caja' });
  await leida.click();
  await expect(page.locator('.tesmor-toast')).toContainText('No se pudo marcar como leída');
  await expect(leida).toBeVisible();
  await leida.click();
  await expect(leida).toBeHidden();
  await expect(buzon).toContainText('1');
  await alerta.getByRole('link', { name: /^Atender/ }).click();
  await page.waitForURL('**/estado-cuenta.html*');
  await page.goBack();
  // Read alerts stay in the feed: after coming back there are still three articles, while the
  // badge has gone.
  await expect(page.locator('#buzon-finanzas-feed article')).toHaveCount(3);
  await expect(page.locator('#badge-buzon-finanzas')).toBeHidden();

  await page.getByRole('tab', { name: 'Alumnos con rezago' }).click();
  const avisar = page.getByRole('button', { name: /^Aviso al tutor/ }).first();
  const si = page.getByRole('button', { name: 'Sí, enviar recordatorio' });
  const ruta = '/api/caja-notificaciones/despachar-alerta';
  escuela.fallar({ metodo: 'POST', ruta, estado: 503, cuerpo: { message: 'WhatsApp no responde.' } });
  await avisar.click();
  await si.click();
  // After a 503 nobody can tell whether the reminder went out, so the dialog says so, and sending
  // again takes a second confirmation that protects the guardian from getting it twice.
  await expect(page.getByRole('dialog', { name: 'Emitir recordatorio de pago' })).toContainText(
    'WhatsApp no responde. No se sabe si salió.',
  );
  await si.click();
  await page.getByRole('button', { name: 'Sí, enviar otra vez' }).click();
  await expect(page.getByRole('dialog', { name: 'Recordatorio enviado' })).toBeVisible();
  const enviados = escuela.bandeja.mensajes.filter(({ medio }) => medio === 'whatsapp');
  // Comparing with a list of one proves that the failed attempt and the repeated one left a single
  // WhatsApp message between them.
  expect(enviados.map(({ texto }) => texto)).toEqual([expect.stringContaining('saldo vencido')]);
  // With pasarela disabled and the tutor accounts not activated, the reminder has no way to reach
  // the guardian. The office must be told so, and not that it was sent.
  Object.assign(tienda.pasarela ?? {}, { Enabled: false });
  for (const cuenta of tienda.cuentas) if (cuenta.portal === 'tutor') cuenta.activada = false;
  await avisar.click();
  await si.click();
  const sinLeer = page.getByRole('dialog', { name: 'El tutor aún no lo sabe' });
  await expect(sinLeer).toContainText('avisa por otro medio');
  await sinLeer.getByRole('button', { name: 'Aceptar' }).click();

  // The balances are read again because cargo dates from before the payment of 123. Paying each
  // one in full leaves no debtors, but the page is not reloaded and still offers the reminder,
  // which must now be turned down.
  const debe = saldos(tienda).filter(({ pendiente }) => pendiente > 0);
  registrarPago(
    tienda,
    debe.map((uno) => ({ cargo: uno, Monto: uno.pendiente })),
    { Id_Metodo: 1 },
  );
  await avisar.click();
  await expect(page.getByRole('dialog')).toContainText('ya no está entre los alumnos con rezago');
});

test('the head of teachers has a roll called, a student looked for, and loses no alert', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  // 120 alerts push the counter past what it shows, so it reads 99+. They are filed before the
  // page opens.
  for (let lugar = 0; lugar < 120; lugar++)
    archivarAviso(
      tienda,
      { portal: 'personal', destinatario: '7' },
      { Tipo: 'DOCENTE_RETARDO', Titulo: `Retardo ${lugar}`, Mensaje: 'Activó su clase con retardo.' },
    );
  const page = await entrarComo('jefatura');
  await page.goto('/admin/jefe-docentes.html');
  const clase = page.locator('#radar-clases li').filter({ hasText: '10:20 - ' }).filter({ hasText: 'Matemáticas III' });
  await expect(clase).toContainText('Sin pase de lista');
  await clase.getByRole('button', { name: /^Notificar/ }).click();
  await page.getByRole('button', { name: 'Enviar aviso' }).click();
  await expect(page.getByRole('dialog', { name: 'Aviso enviado' })).toBeVisible();
  const { notificaciones } = await pedirComo(escuela, 'docente', '/api/profesor-alertas/inbox');
  // The empty objects match anything, but the lengths must agree, so this asks for exactly three
  // alerts with the reminder in first place.
  expect(notificaciones).toMatchObject([{ Tipo: 'DIRECTIVO_RECORDATORIO_PASE' }, {}, {}]);
  // Stands in for the teacher, who starts the class from another screen; the reload then has to
  // show the roll as called.
  activarClase(tienda, leccion);
  await page.reload();
  await expect(clase).toContainText('Pase registrado');

  // Asks the server as prefectura, whose count is compared before and after. One alert sent must
  // raise it by exactly one.
  const campana = () => pedirComo(escuela, 'prefectura', '/api/caja-notificaciones/admin-unread-count');
  const { count: antes } = await campana();
  await page
    .getByRole('button', { name: /^Localizar a/ })
    .first()
    .click();
  await page.getByRole('button', { name: 'Emitir alerta a prefectura' }).click();
  await expect(page.getByRole('dialog', { name: 'Prefectura notificada' })).toBeVisible();
  expect(await campana()).toMatchObject({ count: Number(antes) + 1 });
  await expect(page.getByRole('dialog')).toBeHidden();

  const buzon = page.getByRole('button', { name: /^Buzón de alertas/ });
  await expect(buzon).toContainText('99+');
  // The feed fails once and has to say so. Nothing below reloads the page, so the click on the
  // first alert waits until the feed has filled.
  escuela.fallar({ metodo: 'GET', ruta: '/api/caja-notificaciones/admin-inbox', estado: 500 });
  await buzon.click();
  const lista = page.locator('#buzon-alertas-feed');
  await expect(lista).toContainText('Error al conectar con el servidor de alertas.');
  const buscar = { key: 'f', ctrlKey: true, bubbles: true, cancelable: true };
  // Runs inside the page, which is why the key is handed in as an argument. dispatchEvent returns
  // false if a listener cancels the event, so true means that the page leaves Ctrl+F to the
  // browser. That can be seen only because the event bubbles up to listeners on the document and
  // is cancelable.
  const esDelNavegador = (tecla: KeyboardEventInit) => document.body.dispatchEvent(new KeyboardEvent('keydown', tecla));
  expect(await page.evaluate(esDelNavegador, buscar)).toBe(true);
  const primera = lista.getByRole('article').first();
  const leida = primera.getByRole('button', { name: /^Leída/ });
  await leida.click();
  // The locator is looked up again here. If the read alert had left the list, the next one would
  // be first and its button visible, so this also proves that the alert stays in its place.
  await expect(leida).toBeHidden();
  // One alert read of at least 120 leaves 119 or more, still over the limit of the counter.
  await expect(buzon).toContainText('99+');
  await page.getByRole('button', { name: 'Marcar todas como leídas' }).click();
  await expect(buzon).not.toContainText('99+');
  // Marking all as read must empty only the box of the person signed in, so the count of
  // prefectura stays as it was.
  expect(await campana()).toMatchObject({ count: Number(antes) + 1 });
  await page.reload();
  await page.getByRole('link', { name: 'Ver horario de Daniel Martínez Morales' }).click();
  const suyas = page.locator('#horarios tbody tr');
  // Waiting for a row first matters: an empty table would also have no rows of other teachers and
  // would pass the next check.
  await expect(suyas.first()).toContainText('Daniel Martínez Morales');
  await expect(suyas.filter({ hasNotText: 'Daniel Martínez Morales' })).toHaveCount(0);
});

test('social service credits hours, releases the right one of two namesakes, and remembers it', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('servicio');
  // The gap skips the third service; the names stand for the first, second and fourth.
  const [casi, listo, , otro] = serviciosDe(tienda);
  const alumnoDe = (servicio = casi) => {
    const alumno = tienda.alumnos.get(servicio?.Id_Alumnado ?? 0);
    if (!alumno) throw new Error('nobody serves');
    return alumno;
  };
  // Two students now share a name, so choosing by name could release the wrong one. The rows are
  // therefore found by Nro_de_Control, in filaDe.
  alumnoDe(otro).Nombre_Completo = alumnoDe(casi).Nombre_Completo;
  // 470 hours leave this service short of release, and the 20 credited below bring it to 490,
  // which is enough.
  if (otro) otro.Horas = 470;
  const page = await entrarComo('servicio');
  await page.goto('/admin/servicio-social.html');
  const filaDe = (servicio = casi) =>
    page.locator('#padron-ss tbody tr').filter({ hasText: alumnoDe(servicio).Nro_de_Control });

  await filaDe(otro)
    .getByRole('button', { name: /^Acreditar horas/ })
    .click();
  const panel = page.getByRole('dialog', { name: 'Acreditar horas de servicio social' });
  // Hours are whole numbers, so "10,5" is refused with the dialog left open. The message that
  // follows confirms 20 hours, with nothing of the refused entry in them.
  await panel.getByLabel('Horas a sumar').pressSequentially('10,5');
  await page.keyboard.press('Enter');
  await expect(panel).toContainText('Escribe un número entero.');
  await teclear(panel.getByLabel('Horas a sumar'), '20');
  await panel.getByRole('button', { name: 'Validar horas' }).click();
  await expect(page.getByRole('dialog', { name: 'Horas acreditadas exitosamente' })).toContainText('20 horas');
  await expect(filaDe(otro)).toContainText('Listo para liberar');
  await expect(page.getByRole('dialog')).toBeHidden();

  await page.getByRole('tab', { name: /^Buzón de avisos/ }).click();
  await page.getByRole('button', { name: /^Constancia de/ }).click();
  await page.getByRole('button', { name: 'Expedir y sellar constancia' }).click();
  await expect(page.getByRole('dialog', { name: 'Constancia oficial expedida' })).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.getByRole('tab', { name: 'Padrón de prestadores' }).click();
  // The heart of the namesake check: the one with the hours is released, and the other, of the
  // same name, is still in progress.
  await expect(filaDe(otro)).toContainText('Liberado');
  await expect(filaDe(casi)).toContainText('En proceso');

  // Reads the services anew at each call, so it also finds the one the page is about to register.
  const servicioDe = ({ Id_Alumnado }: Alumno) => serviciosDe(tienda).find((uno) => uno.Id_Alumnado === Id_Alumnado);
  const nuevo = [...tienda.alumnos.values()].find((uno) => uno.Estado_Alu === 'Activo' && !servicioDe(uno));
  if (!nuevo) throw new Error('everybody serves');
  await page.getByRole('button', { name: 'Inscribir en servicio' }).click();
  const inscripcion = page.getByRole('dialog', { name: 'Inscripción a servicio social' });
  const buscado = inscripcion.getByLabel('Nombre o matrícula');
  // A number with its last digit missing is typed and nobody is picked from the list. Text alone
  // must not enrol anyone, even when it comes close to one student.
  await buscado.fill(nuevo.Nro_de_Control.slice(0, -1));
  await inscripcion.getByLabel('Dependencia receptora').fill('Cruz Roja');
  await inscripcion.getByRole('button', { name: 'Registrar alumno' }).click();
  await expect(inscripcion).toContainText('Elige al alumno en la lista');
  await buscado.fill(nuevo.Nro_de_Control);
  await inscripcion.getByRole('button', { name: nuevo.Nombre_Completo }).click();
  await inscripcion.getByRole('button', { name: 'Registrar alumno' }).click();
  await expect(page.getByRole('dialog', { name: 'Alumno inscrito' })).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(filaDe(servicioDe(nuevo))).toContainText('Cruz Roja');

  // The same search now gives somebody else, because the student enrolled above has a service by
  // this time.
  const sinNumero = [...tienda.alumnos.values()].find((uno) => uno.Estado_Alu === 'Activo' && !servicioDe(uno));
  if (!sinNumero) throw new Error('everybody serves');
  sinNumero.Nro_de_Control = '';
  await page.getByRole('button', { name: 'Inscribir en servicio' }).click();
  await buscado.fill(sinNumero.Nombre_Completo);
  await inscripcion.getByRole('button', { name: `${sinNumero.Nombre_Completo} Sin número de control` }).click();
  await inscripcion.getByLabel('Dependencia receptora').fill('Museo');
  await inscripcion.getByRole('button', { name: 'Registrar alumno' }).click();
  await expect(page.getByRole('dialog', { name: 'Alumno inscrito' })).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  // filaDe goes by control number, so this row is found by its institution instead.
  await expect(page.locator('#padron-ss tbody tr', { hasText: 'Museo' })).toContainText(sinNumero.Nombre_Completo);

  const ruta = '/api/servicio-social/liberaciones';
  // The server's own reason must appear in the dialog, and the row must not change before the
  // release has gone through. The same button then works a second time without the failure.
  escuela.fallar({ metodo: 'POST', ruta, estado: 409, cuerpo: { message: 'Falta el reporte final.' } });
  await filaDe(listo)
    .getByRole('button', { name: /^Liberar/ })
    .click();
  const pregunta = page.getByRole('dialog', { name: 'Liberación de servicio social' });
  const si = pregunta.getByRole('button', { name: 'Sí, liberar servicio social' });
  await si.click();
  await expect(pregunta).toContainText('Falta el reporte final.');
  await expect(filaDe(listo)).toContainText('Listo para liberar');
  await si.click();
  await expect(page.getByRole('dialog', { name: '¡Servicio social liberado!' })).toBeVisible();
  // The reload shows that the release was stored on the server and not just drawn on the page.
  await page.reload();
  await expect(filaDe(listo)).toContainText('Liberado');
});
