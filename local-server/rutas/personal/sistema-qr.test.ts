/*
 * Checks how administrators run the QR codes: who may project them, which settings rule a scan,
 * and what history and figures show afterwards. Codes are made through one route and scanned by
 * the student through another, while the admin routes change the rules in between. The tests move
 * the server's clock to let codes grow old.
 */
import { beforeEach, expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

/**
 * Filled anew before each test. The helpers below read these variables when they are called, so
 * they reach the current server.
 */
let servidor: Awaited<ReturnType<typeof abrirPrueba>>;
let admin: ReturnType<typeof servidor.como>;
let prefecto: ReturnType<typeof servidor.como>;
let alumno: ReturnType<typeof servidor.como>;
beforeEach(async () => {
  servidor = await abrirPrueba();
  admin = servidor.como('admin', 'personal');
  prefecto = servidor.como('prefectura', 'personal');
  alumno = servidor.como('alumno', 'alumno');
});

const RUTA = '/api/qr/admin';
const generar = (quien: typeof admin, puntoAcceso = 'ENTRADA_PLANTEL') =>
  quien.pedir('POST', '/api/qr/generar', { puntoAcceso });
const generadores = async () => (await admin.pedir('GET', `${RUTA}/generadores`)).generadores;
const configurar = (cambios: object) => admin.pedir('PUT', `${RUTA}/configuracion`, cambios);
/**
 * Scans as the student from DEV_1. What is in ademas is spread last and wins, which lets a test
 * send another phone.
 */
const registrar = (qrData: string, ademas: object = {}) =>
  alumno.pedir('POST', '/api/asistencia-movil/check-in-web', {
    qrData,
    tipoMovimiento: 'ENTRADA',
    deviceId: 'DEV_1',
    ...ademas,
  });

test('staff project what they were authorised for, and nothing once that is suspended or gone', async () => {
  // The list starts with the prefect's entry, the same person who signs in as prefecto.
  const [suya] = await generadores();
  const { usuarios } = await admin.pedir('GET', `${RUTA}/buscar-usuarios?q=${suya.Id_Usuario}`);
  expect(usuarios).toMatchObject([{ id: suya.Id_Usuario, nombre: suya.Nombre_Usuario, tipo: 'PREFECTO' }]);
  await admin.pedir('DELETE', `${RUTA}/generadores/${suya.Id}`);
  expect(await generar(prefecto)).toMatchObject({
    estado: 403,
    mensaje: 'No tienes autorización para generar códigos QR.',
  });
  // The administrator needs no entry in the list to make a code.
  expect((await generar(admin)).success).toBe(true);

  // Allows codes for the school entrance only, so the request for a class code further down is
  // refused.
  const nueva = { idUsuario: suya.Id_Usuario, tipoUsuario: 'PREFECTO', puedeGenerarPlantel: true };
  expect((await admin.pedir('POST', `${RUTA}/generadores`, nueva)).success).toBe(true);
  expect((await admin.pedir('POST', `${RUTA}/generadores`, nueva)).mensaje).toContain('ya está en la lista');
  expect((await generar(prefecto)).success).toBe(true);
  expect((await generar(prefecto, 'ENTRADA_CLASE')).mensaje).toBe(
    'No tienes autorización para generar códigos de clases.',
  );

  // New entries go to the end of the list, so the last one is that just added.
  const { Id } = (await generadores()).at(-1);
  await admin.pedir('PUT', `${RUTA}/generadores/${Id}/toggle`, { activo: false });
  expect((await generar(prefecto)).estado).toBe(403);
});

test('the settings rule how long a code lives, which phone counts, and what was scanned without a network', async () => {
  // 121 is one second above the highest value allowed.
  expect(await configurar({ TOKEN_EXPIRACION_SEGUNDOS: '121' })).toMatchObject({
    estado: 400,
    message: 'El tiempo de expiración debe estar entre 5 y 120.',
  });
  // Links DEV_1 to the student, which is why DEV_2 is turned away later.
  await alumno.pedir('GET', '/api/asistencia-movil/dispositivo-estado?deviceId=DEV_1');
  const { qrData } = await generar(admin);
  // The scan is stamped before the clock moves, when the code was still fresh.
  const leido = { esSincronizacionOffline: true, timestampEscaneo: servidor.reloj.ahora().toISOString() };
  servidor.reloj.avanzar(20_000);
  // The code is 20 seconds old and the limit is now 15, so it has expired although it was made
  // before the change. The later scans claim to be from earlier, and the offline rules decide on
  // them.
  await configurar({ TOKEN_EXPIRACION_SEGUNDOS: '15', PERMITIR_MODO_OFFLINE: '0' });
  expect((await registrar(qrData)).message).toContain('expiró');
  expect((await registrar(qrData, leido)).message).toContain('sin conexión');

  await configurar({ PERMITIR_MODO_OFFLINE: '1', LOTE_OFFLINE_EXPIRACION_HORAS: '1' });
  expect((await registrar(qrData, { ...leido, deviceId: 'DEV_2' })).estado).toBe(403);
  await configurar({ VALIDAR_DISPOSITIVO_VINCULADO: '0' });
  expect((await registrar(qrData, { ...leido, deviceId: 'DEV_2' })).success).toBe(true);
  // With the 20 seconds from before, the scan is now just over the one hour allowed.
  servidor.reloj.avanzar(3_600_000);
  expect((await registrar(qrData, leido)).message).toContain('más de 1 hora ');
});

test('what is scanned is in the history and in the figures; a phone that is unlinked makes room for the next', async () => {
  const cifras = () => admin.pedir('GET', `${RUTA}/estadisticas`);
  const antes = await cifras();
  const { qrData } = await generar(admin);
  await registrar(qrData);
  await alumno.pedir('GET', '/api/asistencia-movil/dispositivo-estado?deviceId=DEV_1');
  expect(await cifras()).toMatchObject({
    checkinsHoy: antes.checkinsHoy + 1,
    dispositivos: antes.dispositivos + 1,
    tokensActivos: 1,
  });
  // Both days belong to the range, and the newest record comes first: today's scan leads and the
  // day before closes the list.
  const { registros } = await admin.pedir('GET', `${RUTA}/historial?fechaInicio=2026-10-12&fechaFin=2026-10-13`);
  expect(registros[0]).toMatchObject({
    Fecha_Registro: expect.stringMatching(/^2026-10-13T10:2/),
    Contexto: 'PLANTEL',
    Modo: 'ONLINE',
  });
  expect(registros.at(-1).Fecha_Registro).toMatch(/^2026-10-12/);

  const { dispositivos } = await admin.pedir('GET', `${RUTA}/dispositivos`);
  // The last phone in the list is the student's. Once it is gone, DEV_2 can take its place.
  await admin.pedir('DELETE', `${RUTA}/dispositivos/${dispositivos.at(-1).Id_Dispositivo}`);
  expect(await alumno.pedir('GET', '/api/asistencia-movil/dispositivo-estado?deviceId=DEV_2')).toMatchObject({
    esAutorizado: true,
  });
});
