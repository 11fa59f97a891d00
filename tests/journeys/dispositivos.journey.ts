/*
 * Takes the device administration page through one phone's life: it is blocked, a push passes it
 * by, and the cleanup removes it. Both phones are registered straight in the store under one tutor
 * account, and the pushes are read back from the test server's message tray. The steps build on
 * each other, since the push count only makes sense once the first phone is blocked. Two planted
 * server failures check that each dialog stays open with its error and works on a second try.
 */
import { avisarTutores } from '../../local-server/tienda/avisos/avisos';
import { suscribir } from '../../local-server/tienda/avisos/dispositivos';
import { expect, test } from './journey';

test('a lost phone gets no more pushes, and a test push reaches the one that took its place', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda, cuenta } = escuela.escuelas.cuenta('tutor');
  for (const modelo of ['Nokia perdido', 'Nokia nuevo'])
    suscribir(tienda, { cuenta, direccion: modelo, plataforma: 'android', modelo, version: '2.4.1' });
  // A function, because the tray grows during the test and each check has to read it afresh. The
  // newest message comes first, as the last check shows.
  const empujados = () => escuela.bandeja.mensajes.filter(({ medio }) => medio === 'push').map(({ asunto }) => asunto);

  const page = await entrarComo('prefectura', { viewport: { width: 360, height: 740 } });
  await page.goto('/admin/dispositivos.html');
  await page.getByPlaceholder('Buscar por usuario o token...').fill('nokia');
  const perdido = page.locator('#dispositivos tr', { hasText: 'Nokia perdido' });
  const pregunta = page.getByRole('dialog', { name: '¿Bloquear dispositivo?' });
  // The failure hits only the first try: the row must still say Activo, and the second click in
  // the same dialog then succeeds.
  escuela.fallar({ metodo: 'PUT', ruta: '/api/notifications/devices/:id/bloquear', estado: 500 });
  await perdido.getByRole('button', { name: 'Bloquear' }).click();
  await pregunta.getByRole('button', { name: 'Bloquear' }).click();
  await expect(pregunta).toContainText('No se pudo bloquear el dispositivo');
  await expect(perdido).toContainText('Activo');
  await pregunta.getByRole('button', { name: 'Bloquear' }).click();
  await expect(perdido).toContainText('Bloqueado');
  await expect(pregunta).toBeHidden();
  await page.keyboard.press('Space'); // to read on: the button would unblock it
  await comprobarAccesibilidad(page);

  // The guardian's number is the account id without its prefix, so 'tutor-7' would give 7.
  const [hijo] = tienda.hijosDe(Number(cuenta.id.replace('tutor-', '')));
  avisarTutores(tienda, hijo?.Id_Alumnado ?? 0, { Tipo: 'ENTRADA', Titulo: 'Entrada', Mensaje: 'Llegó a la escuela.' });
  // One push although two phones are registered: the blocked one is skipped.
  expect(empujados()).toEqual(['Entrada']);

  await page.getByRole('button', { name: 'Enviar prueba' }).click();
  const prueba = page.getByRole('dialog', { name: 'Enviar notificación de prueba' });
  const enviar = prueba.getByRole('button', { name: 'Enviar' });
  await enviar.click();
  await expect(prueba).toContainText('Selecciona un dispositivo');
  await comprobarAccesibilidad(page);
  // Index 0 is the empty choice that was refused above, so the first real device is at 1.
  await prueba.getByLabel('Dispositivo').selectOption({ index: 1 });
  await prueba.getByLabel('Título').fill('¿Se oye?');
  escuela.fallar({ metodo: 'POST', ruta: '/api/notifications/send-test', estado: 500 });
  await enviar.click();
  await expect(prueba).toContainText('No se pudo enviar la notificación');
  await enviar.click();
  await expect(prueba).toBeHidden();
  expect(empujados()).toEqual(['¿Se oye?', 'Entrada']);

  await page.getByRole('button', { name: 'Limpiar inactivos' }).click();
  await page.getByRole('button', { name: 'Sí, limpiar' }).click();
  // The four include devices this test did not register, so the number changes if the school's
  // starting data does.
  await expect(page.getByText('4 dispositivos eliminados')).toBeVisible();
  await expect(perdido).toBeHidden();
});
