/*
 * These tests drive the gate through its HTTP routes and, where a route would be roundabout,
 * through the store functions behind them. Each test opens its own server, takes a session with
 * como, moves reloj to the minute it needs and shows a student's control number at the gate. What
 * comes of it is read back from the feed, from tienda.avisos, which holds the newest notice first,
 * or from bandeja.mensajes. The order of the steps matters throughout, because whether a scan is
 * an entry, a departure or a repetition depends on the clock and on what was recorded before.
 */
import { expect, test } from 'vitest';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { Alumno, Clase } from '../../modelo/tipos';
import { abrirPrueba, quitarJornadas } from '../../servidor-de-prueba';
import { accesoDe } from '../../tienda/asistencia/asistencia';
import { SIN_ENTRADA } from '../../tienda/asistencia/avisos-del-dia';
import { abrirPorCaptura, guardarMarcas } from '../../tienda/asistencia/clases';
import { anotarHecho } from '../../tienda/asistencia/hechos';
import { jornadaDe } from '../../tienda/asistencia/jornada';
import { registrarJustificacion, resolverJustificacion } from '../../tienda/asistencia/justificaciones';
import { registrarEnClase } from '../../tienda/asistencia/registros';
import { mismaClase } from '../../tienda/tienda';

// biome-ignore lint/suspicious/noExplicitAny: as the pages get it
type Paso = any;

const RAIZ = '/api/caja-notificaciones';
/**
 * The day on which the test clock starts, at 10:20. It is a Tuesday, which is why the timetables
 * below are filtered by 'Martes'.
 */
const HOY = '2026-10-13';

test('the gate is read in pages, by kind, severity, shift and student', async () => {
  const admin = (await abrirPrueba()).como('admin', 'personal');
  const leer = async (filtros = '') => admin.pedir('GET', `${RAIZ}/feed?limite=50&${filtros}`);
  const { data: primera, total } = await leer('offset=0');
  // More than 120 steps at 50 a page need at least three pages, so the loop below really has to
  // ask again.
  expect(total).toBeGreaterThan(120);
  const todos: Paso[] = [...primera];
  // The number of steps read so far is the next offset. Rows that were skipped or sent twice at a
  // page border would show in the counts further down.
  while (todos.length < total) todos.push(...(await leer(`offset=${todos.length}`)).data);
  expect(todos.map(({ Hora }) => Hora)).toEqual(todos.map(({ Hora }) => Hora).sort((a, b) => b.localeCompare(a)));
  expect(todos.every(({ Hora }) => /^\d\d:\d\d:\d\d$/.test(Hora) && Hora <= '10:20:59')).toBe(true);

  const { data: categorias } = await admin.pedir('GET', `${RAIZ}/categorias`);
  const tipos = new Set(todos.map(({ Tipo_Movimiento }) => Tipo_Movimiento));
  // Exactly one kind of step in the feed has no entry among the categories, so the pages must cope
  // with a step whose categoria is absent.
  expect([...tipos].filter((tipo) => !categorias[tipo])).toEqual(['REGISTRO_DOCENTE']);
  expect([...tipos]).toEqual(
    expect.arrayContaining(['ENTRADA', 'RETARDO', 'SALIDA_ANTICIPADA', 'ACCESO_DENEGADO', 'FALTA']),
  );

  const cuantos = (cumple: (paso: Paso) => boolean) => todos.filter(cumple).length;
  const [{ Nro_de_Control, Turno }] = todos;
  const { data: turnos } = await admin.pedir('GET', `${RAIZ}/turnos`);
  // A step carries the name of its shift while the filter wants the id, so the id is looked up by
  // name first.
  const { Id_Turno } = turnos.find((uno: Paso) => uno.Turno === Turno);
  expect((await leer('tipo=RETARDO')).total).toBe(cuantos((uno) => uno.Tipo_Movimiento === 'RETARDO'));
  // A step without a category counts as 'info', and the severity filter has to count it in the
  // same way.
  expect((await leer('severidad=info')).total).toBe(cuantos((uno) => (uno.categoria?.severidad ?? 'info') === 'info'));
  expect((await leer(`turno=${Id_Turno}`)).total).toBe(cuantos((uno) => uno.Turno === Turno));
  expect((await leer(`busqueda=${Nro_de_Control}`)).total).toBe(
    cuantos((uno) => uno.Nro_de_Control === Nro_de_Control),
  );
});

