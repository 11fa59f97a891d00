/*
 * Tests the treasury through its web addresses, from charges and payments to cash cuts, batches,
 * discounts, catalogues and reports. Each test calls abrirTesoreria for a school of its own and
 * works with the helpers it returns, which share one student, one cycle and one signed-in account.
 * Refusals come back as answers with estado 409, so they are compared like any other result. Some
 * tests also reach into the store directly, to prepare what no request here sets up or to read
 * notices. Many expectations rest on the data that the school starts with, such as scholarships
 * and charges in several states.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../../servidor-de-prueba';
import { abrirSesion, cobrarSesion } from '../../../tienda/cobranza/en-linea';
import { libroDe, saldos, sumarPesos } from '../../../tienda/cobranza/libro';

// biome-ignore lint/suspicious/noExplicitAny: each address answers in its own form
type Datos = any;

/**
 * Closes the range of the income report. Other tests lean on the same day: a charge due on
 * 2026-10-12 is expected to be overdue, and a discount that ends then to be over.
 */
const HOY = '2026-10-13';
/**
 * The cut test needs this method to count as cash: a fund of 500 and a payment of 100 make 600,
 * which against 550 counted gives the difference of $50.00.
 */
const EFECTIVO = 1;

/** Opens a school of its own, and gives its treasury and one of its students. */
async function abrirTesoreria() {
  const servidor = await abrirPrueba();
  const { tienda, pedir } = servidor.como('finanzas', 'personal');
  // The grade matters: batches filtered by grade '1' must include this student, or the test of the
  // late arrival would count no duplicate.
  const [alumno] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!alumno) throw new Error('the class is empty');
  const api = (metodo: 'GET' | 'POST' | 'PUT' | 'DELETE', ruta: string, cuerpo?: object): Promise<Datos> =>
    pedir(metodo, `/api/cobranza/${ruta}`, cuerpo);
  const { data: conceptos } = await api('GET', 'conceptos');
  // Searches the list fetched once at the start, so it doesn't see concepts that a test adds or
  // changes afterwards.
  const conceptoDe = (codigo: string) => conceptos.find(({ Codigo }: Datos) => Codigo === codigo);
  const id_ciclo = tienda.cicloActivo()?.Id_Ciclo;
  const id_alumnado = alumno.Id_Alumnado;
  // The fields in mas are spread last, so they can replace the usual ones as well as add to them.
  const cobrar = (codigo: string, monto: number, mas: object = {}) =>
    api('POST', 'cargos', { id_alumnado, id_ciclo, id_concepto: conceptoDe(codigo).Id_Concepto, monto, ...mas });
  const cuenta = async () => (await api('GET', `estado-cuenta/${id_alumnado}`)).data;
  // Finds charges by their original amount and not by id. A test therefore needs an amount that no
  // other pending charge of this student has, and must ask for the new amount after a correction.
  const pendientes = async (...montos: number[]): Promise<Datos[]> =>
    (await cuenta()).cargos_pendientes.filter(({ Monto_Original }: Datos) => montos.includes(Monto_Original));
  // Pays the whole balance of each charge given, with a total that agrees with the lines. A test
  // that wants a wrong payment replaces one field through mas.
  const pagar = (cargos: Datos[], mas: object = {}) =>
    api('POST', 'pagos', {
      id_alumnado,
      id_metodo_pago: EFECTIVO,
      monto_total: sumarPesos(cargos, ({ Saldo_Pendiente }) => Saldo_Pendiente),
      cargos: cargos.map(({ Id_Cargo, Saldo_Pendiente }) => ({ id_cargo: Id_Cargo, monto: Saldo_Pendiente })),
      ...mas,
    });
  const abrir = () => api('POST', 'caja/abrir', { id_caja: 1, fondo_inicial: 500 });
  return { servidor, tienda, api, alumno, conceptoDe, id_ciclo, cobrar, cuenta, pendientes, pagar, abrir };
}

