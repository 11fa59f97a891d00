/*
 * Takes one teacher's device through registration, a test push, a block and the clearing of idle
 * devices. The administrator manages it while the teacher registers it and sets off alerts, so
 * both sides of the block are seen. The message tray is shared by all steps, and its count shows
 * whether a push went out.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const RAIZ = '/api/notifications/devices';

test('a device is blocked, cleared out with the idle ones, and nobody gets its pushes meanwhile', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const docente = servidor.como('docente', 'profesor');
  const registrar = () => docente.pedir('POST', '/api/profesor-alertas/subscribe-push', { deviceToken: 'suyo' });
  const listar = async (): Promise<Record<string, unknown>[]> => (await admin.pedir('GET', RAIZ)).data;
  const probar = (device_id: unknown) =>
    admin.pedir('POST', '/api/notifications/send-test', { device_id: String(device_id), title: 'Prueba', body: '' });

  await registrar();
  const [suyo] = await listar();
  expect(suyo).toMatchObject({ Push_Token: 'suyo', TipoUsuario: 'profesor', Estado: 'activo' });
  expect(await probar(suyo?.Id)).toMatchObject({ success: true });
  expect(servidor.bandeja.mensajes).toMatchObject([{ medio: 'push', para: docente.cuenta.id, asunto: 'Prueba' }]);

  await admin.pedir('PUT', `${RAIZ}/${suyo?.Id}/bloquear`);
  // Registering the same token again must neither lift the block nor create a second device: the
  // Id stays the same.
  await registrar();
  expect((await listar())[0]).toMatchObject({ Id: suyo?.Id, Estado: 'bloqueado' });
  expect(await probar(suyo?.Id)).toMatchObject({ success: false, estado: 409 });
  await docente.pedir('POST', '/api/profesor-alertas/evaluar-inasistencias');
  // The one message is still the test push from before the block, so the alert reached nobody.
  expect(servidor.bandeja.mensajes).toHaveLength(1);

  const antes = await listar();
  await admin.pedir('DELETE', `${RAIZ}/limpiar-inactivos`, { dias: 30 });
  const quedan = await listar();
  // Makes sure that all three states are there beforehand. Without an idle and a blocked device,
  // the clearing would have nothing to prove.
  expect(new Set(antes.map(({ Estado }) => Estado))).toEqual(new Set(['activo', 'inactivo', 'bloqueado']));
  expect(quedan).toEqual(antes.filter(({ Estado }) => Estado === 'activo'));
});
