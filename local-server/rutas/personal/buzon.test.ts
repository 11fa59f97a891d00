import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { saldos } from '../../tienda/cobranza/libro';
import { registrarPago } from '../../tienda/cobranza/pagos';

const INBOX = '/api/caja-notificaciones/admin-inbox';

test('a department reads what is for it, and takes nothing from others', async () => {
  const servidor = await abrirPrueba();
  const finanzas = servidor.como('finanzas', 'personal');
  const direccion = servidor.como('direccion', 'personal');
  const leer = (quien: typeof finanzas, rol = 8) => quien.pedir('GET', `${INBOX}?rolDestino=${rol}&limite=50`);
  const [cargo] = saldos(finanzas.tienda);
  if (!cargo) throw new Error('nobody was charged');
  const { unreadCount: antes } = await leer(finanzas);
  registrarPago(finanzas.tienda, [{ cargo, Monto: 50 }], { Id_Metodo: 1 });
  const { alertas, unreadCount } = await leer(finanzas);
  expect(unreadCount).toBe(antes + 1);
  expect(alertas[0]).toMatchObject({ Tipo: 'COBRANZA_PAGO_RECIBIDO', Leida: false, Id_Alumnado: cargo.Id_Alumnado });
  expect((await leer(finanzas, 9)).alertas).toEqual([]);

  await finanzas.pedir('PUT', `/api/caja-notificaciones/admin-marcar-leida/${alertas[0].Id}`);
  expect(await leer(finanzas)).toMatchObject({ unreadCount: antes });
  await finanzas.pedir('PUT', '/api/caja-notificaciones/admin-marcar-todas-leidas');
  expect(await leer(finanzas)).toMatchObject({ unreadCount: 0 });
  expect(await leer(direccion)).toMatchObject({ unreadCount: antes + 1 });
});

test('the treasury issues receipts of payments that there are, and no other papers', async () => {
  const finanzas = (await abrirPrueba()).como('finanzas', 'personal');
  const generar = (tipo: string, params: object) => finanzas.pedir('POST', '/api/documentos/generar', { tipo, params });
  expect(await generar('recibo_pago', { folio: 'REC-0' })).toMatchObject({ estado: 400 });
  expect(await generar('boleta', { idAlumnado: '1068' })).toMatchObject({ estado: 404 });
});
