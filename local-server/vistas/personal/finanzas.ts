/*
 * Sums up the school's money for the staff's dashboards: income by day, month and concept, the
 * share of charges collected, the cycle's balance, overdue debts and scholarships. Two sources
 * feed the figures: payments from the ledger, chosen by date, and charges with their balance.
 * Students with overdue charges are gathered in one place, so the dashboard, the balance and the
 * list of debtors go by the same rule. Nothing is kept between calls; a view works its figures out
 * afresh.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import type { Pago } from '../../modelo/cobranza';
import { diaSemana, fechaDe } from '../../reloj';
import { primeroQuienLee } from '../../tienda/avisos/mensajes';
import {
  becasVigentes,
  libroDe,
  nombreDeConcepto,
  recibosDe,
  type Saldo,
  saldos,
  sumarPesos,
} from '../../tienda/cobranza/libro';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { estadoDe } from '../cobranza';
import { bajo } from '../nombres';
import { porcentaje } from '../recuentos';

/** Figures of what the whole school is owed and has been paid. */

const SEMANA = 7;
const DIA_MS = 24 * 60 * 60 * 1000;

/**
 * The amount of a payment, or the full amount of a charge whatever has been paid on it.
 */
const montoDe = ({ Monto }: { Monto: number }) => Monto;
/**
 * What is still open of a charge, as against its full amount in `montoDe`.
 */
const pendienteDe = ({ pendiente }: Saldo) => pendiente;

/**
 * `comienzo` is the start of a date as text: a year and month select a whole month, a full date a
 * single day.
 */
const pagosDesde = (tienda: Tienda, comienzo: string): Pago[] =>
  libroDe(tienda).pagos.filter(({ fecha }) => fecha.startsWith(comienzo));

/**
 * The first seven characters of today's date are its year and month.
 */
const pagosDelMes = (tienda: Tienda) => pagosDesde(tienda, tienda.reloj.hoy().slice(0, 7));

/** Sums up what families have to pay by a day of this month. */
export const porCobrarEsteMes = (tienda: Tienda): number =>
  sumarPesos(
    saldos(tienda, ({ Fecha_Vencimiento }) => Fecha_Vencimiento?.slice(0, 7) === tienda.reloj.hoy().slice(0, 7)),
    montoDe,
  );

/**
 * One entry per student, with his overdue charges and what is still open of them. Charges that are
 * not due yet are left out.
 */
const vencidosPorAlumno = (tienda: Tienda) =>
  agrupar(
    saldos(tienda).filter(({ vencido }) => vencido),
    ({ Id_Alumnado }) => String(Id_Alumnado),
  ).flatMap(([id, cargos]) => {
    // The key was made text for grouping. Charges of a student who is not in the store are
    // dropped, and so are missing from the sums built on this.
    const alumno = tienda.alumnos.get(Number(id));
    return alumno ? [{ alumno, cargos, total: sumarPesos(cargos, pendienteDe) }] : [];
  });

export function vistaCobranza(tienda: Tienda) {
  const todos = saldos(tienda);
  const deudores = vencidosPorAlumno(tienda);
  // What has been paid on the charges, whenever that was. Set against their full amounts it gives
  // the index: 750 paid of 1000 charged is 75 per cent. The month's income is taken from the
  // payments instead.
  const cobrado = sumarPesos(todos, ({ pagado }) => pagado);
  return {
    estadisticas: {
      ...bajo(sumarPesos(pagosDelMes(tienda), montoDe), 'TotalRecaudadoMes', 'TotalRecaudado'),
      ...bajo(
        sumarPesos(deudores, ({ total }) => total),
        'TotalAdeudosVencidos',
        'AdeudosVencidos',
      ),
      ...bajo(deudores.length, 'AlumnosConAdeudo', 'TotalAlumnosConAdeudo'),
      ...bajo(porcentaje(cobrado, sumarPesos(todos, montoDe)), 'IndiceCobranza', 'PorcentajeCobranza'),
    },
    ingresosUltimos7Dias: tienda.reloj.ultimosDias(SEMANA).map((fecha) => ({
      ...bajo(fecha, 'Fecha', 'fecha'),
      Dia: diaSemana(fecha).slice(0, 3),
      ...bajo(sumarPesos(pagosDesde(tienda, fecha), montoDe), 'Total', 'Monto', 'total'),
    })),
    topConceptosMes: agrupar(pagosDelMes(tienda), (pago) => nombreDeConcepto(tienda, pago))
      .map(([concepto, pagos]) => ({ concepto, total: sumarPesos(pagos, montoDe) }))
      .sort((uno, otro) => otro.total - uno.total)
      .map(({ concepto, total }) => ({
        ...bajo(concepto, 'Concepto', 'Nombre_Concepto', 'Nombre'),
        ...bajo(total, 'Total', 'Monto', 'total'),
      })),
  };
}

/**
 * Today's income and number of receipts, beside the month's income and the whole open debt, which
 * includes charges that are not overdue.
 */
