import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { archivarAviso, idPersona } from '../../tienda/avisos/avisos';

test('a teacher is told once who keeps missing class, reads it, and nobody else gets it', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const otro = servidor.como('docente.nuevo', 'profesor');
  const contar = async () => (await docente.pedir('GET', '/api/profesor-alertas/unread-count')).count;
  const antes = await contar();
  const delOtro = await otro.pedir('GET', '/api/profesor-alertas/unread-count');

  await docente.pedir('POST', '/api/profesor-alertas/evaluar-inasistencias');
  const despues = await contar();
  expect(despues).toBeGreaterThan(antes);
  await docente.pedir('POST', '/api/profesor-alertas/evaluar-inasistencias');
  expect(await contar()).toBe(despues);
  expect(await otro.pedir('GET', '/api/profesor-alertas/unread-count')).toEqual(delOtro);

  const { notificaciones } = await docente.pedir('GET', '/api/profesor-alertas/inbox?limit=10');
  expect(notificaciones[0]).toMatchObject({ Titulo: 'Inasistencias consecutivas', Leida: false });
  await docente.pedir('PUT', '/api/profesor-alertas/leida');
  expect(await contar()).toBe(0);
});

test('a notice is pushed to the devices of the person it is for', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const registrar = { subscription: { endpoint: 'https://push.test/1' } };
  expect(await docente.pedir('POST', '/api/profesor-alertas/subscribe-push', registrar)).toMatchObject({ estado: 200 });
  expect(await docente.pedir('POST', '/api/profesor-alertas/subscribe-push', {})).toMatchObject({ estado: 400 });
  await docente.pedir('POST', '/api/profesor-alertas/evaluar-inasistencias');
  expect(servidor.bandeja.mensajes[0]).toMatchObject({ medio: 'push', asunto: 'Inasistencias consecutivas' });
});

test.each([
  ['an entry', 'ENTRADA', {}, true],
  ['an absence from class, which nobody asked for', 'CLASE_FALTA', {}, false],
  ['an entry that is not wanted', 'ENTRADA', { notifEntrada: false }, false],
  ['an absence from school that is not wanted', 'AVISO_NO_ENTRADA_PLANTEL', { notifFalta: false }, false],
  ['a payment, whatever else is off', 'PAGO_REGISTRADO', { notifEntrada: false }, true],
  ['anything while all are off', 'PAGO_REGISTRADO', { webPushActivo: false }, false],
  [
    'anything in a night that ends at noon',
    'ENTRADA',
    { horaSilencioInicio: '22:00', horaSilencioFin: '12:00' },
    false,
  ],
  ['anything after the night', 'ENTRADA', { horaSilencioInicio: '22:00', horaSilencioFin: '07:00' }, true],
])('a guardian is told of %s as they chose', async (_, Tipo, cambios, llega) => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta, pedir } = servidor.como('tutor', 'tutor');
  await pedir('POST', '/api/notifications/subscribe', { subscription: { endpoint: 'https://push.test/1' } });
  const { preferences } = await pedir('GET', '/api/notifications/preferences');
  await pedir('PUT', '/api/notifications/preferences', { ...preferences, ...cambios });
  archivarAviso(tienda, { portal: 'tutor', destinatario: idPersona(cuenta) }, { Tipo, Titulo: 'Uno', Mensaje: '' });
  expect(servidor.bandeja.mensajes.some(({ medio, asunto }) => medio === 'push' && asunto === 'Uno')).toBe(llega);
  expect((await pedir('GET', '/api/notifications?limit=1')).notifications[0].Titulo).toBe('Uno');
});
