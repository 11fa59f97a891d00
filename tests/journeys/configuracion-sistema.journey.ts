import { expect, test } from './journey';
import { entrar } from './persona';

test('a prefect gets an account, keeps the password through a correction, and is refused once it is closed', async ({
  entrarComo,
  abrirPortal,
  escuela,
}) => {
  const page = await entrarComo('admin');
  await page.goto('/admin/configuracion-sistema.html');
  await expect(page.locator('#usuarios')).toContainText('No asignado');
  await page.keyboard.press('Control+n');
  const alta = page.getByRole('dialog', { name: 'Agregar usuario' });
  await alta.getByLabel('Nombre completo').fill('Nora Ibáñez Lara');
  await alta.getByLabel('Nombre de usuario').fill('docente');
  await alta.getByLabel('Contraseña', { exact: true }).fill('Prefecta1');
  await alta.getByLabel('Rol').selectOption('Apoyo / Prefectura');
  await alta.getByRole('button', { name: 'Guardar' }).click();
  await expect(alta).toContainText('Error al guardar usuario: docente ya pertenece a otra cuenta.');
  await alta.getByLabel('Nombre de usuario').fill('nora');
  await alta.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.getByText('Usuario creado correctamente')).toBeVisible();

  await page.getByPlaceholder('Buscar por nombre').fill('NORA');
  await expect(page.locator('#cuantos-usuarios')).toHaveText(/^1 de \d+ usuarios$/);
  await page.getByRole('button', { name: 'Editar usuario: Nora Ibáñez Lara' }).click();
  const ficha = page.getByRole('dialog', { name: 'Editar usuario' });
  await ficha.getByLabel('Nombre completo').fill('Nora Ibáñez de Lara');
  const { cuenta } = escuela.escuelas.cuenta('nora');
  Object.assign(cuenta.persona, { Id_ROL: '9', ROL: 'Servicio social' });
  await ficha.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.getByText('Usuario actualizado correctamente')).toBeVisible();
  expect(cuenta.persona).toMatchObject({ Nombre_Completo: 'Nora Ibáñez de Lara', Id_ROL: '9' });

  const suya = await abrirPortal('personal');
  await suya.goto('/index.html');
  await entrar(suya, 'nora', 'Prefecta1');
  await suya.waitForURL(/\/admin\//);

  await page.getByRole('button', { name: 'Eliminar usuario: Nora Ibáñez de Lara' }).click();
  const pregunta = page.getByRole('dialog', { name: '¿Estás seguro de que deseas desactivar este usuario?' });
  await expect(pregunta).toContainText('Nora Ibáñez de Lara (Servicio social)');
  await pregunta.getByRole('button', { name: 'Sí, desactivar' }).click();
  await expect(page.locator('#usuarios')).toContainText('No se encontraron usuarios');
  await page.getByText('Solo inactivos').click();
  await expect(page.locator('#usuarios')).toContainText('Nora Ibáñez de Lara');

  await suya.reload();
  await suya.waitForURL(/index\.html/);
  await entrar(suya, 'nora', 'Prefecta1');
  await expect(suya.getByText('Usuario o contraseña incorrectos')).toBeVisible();
});