test('two charges are paid together, to the cent, and once although the request comes twice', async () => {
  const { api, cobrar, cuenta, pendientes, pagar, abrir } = await abrirTesoreria();
  await cobrar('EXA', 500.1);
  await cobrar('LAB', 850.7);
  // Read once and sent three times: before the desk is open, when it is open, and again after the
  // charges are paid.
  const cargos = await pendientes(500.1, 850.7);
  expect(await pagar(cargos)).toMatchObject({ estado: 409, message: expect.stringContaining('abrir la caja') });

  const { data: sesion } = await abrir();
  expect(await abrir()).toMatchObject({ estado: 409, success: false });
  // Taken after both charges were made and before the payment, so the difference is exactly what
  // the payment removes.
  const { total_pendiente: antes } = (await cuenta()).totales;
  const primera = await pagar(cargos);
  expect(primera).toMatchObject({ success: true, data: { folio_recibo: expect.stringMatching(/^REC-/) } });
  expect(await pagar(cargos)).toMatchObject({ estado: 409, message: expect.stringContaining('ya está pagado') });

  const { pagos, totales } = await cuenta();
  expect(pagos[0]).toMatchObject({ Folio_Recibo: primera.data.folio_recibo, Monto_Total: 1350.8 });
  // Counts in cents and rounds before dividing, so that no binary remainder spoils toBe. With 2000
  // pending before, 200000 - 135080 = 64920 gives 649.2.
  expect(totales.total_pendiente).toBe(Math.round(100 * antes - 135080) / 100);
  const { data: reporte } = await api('GET', `caja/reporte/${sesion.id_corte}`);
  // Two charges but one operation: the report counts payments, not the charges they cover, and the
  // refused attempts leave no trace in it.
  expect(reporte.informacionGeneral).toMatchObject({ Total_Ingresos: 1350.8, Cantidad_Operaciones: 1 });
  expect(reporte.listaPagos).toEqual([expect.objectContaining({ Monto_Total: 1350.8 })]);
});

test("nobody pays another student's charge, the same one twice, or under a control number", async () => {
  const { tienda, alumno, cobrar, pendientes, pagar, abrir } = await abrirTesoreria();
  await abrir();
  await cobrar('EXA', 77.7);
  const cargos = await pendientes(77.7);
  const otro = [...tienda.alumnos.values()].find(({ Id_Alumnado }) => Id_Alumnado !== alumno.Id_Alumnado);
  // Each attempt differs from a good payment in one respect. Giving the charge twice also doubles
  // the total to 155.4, so the sum still agrees and only the repetition can be the ground for
  // refusal. The total of 77 falls short of the line of 77.7.
  const negadas = [
    await pagar(cargos, { id_alumnado: otro?.Id_Alumnado }),
    await pagar(cargos, { id_alumnado: alumno.Nro_de_Control }),
    await pagar([...cargos, ...cargos]),
    await pagar(cargos, { monto_total: 77 }),
    await pagar([]),
  ];
  expect(negadas.map(({ estado, message }) => [estado, Boolean(message)])).toEqual(negadas.map(() => [409, true]));
  // The charge is still listed once as pending, so no refused attempt settled it.
  expect(await pendientes(77.7)).toHaveLength(1);
});

test('while the bank looks at a card payment its charge is neither paid again nor changed', async () => {
  const { api, tienda, alumno, cobrar, pendientes, pagar, abrir } = await abrirTesoreria();
  await abrir();
  await cobrar('EXA', 77.7);
  const cargos = await pendientes(77.7);
  const [{ Id_Cargo, Concepto }] = cargos;
  // The session is built directly in the store from the balance of this one charge, because the
  // test needs a bank answer that is still undecided.
  const deTarjeta = saldos(tienda, (cargo) => cargo.Id_Cargo === Id_Cargo);
  // The status 'processing' leaves the charge unpaid but held. The true result confirms that the
  // session took the status before the refusals are tried.
  expect(cobrarSesion(tienda, abrirSesion(tienda, alumno, deTarjeta), 'processing')).toBe(true);
  const negadas = [
    await pagar(cargos),
    await api('PUT', `cargos/${Id_Cargo}`, { monto_original: 44, fecha_vencimiento: null, observaciones: null }),
    await api('DELETE', `cargos/${Id_Cargo}`),
  ];
  // Paying, changing and deleting must all fail for this same reason; checking only for 409 would
  // let another refusal pass.
  const enProceso = { estado: 409, message: `${Concepto} tiene un pago en proceso.` };
  expect(negadas).toEqual(negadas.map(() => expect.objectContaining(enProceso)));
  expect(await pendientes(77.7)).toHaveLength(1);
});

