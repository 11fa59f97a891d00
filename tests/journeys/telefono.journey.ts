import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';

test("a teacher's phone reads the card that a student's phone shows", async ({ entrarComo }) => {
  const [student, teacher] = await Promise.all([entrarComo('alumno'), entrarComo('docente')]);
  const [telefonoDelAlumno, telefonoDelDocente] = await Promise.all([
    ponerEnTelefono(student),
    ponerEnTelefono(teacher),
  ]);
  await Promise.all([student.goto('/alumnos/dashboard.html'), teacher.goto('/profesor/dashboard.html')]);

  await student.evaluate(() =>
    window.TesmorBridge?.setStudentNfcEmulation({ id: 7, matricula: '23314', nombre: 'Ana Ruiz', bio: true }),
  );
  const card = { alumnoId: '7', matricula: '23314', nombre: 'Ana Ruiz', tenantId: 'orvic318', biometricVerified: true };
  expect(telefonoDelAlumno.credencial()).toEqual(card);

  const read: unknown[] = [];
  await teacher.exposeFunction('leida', (tag: unknown) => read.push(tag));
  await teacher.evaluate(() => window.TesmorBridge?.startNfcReader((tag) => Reflect.get(window, 'leida')(tag)));
  await telefonoDelDocente.acercarTarjeta(card);
  await expect.poll(() => read).toEqual([card]);

  await teacher.addScriptTag({ url: '/js/lib/tesmor-bridge.js' });
  await teacher.evaluate(() => window.TesmorBridge?.stopNfcReader());
  await telefonoDelDocente.ocurre('TesmorNfc.onNfcTagDetected', card);
  expect(read).toHaveLength(1);
});

test("the app's splash screen leaves and its status bar stands above the page", async ({ entrarComo }) => {
  const page = await entrarComo('alumno');
  const { llamadas } = await ponerEnTelefono(page);
  await page.goto('/alumnos/dashboard.html');
  await expect
    .poll(() => llamadas)
    .toEqual(
      expect.arrayContaining([
        { operacion: 'SplashScreen.hide' },
        { operacion: 'StatusBar.setOverlaysWebView', datos: { overlay: false } },
      ]),
    );
});

test('the back button closes what is open in Velmar, and leads back to the portal', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  const { pulsarAtras } = await ponerEnTelefono(page);
  await page.goto('/alumnos/login.html');
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await pulsarAtras();
  await expect(page.getByRole('dialog')).toBeHidden();
  await pulsarAtras();
  await page.waitForURL('**/alumnos/login.html');
});

test("a developer's browser plays the phone app, and itself again", async ({ page }) => {
  const esTelefono = () => page.evaluate(() => window.TesmorBridge?.isNative());
  await page.goto('/__local/simular/telefono');
  expect(await esTelefono()).toBe(true);
  await page.goto('/__local/simular/navegador');
  expect(await esTelefono()).toBe(false);
});
