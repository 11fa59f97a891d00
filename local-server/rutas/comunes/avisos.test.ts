import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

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