test('what the kiosk lets through or stops is new to the second', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { cuenta } = servidor.como('alumno', 'alumno');
  // The account is a union told apart by its portal. This check narrows it, so that persona has
  // the fields of a student.
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const { Nro_de_Control, Id_Alumnado } = cuenta.persona;
  const mostrar = (qrData: string) => admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
  const nuevos = async (since: string) => (await admin.pedir('GET', `${RAIZ}/new-alerts?since=${since}`)).data;

  servidor.reloj.poner('2026-10-13T10:30:07');
  await mostrar(Nro_de_Control);
  // A step at 10:30:07 is new to whoever last asked at 10:30:06, but not to whoever asks with
  // 10:30:07 itself. A page can therefore send back the last time it has seen without getting that
  // step twice.
  expect(await nuevos('10:30:06')).toMatchObject([
    { Nro_de_Control, Hora: '10:30:07', Estado_Notificacion: 'Enviada' },
  ]);
  expect(await nuevos('10:30:07')).toEqual([]);

  servidor.reloj.avanzar(20_000);
  // Twenty seconds later the same number gets only a message, and no second step is added to the
  // feed.
  expect(await mostrar(Nro_de_Control)).toMatchObject({ message: 'Ya registraste tu entrada hoy.' });
  expect(await nuevos('10:30:07')).toEqual([]);

  servidor.reloj.poner('2026-10-13T10:31:00');
  // This is base64 of a JSON object, not the bare control number. It is refused with 400, yet the
  // refusal is a step of its own under the student whom the object names by Id_Alumnado.
  const vencida = { t: 'ALU_TOTP', a: Id_Alumnado, k: '000000', ts: 0, ten: admin.tienda.escuela.id };
  expect(await mostrar(btoa(JSON.stringify(vencida)))).toMatchObject({ estado: 400 });
  const [negado] = await nuevos('10:30:59');
  expect(negado).toMatchObject({ Nro_de_Control, Tipo_Movimiento: 'ACCESO_DENEGADO', Hora: '10:31:00' });
});

test('the gate calls a family told only where somebody there reads it, or has it by WhatsApp', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const controlDe = (usuario: string) => {
    const { cuenta } = servidor.como(usuario, 'alumno');
    if (cuenta.portal !== 'alumno') throw new Error('not a student');
    return cuenta.persona.Nro_de_Control;
  };
  // The feed is newest first, so data[0] is the latest step of the student who is looked for.
  const avisoSobre = async (usuario: string) =>
    (await admin.pedir('GET', `${RAIZ}/feed?busqueda=${controlDe(usuario)}`)).data[0].Estado_Notificacion;
  const cortar = (enviarWhatsApp: boolean) =>
    admin.pedir('POST', '/api/caja-notificaciones/ejecutar-corte-tolerancia', { enviarWhatsApp });
  await admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData: controlDe('alumno') });
  expect(await avisoSobre('alumno.riesgo')).toBe('Pendiente');
  await cortar(false);
  // The cut turns the absent student's step from 'Pendiente' to 'Enviada' without WhatsApp, since
  // a tutor account can read the notice.
  expect([await avisoSobre('alumno.riesgo'), await avisoSobre('alumno')]).toEqual(['Enviada', 'Enviada']);
  // Only the accounts change here, no notice and no step. That the answers differ afterwards shows
  // that the state is worked out when the feed is read. An absence then is pending again, while an
  // entry gets null.
  for (const cuenta of admin.tienda.cuentas) if (cuenta.portal === 'tutor') cuenta.activada = false;
  expect([await avisoSobre('alumno.riesgo'), await avisoSobre('alumno')]).toEqual(['Pendiente', null]);
  // A second cut, now with WhatsApp, reaches the family although no tutor account is active and
  // the first cut has already dealt with the same absence.
  await cortar(true);
  expect(await avisoSobre('alumno.riesgo')).toBe('Enviada');
});

