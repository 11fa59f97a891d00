// What students owe and what they have paid. The cycle so far is worked out from the seed when somebody first asks.
import { agruparEnOrden } from '../agrupar';
import { suerte } from '../azar';
import type { Beca, Cargo, Corte, Pago } from '../modelo/cobranza';
import type { Alumno, Dia } from '../modelo/tipos';
import { horaDe, momento, porDia, sumarDias } from '../reloj';
import { conductaDe } from './asistencia/conducta';
import { archivarAviso, avisarFamilia } from './avisos/avisos';
import { registrosDeTema } from './temas';
import type { Tienda } from './tienda';

/**
 * Indexed from zero while months in dates count from one: "09" becomes 9 - 1 = 8, which is
 * septiembre.
 */
const MESES = 'enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre'.split(' ');
const [INSCRIPCION, COLEGIATURA] = [1850, 960];
const DIA_DE_PAGO = '10';
/**
 * Cash fills two of the four places, so an even draw picks it half the time.
 */
const METODOS: Pago['Metodo'][] = ['Efectivo', 'Efectivo', 'Transferencia', 'Tarjeta'];
const BECAS: [tipo: string, nombre: string, porcentaje: number][] = [
  ['BECA', 'Beca de excelencia', 50],
  ['BECA', 'Apoyo a la familia', 30],
  ['DESCUENTO', 'Descuento por hermanos', 15],
];

interface Libro {
  cargos: Cargo[];
  pagos: Pago[];
  becas: Beca[];
}

/** The school's charges, payments and scholarships of this cycle. */
export const libroDe = registrosDeTema('cobranza', (tienda) => {
  const libro: Libro = { cargos: [], pagos: [], becas: [] };
  // Students without a grade get no charges. The order of the students fixes the charge numbers,
  // and those feed the draws in pagarDespues, so another order would give other payments.
  for (const alumno of tienda.alumnos.values()) if (alumno.Id_Grado) sembrarCuenta(tienda, libro, alumno);
  return libro;
});

/** The months of the cycle that have begun. */
function mesesCobrados(tienda: Tienda): Dia[] {
  // Starts on the first of the month in which the cycle begins, even if the cycle starts later in
  // it. Adding 31 days to a first always lands in the next month, and the cut brings it back to
  // the first: 2024-02-01 gives 2024-03-03, then 2024-03-01. The end is the day of the seed, not
  // today, so the list doesn't grow as the clock moves on.
  const meses: Dia[] = [];
  for (
    let mes = `${tienda.cicloDeSiembra.Fecha_Inicio.slice(0, 7)}-01`;
    mes <= tienda.diaDeSiembra;
    mes = `${sumarDias(mes, 31).slice(0, 7)}-01`
  )
    meses.push(mes);
  return meses;
}

function sembrarCuenta(tienda: Tienda, libro: Libro, { Id_Alumnado }: Alumno): void {
  // About six students in a hundred get one, and the remainder of their number picks which:
  // student 7 gives 7 % 3 = 1, the family support of 30 per cent.
  const beca = suerte(tienda.azar, Id_Alumnado, 20) < 0.06 ? BECAS[Id_Alumnado % BECAS.length] : undefined;
  // Without a scholarship all three are undefined, so nothing is recorded below and the discount
  // counts as 0.
  const [Tipo_Descuento, Nombre_Descuento, Porcentaje] = beca ?? [];
  if (Tipo_Descuento && Nombre_Descuento && Porcentaje)
    libro.becas.push({ Id_Alumnado, Tipo_Descuento, Nombre_Descuento, Porcentaje });
  // Adds one charge, due on the 10th of the month in which it is made, and at once decides whether
  // and how it was paid.
  const cobrar = (Concepto: string, Monto: number, Fecha_Cargo: Dia) => {
    const Fecha_Vencimiento = `${Fecha_Cargo.slice(0, 7)}-${DIA_DE_PAGO}`;
    const { Id_Ciclo } = tienda.cicloDeSiembra;
    // Numbers run from 1 without gaps because seeding only appends to the list. Payments point to
    // their charge by this number.
    const suyo = { Id_Cargo: libro.cargos.length + 1, Id_Alumnado, Id_Ciclo };
    const cargo = { ...suyo, Concepto, Fecha_Cargo, Fecha_Vencimiento, Monto };
    libro.cargos.push(cargo);
    pagarDespues(tienda, libro, cargo);
  };
  for (const [lugar, mes] of mesesCobrados(tienda).entries()) {
    // The enrolment fee comes once, with the first month, and scholarships don't lower it.
    if (lugar === 0) cobrar('Inscripción', INSCRIPCION, mes);
    const nombre = MESES[Number(mes.slice(5, 7)) - 1];
    // Rounded to whole pesos. With 15 per cent off, 960 becomes 816; with 50 per cent, 480.
    cobrar(`Colegiatura ${nombre}`, Math.round(COLEGIATURA * (1 - (Porcentaje ?? 0) / 100)), mes);
  }
}

const DIAS_DE_PAGO = 14;

/**
 * The days on which a charge may be paid, from nine before the due date to four after it: due on
 * the 10th, that is the 1st to the 14th.
 */
