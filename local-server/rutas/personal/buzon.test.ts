/*
 * Checks who among the staff hears of which event, by causing the event in the store or through
 * the teacher's routes and then reading alerts as one user after another. Each test opens its own
 * server, so events do not leak between tests, but the test data may already hold alerts. Counts
 * are therefore compared with a number taken beforehand, and new alerts are looked for at the head
 * of the list, where the latest come first.
 */
import { expect, test } from 'vitest';
import type { Alumno } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { registrarAcceso } from '../../tienda/asistencia/accesos';
import { cortarTolerancia } from '../../tienda/asistencia/corte-tolerancia';
import { avisosDe } from '../../tienda/avisos/avisos';
import { suscribir } from '../../tienda/avisos/dispositivos';
import { saldos } from '../../tienda/cobranza/libro';
import { registrarPago } from '../../tienda/cobranza/pagos';
import { pedirApoyo } from '../../tienda/riesgo/intervenciones';

const INBOX = '/api/caja-notificaciones/admin-inbox';

test('a department reads what is for it, and takes nothing from others', async () => {
  const servidor = await abrirPrueba();
  const finanzas = servidor.como('finanzas', 'personal');
  const direccion = servidor.como('direccion', 'personal');
  const leer = (quien: typeof finanzas, rol = 8) => quien.pedir('GET', `${INBOX}?rolDestino=${rol}&limite=50`);
  const [cargo] = saldos(finanzas.tienda);
  if (!cargo) throw new Error('nobody was charged');
  // Taken before the payment, since the inbox need not start empty.
  const { unreadCount: antes } = await leer(finanzas);
  registrarPago(finanzas.tienda, [{ cargo, Monto: 50 }], { Id_Metodo: 1 });
  const { alertas, unreadCount } = await leer(finanzas);
  expect(unreadCount).toBe(antes + 1);
  expect(alertas[0]).toMatchObject({ Tipo: 'COBRANZA_PAGO_RECIBIDO', Leida: false, Id_Alumnado: cargo.Id_Alumnado });
  // Asking for another role's inbox gives an empty list, not an error and not that role's alerts.
  expect((await leer(finanzas, 9)).alertas).toEqual([]);

  await finanzas.pedir('PUT', `/api/caja-notificaciones/admin-marcar-leida/${alertas[0].Id}`);
  expect(await leer(finanzas)).toMatchObject({ unreadCount: antes });
  await finanzas.pedir('PUT', '/api/caja-notificaciones/admin-marcar-todas-leidas');
  expect(await leer(finanzas)).toMatchObject({ unreadCount: 0 });
  // Finanzas has marked everything as read, yet direccion still counts the payment: one reader's
  // marks do not touch another's. The sum also relies on both having started with the same number
  // unread.
  expect(await leer(direccion)).toMatchObject({ unreadCount: antes + 1 });
});

// Each row gives the user, the alert types he hears, newest first, and the page each alert links
// to. The payment is made before the call for help, so `EWS_INTERVENCION` precedes it for
// direccion. `undefined` stands for an alert without a link to a page.
test.each([
  ['finanzas', ['COBRANZA_PAGO_RECIBIDO'], ['estado-cuenta']],
  ['administrativo', ['COBRANZA_PAGO_RECIBIDO'], ['estado-cuenta']],
  ['direccion', ['EWS_INTERVENCION', 'COBRANZA_PAGO_RECIBIDO'], ['perfil-alumno', undefined]],
  ['prefectura', ['EWS_INTERVENCION'], ['perfil-alumno']],
  ['control', [], []],
  ['jefatura', [], []],
  ['servicio', [], []],
])('of a payment and a call for help %s hears what the role may see: %j', async (usuario, tipos, paginas) => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta, pedir } = servidor.como(usuario, 'personal');
  // The device must be subscribed before the events, or there would be no push messages to compare
  // at the end.
  suscribir(tienda, { cuenta, direccion: 'https://push.test/1', plataforma: 'web', modelo: '', version: '' });
  const { count: antes } = await pedir('GET', '/api/caja-notificaciones/admin-unread-count');
  const [cargo] = saldos(tienda);
  const alumno = tienda.alumnos.get(cargo?.Id_Alumnado ?? 0);
  if (!cargo || !alumno) throw new Error('nobody was charged');
  registrarPago(tienda, [{ cargo, Monto: 50 }], { Id_Metodo: 1 });
  pedirApoyo(tienda, alumno, 'Me pegan en casa');

  const { alertas, unreadCount } = await pedir('GET', INBOX);
  expect(unreadCount).toBe(antes + tipos.length);
  // Takes the page name out of a link: `/x/estado-cuenta.html?id=1` gives `estado-cuenta`, and a
  // null link gives `undefined`.
  const pagina = (url?: string | null) => url?.match(/([\w-]+)\.html/)?.[1];
  const nuevas = alertas.slice(0, tipos.length);
  expect(nuevas.map(({ Tipo }: { Tipo: string }) => Tipo)).toEqual(tipos);
  expect(nuevas.map(({ Url }: { Url: string | null }) => pagina(Url))).toEqual(paginas);
  // Searches the whole inbox, not just the new alerts, so the student's words may not slip out
  // through another kind of alert.
  expect(JSON.stringify(alertas).includes('Me pegan en casa')).toBe(tipos.includes('EWS_INTERVENCION'));
  const empujados = servidor.bandeja.mensajes.filter(({ medio, para }) => medio === 'push' && para === cuenta.id);
  // A push has to open something, so an alert without a page of its own leads to the inbox
  // instead.
  expect(empujados.map(({ url }) => pagina(url))).toEqual(paginas.map((una) => una ?? 'caja-notificaciones'));
});

