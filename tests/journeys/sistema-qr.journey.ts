import { readFile } from 'node:fs/promises';
import { activarClase } from '../../local-server/tienda/asistencia/clases';
import { alumnoEnClase, proyectarPuerta } from './comun/aula';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

const PANTALLA = '/admin/sistema-qr.html';

test('the administrator limits a prefect to the gates', async ({ entrarComo, escuela, comprobarAccesibilidad }) => {
  const { persona } = escuela.escuelas.cuenta('prefectura').cuenta;
  const prefecto = (persona as { Nombre_Completo: string }).Nombre_Completo;
  const page = await entrarComo('admin', { viewport: { width: 1366, height: 768 } });
  await page.goto('/admin/dashboard.html');
  await page.getByRole('button', { name: 'Acceso y QR' }).click();
  await page.getByRole('link', { name: 'Sistema QR' }).click();
  const suya = page.locator('#lista-generadores').getByRole('row', { name: prefecto });
  await suya.getByRole('button', { name: 'Eliminar' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Eliminar' }).click();
  await expect(suya).toBeHidden();
  await comprobarAccesibilidad(page);

  await page.keyboard.press('Control+n');
  const panel = page.getByRole('dialog', { name: 'Agregar generador autorizado' });
  const buscar = panel.getByLabel('Buscar usuario');
  const elegir = async () => {
    await buscar.fill(prefecto);
    await page.clock.runFor(300);
    await panel.getByRole('button', { name: prefecto }).click();
  };
  await elegir();
  await expect(panel.getByLabel('Tipo de usuario')).toHaveValue('PREFECTO');
  await buscar.pressSequentially(' y otra persona');
  await panel.getByRole('button', { name: 'Agregar' }).click();
  await expect(panel).toContainText('Debe seleccionar un usuario');
  await comprobarAccesibilidad(page);
  await buscar.fill(prefecto.slice(0, 6));
  await panel.getByRole('button', { name: 'Agregar' }).click();
  await expect(panel.getByRole('button', { name: prefecto })).toBeVisible();
  await elegir();
  await panel.getByRole('button', { name: 'Agregar' }).click();
  await expect(page.getByText('Generador agregado correctamente')).toBeVisible();
  await expect(suya).toContainText(/✓ Plantel\s*✗ Clases/);

  const { tienda, leccion } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  const proyector = await entrarComo('prefectura');
  await proyector.goto('/admin/pantalla-qr.html');
  const iniciar = proyector.getByRole('button', { name: 'Iniciar proyección' });
  const codigo = proyector.locator('#codigo canvas');
  await iniciar.click();
  await expect(codigo).toBeVisible();
  await proyector.getByRole('button', { name: 'Detener proyección' }).click();
  await proyector.getByLabel('Punto de acceso').selectOption('Entrada a clase');
  await expect(proyector.getByLabel('Clase activa')).toContainText('Matemáticas III');
  await iniciar.click();
  await expect(proyector.getByRole('alert')).toContainText('No tienes autorización para generar códigos de clases.');

  await suya.getByRole('button', { name: 'Desactivar' }).click();
  await expect(suya).toContainText('Inactivo');
  await page.keyboard.press('Space'); // to read on: the button would let him again
  await proyector.getByLabel('Punto de acceso').selectOption('Entrada al plantel');
  await iniciar.click();
  await expect(proyector.getByRole('alert')).toContainText('No tienes autorización para generar códigos QR.');
});

test('a student with a new phone is let in again, and his scan is in the history', async ({
  entrarComo,
  escuela,
  mostrarALaCamara,
  comprobarAccesibilidad,
}) => {
  const { persona } = escuela.escuelas.cuenta('alumno.telefono').cuenta;
  const alumno = (persona as { Nombre_Completo: string }).Nombre_Completo;
  const page = await entrarComo('admin', { viewport: { width: 360, height: 740 } });
  await page.goto(PANTALLA);
  await page.getByRole('tab', { name: 'Dispositivos móviles' }).click();
  const telefono = page.locator('#lista-dispositivos').getByRole('row', { name: alumno });
  await page.getByPlaceholder('Buscar por alumno o dispositivo...').fill('galaxy a54');
  await expect(page.locator('#lista-dispositivos tbody tr')).toHaveCount(1);
  await telefono.getByRole('button', { name: 'Desvincular' }).dblclick();
  await expect(page.getByRole('dialog')).toContainText(`de ${alumno}.`);
  await page.getByRole('dialog').getByRole('button', { name: 'Desvincular' }).click();
  await expect(telefono).toBeHidden();
  await comprobarAccesibilidad(page);

  const suTelefono = await entrarComo('alumno.telefono', { viewport: { width: 360, height: 740 } });
  mostrarALaCamara(proyectarPuerta(escuela));
  await suTelefono.goto('/alumnos/escaner.html');
  await suTelefono.getByRole('button', { name: 'Registrar entrada' }).click();
  await expect(suTelefono.locator('#result-screen')).toContainText('Entrada registrada');

  await page.getByRole('tab', { name: 'Historial de check-ins' }).click();
  await expect(page.locator('#lista-historial tbody tr').first()).toContainText(alumno);
  await comprobarAccesibilidad(page);
  const descarga = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Exportar' }).click();
  const archivo = await descarga;
  expect(archivo.suggestedFilename()).toBe('historial_qr_2026-10-13.csv');
  expect((await readFile(await archivo.path(), 'utf8')).split('\n')[1]).toContain(`"${alumno}","ENTRADA","PLANTEL"`);

  await page.getByRole('tab', { name: 'Configuración' }).click();
  const expiracion = page.getByLabel('Tiempo de expiración de token');
  await expect(expiracion).toHaveValue('30');
  await comprobarAccesibilidad(page);
  await teclear(expiracion, '500');
  await page.getByRole('button', { name: 'Guardar configuración' }).click();
  await expect(page.getByText('El valor más alto es 120.')).toBeVisible();
  await teclear(expiracion, '60');
  await page.getByRole('button', { name: 'Guardar configuración' }).click();
  await expect(page.getByText('Configuración guardada correctamente')).toBeVisible();
  expect(escuela.escuelas.cuenta('admin').tienda.configuracionQr.TOKEN_EXPIRACION_SEGUNDOS).toBe('60');
});