test('a cut stands in the history with what was counted and who counted it, and the treasury hears of a difference', async () => {
  const { servidor, api, tienda, cobrar, pendientes, pagar, abrir } = await abrirTesoreria();
  const { data: sesion } = await abrir();
  await cobrar('EXA', 100);
  await pagar(await pendientes(100));
  // The desk opens with 500 and takes 100 in cash, so 600 should be there; counting 550 leaves the
  // $50.00 that the notice must name.
  const cierre = { id_corte: sesion.id_corte, efectivo_contado: 550, observaciones: '' };
  // Another account closes the desk than the one that opened it, so the history can show whether
  // it names the person who counted.
  const jefe = servidor.como('admin', 'personal');
  expect(await jefe.pedir('POST', '/api/cobranza/caja/cerrar', cierre)).toMatchObject({ success: true });
  // A cut that is closed can't be closed again, even with the same figures.
  expect(await api('POST', 'caja/cerrar', cierre)).toMatchObject({ estado: 409 });
  expect((await api('GET', 'caja/abierta')).data).toBeNull();
  const { data: historial } = await api('GET', 'caja/historial');
  const Nombre_Usuario = Reflect.get(jefe.cuenta.persona, 'Nombre_Completo');
  // Total_Efectivo is the 550 that was counted, not the 600 expected. The first entry must be the
  // newest one.
  expect(historial[0]).toMatchObject({ Fondo_Inicial: 500, Total_Ingresos: 100, Total_Efectivo: 550, Nombre_Usuario });
  expect(tienda.avisos[0]).toMatchObject({ Tipo: 'COBRANZA_CORTE_CAJA', Mensaje: expect.stringContaining('$50.00') });
});

test('only a charge of which nothing was paid changes or goes', async () => {
  const { api, cobrar, pendientes } = await abrirTesoreria();
  expect(await cobrar('EXA', 33, { descripcion: 'Marzo' })).toMatchObject({ success: true });
  // The same concept, amount and description a second time is refused as a repeat, so a single
  // charge of 33 is left for the next step to find.
  expect(await cobrar('EXA', 33, { descripcion: 'Marzo' })).toMatchObject({ estado: 409 });
  const [{ Id_Cargo }] = await pendientes(33);
  // Moves the amount from 33 to 44, which is why the charge is looked up under 44 afterwards, and
  // sets a due date that makes it overdue.
  const cambio = { monto_original: 44, fecha_vencimiento: '2026-10-12', observaciones: null };
  expect(await api('PUT', `cargos/${Id_Cargo}`, cambio)).toMatchObject({ success: true });
  expect(await pendientes(44)).toEqual([expect.objectContaining({ Id_Cargo, Vencido: 1 })]);
  expect(await api('DELETE', `cargos/${Id_Cargo}`)).toMatchObject({ success: true });
  expect(await pendientes(44)).toEqual([]);

  // The school must start with at least one charge in each of these states, since data[0] is used
  // without a check. Every one of them must refuse both the change and the deletion.
  for (const estado of ['PARCIAL', 'PAGADO', 'CANCELADO']) {
    const { data, resumen } = await api('GET', `cargos?estado=${estado}`);
    expect(resumen.total_cargos).toBe(data.length);
    expect(await api('PUT', `cargos/${data[0].Id_Cargo}`, cambio)).toMatchObject({ estado: 409 });
    expect(await api('DELETE', `cargos/${data[0].Id_Cargo}`)).toMatchObject({ estado: 409 });
  }
});

