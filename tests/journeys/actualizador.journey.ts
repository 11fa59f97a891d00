import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';

test('an Android phone learns of a new version and installs it', async ({ entrarComo, comprobarAccesibilidad }) => {
  const page = await entrarComo('docente');
  const { llamadas } = await ponerEnTelefono(page);
  await page.goto('/profesor/dashboard.html');

  const aviso = page.getByRole('status').filter({ hasText: 'Actualización TESMOR v1.0.24' });
  await expect(aviso).toBeVisible();
  await expect(page.locator('#sidebar-update-badge')).toHaveText('v1.0.24');
  await aviso.getByRole('button', { name: 'Actualizar' }).click();

  const ventana = page.getByRole('dialog', { name: 'Actualizar app' });
  await expect(ventana).toContainText('Actualización disponible');
  await comprobarAccesibilidad(page);
  await ventana.getByRole('button', { name: 'Descargar e instalar APK (v1.0.24)' }).click();
  await expect(ventana).toContainText('Descarga iniciada');
  expect(llamadas.filter(({ operacion }) => operacion === 'ScreenSecurity.openExternalUrl')).toHaveLength(1);
  await ventana.getByRole('button', { name: 'Entendido' }).click();
  await expect(ventana).toBeHidden();

  await page.reload();
  await expect(page.locator('#sidebar-update-badge')).toHaveClass(/hidden/);
  await expect(aviso).toBeHidden();
});

test('a download that cannot start is told, and the version stays on offer', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  const { pulsarAtras } = await ponerEnTelefono(page);
  await page.route('**/api/app-version', (ruta) =>
    ruta.fulfill({
      headers: {
        'access-control-allow-origin': ruta.request().headers().origin ?? '*',
        'access-control-allow-credentials': 'true',
      },
      json: { success: true, latestVersionCode: 32, latestVersionName: 'v1.0.24', downloadUrl: 'sin-direccion' },
    }),
  );
  await page.goto('/profesor/perfil.html');
  await page.getByRole('button', { name: 'Actualizar', exact: true }).click();
  const descargar = page.getByRole('button', { name: 'Descargar e instalar APK (v1.0.24)' });
  await expect(descargar).toBeVisible();
  await pulsarAtras(); // only its own buttons close the dialog, and the page behind it stays
  await descargar.click();
  await expect(page.getByRole('alert')).toHaveText('No se pudo iniciar la descarga. Intenta nuevamente.');
  await expect(descargar).toBeEnabled();
});

test('in a browser the menu opens the dialog, which outlives a server that is away', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await page.route('**/api/app-version', (ruta) => ruta.abort());
  await page.goto('/profesor/dashboard.html');
  await page.locator('#tesmor-user-menu-btn').click();
  await page.getByRole('menuitem', { name: 'Actualizar app' }).click();
  const ventana = page.getByRole('dialog', { name: 'Actualizar app' });
  await expect(ventana).toContainText('Conexión no disponible');
  await page.unroute('**/api/app-version');
  await ventana.getByRole('button', { name: 'Reintentar' }).click();
  await expect(ventana).toContainText('TESMOR v1.0.24');
});
