import { beforeEach, expect, test } from 'vitest';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { accesoDe } from '../../tienda/asistencia/asistencia';
import { activarClase, guardarMarcas } from '../../tienda/asistencia/clases';
import { jornadaDe } from '../../tienda/asistencia/jornada';
import { registrarEnClase } from '../../tienda/asistencia/registros';
import { codigoRotativo } from '../../tienda/codigos-qr/credencial';
import { mismaClase } from '../../tienda/tienda';

let servidor: Awaited<ReturnType<typeof abrirPrueba>>;
let docente: ReturnType<typeof servidor.como>;
let alumno: ReturnType<typeof servidor.como>;
let idClase: number;
beforeEach(async () => {
  servidor = await abrirPrueba();
  docente = servidor.como('docente', 'profesor');
  alumno = servidor.como('alumno', 'alumno');
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  idClase = data[1].Id_Horario_Clase;
});

const proyectar = async () => {
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: idClase });
  return (await docente.pedir('POST', '/api/qr/generar', { puntoAcceso: 'ENTRADA_CLASE', idClase })).qrData;
};
const registrar = (qrData: string, ademas: object = {}) =>
  alumno.pedir('POST', '/api/asistencia-movil/check-in-web', {
    qrData,
    tipoMovimiento: 'ENTRADA',
    contexto: 'CLASE',
    deviceId: 'DEV_1',
    ...ademas,
  });
const estadoHoy = () => alumno.pedir('GET', '/api/asistencia-movil/estado-hoy');

test('a student reads the code of the lesson and is present on every screen', async () => {
  const qrData = await proyectar();
  expect(await estadoHoy()).toMatchObject({ tieneEntrada: false });
  expect(await registrar(qrData)).toMatchObject({ success: true, data: { estadoHorario: 'A_TIEMPO' } });
  expect(await estadoHoy()).toMatchObject({ tieneEntrada: true, horaIngreso: '10:20' });
  expect((await registrar(qrData)).message).toMatch(/^Ya registraste/);
  const estado = await alumno.pedir('GET', `/api/alumno/dashboard/estado-clase?idClase=${idClase}`);
  expect(estado).toMatchObject({ registrado: true, estado: 'PRESENTE', sesionDocente: { activa: true } });
  const { alumnos } = await docente.pedir('GET', `/api/profesor-asistencia/lista/${idClase}`);
  const { CURP } = alumno.cuenta.persona as { CURP: string };
  expect(alumnos.find((uno: { curp: string }) => uno.curp === CURP)).toMatchObject({
    estado_actual: 'PRESENTE',
    estatus_plantel: 'PRESENTE_EN_PLANTEL',
  });
});

test("a class's code sends nobody home", async () => {
  const qrData = await proyectar();
  await registrar(qrData);
  expect(await registrar(qrData, { tipoMovimiento: 'SALIDA' })).toMatchObject({
    estado: 409,
    message: 'Este código es para entrar a clase: no registra tu salida.',
  });
  expect(accesoDe(alumno.tienda, alumno.cuenta.persona as Alumno, servidor.reloj.hoy())?.Hora_salida).toBeNull();
});

test.each([
  ['nobody has read it before', 0, 'A_TIEMPO'],
  ['the teacher has marked two without a phone', 2, 'A_TIEMPO'],
  ['the radar has heard half of the class', 14, 'A_TIEMPO'],
  ['nearly all have been there since the bell', 22, 'RETARDO'],
] as const)(
  'who reads the code twelve minutes after the bell, when %s: %i, then %s',
  async (_, cuantos, estadoHorario) => {
    const { tienda, cuenta } = alumno;
    const horario = tienda.horariosClase.get(idClase) ?? expect.fail();
    const grupo = tienda.alumnosDe(tienda.asignacionDe(horario)).filter((uno) => uno !== cuenta.persona);
    await proyectar(); // on the teacher's own screen
    const marcas = grupo.slice(0, cuantos).map((uno) => ({ alumno: uno, estado: 'PRESENTE' as const }));
    guardarMarcas(tienda, horario, servidor.reloj.hoy(), marcas);
    servidor.reloj.avanzar(12 * 60_000);
    expect(await registrar(await proyectar())).toMatchObject({ data: { estadoHorario } });
  },
);

