import { expect, test } from 'vitest';
import type { Pasarela } from '../../modelo/pasarela';
import type { Alumno, Clase, Cuenta, Tutor } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { registrarAcceso } from '../../tienda/asistencia/accesos';
import { accesoDe } from '../../tienda/asistencia/asistencia';
import { avisarDeQueFalta } from '../../tienda/asistencia/avisos-del-dia';
import { borrarAcceso, corregirAcceso } from '../../tienda/asistencia/correcciones';
import { cortarTolerancia } from '../../tienda/asistencia/corte-tolerancia';
import { ejecutarRobot } from '../../tienda/asistencia/robot';
import { archivarAviso, avisarTutores, idPersona } from '../../tienda/avisos/avisos';
import { comunicarATutores } from '../../tienda/avisos/comunicados';
import { suscribir } from '../../tienda/avisos/dispositivos';
import { claveCalificacion, publicarNotas } from '../../tienda/calificaciones';
import { pedirApoyo } from '../../tienda/riesgo/intervenciones';
import { avisarSinEntrada } from '../../tienda/riesgo/seguimiento';
import type { Tienda } from '../../tienda/tienda';

const HOY = '2026-10-13';
const ENTRADA = { movimiento: 'ENTRADA', metodo: 'QR' } as const;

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

test('whose account is closed gets neither push messages nor WhatsApp', async () => {
  const { bandeja, ...servidor } = await abrirPrueba();
  const { tienda, cuenta, pedir } = servidor.como('tutor', 'tutor');
  await pedir('POST', '/api/notifications/subscribe', { subscription: { endpoint: 'https://push.test/1' } });
  tienda.pasarela = { ...tienda.pasarela, Enabled: true, ApiKey: 'una' } as Pasarela;
  const { Id, Telefono } = cuenta.persona as Tutor;
  const circular = {
    Tipo: 'DIRECTIVO_CIRCULAR',
    Titulo: 'Junta',
    Mensaje: 'El viernes.',
    Prioridad: 'normal',
  } as const;
  const recibe = () => {
    bandeja.vaciar();
    avisarTutores(tienda, tienda.hijosDe(Id)[0]?.Id_Alumnado ?? 0, { ...circular, Titulo: 'Pide ayuda' });
    comunicarATutores(tienda, tienda.hijosDe(Id), { ...circular, porWhatsApp: true });
    return bandeja.mensajes.filter(({ para }) => [cuenta.id, Telefono].includes(para)).map(({ medio }) => medio);
  };
  expect(recibe()).toEqual(['whatsapp', 'push', 'push']);
  Object.assign(cuenta.persona, { Activo: false });
  expect(recibe()).toEqual([]);
});

test('of two phones one gives a new password: the other is told so in place of the next notice, and then nothing more', async () => {
  const servidor = await abrirPrueba();
  const [suyo, perdido] = [servidor.como('alumno', 'alumno'), servidor.como('alumno', 'alumno')];
  const { tienda, cuenta } = suyo;
  tienda.suscripciones.clear();
  for (const [deviceToken, { pedir }] of Object.entries({ suyo, perdido }))
    await pedir('POST', '/api/notifications/register-device', { deviceToken });
  const suena = () => {
    servidor.bandeja.vaciar();
    const destino = { portal: 'alumno', destinatario: idPersona(cuenta) } as const;
    archivarAviso(tienda, destino, { Tipo: 'SALIDA', Titulo: 'Salida', Mensaje: 'Saliste a las 13:40.' });
    return servidor.bandeja.mensajes.map(({ asunto }) => asunto).reverse();
  };
  expect(suena()).toEqual(['Salida', 'Salida']);
  const cambio = { currentPassword: servidor.clave, newPassword: 'Nueva1234' };
  await suyo.pedir('POST', '/api/alumno-config/cambiar-password', cambio);
  expect([suena(), suena()]).toEqual([['Salida', 'Inicia sesión de nuevo'], ['Salida']]);
});

