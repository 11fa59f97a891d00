import { readFile } from 'node:fs/promises';
import { registrarPago, saldos } from '../../local-server/tienda/cobranza';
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

  const cargo = saldos(tienda).find(({ pendiente }) => pendiente > 0);
  if (!cargo) throw new Error('nobody owes anything');
  registrarPago(tienda, cargo, { Monto: 123, Metodo: 'Efectivo' });
  await page.reload();
  const primero = page.locator('#tabla-transacciones-body tbody tr').first();
  await expect(primero).toContainText('$123.00');
  const bajada = page.waitForEvent('download');
  await primero.getByRole('button', { name: /Imprimir comprobante/ }).click();
  expect(await readFile(await (await bajada).path(), 'latin1')).toContain('$123.00');
  await expect(page.getByRole('dialog')).toBeHidden();

  await expect(buzon).toContainText('2');
  await buzon.click();
  const alerta = page.locator('#buzon-finanzas-feed article').first();
  await expect(alerta).toContainText(`${cargo.Concepto}: $123.00`);
  escuela.fallar({ metodo: 'PUT', ruta: '/api/caja-notificaciones/admin-marcar-leida/:id', estado: 500 });
  const leida = alerta.getByRole('button', { name: /^Leída/ });
  await leida.click();
  await expect(page.locator('.tesmor-toast')).toContainText('No se pudo marcar como leída');
  await expect(leida).toBeVisible();
  await leida.click();
  await expect(leida).toBeHidden();
  await expect(buzon).toContainText('1');

  await page.getByRole('tab', { name: 'Alumnos con rezago' }).click();
  const avisar = page.getByRole('button', { name: /^Aviso al tutor/ }).first();
  const si = page.getByRole('button', { name: 'Sí, enviar recordatorio' });
  const ruta = '/api/caja-notificaciones/despachar-alerta';
  escuela.fallar({ metodo: 'POST', ruta, estado: 503, cuerpo: { message: 'WhatsApp no responde.' } });
  await avisar.click();
  await si.click();
  await expect(page.getByRole('dialog', { name: 'Error' })).toContainText('WhatsApp no responde.');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await avisar.click();
  await si.click();
  await expect(page.getByRole('dialog', { name: 'Recordatorio enviado' })).toBeVisible();
  const enviados = escuela.bandeja.mensajes.filter(({ medio }) => medio === 'whatsapp');
  expect(enviados.map(({ texto }) => texto)).toEqual([expect.stringContaining('saldo vencido')]);
});