test('guardians read what a charge is now: corrected, in new words; deleted, not at all', async () => {
  const { tienda, api, alumno, cobrar, pendientes } = await abrirTesoreria();
  const [{ Id = 0 } = {}] = tienda.tutoresDe(alumno.Id_Alumnado);
  // Reduces each payment notice of this guardian to its title and first amount. The pattern has to
  // end in a digit, so a full stop after the sum is left out: '$500.00.' gives '$500.00'.
  const suyos = () =>
    tienda.avisos.flatMap(({ Tipo, destinatario, Titulo, Mensaje }) =>
      Tipo === 'COBRANZA_AVISO_PAGO' && destinatario === Id ? `${Titulo} ${Mensaje.match(/\$[\d.,]+\d/)}` : [],
    );
  const antes = suyos();
  await cobrar('EXA', 500);
  // Notices are read newest first, so the new one stands before those that were there already.
  expect(suyos()).toEqual(['Nuevo cargo $500.00', ...antes]);
  const [{ Id_Cargo }] = await pendientes(500);
  await api('PUT', `cargos/${Id_Cargo}`, { monto_original: 350 });
  // Repeats the amount and changes only the remarks; the guardian must get no further notice for
  // that.
  await api('PUT', `cargos/${Id_Cargo}`, { monto_original: 350, observaciones: 'Revisado' });
  // The corrected notice takes the place of the first one, so the list is one longer than at the
  // start and not two.
  expect(suyos()).toEqual(['Cargo corregido $350.00', ...antes]);
  await api('DELETE', `cargos/${Id_Cargo}`);
  // Deleting the charge withdraws its notice, and the list is again what it was before.
  expect(suyos()).toEqual(antes);
});

test('a late charge costs a student with a scholarship as much as the batch, unless somebody types an amount', async () => {
  const { api, conceptoDe, id_ciclo } = await abrirTesoreria();
  const { Id_Concepto: id_concepto, Monto_Base } = conceptoDe('CRE');
  const lote = { id_concepto, id_ciclo, id_periodo: 7, filtro_id_grado: '1' };
  // The preview is used only to find a student of the grade with a scholarship of 50 percent; it
  // isn't expected to charge anybody.
  const { data: previa } = await api('POST', 'cargos/lote/previsualizar', lote);
  const becado = previa.alumnos.find(({ Porcentaje_Beca }: Datos) => Porcentaje_Beca === 50);
  // The first charge names no amount and gets the concept's price less the scholarship; the second
  // types 100.5, which must stand without a discount.
  for (const monto of [undefined, 100.5])
    await api('POST', 'cargos', {
      id_alumnado: becado.Id_Alumnado,
      id_concepto,
      id_ciclo,
      monto,
      descripcion: 'Tarde',
    });
  const { data: cargos } = await api('GET', `cargos?busqueda=${becado.Nro_de_Control}`);
  const suyos = cargos.filter(({ Descripcion }: Datos) => Descripcion === 'Tarde');
  // The list runs from newest to oldest, so the typed amount comes first although it was charged
  // second.
  expect(suyos.map(({ Monto_Original }: Datos) => Monto_Original)).toEqual([100.5, Monto_Base / 2]);
});