test('a class that reads its code long after the bell is on time, and who comes ten minutes after it is late', async () => {
  const { tienda, cuenta } = alumno;
  const horario = tienda.horariosClase.get(idClase) ?? expect.fail();
  const grupo = tienda.alumnosDe(tienda.asignacionDe(horario)).filter((uno) => uno !== cuenta.persona);
  activarClase(tienda, horario);
  servidor.reloj.avanzar(13 * 60_000);
  const leen = grupo.map((uno) => registrarEnClase(tienda, uno, horario, servidor.reloj.ahora()));
  expect(new Set(leen)).toEqual(new Set(['A_TIEMPO']));
  servidor.reloj.avanzar(11 * 60_000);
  expect(registrarEnClase(tienda, cuenta.persona as Alumno, horario, servidor.reloj.ahora())).toBe('RETARDO');
});

test('who has read the code keeps hour and way when everybody is marked, and after a pass', async () => {
  await registrar(await proyectar());
  const { Id_Alumnado: id_alumnado } = alumno.cuenta.persona as { Id_Alumnado: number };
  const pasar = (estado: string) =>
    docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: idClase,
      asistencias: [{ id_alumnado, estado }],
    });
  const mover = (tipo_movimiento: string) =>
    docente.pedir('POST', '/api/profesor-asistencia/movimiento-alumno', {
      id_horario_clase: idClase,
      id_alumnado,
      tipo_movimiento,
      estado_restaurar: 'PRESENTE',
    });
  const suMarca = () => alumno.pedir('GET', `/api/alumno/dashboard/estado-clase?idClase=${idClase}`);
  for (const hacer of [
    () => pasar('PRESENTE'),
    () => mover('SALIDA_TEMPORAL'),
    () => pasar('EN_PAUSA'),
    () => mover('REINGRESO'),
    () => pasar('PRESENTE'),
  ]) {
    servidor.reloj.avanzar(4 * 60_000);
    await hacer();
    expect(await suMarca()).toMatchObject({ hora: '10:20', metodo: 'QR' });
  }
  await pasar('RETARDO');
  expect(await suMarca()).toMatchObject({ hora: '10:40', metodo: 'MANUAL' });
});

test('the check-in screen hears of the class that has just begun, though the one before is still open', async () => {
  await registrar(await proyectar());
  const { tienda } = alumno;
  const actual = tienda.horariosClase.get(idClase) ?? expect.fail();
  const clase = tienda.asignacionDe(actual);
  const siguiente =
    [...tienda.horariosClase.values()].find(
      (uno) =>
        uno.Dia_Semana === actual.Dia_Semana &&
        uno.Hora_Inicio === actual.Hora_Fin &&
        mismaClase(alumno.cuenta.persona as Alumno, tienda.asignacionDe(uno)),
    ) ?? expect.fail();
  tienda.enVivo.add(tienda.asignacionDe(siguiente).Id_Profesor);
  expect(clase.Id_Profesor).not.toBe(tienda.asignacionDe(siguiente).Id_Profesor);
  servidor.reloj.avanzar(51 * 60_000);
  expect(await estadoHoy()).toMatchObject({ tieneEntrada: true, horaIngreso: '10:20' });
  activarClase(tienda, siguiente);
  expect(await estadoHoy()).toMatchObject({ tieneEntrada: false, tieneEntradaPlantel: true });
});

test('who reads the code of another group’s class is told that, and not that the phone is a wrong one', async () => {
  const { tienda } = docente;
  const ajeno = [...tienda.alumnos.values()].find(
    (uno) => uno.Estado_Alu === 'Activo' && !mismaClase(uno, alumno.cuenta.persona as Alumno),
  );
  const cuerpo = { qrData: await proyectar(), tipoMovimiento: 'ENTRADA', deviceId: 'DEV_9' };
  const { pedir } = servidor.como(ajeno?.CURP ?? '', 'alumno');
  expect(await pedir('POST', '/api/asistencia-movil/check-in-web', cuerpo)).toMatchObject({
    estado: 409,
    message: 'Este código pertenece a la clase de otro grupo.',
  });
});