export function vistaCajaDeHoy(tienda: Tienda) {
  const deHoy = pagosDesde(tienda, tienda.reloj.hoy());
  return {
    Ingresos_Hoy: sumarPesos(deHoy, montoDe),
    Ingresos_Mes: sumarPesos(pagosDelMes(tienda), montoDe),
    Total_Adeudo: sumarPesos(saldos(tienda), pendienteDe),
    Pagos_Hoy: recibosDe(deHoy).length,
  };
}

/** Sums up the cycle's charges, or gives nothing while no cycle is on. */
export function vistaBalanceDelCiclo(tienda: Tienda) {
  const ciclo = tienda.cicloActivo();
  if (!ciclo) return null;
  const cargos = saldos(tienda).filter(({ Id_Ciclo }) => Id_Ciclo === ciclo.Id_Ciclo);
  // A set, so that a student with several charges counts once. It also narrows the overdue
  // students to those who have a charge in this cycle.
  const conCargos = new Set(cargos.map(({ Id_Alumnado }) => Id_Alumnado));
  const esperado = sumarPesos(cargos, montoDe);
  const recaudado = sumarPesos(cargos, ({ pagado }) => pagado);
  // Counts charges by the state `estadoDe` gives them, the same function for all three figures.
  const en = (estado: ReturnType<typeof estadoDe>) => cargos.filter((cargo) => estadoDe(cargo) === estado).length;
  return {
    Nombre_Ciclo: ciclo.Nombre_Ciclo,
    Total_Esperado: esperado,
    Total_Recaudado: recaudado,
    Total_Pendiente: sumarPesos(cargos, pendienteDe),
    Alumnos_Con_Cargos: conCargos.size,
    Alumnos_Con_Adeudo: vencidosPorAlumno(tienda).filter(({ alumno }) => conCargos.has(alumno.Id_Alumnado)).length,
    Total_Cargos: cargos.length,
    Cargos_Pagados: en('PAGADO'),
    Cargos_Parciales: en('PARCIAL'),
    Cargos_Pendientes: en('PENDIENTE'),
    Porcentaje_Recaudacion: porcentaje(recaudado, esperado),
  };
}

/** Lists students with overdue charges. Who owes most comes first. */
export function vistaAdeudosVencidos(tienda: Tienda) {
  // Read once, so that the whole list measures its days from the same date.
  const hoy = tienda.reloj.hoy();
  return vencidosPorAlumno(tienda)
    .sort((uno, otro) => otro.total - uno.total)
    .map(({ alumno, cargos, total }) => {
      // The first person given for the student is the contact. If there is none, or a field is
      // empty, the page gets null.
      const [tutor] = primeroQuienLee(tienda, alumno);
      const { NomGrado: Grado, Grupo, Turno } = nombresDeClase(tienda, alumno);
      // The earliest due date decides, as it gives the longest delay. A charge without a date
      // counts as due today, which is 0 days. Rounding evens out days of 23 or 25 hours when the
      // clocks change: a difference of 9.96 days gives 10.
      const desde = Math.min(...cargos.map(({ Fecha_Vencimiento }) => fechaDe(Fecha_Vencimiento ?? hoy).getTime()));
      return {
        Id_Alumnado: alumno.Id_Alumnado,
        ...bajo(alumno.Nombre_Completo, 'Nombre_Alumno', 'Nombre_Completo'),
        Nro_de_Control: alumno.Nro_de_Control,
        Grado,
        Grupo,
        Turno,
        ...bajo(total, 'Total_Adeudo_Vencido', 'Total_Adeudo'),
        Cargos_Vencidos: cargos.length,
        Max_Dias_Vencido: Math.round((fechaDe(hoy).getTime() - desde) / DIA_MS),
        TelefonoTutor: tutor?.Telefono || null,
        CorreoTutor: tutor?.Email || null,
      };
    });
}

/**
 * Inside `flatMap`, an empty array drops a scholarship whose student is not in the store, and a
 * plain object becomes one row.
 */
export const vistaBecasActivas = (tienda: Tienda) =>
  becasVigentes(tienda).flatMap(({ Id_Alumnado, Id_Tipo_Descuento, Porcentaje }) => {
    const alumno = tienda.alumnos.get(Id_Alumnado);
    if (!alumno) return [];
    const { NomGrado: Grado, Grupo } = nombresDeClase(tienda, alumno);
    // An unknown discount type leaves its kind and name undefined, but the row stays with its
    // percentage.
    const descuento = libroDe(tienda).tiposDescuento.get(Id_Tipo_Descuento);
    return {
      Nombre_Alumno: alumno.Nombre_Completo,
      Nro_de_Control: alumno.Nro_de_Control,
      Grado,
      Grupo,
      Tipo_Descuento: descuento?.Tipo,
      Nombre_Descuento: descuento?.Nombre,
      Porcentaje_Aplicado: Porcentaje,
      Nombre_Ciclo: tienda.cicloActivo()?.Nombre_Ciclo,
    };
  });
