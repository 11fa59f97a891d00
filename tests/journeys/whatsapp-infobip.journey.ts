import { comunicarATutores } from '../../local-server/tienda/avisos/comunicados';
import { expect, test } from './journey';

test('the administrator changes the WhatsApp key without ever seeing one, and pauses sending', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const avisar = (Titulo: string) =>
    comunicarATutores(tienda, [...tienda.alumnos.values()].slice(0, 1), {
      Tipo: 'DIRECTIVO_CIRCULAR',
      Titulo,
      Mensaje: 'Mañana no hay clases.',
      Prioridad: 'normal',
      porWhatsApp: true,
    });
  const page = await entrarComo('admin', { viewport: { width: 360, height: 740 } });
  await page.goto('/admin/dashboard.html');
  await page.getByRole('button', { name: 'Opciones de cuenta y sistema' }).click();
  await page.getByRole('menuitem', { name: 'WhatsApp Infobip' }).click();
  const clave = page.getByLabel('API Key');
  const listo = async () => {
    await expect(page.getByRole('dialog', { name: '¡Guardado!' })).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
  };
  await clave.fill('clave-nueva');
  await page.getByRole('button', { name: 'Guardar configuración' }).click();
  await listo();
  await page.reload();
  await expect(clave).toHaveAttribute('placeholder', /Clave guardada/);
  await expect(clave).toHaveValue('');
  await comprobarAccesibilidad(page);

  await page.getByLabel('Nombre de plantilla').fill('avisos_2026');
  await page.keyboard.press('Control+s');
  await listo();
  expect(tienda.pasarela).toMatchObject({ ApiKey: 'clave-nueva', TemplateName: 'avisos_2026', Enabled: true });
  avisar('Primer aviso');

  await page.getByLabel('Habilitar envíos').uncheck();
  await page.getByRole('button', { name: 'Guardar configuración' }).click();
  await listo();
  await expect(page.getByText('Pasarela en pausa')).toBeVisible();
  avisar('Segundo aviso');
  const enviados = escuela.bandeja.mensajes.filter(({ medio }) => medio === 'whatsapp');
  expect(enviados.map(({ asunto }) => asunto)).toEqual(['Primer aviso']);

  escuela.fallar({ metodo: 'GET', ruta: '/api/whatsapp/logs', estado: 403 });
  await page.getByRole('tab', { name: 'Historial de mensajes' }).click();
  await expect(page.locator('#envios')).toContainText('Error al cargar la bitácora');
  await page.getByRole('button', { name: 'Actualizar' }).click();
  await expect(page.locator('#envios tbody tr').first()).toContainText(enviados[0]?.para ?? 'none');
  await expect(page.locator('#envios')).toContainText('Destinatario institucional');
  await comprobarAccesibilidad(page);
});