test('a code runs out, unless the phone read it in time and sends it later', async () => {
  const qrData = await proyectar();
  const leido = servidor.reloj.ahora().toISOString();
  servidor.reloj.avanzar(45 * 60_000);
  expect((await registrar(qrData)).success).toBe(false);
  expect((await registrar(`${qrData.slice(0, -8)}AAAAAAA=`)).success).toBe(false);
  const guardado = { esSincronizacionOffline: true, timestampEscaneo: leido };
  expect(await registrar(qrData, guardado)).toMatchObject({ data: { estadoHorario: 'A_TIEMPO' } });
});

test.each([
  ['is right', 0],
  ['is a minute fast', 1],
  ['is a day ahead', 24 * 60],
  ['is five minutes slow', -5],
  ['is a day behind', -24 * 60],
])('a check-in that waited on a phone whose clock %s bears the hour of the school', async (_, adelanto) => {
  const qrData = await proyectar();
  const enElTelefono = () => servidor.reloj.ahora().getTime() + adelanto * 60_000;
  const timestampEscaneo = new Date(enElTelefono()).toISOString();
  servidor.reloj.avanzar(45 * 60_000);
  const guardado = { esSincronizacionOffline: true, timestampEscaneo, timestamp_envio: enElTelefono() };
  expect(await registrar(qrData, guardado)).toMatchObject({ data: { estadoHorario: 'A_TIEMPO' } });
  expect(await estadoHoy()).toMatchObject({ horaIngreso: '10:20' });
});

test.each([
  ['is photographed, and read hours later on a phone whose clock was set back', 4 * 3_600_000, 0, false],
  ['was read in time, and came over a slow line', 20_000, 15_000, true],
])('a code that %s', async (_, alLeerlo, enLaLinea, vale) => {
  const qrData = await proyectar();
  const alProyectar = servidor.reloj.ahora().getTime();
  servidor.reloj.avanzar(alLeerlo + enLaLinea);
  const timestampEscaneo = new Date(alProyectar).toISOString();
  const guardado = { esSincronizacionOffline: true, timestampEscaneo, timestamp_envio: alProyectar };
  expect((await registrar(qrData, guardado)).success).toBe(vale);
});