test('who was missed in the morning and goes home as the last hour ends was there, and does not come late', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const { Nro_de_Control: qrData, Id_Alumnado } = cuenta.persona;
  const mostrar = () => admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
  // The hours matter for the scan below: 14:20:05 is just under ten minutes before the day ends at
  // 14:30.
  expect(admin.tienda.plantelDelDia(cuenta.persona, '2026-10-13')).toMatchObject({ Hra_Salida: '14:30' });
  // The day has to be a FALTA before the scan, or there would be nothing for the departure to set
  // right.
  await admin.pedir('POST', '/api/robot-faltas/run', { procesarPlantel: true, enviarNotificaciones: true });
  expect(jornadaDe(admin.tienda, cuenta.persona, '2026-10-13')?.estado).toBe('FALTA');
  servidor.reloj.poner('2026-10-13T14:20:05');
  // He has no entry today, and still this first scan is a departure, not a late arrival.
  expect(await mostrar()).toMatchObject({ movimiento: 'SALIDA', estadoHorario: 'A_TIEMPO' });
  expect(await mostrar()).toMatchObject({ message: 'Ya registraste tu salida hoy.' });
  const [familia] = admin.tienda.avisos.filter((uno) => uno.portal === 'tutor' && uno.Id_Alumnado === Id_Alumnado);
  // The newest notice to the family tells of the departure and also carries a correction of the
  // earlier one that said he had not come in.
  expect(familia).toMatchObject({ Titulo: 'Salida del plantel', interno: { corrige: { tipo: SIN_ENTRADA } } });
  expect(accesoDe(admin.tienda, cuenta.persona, '2026-10-13')?.Edo_de_asistencia).toBe('ASISTENCIA');
});

// Each row gives the marks of the day's classes in order, then the movement and the state of the
// day that a scan at 14:31 must yield. One AUSENTE alone does not make him absent, and a PRESENTE
// in the last class outweighs two absences before it. A PRESENTE followed by an AUSENTE does not
// help him, nor do excuses, so in those rows the scan is an entry and the day stays a FALTA.
test.each([
  ['no class has told of him', [], 'SALIDA', 'ASISTENCIA'],
  ['one class missed him', ['AUSENTE'], 'SALIDA', 'ASISTENCIA'],
  ['he came to the last class', ['AUSENTE', 'AUSENTE', 'PRESENTE'], 'SALIDA', 'ASISTENCIA'],
  ['all his classes missed him', ['AUSENTE', 'AUSENTE', 'AUSENTE'], 'ENTRADA', 'FALTA'],
  ['one class had him in haste', ['AUSENTE', 'PRESENTE', 'AUSENTE'], 'ENTRADA', 'FALTA'],
  ['he was excused from all', ['JUSTIFICADO', 'JUSTIFICADO'], 'ENTRADA', 'FALTA'],
] as const)(
  'as the day ends, whom the gate has not seen goes home, unless he comes only now: %s',
  async (_, marcas, movimiento, estado) => {
    const servidor = await abrirPrueba();
    const admin = servidor.como('admin', 'personal');
    const { tienda } = admin;
    tienda.empezoVacia = true;
    const { cuenta } = servidor.como('alumno', 'alumno');
    if (cuenta.portal !== 'alumno') throw new Error('not a student');
    const { persona: alumno } = cuenta;
    const fecha = '2026-10-13';
    const suyas = [...tienda.horariosClase.values()].filter(
      (uno) => uno.Dia_Semana === 'Martes' && mismaClase(alumno, tienda.asignacionDe(uno)),
    );
    // The place of a mark in the list picks the class at the same place in suyas. With more marks
    // than classes, expect.fail stops the test instead of dropping a mark.
    const marcar = (estados: readonly EstadoMarca[]) =>
      estados.forEach((marca, lugar) => {
        const horario = suyas[lugar] ?? expect.fail();
        // The roll is opened at the current time of the test clock, which is why the clock is set
        // before marcar is called.
        abrirPorCaptura(tienda, horario, fecha, servidor.reloj.ahora().getTime());
        guardarMarcas(tienda, horario, fecha, [{ alumno, estado: marca }]);
      });
    const pasoATiempo = { tipo: 'ENTRADA', momento: `${fecha}T08:30:00`, metodo: 'QR', minutos: 0 } as const;
    // The whole class but him has an entry at 08:30. The comparison is by identity, so alumnosDe
    // has to hand out the same object that the account holds.
    for (const otro of tienda.alumnosDe(alumno as Alumno & Clase))
      if (otro !== alumno) anotarHecho(tienda, otro, pasoATiempo);
    const qrData = alumno.Nro_de_Control;
    const mostrar = () => admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
    servidor.reloj.poner(`${fecha}T14:31:00`);
    marcar(marcas);
    expect(await mostrar()).toMatchObject({ movimiento });
    expect(jornadaDe(tienda, alumno, fecha)?.estado).toBe(estado);

    // These marks replace the earlier ones after the gate has already decided. A day that was
    // settled as ASISTENCIA must not fall back to FALTA because of them.
    marcar(['AUSENTE', 'AUSENTE', 'AUSENTE']); // rolls that have waited on a phone
    // Fifteen minutes bring the clock to 14:46. The answer to this further scan is not checked,
    // only that the state of the day stays as it was.
    servidor.reloj.avanzar(15 * 60_000);
    await mostrar();
    expect(jornadaDe(tienda, alumno, fecha)?.estado).toBe(estado);
  },
);