test('a charge costs what its cycle does, less a discount that counted on its day', async () => {
  const { api, conceptoDe, id_ciclo } = await abrirTesoreria();
  const { Id_Concepto: id_concepto, Monto_Base } = conceptoDe('CRE');
  const lote = { id_concepto, id_ciclo, id_periodo: 7, filtro_id_grado: '1' };
  const becados = async () =>
    (await api('POST', 'cargos/lote/previsualizar', lote)).data.alumnos.filter(
      ({ Porcentaje_Beca }: Datos) => Porcentaje_Beca,
    );
  // Chosen before the discounts get their dates, because afterwards the same preview finds nobody.
  const [becado] = await becados();
  // Charges without an amount, so the price is worked out, and finds the charge again by its date.
  // Each call therefore needs a date that this student has no other charge of the concept on.
  const cobrado = async (fecha_cargo: string) => {
    const { Id_Alumnado: id_alumnado, Nro_de_Control } = becado;
    await api('POST', 'cargos', { id_alumnado, id_concepto, id_ciclo, fecha_cargo });
    const { data } = await api('GET', `cargos?busqueda=${Nro_de_Control}&id_concepto=${id_concepto}`);
    return data.find(({ Fecha_Cargo }: Datos) => Fecha_Cargo === fecha_cargo).Monto_Original;
  };
  const { data: tipos } = await api('GET', 'config/tipos-descuento');
  // Sends only the id and the two dates; the catalogue keeps the fields that a body leaves out, so
  // percentages and the active mark survive.
  for (const { Id_Tipo_Descuento } of tipos)
    await api('POST', 'config/tipos-descuento', {
      id_tipo_descuento: Id_Tipo_Descuento,
      fecha_vigencia_inicio: '2026-09-01',
      fecha_vigencia_fin: '2026-10-12',
    });
  expect(await becados()).toEqual([]);
  // The first day belongs to the period: the full price holds on August 31 and half of it on
  // September 1.
  expect([await cobrado('2026-08-31'), await cobrado('2026-09-01')]).toEqual([Monto_Base, Monto_Base / 2]);

  const delCiclo = { id_concepto, id_ciclo, monto: 200, activo: true };
  await api('POST', 'config/conceptos-ciclo', delCiclo);
  // An amount set for the cycle replaces the base price, and the discount comes off that amount:
  // 200 becomes 100 on October 12, the last day of the period, and stays 200 on the 13th.
  expect([await cobrado('2026-10-12'), await cobrado('2026-10-13')]).toEqual([100, 200]);
  const { data: montos } = await api('GET', 'config/conceptos-ciclo');
  // The assignment just added is last in the list, and its id turns this into an update. The false
  // must come after the spread, or the true inside delCiclo would win.
  await api('POST', 'config/conceptos-ciclo', { id: montos.at(-1).Id, ...delCiclo, activo: false });
  // An inactive assignment is passed over, so the price goes back to the concept's base, still
  // less the half because the day lies within the period.
  expect(await cobrado('2026-10-11')).toBe(Monto_Base / 2);
});

test('an active scholarship from November on comes off what falls due then, also where it is charged before', async () => {
  const { tienda, api, conceptoDe, id_ciclo } = await abrirTesoreria();
  const { Id_Concepto: id_concepto, Monto_Base } = conceptoDe('COL-11');
  const [beca] = libroDe(tienda).becas;
  const id_tipo_descuento = beca?.Id_Tipo_Descuento;
  // The batch is narrowed to the grade of the student who has the scholarship, so that the preview
  // contains that student.
  const { Id_Grado: filtro_id_grado } = tienda.alumnos.get(beca?.Id_Alumnado ?? 0) ?? {};
  const suyo = ({ Id_Alumnado }: Datos) => Id_Alumnado === beca?.Id_Alumnado;
  const lote = (fecha_vencimiento: string) => ({ id_concepto, id_ciclo, filtro_id_grado, fecha_vencimiento });
  const becaAl = async (vence: string) =>
    (await api('POST', 'cargos/lote/previsualizar', lote(vence))).data.alumnos.find(suyo).Porcentaje_Beca;

  // Moves only the start of the discount. What decides is the day the charge falls due: October 31
  // is too early and November 5 is not, whatever the day of the request.
  await api('POST', 'config/tipos-descuento', { id_tipo_descuento, fecha_vigencia_inicio: '2026-11-01' });
  expect([await becaAl('2026-10-31'), await becaAl('2026-11-05')]).toEqual([0, beca?.Porcentaje]);
  // Switching the type off ends the discount even within its dates, and switching it on again
  // restores it for the batch that follows.
  await api('POST', 'config/tipos-descuento', { id_tipo_descuento, activo: false });
  expect(await becaAl('2026-11-05')).toBe(0);
  await api('POST', 'config/tipos-descuento', { id_tipo_descuento, activo: true });
  await api('POST', 'cargos/lote', lote('2026-11-05'));
  const { data: cargos } = await api('GET', `cargos?id_concepto=${id_concepto}`);
  // Takes the percentage off the base price: with 25 percent, 1 - 25 / 100 leaves 0.75 of it.
  expect(cargos.find(suyo).Monto_Original).toBe(Monto_Base * (1 - (beca?.Porcentaje ?? 0) / 100));
});

