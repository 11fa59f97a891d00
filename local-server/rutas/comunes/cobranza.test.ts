/*
 * Checks who may see what families owe, and that online payment settles a charge once. The tests
 * open their own server, sign in by user name with como, and send requests through pedir, whose
 * answers carry either the body or the refusal with its estado. The tables name a user and whether
 * he sees money, and the same flag is then expected wherever the amount could show. The last test
 * adds charges straight to the store and pays them through the routes.
 */
import { expect, test } from 'vitest';
import { sumar } from '../../agrupar';
import { abrirPrueba } from '../../servidor-de-prueba';
import { cobrar } from '../../tienda/cobranza/cargos';
import { libroDe } from '../../tienda/cobranza/libro';

test("a student's account adds up, and a guardian reads only that of his own children", async () => {
  const servidor = await abrirPrueba();
  const finanzas = servidor.como('finanzas', 'personal');
  const tutor = servidor.como('tutor', 'tutor');
  // The account id of a student is "alumno-" and his Id_Alumnado, so cutting the prefix gives the
  // id that the route wants.
  const cuentaDe = (usuario: string) =>
    `/api/cobranza/estado-cuenta/${servidor.como(usuario, 'alumno').cuenta.id.replace('alumno-', '')}`;

  const { data } = await finanzas.pedir('GET', cuentaDe('alumno.riesgo'));
  const total = (campo: string) => sumar(data.cargos, (cargo: Record<string, number>) => cargo[campo] ?? 0);
  // What was charged less what was paid must equal the balance that the same answer reports; the
  // sum of the payments is held against its own total below.
  expect(total('Monto_Original') - total('Monto_Pagado')).toBe(data.saldo_total);
  expect(data.totales.cargos_vencidos).toBeGreaterThan(0);
  expect(sumar(data.pagos, ({ Monto }: { Monto: number }) => Monto)).toBe(data.totales.total_pagado);

  expect(await tutor.pedir('GET', cuentaDe('alumno'))).toMatchObject({ success: true });
  // The same guardian and the same route as above: just the child differs, so the refusal comes
  // from the family tie and not from the role.
  expect(await tutor.pedir('GET', cuentaDe('alumno.riesgo'))).toMatchObject({ estado: 403 });
});

test.each([
  ['direccion', true],
  ['administrativo', true],
  ['control', false],
  ['prefectura', false],
  ['servicio', false],
])('%s learns what a family owes: %s, on whatever way', async (usuario, ve) => {
  const servidor = await abrirPrueba();
  const { cuenta } = servidor.como('alumno.riesgo', 'alumno');
  // Narrows the type of the account, so that persona is known to be a student.
  if (cuenta.portal !== 'alumno') throw new Error('alumno.riesgo is no student');
  const { Id_Alumnado, Nro_de_Control, Nombre_Completo } = cuenta.persona;
  const { pedir } = servidor.como(usuario, 'personal');

  const { data: alumnos } = await pedir('GET', `/api/alumnos?buscar=${Nro_de_Control}`);
  const { respuesta } = await pedir('POST', '/api/chat', { message: `¿Cuánto debe ${Nombre_Completo}?` });
  expect(respuesta).toContain(Nombre_Completo);
  // Four ways lead to the same debt: statement, movements, student list and chat. They are
  // compared as one object, so a failure shows which way disagrees with the rest.
  const caminos = {
    estado: (await pedir('GET', `/api/cobranza/estado-cuenta/${Id_Alumnado}`)).estado === 200,
    movimientos: (await pedir('GET', `/api/cobranza/historial-movimientos/${Id_Alumnado}`)).estado === 200,
    lista: alumnos[0].Saldo_Pendiente > 0,
    asistente: respuesta.includes('$'),
  };
  expect(caminos).toEqual({ estado: ve, movimientos: ve, lista: ve, asistente: ve });
});

test.each([
  ['direccion', true],
  ['prefectura', false],
])('%s reads how much somebody at risk owes: %s', async (usuario, ve) => {
  const { pedir } = (await abrirPrueba()).como(usuario, 'personal');
  const { data } = await pedir('GET', '/api/ews/alumnos');
  const [{ Id_Alumnado }] = data.alumnos;
  const { data: seguimiento } = await pedir('GET', `/api/ews/alumno/${Id_Alumnado}/perfil`);
  // The score is there for both users; what depends on the permission is the amount, whose key
  // must be absent and not merely empty.
  expect(seguimiento.perfil.Score_Deuda).toBeDefined();
  expect([data.alumnos[0], seguimiento.perfil].map((uno) => 'Monto_Deuda' in uno)).toEqual([ve, ve]);
});