test('without a gate nobody is late at school who checks in to class, and whom the teacher forgot has no day', async () => {
  const { tienda } = alumno;
  tienda.empezoVacia = true;
  await proyectar();
  const hoy = servidor.reloj.hoy();
  const horario = tienda.horariosClase.get(idClase) ?? expect.fail();
  const [sinTelefono, ...grupo] = tienda.alumnosDe(tienda.asignacionDe(horario));
  for (const uno of grupo) registrarEnClase(tienda, uno, horario, servidor.reloj.ahora());
  servidor.reloj.avanzar(8 * 3_600_000);
  expect(new Set(grupo.map((uno) => jornadaDe(tienda, uno, hoy)?.estado))).toEqual(new Set(['ASISTENCIA']));
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/presencia-plantel/${idClase}`);
  expect(data).toEqual({});
  // A class's code is no gate.
  expect(jornadaDe(tienda, sinTelefono as Alumno, hoy)?.estado).toBe('PENDIENTE');
});

test('who reads the code of a class and slips out is at school: his teacher and the head of teachers see whom to look for', async () => {
  await proyectar();
  servidor.reloj.avanzar(13 * 60_000); // the projector's cable
  await registrar(await proyectar());
  const { Id_Alumnado } = alumno.cuenta.persona as Alumno;
  servidor.reloj.avanzar(5 * 60_000);
  const asistencias = [{ id_alumnado: Id_Alumnado, estado: 'AUSENTE', observaciones: 'No está en el aula' }];
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', { id_horario_clase: idClase, asistencias });
  const { evasiones } = await docente.pedir('GET', `/api/profesor-asistencia/radar-evasion/${idClase}`);
  expect(evasiones).toContainEqual(expect.objectContaining({ id_alumnado: Id_Alumnado }));
  await docente.pedir('POST', '/api/profesor-clases/cerrar', { idClase: 1, idHorarioClase: idClase });
  const { tienda } = alumno;
  const loBuscan = () =>
    tienda.avisos.some((aviso) => aviso.Tipo === 'DISCREPANCIA_AULA' && aviso.Id_Alumnado === Id_Alumnado);
  expect(loBuscan()).toBe(true);
  expect(jornadaDe(tienda, alumno.cuenta.persona as Alumno, servidor.reloj.hoy())?.estado).toBe('ASISTENCIA');

  // It was another one: nobody looks for him any more.
  const siEstaba = [{ id_alumnado: Id_Alumnado, estado: 'PRESENTE' }];
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: idClase,
    asistencias: siEstaba,
  });
  servidor.reloj.avanzar(6 * 60_000);
  servidor.escuelas.ponerAlDia();
  expect(loBuscan()).toBe(false);
});

test('one phone registers attendance; a code by e-mail moves the right to another', async () => {
  const estado = (deviceId: string) =>
    alumno.pedir('GET', `/api/asistencia-movil/dispositivo-estado?deviceId=${deviceId}&deviceName=${deviceId}`);
  expect(await estado('DE_MAMA&soloConsulta=true')).toMatchObject({ esAutorizado: true });
  expect(await estado('DEV_1')).toMatchObject({ esAutorizado: true });
  expect(await estado('DE_MAMA&soloConsulta=true')).toMatchObject({ esAutorizado: false });
  expect(await estado('DEV_2')).toMatchObject({ esAutorizado: false, dispositivoActivo: { deviceName: 'DEV_1' } });
  const qrData = await proyectar();
  expect(await registrar(qrData, { deviceId: 'DEV_2' })).toMatchObject({
    estado: 403,
    codigo: 'DISPOSITIVO_NO_AUTORIZADO',
    dispositivoActivo: { deviceName: 'DEV_1' },
  });

  const transferir = (otp?: string) =>
    alumno.pedir('POST', '/api/asistencia-movil/confirmar-transferencia', { deviceId: 'DEV_2', otp });
  await alumno.pedir('POST', '/api/asistencia-movil/solicitar-transferencia-otp', { deviceId: 'DEV_2' });
  const codigo = servidor.bandeja.mensajes[0]?.codigo ?? '';
  expect((await transferir(codigo === '000000' ? '000001' : '000000')).success).toBe(false);
  expect(await transferir(codigo)).toMatchObject({ success: true, dispositivoActivo: { deviceId: 'DEV_2' } });
  expect((await registrar(qrData, { deviceId: 'DEV_1' })).estado).toBe(403);
  expect((await registrar(qrData, { deviceId: 'DEV_2' })).success).toBe(true);
});

test('an emptied browser is still the same phone: as its student checks in, signs in and links it, until he has another one', async () => {
  const { tienda, cuenta } = alumno;
  cuenta.pideCodigo = true;
  const quien = { identifier: 'alumno', password: 'Orvic318' };
  const { preAuthToken } = await servidor.pedir('POST', '/api/v2/auth/alumno', quien);
  const verificacion = { preAuthToken, otp: servidor.bandeja.mensajes[0]?.codigo };
  const { deviceId, galletas } = await servidor.pedir('POST', '/api/login/unified/verify-otp', verificacion);
  const cookie = `equipo=${galletas.equipo}`;
  const estado = ({ pedir } = alumno) =>
    pedir('GET', '/api/asistencia-movil/dispositivo-estado?deviceId=VACIO', undefined, { cookie });
  expect(await estado()).toMatchObject({ esAutorizado: true, deviceId });

  const dentro = await servidor.pedir('POST', '/api/v2/auth/alumno', quien, { cookie });
  expect(dentro).toMatchObject({ success: true, deviceId });
  const cabeceras = { cookie, authorization: `Bearer ${dentro.accessToken}`, 'user-agent': 'iPhone Mobile' };
  await alumno.pedir('POST', '/api/auth/webauthn/registro/nativo', {}, cabeceras);
  const registro = { qrData: await proyectar(), tipoMovimiento: 'ENTRADA', deviceId: 'VACIO' };
  expect((await alumno.pedir('POST', '/api/asistencia-movil/check-in-web', registro, { cookie })).success).toBe(true);

  const otro = [...tienda.alumnos.values()].find((uno) => uno !== cuenta.persona && uno.Estado_Alu === 'Activo');
  const amigo = servidor.como(otro?.CURP ?? '', 'alumno');
  await amigo.pedir('GET', '/api/asistencia-movil/dispositivo-estado?deviceId=DEL_AMIGO');
  expect(await estado(amigo)).toMatchObject({ esAutorizado: false });

  await alumno.pedir('POST', '/api/asistencia-movil/solicitar-transferencia-otp', { deviceId: 'DEV_2' });
  const otp = servidor.bandeja.mensajes[0]?.codigo;
  await alumno.pedir('POST', '/api/asistencia-movil/confirmar-transferencia', { deviceId: 'DEV_2', otp });
  expect(await estado()).toMatchObject({ esAutorizado: false });
});

async function entrarConCodigo(navegador: string) {
  alumno.cuenta.pideCodigo = true;
  const quien = { identifier: 'alumno', password: 'Orvic318', deviceId: 'DEV_2' };
  const { preAuthToken } = await servidor.pedir('POST', '/api/v2/auth/alumno', quien);
  const otp = servidor.bandeja.mensajes[0]?.codigo;
  const { accessToken } = await servidor.pedir('POST', '/api/login/unified/verify-otp', { preAuthToken, otp });
  return { authorization: `Bearer ${accessToken}`, 'user-agent': navegador };
}

/** Types the code that was mailed last. Gives what the phone says of itself from then on. */
const escribirCodigo: Record<string, () => Promise<Record<string, string>>> = {
  async 'to check in with it'() {
    await alumno.pedir('POST', '/api/asistencia-movil/solicitar-transferencia-otp', { deviceId: 'DEV_2' });
    const otp = servidor.bandeja.mensajes[0]?.codigo;
    await alumno.pedir('POST', '/api/asistencia-movil/confirmar-transferencia', { deviceId: 'DEV_2', otp });
    return {};
  },
  'to sign in on it': () => entrarConCodigo('Android Mobile'),
  'to sign in on it, a computer': () => entrarConCodigo('Windows'),
};
test.each(Object.keys(escribirCodigo))(
  'a device is linked at once after a code %s, though another was linked the evening before',
  async (cual) => {
    const pedir = (que: string, cabeceras = {}) =>
      alumno.pedir('POST', `/api/auth/webauthn/registro/${que}`, {}, cabeceras);
    await pedir('nativo');
    servidor.reloj.avanzar(12 * 3600_000);
    expect(await pedir('opciones')).toMatchObject({ cooldown: true, message: expect.stringMatching(/en 12 horas\.$/) });
    const cabeceras = await escribirCodigo[cual]?.();
    expect(await pedir('opciones', cabeceras)).toMatchObject({ success: true });
    await pedir('nativo', cabeceras);
    expect(await pedir('opciones', cabeceras)).toMatchObject({ cooldown: true });
  },
);

test.each([
  [1767225600, '549442'],
  [1767225604, '549442'],
  [1767225605, '621795'],
  [1767225610, '273148'],
  [1767225650, '021313'],
])('at second %i the phone shows %s', (segundo, codigo) => {
  expect(codigoRotativo('AAAA000101HDFBBB09#57', segundo)).toBe(codigo);
});

test('the kiosk lets in who shows the credential in time', async () => {
  const kiosco = servidor.como('prefectura', 'personal');
  const { Id_Alumnado, CURP } = alumno.cuenta.persona as { Id_Alumnado: number; CURP: string };
  const ts = Math.floor(servidor.reloj.ahora().getTime() / 1000);
  const k = codigoRotativo(`${CURP}#${Id_Alumnado}`, ts);
  const credencial = { t: 'ALU_TOTP', a: String(Id_Alumnado), c: CURP, k, ts, ten: 'orvic318', bio: 1 };
  const mostrar = (datos: object) =>
    kiosco.pedir('POST', '/api/qr/validar-credencial-alumno', {
      qrData: Buffer.from(JSON.stringify(datos)).toString('base64'),
    });
  expect((await mostrar({ ...credencial, k: '000000' })).success).toBe(false);
  expect(await mostrar(credencial)).toMatchObject({ success: true, movimiento: 'ENTRADA', estadoHorario: 'RETARDO' });
  servidor.reloj.avanzar(16_000);
  expect((await mostrar(credencial)).message).toBe('Código QR no reconocido o expirado.');
});

