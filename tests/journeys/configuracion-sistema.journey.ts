import { robotDe } from '../../local-server/tienda/asistencia/robot';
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
  await alta.getByLabel('Contraseña', { exact: true }).fill('Provisional1');
  let seFue = false;
  escuela.estorbar(({ metodo, camino }) => {
    if (camino !== '/api/config/usuarios') return undefined;
    const hayLinea = !seFue;
    seFue ||= metodo === 'POST';
    return seFue ? { perder: hayLinea ? 'respuesta' : 'peticion' } : undefined;
  });
  await alta.getByRole('button', { name: 'Guardar' }).click();
  await expect(alta).toContainText('Error al guardar usuario: No hay conexión');
  escuela.estorbar(() => undefined);
  await alta.getByLabel('Contraseña', { exact: true }).fill('Prefecta1');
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
  const loUltimoQuePide = suya.waitForResponse('**/api/chat/proactive-alerts'); // refused, it would send her away
  await entrar(suya, 'nora', 'Prefecta1');
  await suya.waitForURL(/\/admin\//);
  await loUltimoQuePide;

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
  await expect(suya.getByText('Esta cuenta está cerrada.')).toBeVisible();
});

test('a run of the robot leaves the absences in daily attendance, and a colleague decides whether it is on', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const page = await entrarComo('admin');
  escuela.fallar({ metodo: 'GET', ruta: '/api/robot-faltas/status', estado: 500 });
  await page.goto('/admin/configuracion-sistema.html');
  await page.getByRole('tab', { name: 'Robot de faltas' }).click();
  await expect(page.locator('#lectura-del-robot').getByRole('alert')).toBeVisible();
  const guardar = page.getByRole('button', { name: 'Guardar configuración' });
  await expect(guardar).toBeDisabled();
  await page.getByRole('button', { name: 'Reintentar' }).click();

  await page.getByRole('button', { name: 'Ejecutar ahora' }).click();
  const pregunta = page.getByRole('dialog', { name: /ejecutar el robot/ });
  await expect(pregunta).toContainText('al plantel y a clases. Se avisará a los tutores');
  await pregunta.getByRole('button', { name: 'Sí, ejecutar' }).click();
  await expect(page.getByText(/Robot ejecutado\. [1-9]\d* faltas procesadas/)).toBeVisible();
  await expect(page.locator('#historial-del-robot tbody tr').first()).toContainText('MANUAL');
  const faltas = robotDe(tienda).corridas[0]?.FaltasPlantel;
  expect(faltas).toBeGreaterThan(0);
  await expect(page.locator('#ultima-ejecucion')).toContainText(String(faltas));

  const estado = page.locator('#estado-robot');
  await expect(estado).toHaveText('Sin programar');
  await page.getByRole('button', { name: 'Encender' }).click();
  await guardar.click();
  await expect(estado).toHaveText('Activo');

  const { ajustes } = robotDe(tienda);
  ajustes.estadoRobot = false;
  await page.getByLabel('Intervalo (minutos)').selectOption('Cada 3 horas');
  await guardar.click();
  await expect(page.getByText('Configuración guardada correctamente')).toBeVisible();
  await expect.poll(() => ajustes).toMatchObject({ estadoRobot: false, intervaloMinutos: 180 });
  await expect(page.getByRole('switch')).not.toBeChecked();
});

test("a rulebook's sentence is found until it is deleted", async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  const pedidos: string[] = [];
  page.on('request', (pedido) => pedidos.push(new URL(pedido.url()).pathname));
  await page.goto('/admin/configuracion-sistema.html?tab=ia');
  const documentos = page.locator('#documentos');
  await expect(documentos).toContainText('Reglamento escolar');
  expect(pedidos.filter((uno) => uno.startsWith('/api/conocimiento-ia/'))).toHaveLength(1);
  await page.getByLabel('Documento *').setInputFiles({
    name: 'notas.docx',
    mimeType: 'application/octet-stream',
    buffer: Buffer.from('PK'),
  });
  await expect(page.getByLabel('Documento *')).toHaveAttribute('aria-invalid', 'true');
  await page.getByLabel('Documento *').setInputFiles({
    name: 'convivencia_y-uniforme.txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('Las agujetas del uniforme son moradas.'),
  });
  await expect(page.getByLabel('Título *')).toHaveValue('Convivencia y uniforme');
  await page.getByRole('button', { name: 'Indexar para el chat' }).click();
  await expect(page.getByText('¡Documento Indexado!')).toBeVisible();

  const fragmentos = page.locator('#fragmentos');
  const preguntar = async () => {
    await page.getByLabel('Pregunta').fill('¿De qué color son las AGUJETAS moradas?');
    await page.getByLabel('Pregunta').press('Enter');
  };
  await preguntar();
  await expect(fragmentos).toContainText('Las agujetas del uniforme son moradas.');
  await expect(fragmentos).not.toContainText('Escribe una pregunta');
  await page.getByRole('button', { name: 'Eliminar documento: Convivencia y uniforme' }).click();
  const pregunta = page.getByRole('dialog', { name: '¿Eliminar documento?' });
  await expect(pregunta).toContainText('"Convivencia y uniforme"');
  await pregunta.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(documentos).not.toContainText('Convivencia');
  await preguntar();
  await expect(fragmentos).toContainText('No se encontraron fragmentos relevantes');
});