const diasDePago = porDia((vencimiento) =>
  Array.from({ length: DIAS_DE_PAGO }, (_, lugar) => sumarDias(vencimiento, lugar - 9)),
);

/** Most families pay around the day; some are late, some pay half, and those of absent students have stopped. */
function pagarDespues(tienda: Tienda, libro: Libro, cargo: Cargo): void {
  // Each question about a charge has its own number, so its answers are drawn apart. Reusing a
  // number would tie two of them together.
  const azar = (que: number) => suerte(tienda.azar, cargo.Id_Cargo, que);
  const seDetuvo = conductaDe(tienda, cargo.Id_Alumnado) === 'ausente' && cargo.Concepto !== 'Inscripción';
  if (seDetuvo || azar(1) < 0.04) return;
  const fecha = diasDePago(cargo.Fecha_Vencimiento)[Math.floor(azar(2) * DIAS_DE_PAGO)];
  // Minutes since midnight: 480 plus 0 to 359, so from 08:00 to 13:59.
  const cuando = `${fecha}T${horaDe(8 * 60 + Math.floor(azar(3) * 360))}:00`;
  // A payment drawn for after the moment of the seed has not happened yet, so the charge stays
  // unpaid.
  if (cuando > momento(tienda.siembra)) return;
  // One in twenty pays half, such as 480 of 960. Seeding adds no second payment, so the rest stays
  // owed.
  const Monto = azar(4) < 0.05 ? Math.round(cargo.Monto / 2) : cargo.Monto;
  const Metodo = METODOS[Math.floor(azar(5) * METODOS.length)] ?? 'Efectivo';
  anotarPago(libro, cargo, { Monto, Metodo, fecha: cuando });
}

/**
 * Takes the folio from the count of payments, so each payment has one of its own: after 41 comes
 * REC-000042.
 */
const anotarPago = (
  libro: Libro,
  { Id_Cargo, Id_Alumnado, Concepto }: Cargo,
  pago: Pick<Pago, 'Monto' | 'Metodo' | 'fecha'>,
) =>
  libro.pagos.push({
    Folio: `REC-${String(libro.pagos.length + 1).padStart(6, '0')}`,
    Id_Cargo,
    Id_Alumnado,
    Concepto,
    ...pago,
  });

const pesos = (monto: number) => monto.toLocaleString('es-MX', { style: 'currency', currency: 'MXN' });

/** Somebody pays at the cash desk, now: the treasury and the family hear of it. */
export function registrarPago(tienda: Tienda, cargo: Cargo, pago: Pick<Pago, 'Monto' | 'Metodo'>): void {
  anotarPago(libroDe(tienda), cargo, { ...pago, fecha: momento(tienda.reloj.ahora()) });
  const { Id_Alumnado, Concepto } = cargo;
  const deQue = { Id_Alumnado, Mensaje: `${Concepto}: ${pesos(pago.Monto)}.` };
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: '8' },
    {
      ...deQue,
      Tipo: 'COBRANZA_PAGO_RECIBIDO',
      Titulo: 'Pago recibido en caja',
      Url: '/admin/cobranza/estado-cuenta.html',
    },
  );
  avisarFamilia(tienda, Id_Alumnado, { ...deQue, Tipo: 'PAGO_REGISTRADO', Titulo: 'Pago registrado' });
}

export interface Saldo extends Cargo {
  pagado: number;
  pendiente: number;
  vencido: boolean;
}

/** Every charge with what is left of it, in the order in which they fell due. */
export function saldos(tienda: Tienda): Saldo[] {
  const { cargos, pagos } = libroDe(tienda);
  const hoy = tienda.reloj.hoy();
  const pagado = new Map<number, number>();
  // Adds up partial payments by charge in one pass, so that the charges below needn't search the
  // list again.
  for (const { Id_Cargo, Monto } of pagos) pagado.set(Id_Cargo, (pagado.get(Id_Cargo) ?? 0) + Monto);
  return cargos.map((cargo) => {
    const suyo = pagado.get(cargo.Id_Cargo) ?? 0;
    const pendiente = cargo.Monto - suyo;
    // A charge due today isn't overdue yet; it is from tomorrow, if something is left. Days
    // compare as text because they are written year first.
    return { ...cargo, pagado: suyo, pendiente, vencido: pendiente > 0 && cargo.Fecha_Vencimiento < hoy };
  });
}

export const sumar = <Una>(lista: readonly Una[], cantidad: (una: Una) => number): number =>
  lista.reduce((suma, una) => suma + cantidad(una), 0);

/** The cash desk closes its book every evening. The newest come first. */
export const cortesDe = (tienda: Tienda): Corte[] =>
  agruparEnOrden(libroDe(tienda).pagos, ({ fecha }) => fecha.slice(0, 10))
    .map(([Fecha_Corte, pagos], lugar) => ({
      Id_Corte: lugar + 1,
      Id_Caja: 1,
      Total_Cobrado: sumar(pagos, ({ Monto }) => Monto),
      Estatus: Fecha_Corte === tienda.reloj.hoy() ? ('ABIERTO' as const) : ('CERRADO' as const),
      Fecha_Corte,
    }))
    .reverse();