test('a locked phone shows facts and what is for all; what concerns one person is read after opening', async () => {
  const servidor = await abrirPrueba();
  const [alumno, docente, tutor, admin] = [
    servidor.como('alumno', 'alumno'),
    servidor.como('docente', 'profesor'),
    servidor.como('tutor', 'tutor'),
    servidor.como('admin', 'personal'),
  ];
  if (alumno.cuenta.portal !== 'alumno') throw new Error('not a student');
  const { persona } = alumno.cuenta;
  const { Id_Alumnado, Nro_de_Control, Nombre_Completo } = persona;
  admin.tienda.suscripciones.clear();
  for (const { cuenta, tienda } of [docente, tutor, admin])
    suscribir(tienda, { cuenta, direccion: cuenta.id, plataforma: 'web', modelo: '', version: '' });
  const alSonar = async (hacer: () => unknown) => {
    servidor.bandeja.vaciar();
    await hacer();
    return servidor.bandeja.mensajes.map(({ asunto, texto }) => `${asunto}: ${texto}`);
  };
  const avisar = (idDestino: string | null) =>
    admin.pedir('POST', '/api/caja-notificaciones/despachar-alerta', {
      rolDestino: 'TUTOR',
      idDestino,
      titulo: 'Aviso',
      mensaje: 'Lo que sigue.',
    });

  const detalle = { fecha: '2026-10-12', motivo: 'Médico', detalle: 'Quimioterapia' };
  expect(await alSonar(() => alumno.pedir('POST', '/api/alumno/justificaciones/solicitar', detalle))).toEqual([
    `Justificante en revisión: Sobre ${Nombre_Completo}. Abre el aviso para leerlo.`,
  ]);
  expect(admin.tienda.avisos.filter(({ Mensaje }) => Mensaje.includes('Quimioterapia'))).toEqual([]);
  expect(await alSonar(() => pedirApoyo(admin.tienda, persona, 'Me pegan en casa'))).toEqual([
    `Un alumno solicita apoyo: Sobre ${Nombre_Completo}. Abre el aviso para leerlo.`,
  ]);
  const carta = { id_tutor: idPersona(tutor.cuenta), id_alumnado: Id_Alumnado, asunto: 'Robo', mensaje: 'Fue ella.' };
  expect(await alSonar(() => docente.pedir('POST', '/api/profesor-mensajes', carta))).toEqual([
    expect.stringMatching(/^Mensaje de .+: Sobre .+ Abre el aviso para leerlo.$/),
  ]);
  expect(await alSonar(() => avisar(Nro_de_Control))).toEqual([
    `Tienes un aviso de la escuela: Sobre ${Nombre_Completo}. Abre el aviso para leerlo.`,
  ]);
  expect(await alSonar(() => avisar(null))).toEqual(['Aviso: Lo que sigue.']);
  expect(await alSonar(() => registrarAcceso(admin.tienda, persona, ENTRADA))).toEqual([
    `Entrada con retardo: ${Nombre_Completo}: entrada con retardo a las 10:20.`,
  ]);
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
] as const)('a guardian is told of %s as they chose', async (_, Tipo, cambios, llega) => {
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

function hijoQueFalta(tienda: Tienda, tutor: Cuenta): Alumno {
  const hijo = tienda.hijosDe(Number(idPersona(tutor))).find((uno) => !accesoDe(tienda, uno, HOY)?.Hora_ingreso);
  if (!hijo) throw new Error('all children have come');
  return hijo;
}

test('a guardian whose child did not come reads who can excuse that, and is led to where letters are written', async () => {
  const { tienda, hijo, ultimo } = await abrirFamilia();
  avisarDeQueFalta(tienda, hijo);
  expect(await ultimo(hijo)).toMatchObject({
    Mensaje: expect.stringMatching(/desde su cuenta de alumno.*escribir a su docente/),
    Url: `/tutor/mensajes.html?idAlumnado=${hijo.Id_Alumnado}`,
  });
});

const SOLO_PUERTA = { procesarPlantel: true, procesarClases: false, enviarNotificaciones: true };

test.each([
  ['its teacher', avisarSinEntrada],
  ['the absence robot', (tienda: Tienda) => ejecutarRobot(tienda, SOLO_PUERTA, 'MANUAL')],
])(
  'a family without an account hears of a missing child by WhatsApp, once, though %s told it before',
  async (_, avisar) => {
    const servidor = await abrirPrueba();
    const docente = servidor.como('docente', 'profesor');
    const { tienda, cuenta } = servidor.como('tutor', 'tutor');
    const hijo = hijoQueFalta(tienda, cuenta);
    cuenta.activada = false;
    avisar(tienda, hijo);
    const alumno = { id_alumnado: hijo.Id_Alumnado };
    const decirle = () => docente.pedir('POST', '/api/profesor-asistencia/notificar-inasistencia-plantel', alumno);
    expect(await decirle()).toMatchObject({ estado: 409, message: expect.stringContaining('avisa por otro medio') });
    for (const _vez of [1, 2]) cortarTolerancia(tienda, [hijo], true);
    const { Telefono } = cuenta.persona as Tutor;
    expect(servidor.bandeja.mensajes.filter(({ para }) => para === Telefono)).toMatchObject([{ medio: 'whatsapp' }]);
    expect(await decirle()).toMatchObject({ estado: 200 });
  },
);

test('a family that neither an account nor a telephone reaches has one notice, however often the office tells it', async () => {
  const { tienda, cuenta } = (await abrirPrueba()).como('tutor', 'tutor');
  const hijo = hijoQueFalta(tienda, cuenta);
  cuenta.activada = false;
  for (const tutor of tienda.tutoresDe(hijo.Id_Alumnado)) tutor.Telefono = '';
  const avisados = [1, 2].map(() => cortarTolerancia(tienda, [hijo], true).tutores);
  expect(avisados).toEqual([1, 0]);
});

test('whose card somebody else has shown is missed once the office takes that entry back, and only today', async () => {
  const { tienda, hijo } = await abrirFamilia();
  const [{ Id = 0 } = {}] = tienda.tutoresDe(hijo.Id_Alumnado);
  const oidos = () =>
    tienda.avisos.filter(({ portal, destinatario }) => portal === 'tutor' && destinatario === Id).toReversed();
  const antes = oidos().length;
  borrarAcceso(tienda, hijo, HOY);
  registrarAcceso(tienda, hijo, ENTRADA);
  cortarTolerancia(tienda, [hijo], false);
  corregirAcceso(tienda, hijo, HOY, 'FALTA');
  corregirAcceso(tienda, hijo, HOY, 'ASISTENCIA');
  corregirAcceso(tienda, hijo, '2026-10-12', 'FALTA');
  expect(
    oidos()
      .slice(antes)
      .map(({ Mensaje }) => Mensaje),
  ).toEqual([
    expect.stringContaining('a las 10:20'),
    expect.stringContaining('no tiene registro de entrada hoy'),
    expect.stringContaining('sí asistió'),
  ]);
});

test.each([
  [
    'passes the gate after all',
    (tienda: Tienda, hijo: Alumno) => registrarAcceso(tienda, hijo, { ...ENTRADA, momento: new Date(`${HOY}T07:00`) }),
    /a las 07:00/,
  ],
  [
    'is found at school by the office',
    (tienda: Tienda, hijo: Alumno) => corregirAcceso(tienda, hijo, HOY, 'ASISTENCIA'),
    /sí asistió al plantel/,
  ],
  [
    'had come, when the office finds out on the next day',
    (tienda: Tienda, hijo: Alumno) => {
      tienda.reloj.avanzar(24 * 3600_000);
      corregirAcceso(tienda, hijo, HOY, 'ASISTENCIA');
    },
    /sí asistió al plantel \(13 oct\)/,
  ],
])(
  'who heard once that a child is missing hears once that it %s, though entries are switched off',
  async (_, llegar, oye) => {
    const servidor = await abrirPrueba();
    const { tienda, cuenta, pedir } = servidor.como('tutor', 'tutor');
    const hijo = hijoQueFalta(tienda, cuenta);
    await pedir('POST', '/api/notifications/subscribe', { subscription: { endpoint: 'https://push.test/1' } });
    const { preferences } = await pedir('GET', '/api/notifications/preferences');
    await pedir('PUT', '/api/notifications/preferences', { ...preferences, notifEntrada: false, notifRetardo: false });
    cortarTolerancia(tienda, [hijo], true);
    avisarSinEntrada(tienda, hijo);
    llegar(tienda, hijo);
    tienda.reloj.avanzar(24 * 3600_000);
    borrarAcceso(tienda, hijo, HOY);
    corregirAcceso(tienda, hijo, HOY, 'ASISTENCIA');
    for (const suyo of [cuenta.id, (cuenta.persona as Tutor).Telefono]) {
      const oidos = servidor.bandeja.mensajes.filter(({ para }) => para === suyo).map(({ texto }) => texto);
      expect(oidos.toReversed()).toEqual([
        expect.stringContaining('no tiene registro de entrada'),
        expect.stringMatching(oye),
      ]);
    }
  },
);

test.each(['JUSTIFICACION_RESUELTA', 'CALIFICACION_PUBLICADA', 'ENTRADA'] as const)(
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

test.each([
  ['teachers', 'docente', 'profesor', 'PROFESOR', '/profesor/notificaciones.html'],
  ['students', 'alumno', 'alumno', 'ALUMNO', '/alumnos/notificaciones.html'],
  ['a department', 'control', 'personal', '2', '/admin/caja-notificaciones.html'],
] as const)(
  "a circular to %s that a phone shows opens the reader's own inbox",
  async (_, usuario, portal, a, buzon) => {
    const servidor = await abrirPrueba();
    const { tienda, cuenta } = servidor.como(usuario, portal);
    suscribir(tienda, { cuenta, direccion: 'https://push.test/1', plataforma: 'web', modelo: '', version: '' });
    const circular = { rolDestino: a, idDestino: null, titulo: 'Junta', mensaje: 'Viernes 9:00' };
    await servidor.como('admin', 'personal').pedir('POST', '/api/caja-notificaciones/despachar-alerta', circular);
    expect(servidor.bandeja.mensajes.find(({ para }) => para === cuenta.id)).toMatchObject({ url: buzon });
  },
);

test('a guardian reads the grade itself, and is led to no page without grades', async () => {
  const { tienda, hijo, ultimo } = await abrirFamilia();
  const [materia] = tienda.materias.values();
  const periodo = tienda.periodoActivo();
  if (!materia || !periodo) throw new Error('nothing to grade');
  const nota = {
    Id_Alumnado: hijo.Id_Alumnado,
    Id_Materia: materia.Id_Materia,
    Id_Periodo: periodo.Id_Periodo,
    Calificacion_Final: 8.5,
    Observaciones: '',
    consolidada: false,
    criterios: {},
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

test('a guardian of two children reads on the telephone, too, which of them a notice is about', async () => {
  const { bandeja, ...servidor } = await abrirPrueba();
  const { tienda, cuenta, pedir } = servidor.como('tutor', 'tutor');
  await pedir('POST', '/api/notifications/subscribe', { subscription: { endpoint: 'https://push.test/1' } });
  const [uno, otro] = tienda.hijosDe(Number(idPersona(cuenta)));
  if (!uno || !otro) throw new Error('tutor has no two children');
  const alGrupo = () => {
    bandeja.vaciar();
    const aviso = { Tipo: 'DIRECTIVO_CIRCULAR', Titulo: 'Aviso', Mensaje: 'El grupo sale a las 12.' } as const;
    comunicarATutores(tienda, tienda.alumnosDe(otro as Clase), { ...aviso, Prioridad: 'normal', porWhatsApp: true });
    const suyos = bandeja.mensajes.filter(({ para }) => [cuenta.id, (cuenta.persona as Tutor).Telefono].includes(para));
    return suyos.map(({ texto }) => texto);
  };
  expect(alGrupo()).toEqual(Array(2).fill(`Sobre ${otro.Nombre_Completo}. El grupo sale a las 12.`));
  uno.Estado_Alu = 'Inactivo';
  expect(alGrupo()).toEqual(Array(2).fill('El grupo sale a las 12.'));
});