type Prueba = Awaited<ReturnType<typeof abrirPrueba>>;

/** Has a class miss a student who has passed the gate. */
async function faltarEnClase({ como, escuelas }: Prueba) {
  const docente = como('docente', 'profesor');
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  // Skips the first class and takes the second, so the teacher needs at least two on the day of
  // the test.
  const [, { Id_Horario_Clase }] = clases;
  const { data } = await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: Id_Horario_Clase });
  const alumno = como('alumno', 'alumno').cuenta.persona as Alumno;
  // Comes before the attendance list, so that the absence contradicts a student already known to
  // be inside.
  registrarAcceso(escuelas.principal, alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: Id_Horario_Clase,
    asistencias: [{ id_alumnado: alumno.Id_Alumnado, estado: 'AUSENTE' }],
  });
  // Closing sends back what activating the class returned, together with the class it belongs to.
  await docente.pedir('POST', '/api/profesor-clases/cerrar', { ...data, idHorarioClase: Id_Horario_Clase });
}

const cortar = ({ escuelas: { principal } }: Prueba) =>
  cortarTolerancia(principal, [...principal.alumnos.values()], false);

test.each([
  [
    'who is missing at the end of the tolerance is told to the staff who may excuse him, or keep his record',
    'ALERTA_TOLERANCIA_NO_LLEGADA',
    cortar,
    ['control', 'direccion', 'prefectura', 'administrativo'],
  ],
  [
    'who is at school and not in class is told to the staff who follow classes',
    'DISCREPANCIA_AULA',
    faltarEnClase,
    ['control', 'direccion', 'prefectura', 'jefatura'],
  ],
])('%s', async (_, tipo, faltar, oyen) => {
  const servidor = await abrirPrueba();
  await faltar(servidor);
  const personal = ['control', 'direccion', 'prefectura', 'administrativo', 'jefatura', 'finanzas', 'servicio'];
  // `filter` keeps the order of `personal`, so the expected names in the table must be listed in
  // that order too.
  const lectores = personal.filter((usuario) => {
    const { tienda, cuenta } = servidor.como(usuario, 'personal');
    return avisosDe(tienda, cuenta).some(({ Tipo }) => Tipo === tipo);
  });
  expect(lectores).toEqual(oyen);
});

test('offices read who is still missing: who comes late is no longer among them', async () => {
  const servidor = await abrirPrueba();
  const { tienda, cuenta } = servidor.como('prefectura', 'personal');
  cortar(servidor);
  // Reads the alerts afresh at each call. Returning `[]` from `flatMap` drops alerts of other
  // types.
  const faltan = () =>
    avisosDe(tienda, cuenta).flatMap(({ Tipo, Id_Alumnado }) =>
      Tipo === 'ALERTA_TOLERANCIA_NO_LLEGADA' ? Id_Alumnado : [],
    );
  const [tarde, ...demas] = faltan();
  registrarAcceso(tienda, tienda.alumnos.get(tarde ?? 0) as Alumno, { movimiento: 'ENTRADA', metodo: 'QR' });
  // The latecomer's alert is gone after his entry, while the others stay in the same order.
  expect(faltan()).toEqual(demas);
});

test('the treasury issues receipts of payments that there are, and no other papers', async () => {
  const finanzas = (await abrirPrueba()).como('finanzas', 'personal');
  const generar = (tipo: string, params: object) => finanzas.pedir('POST', '/api/documentos/generar', { tipo, params });
  // A receipt whose folio matches no payment is a bad request, while a kind of paper the treasury
  // does not issue is not found at all.
  expect(await generar('recibo_pago', { folio: 'REC-0' })).toMatchObject({ estado: 400 });
  expect(await generar('boleta', { idAlumnado: '1068' })).toMatchObject({ estado: 404 });
});