test.each(['with', 'without'])('%s entered hours, who only comes after school has missed the day', async (horas) => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { tienda, cuenta } = servidor.como('alumno', 'alumno');
  const alumno = cuenta.persona as Alumno;
  const { Nro_de_Control, Id_Alumnado } = alumno;
  // Gives the movement where one was recorded, and otherwise the message that explains why none
  // was.
  const mostrarALas = async (hora: string) => {
    servidor.reloj.poner(`${HOY}T${hora}:00`);
    const qrData = Nro_de_Control;
    const { movimiento, message } = await admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
    return movimiento ?? message;
  };
  const dia = async () =>
    (await admin.pedir('GET', `/api/asistencia-plantel/gestionar?fechaInicio=${HOY}&busqueda=${Nro_de_Control}`)).data;
  // flatMap drops those for whom an empty array is returned. A title is a string, which flatMap
  // does not take apart, so it stays whole.
  const leidos = () =>
    tienda.avisos.flatMap((uno) =>
      uno.portal === 'tutor' && uno.Id_Alumnado === Id_Alumnado && uno.FechaEnvio.startsWith(HOY) ? uno.Titulo : [],
    );

  // The hours have to go before the cut and the rolls, so that everything after this line works
  // without them.
  if (horas === 'without') quitarJornadas(tienda);
  await admin.pedir('POST', `${RAIZ}/ejecutar-corte-tolerancia`);
  for (const horario of tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Martes')) {
    abrirPorCaptura(tienda, horario, HOY, servidor.reloj.ahora().getTime());
    guardarMarcas(tienda, horario, HOY, [{ alumno, estado: 'AUSENTE' }]);
  }
  // Taken after the cut and the rolls, so that the later comparison shows just what the scans have
  // added.
  const antes = leidos();
  // The elements are awaited from left to right, so the clock moves forward. One minute after the
  // entry a scan is a repetition, and sixteen minutes after it a departure.
  const pasos = [await mostrarALas('15:04'), await mostrarALas('15:05'), await mostrarALas('15:20')];
  expect(pasos).toEqual(['ENTRADA', 'Ya registraste tu entrada hoy.', 'SALIDA']);
  const visita = { Hora_ingreso: '15:04', Hora_salida: '15:20', Retrasos: 0 };
  // The visit keeps its hours, but it neither clears the absence nor counts as a delay.
  expect(await dia()).toMatchObject([{ Edo_de_asistencia: 'FALTA', ...visita }]);
  // The robot and the cut run once more after the visit, and the comparison below demands that the
  // family gets nothing new from either.
  await admin.pedir('POST', '/api/robot-faltas/run', { procesarPlantel: true, enviarNotificaciones: true });
  await admin.pedir('POST', `${RAIZ}/ejecutar-corte-tolerancia`);
  expect(leidos()).toEqual(['Salida del plantel', 'Entrada al plantel', ...antes]);
  // This looks through the notices of every portal, not just the tutor's. No tolerance alert about
  // him may be left, though the cut has run twice.
  const buscado = tienda.avisos.some(
    (uno) => uno.Tipo === 'ALERTA_TOLERANCIA_NO_LLEGADA' && uno.Id_Alumnado === Id_Alumnado,
  );
  expect(buscado).toBe(false);

  await admin.pedir('POST', '/api/asistencia-plantel/marcar-manual', { idAlumno: Id_Alumnado, fecha: HOY });
  expect(await dia()).toMatchObject([{ Edo_de_asistencia: 'ASISTENCIA' }]); // the office knows better
});

