import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { avisoSinEntrada } from '../../tienda/asistencia/corte-tolerancia';
import { archivarAviso, avisarTutores, idPersona } from '../../tienda/avisos/avisos';
import { comunicarATutores } from '../../tienda/avisos/comunicados';
import { claveCalificacion, publicarNotas } from '../../tienda/calificaciones';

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

/** The demo guardian with two children, and what stands in the inbox of each. */
async function abrirFamilia() {
  const { tienda, cuenta, pedir } = (await abrirPrueba()).como('tutor', 'tutor');
  const [hijo, otro] = tienda.hijosDe(Number(idPersona(cuenta)));
  if (!hijo || !otro) throw new Error('tutor has no two children');
  const ultimo = async ({ Id_Alumnado }: typeof hijo) =>
    (await pedir('GET', `/api/notifications?limit=1&idAlumnado=${Id_Alumnado}`)).notifications[0];
  return { tienda, hijo, otro, ultimo };
}

test('a guardian whose child did not come reads who can excuse that, and is led to where letters are written', async () => {
  const { tienda, hijo, ultimo } = await abrirFamilia();
  avisarTutores(tienda, hijo.Id_Alumnado, avisoSinEntrada(hijo));
  expect(await ultimo(hijo)).toMatchObject({
    Mensaje: expect.stringMatching(/desde su cuenta de alumno.*escribir a su docente/),
    Url: `/tutor/mensajes.html?idAlumnado=${hijo.Id_Alumnado}`,
  });
});

test.each(['JUSTIFICACION_RECHAZADA', 'CALIFICACION', 'ENTRADA'])(
  'a push message of %s names the child whose inbox it opens',
  async (Tipo) => {
    const servidor = await abrirPrueba();
    const { tienda, cuenta, pedir } = servidor.como('tutor', 'tutor');
    await pedir('POST', '/api/notifications/subscribe', { subscription: { endpoint: 'https://push.test/1' } });
    for (const { Id_Alumnado } of tienda.hijosDe(Number(idPersona(cuenta)))) {
      avisarTutores(tienda, Id_Alumnado, { Tipo, Titulo: 'Uno', Mensaje: '' });
      expect(servidor.bandeja.mensajes[0]?.url).toMatch(new RegExp(`^/tutor/.*idAlumnado=${Id_Alumnado}$`));
    }
  },
);

test('a guardian reads the grade itself, and is led to no page without grades', async () => {
  const { tienda, hijo, ultimo } = await abrirFamilia();
  const [materia] = tienda.materias.values();
  const periodo = tienda.periodoActivo();
  if (!materia || !periodo) throw new Error('nothing to grade');
  const nota = {
    ...{ Id_Alumnado: hijo.Id_Alumnado, Id_Materia: materia.Id_Materia, Id_Periodo: periodo.Id_Periodo },
    ...{ Calificacion_Final: 8.5, Observaciones: '', consolidada: false, criterios: {} },
  };
  tienda.calificaciones.set(claveCalificacion(nota), nota);
  publicarNotas(tienda, [hijo], nota.Id_Materia, nota.Id_Periodo);
  const Mensaje = `${hijo.Nombre_Completo} tiene 8.5 en ${materia.Nombre_Materia}, ${periodo.Nombre}.`;
  expect(await ultimo(hijo)).toMatchObject({ Mensaje, Url: null });
});

test('a circular is about every child whom it concerns, not about the last one', async () => {
  const { tienda, hijo, otro, ultimo } = await abrirFamilia();
  const circular = {
    Tipo: 'DIRECTIVO_CIRCULAR',
    Titulo: 'Junta',
    Mensaje: 'El viernes.',
    Prioridad: 'normal',
  } as const;
  comunicarATutores(tienda, [hijo, otro], circular);
  for (const uno of [hijo, otro]) expect(await ultimo(uno)).toMatchObject({ Titulo: 'Junta', Id_Alumnado: null });
  comunicarATutores(tienda, [otro], { ...circular, Titulo: 'Grupo de uno' });
  expect(await ultimo(hijo)).toMatchObject({ Titulo: 'Junta' });
  expect(await ultimo(otro)).toMatchObject({ Id_Alumnado: otro.Id_Alumnado });
});