// Each row gives the day of the charge, the expected price and the first and last day of the
// discount. Together they fix the rule for a charge outside its cycle: the discount counts if it
// holds on the day of the charge or on the nearest end of the cycle. For July 28, a period from
// August 17 counts by the cycle's first day and one from July 18 by the day itself, while August 1
// to 7 touches neither. After the cycle, July 9 takes the place of August 17.
test.each([
  ['before its cycle', '2026-07-28', 'less', 'begins with it', '2026-08-17', '2026-11-15'],
  ['before its cycle', '2026-07-28', 'less', 'is for who enrols early', '2026-07-18', '2026-08-07'],
  ['before its cycle', '2026-07-28', 'no less for', 'is for the first week of August', '2026-08-01', '2026-08-07'],
  ['after its cycle', '2027-07-29', 'less', 'ended with it', '2026-08-17', '2027-07-09'],
  ['after its cycle', '2027-07-29', 'less', 'the school has renewed', '2027-07-10', '2028-07-07'],
  ['after its cycle', '2027-07-29', 'no less for', 'ended in January', '2026-08-17', '2027-01-22'],
])('a fee that is charged %s, on %s, costs %s a discount that %s', async (_, fecha_cargo, cuesta, __, desde, hasta) => {
  const { api, tienda, conceptoDe } = await abrirTesoreria();
  const { Id_Concepto: id_concepto, Monto_Base } = conceptoDe('CRE');
  const [beca] = libroDe(tienda).becas;
  const ciclo = tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === beca?.Id_Ciclo);
  if (!beca || !ciclo) throw new Error('nobody has a scholarship');
  // Writes the cycle's dates into the store itself, since the rows of the table only make sense
  // against these two days.
  Object.assign(ciclo, { Fecha_Inicio: '2026-08-17', Fecha_Fin: '2027-07-09' });
  await api('POST', 'config/tipos-descuento', {
    id_tipo_descuento: beca.Id_Tipo_Descuento,
    fecha_vigencia_inicio: desde,
    fecha_vigencia_fin: hasta,
  });
  await api('POST', 'cargos', { id_alumnado: beca.Id_Alumnado, id_concepto, id_ciclo: beca.Id_Ciclo, fecha_cargo });
  const { data } = await api('GET', `cargos?id_concepto=${id_concepto}`);
  const cargo = data.find(({ Fecha_Cargo }: Datos) => Fecha_Cargo === fecha_cargo);
  expect(cargo.Monto_Original).toBe(cuesta === 'less' ? Monto_Base * (1 - beca.Porcentaje / 100) : Monto_Base);
});

test('who came late and was charged alone is left out when the batch runs again, and not in the next month', async () => {
  const { api, cobrar, conceptoDe, id_ciclo } = await abrirTesoreria();
  const deGrado = (grado: string, id_periodo: number) => ({
    id_concepto: conceptoDe('CRE').Id_Concepto,
    id_ciclo,
    id_periodo,
    filtro_id_grado: grado,
  });
  const duplicados = async (id_periodo: number) =>
    (await api('POST', 'cargos/lote/previsualizar', deGrado('1', id_periodo))).data.total_duplicados;
  // Running the batch for grade 3 gives the concept a charge run in period 9 without charging
  // anybody in grade 1.
  await api('POST', 'cargos/lote', deGrado('3', 9));
  expect(await duplicados(9)).toBe(0);
  await cobrar('CRE', 300);
  // The single charge named no period, yet it must count for 9, where the concept was last charged
  // in a batch, and leave the student open for 10.
  expect([await duplicados(9), await duplicados(10)]).toEqual([1, 0]);
});