test('kiosk and projector serve the last student of the day and the first one after a long weekend, with a session that is over elsewhere', async () => {
  servidor.reloj.poner('2026-10-16T06:45:00');
  const guardia = servidor.como('admin', 'personal');
  const qrData = [...alumno.tienda.alumnos.values()].find(({ Id_Turno }) => Id_Turno === 'VES')?.Nro_de_Control;
  const sirvenA = async (cuando: string) => {
    servidor.reloj.poner(cuando);
    const leida = await guardia.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData });
    const proyectada = await guardia.pedir('POST', '/api/qr/generar', { puntoAcceso: 'SALIDA_PLANTEL' });
    return leida.estado !== 401 && proyectada.estado !== 401;
  };
  expect(await sirvenA('2026-10-16T13:00:00')).toBe(true);
  servidor.reloj.poner('2026-10-16T19:25:00');
  expect((await guardia.pedir('GET', '/api/user')).estado).toBe(401);
  expect(await sirvenA('2026-10-20T06:45:00')).toBe(true);
  expect(await sirvenA('2026-10-24T06:46:00')).toBe(false);
});

test('who signs out at the kiosk after a night is signed out there, too', async () => {
  const guardia = servidor.como('admin', 'personal');
  const generar = async () =>
    (await guardia.pedir('POST', '/api/qr/generar', { puntoAcceso: 'SALIDA_PLANTEL' })).estado;
  await generar();
  servidor.reloj.avanzar(13 * 3600_000);
  expect(await generar()).not.toBe(401);
  await guardia.pedir('POST', '/api/v2/auth/logout');
  expect(await generar()).toBe(401);
});