test.each([
  ['direccion', true],
  ['servicio', false],
])('%s finds the paper with all debts among the documents: %s', async (usuario, ve) => {
  const { pedir } = (await abrirPrueba()).como(usuario, 'personal');
  const { data: documentos } = await pedir('GET', '/api/documentos/catalogo');
  expect(documentos.some(({ id }: { id: string }) => id === 'adeudos')).toBe(ve);
  const generar = (tipo: string, params = {}) => pedir('POST', '/api/documentos/generar', { tipo, params });
  // Who may not see debts gets 404 and not 403, in keeping with a catalogue that does not list the
  // paper for him.
  expect((await generar('adeudos')).estado).toBe(ve ? 200 : 404);
  expect((await generar('recibo_pago', { folio: 'REC-000001' })).estado).toBe(ve ? 200 : 404);
});

test('a card settles the charges that a guardian chose, once, and what the bank still looks at is not paid again', async () => {
  const servidor = await abrirPrueba();
  const { pedir, tienda, cuenta } = servidor.como('tutor', 'tutor');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const [hijo, hermano] = tienda.hijosDe(cuenta.persona.Id);
  if (!hijo || !hermano) throw new Error('tutor has no two children');
  const nuevo = ({ Id_Alumnado }: typeof hijo, Monto: number) =>
    cobrar(tienda, { Id_Alumnado, Monto, Id_Concepto: 1, Id_Ciclo: '', Fecha_Vencimiento: null }).Id_Cargo;
  // Fresh charges with known amounts, so the result does not hang on what the test data already
  // owes.
  const [uno, otro, delHermano] = [nuevo(hijo, 500.1), nuevo(hijo, 850.7), nuevo(hermano, 95)];
  const id_alumnado = String(hijo.Id_Alumnado);
  const abrir = (...cargos: number[]) =>
    pedir('POST', '/api/cobranza/pagar-online', { id_alumnado, cargos: cargos.map(String) });
  // Plays the bank's side: takes the clientSecret that abrir answered with and presents a card,
  // whose name selects the outcome.
  const pasar = ({ clientSecret }: { clientSecret?: string }, tarjeta: string) =>
    pedir('POST', `/__local/tarjeta/${clientSecret}`, { tarjeta });
  const debe = async () =>
    (await pedir('GET', `/api/cobranza/estado-cuenta/${id_alumnado}`)).data.cargos_pendientes.map(
      ({ Id_Cargo }: { Id_Cargo: number }) => Id_Cargo,
    );

  // The charge belongs to the sibling while id_alumnado names the other child, so it is refused
  // although the guardian answers for both.
  expect(await abrir(delHermano)).toMatchObject({ estado: 409, success: false });
  const sesion = await abrir(uno);
  // Both payments are opened before either is paid, and both include the first charge.
  const enOtraPestana = await abrir(uno, otro);
  // A declined card does not use up the payment: the next line pays the same one with a good card.
  expect(await pasar(sesion, 'rechazada')).toMatchObject({ success: false, message: 'Tu tarjeta fue rechazada.' });
  expect(await pasar(sesion, 'buena')).toMatchObject({ success: true });
  // The first has been paid already. The second still holds an unpaid charge, but also the one
  // just settled, so it is refused as a whole.
  for (const repetida of [sesion, enOtraPestana]) expect(await pasar(repetida, 'buena')).toMatchObject({ estado: 409 });
  // The array must match in length too, so this proves a single payment of 500.1.
  expect(libroDe(tienda).pagos.filter(({ Id_Cargo }) => Id_Cargo === uno)).toMatchObject([{ Monto: 500.1 }]);

  // While the bank decides, the charge still counts as owed, yet a new payment for it cannot be
  // opened.
  expect(await pasar(await abrir(otro), 'en-proceso')).toMatchObject({ success: true });
  expect(await abrir(otro)).toMatchObject({ estado: 409, message: expect.stringContaining('en proceso') });
  expect(await debe()).toContain(otro);
  expect(await debe()).not.toContain(uno);
});