// The same morning in three orders of events: the roll of the first class comes before the scan,
// after it, or after it with another class having read his code in between. The state of the day
// must be the same in all three, while the answer at the gate and the wording for the family
// differ.
test.each(['before', 'after', 'after a class that read his code and'])(
  'whom his first class has had is not late where the gate sees him only then: its roll arrives %s that, and his mother reads so',
  async (llega) => {
    const servidor = await abrirPrueba();
    const admin = servidor.como('admin', 'personal');
    const { tienda, cuenta } = servidor.como('alumno', 'alumno');
    const alumno = cuenta.persona as Alumno;
    tienda.empezoVacia = true;
    const delDia = tienda.semanaDe(alumno).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
    // The second class of the day is skipped. If there are fewer than three, expect.fail ends the
    // test here and not with an undefined timetable later on.
    const [primera = expect.fail(), , deAhora = expect.fail()] = delDia;
    const pasarLista = () => {
      // The roll counts as opened at 08:45, whenever it arrives. A date and time without a zone is
      // parsed as local time.
      abrirPorCaptura(tienda, primera, HOY, Date.parse(`${HOY}T08:45`));
      guardarMarcas(tienda, primera, HOY, [{ alumno, estado: 'PRESENTE' }]);
    };
    if (llega === 'before') pasarLista();
    const { estadoHorario } = await admin.pedir('POST', '/api/qr/validar-credencial-alumno', {
      qrData: alumno.Nro_de_Control,
    });
    // At 10:20 the gate can only go by what has arrived. With the roll he is on time, without it
    // he is late, and the roll has to set that right later.
    expect(estadoHorario).toBe(llega === 'before' ? 'A_TIEMPO' : 'RETARDO');
    if (llega.includes('code')) registrarEnClase(tienda, alumno, deAhora, servidor.reloj.ahora());
    if (llega !== 'before') pasarLista();
    expect(jornadaDe(tienda, alumno, HOY)?.estado).toBe('ASISTENCIA');
    servidor.reloj.avanzar(6 * 60_000);
    // The notice is read only after six more minutes and this call, so it is the settled wording
    // that is compared.
    servidor.escuelas.ponerAlDia();
    const [familia] = tienda.avisos.filter((uno) => uno.portal === 'tutor' && uno.Id_Alumnado === alumno.Id_Alumnado);
    // With the roll there first, one notice says both things. Otherwise the newest notice has to
    // take back the delay that was reported before.
    expect(familia?.Mensaje).toMatch(
      llega === 'before'
        ? /a las 10:20. Ya tenía asistencia en clase.$/
        : /llegó a tiempo al plantel: tiene asistencia en/,
    );
  },
);

test('who leaves for an hour and comes back is back, and his family hears when he really goes home', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const { persona } = cuenta;
  // Sets the clock and shows the code, then gives the movement or, for a repetition, the message.
  const mostrar = async (hora: string) => {
    servidor.reloj.poner(`2026-10-13T${hora}:00`);
    const qrData = persona.Nro_de_Control;
    const { movimiento, message } = await admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
    return movimiento ?? message;
  };
  const pasos = [];
  const horas = ['10:25', '11:00', '11:05', '12:30', '12:35', '12:45', '14:25', '14:45'];
  for (const hora of horas) pasos.push(await mostrar(hora));
  const [salio, entro] = ['Ya registraste tu salida hoy.', 'Ya registraste tu entrada hoy.'];
  // Five minutes after a movement a scan is a repetition, while fifteen minutes after the return
  // at 12:30 it is a departure. At 14:25 a second departure in a row is accepted, close to the end
  // of the day, and at 14:45 that one is only repeated.
  expect(pasos).toEqual(['ENTRADA', 'SALIDA', salio, 'ENTRADA', entro, 'SALIDA', 'SALIDA', salio]);
  // The day keeps the first entry and the last departure, so 11:00, 12:30 and 12:45 do not appear
  // here.
  expect(accesoDe(admin.tienda, persona, '2026-10-13')).toMatchObject({ Hora_ingreso: '10:25', Hora_salida: '14:25' });
  // Picks the hours 11, 12 and 14, which leaves out the entry at 10:25.
  const avisos = admin.tienda.avisos.filter(
    (uno) => uno.portal === 'tutor' && uno.Id_Alumnado === persona.Id_Alumnado && /a las 1[124]:/.test(uno.Mensaje),
  );
  // The greedy pattern cuts up to the last colon that a blank follows, so the colon in 11:00
  // survives. The notices are newest first, and reverse puts them in the order of the day.
  expect(avisos.map(({ Mensaje }) => Mensaje.replace(/^.*: /, '')).reverse()).toEqual([
    'salida del plantel a las 11:00.',
    'regreso al plantel a las 12:30.',
    'salida del plantel a las 12:45.',
    'salida del plantel a las 14:25.',
  ]);
});