test('the printed card of somebody who has left the school opens nothing', async () => {
  const { tienda } = alumno;
  const [otro] = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Inactivo');
  const qrData = otro?.Nro_de_Control;
  const kiosco = servidor.como('prefectura', 'personal');
  expect((await kiosco.pedir('POST', '/api/qr/validar-credencial-alumno', { qrData })).estado).toBe(400);
});

test('on a Saturday, who reads the code of the lesson is present on Saturday', async () => {
  servidor.reloj.poner('2026-10-17T10:20:00');
  docente = servidor.como('docente', 'profesor');
  alumno = servidor.como('alumno', 'alumno');
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  idClase = data[1].Id_Horario_Clase;
  expect((await registrar(await proyectar())).success).toBe(true);
  const { Id_Alumnado } = alumno.cuenta.persona as { Id_Alumnado: number };
  const { alumnos } = await docente.pedir('GET', `/api/profesor-asistencia/lista/${idClase}?fecha=2026-10-17`);
  expect(alumnos).toContainEqual(expect.objectContaining({ Id_Alumnado, estado_actual: 'PRESENTE' }));
});

test('the teacher is called to the room once a minute, and not before he can open the lesson', async () => {
  const avisar = () => alumno.pedir('POST', '/api/alumno/dashboard/avisar-docente', { idHorarioClase: idClase });
  const sinLeer = async () => (await docente.pedir('GET', '/api/profesor-alertas/unread-count')).count;
  const antes = await sinLeer();
  servidor.reloj.avanzar(-11 * 60_000);
  expect(await avisar()).toMatchObject({ success: false, message: expect.stringContaining('desde las 10:10') });
  servidor.reloj.avanzar(60_000);
  expect((await avisar()).success).toBe(true);
  expect(await avisar()).toMatchObject({ cooldown: true, segundosRestantes: 60 });
  expect(await sinLeer()).toBe(antes + 1);
  servidor.reloj.avanzar(60_000);
  expect((await avisar()).success).toBe(true);
});
