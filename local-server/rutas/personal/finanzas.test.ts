/*
 * Checks the money routes of the staff area against each other and against the ledger behind them.
 * The tests share one server and one store, and what a test changes stays changed for the next. So
 * they read the figures first and then compare by difference, such as 100 more income, instead of
 * expecting fixed amounts. Changes are mostly made directly in the ledger's lists, which shows
 * that the routes work out their figures at each request.
 */
import { expect, test } from 'vitest';
import { sumar } from '../../agrupar';
import { abrirPrueba } from '../../servidor-de-prueba';
import { cobrar } from '../../tienda/cobranza/cargos';
import { libroDe, saldos } from '../../tienda/cobranza/libro';

type Fila = Record<string, number>;

const servidor = await abrirPrueba();
const finanzas = servidor.como('finanzas', 'personal');
/**
 * Hands on the data alone; a test that needs the status has to call pedir itself.
 */
const leer = async (ruta: string) => (await finanzas.pedir('GET', ruta)).data;

test('every card says the same of the same money, and a payment counts at once', async () => {
  const { estadisticas, ingresosUltimos7Dias } = await leer('/api/cobranza/dashboard');
  const adeudos: Fila[] = await leer('/api/dashboard/adeudos-vencidos');
  const caja = await leer('/api/dashboard/cobranza-dashboard');
  const ciclo = await leer('/api/dashboard/resumen-financiero');
  // The rows of the list must add up to the card's total, and below there must be as many rows as
  // students counted as owing.
  expect(sumar(adeudos, ({ Total_Adeudo_Vencido = 0 }) => Total_Adeudo_Vencido)).toBe(
    estadisticas.TotalAdeudosVencidos,
  );
  expect(adeudos).toHaveLength(estadisticas.AlumnosConAdeudo);
  expect(caja).toMatchObject({
    Ingresos_Hoy: ingresosUltimos7Dias.at(-1).Total,
    Ingresos_Mes: estadisticas.TotalRecaudadoMes,
    Total_Adeudo: ciclo.Total_Pendiente,
  });

  const { pagos } = libroDe(finanzas.tienda);
  const [pago] = pagos;
  if (!pago) throw new Error('nobody has paid');
  // The copy of a real payment keeps its links to a student and a charge; only the amount and the
  // moment differ. The date has to be the test server's today, or Ingresos_Hoy would not rise.
  pagos.push({ ...pago, Monto: 100, fecha: '2026-10-13T10:00:00' });
  expect(await leer('/api/dashboard/cobranza-dashboard')).toMatchObject({
    Ingresos_Hoy: caja.Ingresos_Hoy + 100,
    Pagos_Hoy: caja.Pagos_Hoy + 1,
    Total_Adeudo: caja.Total_Adeudo - 100,
  });
});

test('a charge of nothing is paid, and nothing else', async () => {
  const { cargos } = libroDe(finanzas.tienda);
  // The charge is taken from the active cycle because the summary counts that cycle alone.
  const [cargo] = saldos(finanzas.tienda, ({ Id_Ciclo }) => Id_Ciclo === finanzas.tienda.cicloActivo()?.Id_Ciclo);
  if (!cargo) throw new Error('nobody is charged anything');
  const antes = await leer('/api/dashboard/resumen-financiero');
  // A new id keeps the copy apart from the payments of the charge it came from. With nothing to
  // pay it counts as paid at once, and the sums of money stay equal.
  cargos.push({ ...cargo, Id_Cargo: finanzas.tienda.nuevoId(), Monto: 0 });
  expect(await leer('/api/dashboard/resumen-financiero')).toEqual({
    ...antes,
    Total_Cargos: antes.Total_Cargos + 1,
    Cargos_Pagados: antes.Cargos_Pagados + 1,
  });
});

test("of this cycle's students those count as behind who owe anything, and nobody else", async () => {
  const { tienda } = finanzas;
  const balance = async () => {
    const { Alumnos_Con_Cargos, Alumnos_Con_Adeudo } = await leer('/api/dashboard/resumen-financiero');
    return [Alumnos_Con_Cargos, Alumnos_Con_Adeudo];
  };
  const [conCargos, conAdeudo] = await balance();
  const deudor = saldos(tienda).find(({ vencido }) => vencido);
  const suyos = libroDe(tienda).cargos.filter(({ Id_Alumnado }) => Id_Alumnado === deudor?.Id_Alumnado);
  const [uno] = suyos;
  if (!uno) throw new Error('nobody owes anything');
  const { Id_Alumnado, Id_Concepto, Id_Ciclo, Monto } = uno;
  // With all their charges in another cycle, the student drops out of both counts.
  for (const cargo of suyos) cargo.Id_Ciclo = 'the last one';
  expect(await balance()).toEqual([conCargos - 1, conAdeudo - 1]);
  // The new charge falls due in January 2027, after the test's today, and still puts the student
  // back among those who owe: the count asks for any debt, not for an overdue one.
  cobrar(tienda, { Id_Alumnado, Id_Concepto, Id_Ciclo, Monto, Fecha_Vencimiento: '2027-01-10' });
  expect(await balance()).toEqual([conCargos, conAdeudo]);
});

test("who keeps the records of students reads nobody's debts", async () => {
  const control = servidor.como('control', 'personal');
  expect(await control.pedir('GET', '/api/dashboard/adeudos-vencidos')).toMatchObject({ estado: 403 });
});

test("in one school some guardians can't be reached", async () => {
  const { data } = await servidor
    .como('finanzas', 'personal', 'tolmera')
    .pedir('GET', '/api/dashboard/adeudos-vencidos');
  const contactos = data.map(
    (una: Record<string, string>) => `${Boolean(una.TelefonoTutor)}/${Boolean(una.CorreoTutor)}`,
  );
  // A set leaves out how many rows there are and their order; what matters is that each of the
  // four mixes of phone and mail occurs.
  expect(new Set(contactos)).toEqual(new Set(['true/true', 'true/false', 'false/true', 'false/false']));
});

test('a charge that changes without a payment counts at once: in debts, and in how likely it is that a student leaves', async () => {
  const { tienda } = finanzas;
  const direccion = servidor.como('direccion', 'personal');
  // The large page size is there to get the student onto the first page; if they were missing,
  // reading Monto_Deuda would throw.
  const deudaEnRiesgo = async (id: number) =>
    (await direccion.pedir('GET', '/api/ews/alumnos?registrosPag=500')).data.alumnos.find(
      ({ Id_Alumnado }: Fila) => Id_Alumnado === id,
    ).Monto_Deuda;
  const deudas = async () => (await leer('/api/cobranza/dashboard')).estadisticas.TotalAdeudosVencidos;
  const [cargo] = saldos(tienda).filter(({ vencido }) => vencido);
  const enElLibro = libroDe(tienda).cargos.find(({ Id_Cargo }) => Id_Cargo === cargo?.Id_Cargo);
  if (!enElLibro) throw new Error('nobody owes anything');

  const [antes, enRiesgo] = [await deudas(), await deudaEnRiesgo(enElLibro.Id_Alumnado)];
  // The charge is already overdue, so the whole 1000 must show in both figures.
  enElLibro.Monto += 1000;
  expect(await deudas()).toBe(antes + 1000);
  expect(await deudaEnRiesgo(enElLibro.Id_Alumnado)).toBe(enRiesgo + 1000);
});
