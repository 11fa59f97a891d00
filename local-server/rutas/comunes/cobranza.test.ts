import { expect, test } from 'vitest';
import { sumar } from '../../agrupar';
import { abrirPrueba } from '../../servidor-de-prueba';
import { cobrar } from '../../tienda/cobranza/cargos';
import { libroDe } from '../../tienda/cobranza/libro';

test("a student's account adds up, and a guardian reads only that of his own children", async () => {
  const servidor = await abrirPrueba();
  const control = servidor.como('control', 'personal');
  const tutor = servidor.como('tutor', 'tutor');
  const cuentaDe = (usuario: string) =>
    `/api/cobranza/estado-cuenta/${servidor.como(usuario, 'alumno').cuenta.id.replace('alumno-', '')}`;

  const { data } = await control.pedir('GET', cuentaDe('alumno.riesgo'));
  const total = (campo: string) => sumar(data.cargos, (cargo: Record<string, number>) => cargo[campo] ?? 0);
  expect(total('Monto_Original') - total('Monto_Pagado')).toBe(data.saldo_total);
  expect(data.totales.cargos_vencidos).toBeGreaterThan(0);
  expect(sumar(data.pagos, ({ Monto }: { Monto: number }) => Monto)).toBe(data.totales.total_pagado);

  expect(await tutor.pedir('GET', cuentaDe('alumno'))).toMatchObject({ success: true });
  expect(await tutor.pedir('GET', cuentaDe('alumno.riesgo'))).toMatchObject({ estado: 403 });
});

test('a card settles the charges that a guardian chose, once, and what the bank still looks at is not paid again', async () => {
  const servidor = await abrirPrueba();
  const { pedir, tienda, cuenta } = servidor.como('tutor', 'tutor');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const [hijo, hermano] = tienda.hijosDe(cuenta.persona.Id);
  if (!hijo || !hermano) throw new Error('tutor has no two children');
  const nuevo = ({ Id_Alumnado }: typeof hijo, Monto: number) =>
    cobrar(tienda, { Id_Alumnado, Monto, Id_Concepto: 1, Id_Ciclo: '', Fecha_Vencimiento: null }).Id_Cargo;
  const [uno, otro, delHermano] = [nuevo(hijo, 500.1), nuevo(hijo, 850.7), nuevo(hermano, 95)];
  const id_alumnado = String(hijo.Id_Alumnado);
  const abrir = (...cargos: number[]) =>
    pedir('POST', '/api/cobranza/pagar-online', { id_alumnado, cargos: cargos.map(String) });
  const pasar = ({ clientSecret }: { clientSecret?: string }, tarjeta: string) =>
    pedir('POST', `/__local/tarjeta/${clientSecret}`, { tarjeta });
  const debe = async () =>
    (await pedir('GET', `/api/cobranza/estado-cuenta/${id_alumnado}`)).data.cargos_pendientes.map(
      ({ Id_Cargo }: { Id_Cargo: number }) => Id_Cargo,
    );

  expect(await abrir(delHermano)).toMatchObject({ estado: 409, success: false });
  const sesion = await abrir(uno);
  const enOtraPestana = await abrir(uno, otro);
  expect(await pasar(sesion, 'rechazada')).toMatchObject({ success: false, message: 'Tu tarjeta fue rechazada.' });
  expect(await pasar(sesion, 'buena')).toMatchObject({ success: true });
  for (const repetida of [sesion, enOtraPestana]) expect(await pasar(repetida, 'buena')).toMatchObject({ estado: 409 });
  expect(libroDe(tienda).pagos.filter(({ Id_Cargo }) => Id_Cargo === uno)).toMatchObject([{ Monto: 500.1 }]);

  expect(await pasar(await abrir(otro), 'en-proceso')).toMatchObject({ success: true });
  expect(await abrir(otro)).toMatchObject({ estado: 409, message: expect.stringContaining('en proceso') });
  expect(await debe()).toContain(otro);
  expect(await debe()).not.toContain(uno);
});