test('who was there early and comes in again when the day begins has not gone home', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const { Nro_de_Control: qrData } = cuenta.persona;
  const alas = (hora: string) => {
    servidor.reloj.poner(`2026-10-13T${hora}:00`);
    return admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
  };
  // Entry at 08:40 and ten minutes of tolerance make 08:50 the last minute in which a scan still
  // counts as coming in.
  expect(admin.tienda.plantelDelDia(cuenta.persona, '2026-10-13')).toMatchObject({
    Hra_Entrada: '08:40',
    Tolerancia: 10,
  });
  expect(await alas('08:10')).toMatchObject({ movimiento: 'ENTRADA' });
  // At 08:35 he has been inside for 25 minutes, which later in the day would be enough for a
  // departure. Before the tolerance has run out it is not.
  for (const hora of ['08:35', '08:50'])
    expect(await alas(hora)).toMatchObject({ message: 'Ya registraste tu entrada hoy.' });
  expect(await alas('08:51')).toMatchObject({ movimiento: 'SALIDA' });
});

test('a cut tells offices and guardians of who has not come, and nobody twice', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { tienda } = admin;
  if (admin.cuenta.portal !== 'personal') throw new Error('not of the staff');
  const cortar = () => admin.pedir('POST', `${RAIZ}/ejecutar-corte-tolerancia`, { enviarWhatsApp: true });
  // The limit is well above the usual page of 50, so that the counts below rest on the whole list.
  const faltas = async (): Promise<Paso[]> => (await admin.pedir('GET', `${RAIZ}/feed?tipo=FALTA&limite=500`)).data;
  const pendientes = async () => (await admin.pedir('GET', `${RAIZ}/kpis`)).data.alertas.pendientesEnvio;

  const [{ Nro_de_Control }] = await faltas();
  const excusado = tienda.alumnoConControl(Nro_de_Control);
  if (!excusado) throw new Error('everybody came');
  const hoy = tienda.reloj.hoy();
  const { persona } = admin.cuenta;
  const excusar = (alumno: Alumno) => {
    const solicitud = { Tipo: 'Médica', Motivo: 'Consulta', comprobante: null, Usuario_Registro: 'Control' };
    registrarJustificacion(tienda, alumno, { Fecha_Inicio: hoy, Fecha_Fin: hoy, ...solicitud });
    // Approves whichever request stands first, so this relies on a new one being put at the front
    // of the list.
    resolverJustificacion(tienda, tienda.justificaciones[0] ?? expect.fail(), 'Aprobada', persona);
  };
  // Excused before anything is counted, so he must be missing both from the pending ones and from
  // what the cut reports.
  excusar(excusado);

  const ausentes = await faltas();
  expect(await pendientes()).toBe(ausentes.length);
  const antes = tienda.avisos.length;
  expect((await cortar()).mensaje).toContain(`reportados: ${ausentes.length}.`);
  // Read with the session of another member of staff than the one who made the cut. The names are
  // sorted because only who is listed matters, not in which order.
  const enOficinas = async (): Promise<string[]> => {
    const { data } = await servidor.como('control', 'personal').pedir('GET', `${RAIZ}/admin-inbox?limit=500`);
    const deTolerancia = data.filter(({ Tipo }: Paso) => Tipo === 'ALERTA_TOLERANCIA_NO_LLEGADA');
    return deTolerancia.map(({ Nombre_Alumno }: Paso) => Nombre_Alumno).sort();
  };
  const nombres = ausentes.map(({ Nombre_Alumno }) => Nombre_Alumno).sort();
  expect(await enOficinas()).toEqual(nombres);
  expect(await pendientes()).toBe(0);
  const [avisos, porWhatsApp] = [tienda.avisos.length, servidor.bandeja.mensajes.length];
  // One notice for each absent student would only make antes + ausentes.length. There must be
  // more, since guardians are told as well as offices.
  expect(avisos).toBeGreaterThan(antes + ausentes.length);
  expect(porWhatsApp).toBeGreaterThan(0);
  // The second cut finds the same students absent, but must add neither a notice nor a message.
  await cortar();
  expect([tienda.avisos.length, servidor.bandeja.mensajes.length]).toEqual([avisos, porWhatsApp]);

  // An excuse approved after the cut takes the alert about that student out of the inbox again,
  // and leaves the others.
  excusar(tienda.alumnoConControl(ausentes[0]?.Nro_de_Control) ?? expect.fail());
  expect(await enOficinas()).toEqual(nombres.filter((nombre) => nombre !== ausentes[0]?.Nombre_Alumno));
});

