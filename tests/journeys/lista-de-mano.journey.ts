import { abrirSinDesvio } from './comun/desvio';
import { guardadas } from './comun/pase-lista';
import { expect, test } from './journey';

test('marks wait in their class until they are saved there, also without a network', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await abrirSinDesvio(page, '/profesor/asistencia.html');
  const tarjeta = (hora: string) => page.locator('.clase-card', { hasText: hora });
  const fila = (numero: number) => page.locator('.alumno-row').nth(numero - 1);
  const guardar = page.getByRole('button', { name: 'Guardar cambios' });

  await tarjeta('10:20 - 11:10').click();
  await fila(1).getByRole('button', { name: 'Ausente', exact: true }).click();
  await fila(2).getByRole('button', { name: 'Ausente temporal' }).click();
  await expect(tarjeta('10:20 - 11:10')).toContainText('2 sin guardar');
  await tarjeta('12:00 - 12:50').click();
  await expect(page.locator('#clase-titulo')).toHaveText('Matemáticas III - 3 B');
  await expect(guardar).toBeHidden();
  await fila(1).getByRole('textbox').fill('Llegó con su mamá');
  await fila(1).getByRole('button', { name: 'Retardo' }).click();
  await comprobarAccesibilidad(page);
  await guardar.click();
  await expect(page.locator('.tesmor-toast')).toContainText('Asistencia guardada correctamente');
  await expect(guardar).toBeHidden();
  await expect(fila(1).getByRole('button', { name: 'Retardo' })).toHaveAttribute('aria-pressed', 'true');
  expect(guardadas(escuela).map(({ cuerpo }) => cuerpo)).toEqual([
    expect.objectContaining({
      asistencias: [expect.objectContaining({ estado: 'RETARDO', observaciones: 'Llegó con su mamá' })],
    }),
  ]);

  await page.keyboard.press('Escape');
  await expect(page.locator('#estado-inicial')).toBeVisible();
  await tarjeta('10:20 - 11:10').click();
  await expect(fila(1).getByRole('button', { name: 'Ausente', exact: true })).toHaveAttribute('aria-pressed', 'true');
  await page.locator('#tesmor-user-menu-btn').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await page.getByRole('button', { name: 'Quedarme' }).click();
  await page.context().setOffline(true);
  await guardar.click();
  await expect(page.locator('.tesmor-toast').last()).toContainText('Asistencia guardada en el dispositivo');
  await expect(guardar).toBeHidden();
  await page.context().setOffline(false);
  await expect.poll(() => guardadas(escuela).length).toBe(2);
  expect(guardadas(escuela)[1]?.cuerpo).toMatchObject({ asistencias: [{ estado: 'AUSENTE' }, { estado: 'TEMPORAL' }] });
});