test('a batch charges each student once, and those with a scholarship less', async () => {
  const { api, conceptoDe, id_ciclo } = await abrirTesoreria();
  const concepto = conceptoDe('CRE');
  const lote = { id_concepto: concepto.Id_Concepto, id_ciclo, id_periodo: null, filtro_id_grado: '1' };
  const { data: previa } = await api('POST', 'cargos/lote/previsualizar', lote);
  // Somebody in the grade must have been charged before, or the count of those left out would
  // prove nothing.
  expect(previa.total_duplicados).toBeGreaterThan(0);
  const becados = previa.alumnos.filter(({ Porcentaje_Beca }: Datos) => Porcentaje_Beca === 50);
  expect(becados.length).toBeGreaterThan(0);

  const { data: hecho } = await api('POST', 'cargos/lote', { ...lote, monto: 100.5 });
  // Scholarships halve the typed amount too in a batch, unlike in a single charge. With 10
  // students to charge and 2 scholarships, 8 × 100.5 + 2 × 50.25 makes 904.5.
  expect(hecho).toMatchObject({
    cargos_generados: previa.total_elegibles,
    cargos_omitidos: previa.total_duplicados,
    monto_total: 100.5 * (previa.total_elegibles - becados.length) + 50.25 * becados.length,
  });
  // Nobody is left to charge, and the batch refuses instead of reporting zero charges.
  expect(await api('POST', 'cargos/lote', lote)).toMatchObject({ estado: 409 });
  expect((await api('POST', 'cargos/lote/previsualizar', lote)).data.total_elegibles).toBe(0);
  // Duplicates are counted within a period, so the same concept is open to everybody in period 2.
  expect((await api('POST', 'cargos/lote/previsualizar', { ...lote, id_periodo: 2 })).data.total_duplicados).toBe(0);
});

test.each([
  ['conceptos', 'Id_Concepto', { codigo: 'NVO', nombre: 'Nuevo', tipo: 'OTRO', monto_base: 10 }],
  ['config/metodos-pago', 'Id_Metodo', { codigo: 'NVO', nombre: 'Nuevo', tipo: 'OTRO', activo: true }],
  ['config/cajas', 'Id_Caja', { nombre: 'Nueva', activa: true }],
  ['config/tipos-descuento', 'Id_Tipo_Descuento', { codigo: 'NVO', nombre: 'Nuevo', tipo: 'BECA', activo: true }],
])(
  '%s: a code is taken once, a write leaves alone what it does not name, and what is in use stays',
  async (ruta, clave, nuevo) => {
    const { api } = await abrirTesoreria();
    const lista = async (): Promise<Datos[]> => (await api('GET', ruta)).data;
    // The first record of each list has to be one that is in use from the start, because the end
    // of the test expects it to survive a deletion.
    const [usado] = await lista();
    expect(await api('POST', ruta, nuevo)).toMatchObject({ success: true });
    expect(await api('POST', ruta, nuevo)).toMatchObject({ estado: 409 });
    const creado = (await lista()).find(({ Nombre }) => Nombre === nuevo.nombre);
    // The id goes as text and under its name in small letters, the way a form would send it. Only
    // the name changes, and toContainEqual then compares all the other fields with the record as
    // created.
    await api('POST', ruta, { [clave.toLowerCase()]: String(creado[clave]), nombre: 'Otro nombre' });
    expect(await lista()).toContainEqual({ ...creado, Nombre: 'Otro nombre' });
    expect(await api('DELETE', `${ruta}/${creado[clave]}`)).toMatchObject({ success: true });
    // The answer isn't checked, because it differs: a concept in use is refused, while the other
    // catalogues report success and switch the record off. Either way it must still be listed.
    await api('DELETE', `${ruta}/${usado[clave]}`);
    const quedan = (await lista()).map((uno) => uno[clave]);
    expect(quedan).toContain(usado[clave]);
    expect(quedan).not.toContain(creado[clave]);
  },
);

test('income is the same by day, by concept and by method', async () => {
  const { api } = await abrirTesoreria();
  const informe = async (tipo: string) =>
    (await api('GET', `reportes/ingresos?fecha_inicio=2026-06-01&fecha_fin=${HOY}&tipo=${tipo}`)).data;
  for (const tipo of ['DIA', 'CONCEPTO', 'METODO']) {
    const { detalle, totales } = await informe(tipo);
    // With a single line the sum below would match the total without showing that the grouping
    // loses nothing.
    expect(detalle.length).toBeGreaterThan(1);
    expect(sumarPesos(detalle, ({ Total_Ingresos }: Datos) => Total_Ingresos)).toBe(totales.Total_Ingresos);
    // However the lines are grouped, the totals must equal those of the report by day for the same
    // range.
    expect(totales).toEqual((await informe('DIA')).totales);
  }
});