test('who reads by WhatsApp that a child has not come reads there, too, that it came after all', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const { cuenta } = servidor.como('alumno', 'alumno');
  if (cuenta.portal !== 'alumno') throw new Error('not a student');
  const { Nro_de_Control: qrData, Nombre_Completo, Id_Alumnado } = cuenta.persona;
  const [madre] = admin.tienda.tutoresDe(Id_Alumnado);
  const leidos = () =>
    servidor.bandeja.mensajes.filter(({ medio, para }) => medio === 'whatsapp' && para === madre?.Telefono);
  const mostrar = () => admin.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });

  await admin.pedir('POST', `${RAIZ}/ejecutar-corte-tolerancia`, { enviarWhatsApp: true });
  expect(leidos()).toHaveLength(1);
  await mostrar();
  servidor.reloj.avanzar(60 * 60_000);
  expect(await mostrar()).toMatchObject({ movimiento: 'SALIDA' });
  // One message is from the cut and one from the late entry. The departure an hour later adds
  // none, so only the correction follows the family to WhatsApp.
  expect(leidos()).toHaveLength(2);
  expect(leidos().some(({ texto }) => texto === `${Nombre_Completo}: entrada con retardo a las 10:20.`)).toBe(true);
});

test('a notice keeps its priority, and leaves by WhatsApp only while the gateway is on', async () => {
  const servidor = await abrirPrueba();
  const admin = servidor.como('admin', 'personal');
  const enviar = (rolDestino: string) =>
    admin.pedir('POST', `${RAIZ}/despachar-alerta`, {
      rolDestino,
      idDestino: null,
      prioridad: 'medium',
      enviarWhatsApp: true,
      titulo: 'Junta',
      mensaje: 'Es el viernes.',
    });
  const porWhatsApp = () => servidor.bandeja.mensajes.filter(({ medio }) => medio === 'whatsapp');
  // Changes the gateway in place. Without a gateway the values go to a throwaway object, and the
  // assertions below decide.
  Object.assign(admin.tienda.pasarela ?? {}, { Enabled: false });
  expect((await enviar('TUTOR')).message).toMatch(/en pausa/);
  expect(porWhatsApp()).toEqual([]);
  Object.assign(admin.tienda.pasarela ?? {}, { Enabled: true });
  expect((await enviar('PROFESOR')).message).not.toMatch(/en pausa/);
  expect(porWhatsApp().length).toBeGreaterThan(0);
  await enviar('2');
  // The filter takes several priorities separated by commas. The notice has to come back as
  // 'medium', just as it was sent, and not as a neighbouring level.
  const { data } = await admin.pedir('GET', `${RAIZ}/admin-inbox?prioridad=warning,medium&limit=1`);
  expect(data).toMatchObject([{ Titulo: 'Junta', Prioridad: 'medium' }]);
});
