import type { Pago } from '../../modelo/cobranza';
import { nombreDeTutor } from '../../modelo/tipos';
import { cortesDe, libroDe } from '../../tienda/cobranza';
import type { Tienda } from '../../tienda/tienda';
import { bajo } from '../nombres';
import { vistaAdeudosVencidos, vistaCajaDeHoy, vistaCobranza } from './finanzas';

/** What the treasury starts the day on. */

export function vistaCifrasDeTesoreria(tienda: Tienda) {
  const { Ingresos_Hoy, Ingresos_Mes, Pagos_Hoy } = vistaCajaDeHoy(tienda);
  const { TotalAdeudosVencidos, AlumnosConAdeudo } = vistaCobranza(tienda).estadisticas;
  return {
    estadisticas: {
      ...bajo(Ingresos_Hoy, 'Ingresos_Hoy', 'totalHoy'),
      ...bajo(Ingresos_Mes, 'Ingresos_Mes', 'totalMes'),
      ...bajo(TotalAdeudosVencidos, 'Total_Vencido', 'totalAdeudos'),
      ...bajo(Pagos_Hoy, 'Pagos_Hoy', 'transaccionesHoy'),
      ...bajo(AlumnosConAdeudo, 'Alumnos_Con_Adeudo', 'alumnosAdeudo'),
    },
  };
}

const vistaPago = (tienda: Tienda, { Folio, Id_Alumnado, Concepto, Metodo, Monto, fecha }: Pago) => {
  const alumno = tienda.alumnos.get(Id_Alumnado);
  return {
    ...bajo(Folio, 'folio', 'Folio'),
    ...bajo(alumno?.Nombre_Completo, 'alumno', 'Nombre_Alumno'),
    ...bajo(alumno?.Nro_de_Control, 'matricula', 'Nro_de_Control'),
    ...bajo(Concepto, 'concepto', 'Concepto'),
    ...bajo(Metodo, 'metodo', 'Metodo_Pago'),
    ...bajo(Monto, 'monto', 'Monto'),
    hora: fecha.slice(11, 16),
  };
};

/** The newest come first. */
export const vistaPagosRecientes = (tienda: Tienda, cuantos: number) =>
  libroDe(tienda)
    .pagos.filter(({ fecha }) => fecha.startsWith(tienda.reloj.hoy()))
    .sort((uno, otro) => otro.fecha.localeCompare(uno.fecha) || otro.Folio.localeCompare(uno.Folio))
    .slice(0, cuantos)
    .map((pago) => vistaPago(tienda, pago));

export const vistaAdeudosCriticos = (tienda: Tienda) =>
  vistaAdeudosVencidos(tienda).map((adeudo) => {
    const [tutor] = tienda.tutoresDe(adeudo.Id_Alumnado);
    return {
      ...bajo(adeudo.Nombre_Alumno, 'alumno', 'Nombre_Alumno'),
      ...bajo(adeudo.Nro_de_Control, 'matricula', 'Nro_de_Control'),
      Grado: tienda.alumnos.get(adeudo.Id_Alumnado)?.Id_Grado?.trim(),
      Grupo: adeudo.Grupo,
      Turno: adeudo.Turno,
      Cargos_Vencidos: adeudo.Cargos_Vencidos,
      ...bajo(adeudo.Total_Adeudo_Vencido, 'saldo', 'Total_Adeudo_Vencido'),
      tutor: tutor && nombreDeTutor(tutor),
      CorreoTutor: adeudo.CorreoTutor,
      ...bajo(adeudo.TelefonoTutor, 'telefono', 'TelefonoTutor'),
    };
  });

/** Today's session of the cash desk. Nothing until the first payment of the day opens it. */
export function vistaCajaAbierta(tienda: Tienda) {
  const corte = cortesDe(tienda).find(({ Estatus }) => Estatus === 'ABIERTO');
  if (!corte) return null;
  const { Id_Corte, Fecha_Corte } = corte;
  const [primero = ''] = libroDe(tienda)
    .pagos.map(({ fecha }) => fecha)
    .filter((fecha) => fecha.startsWith(Fecha_Corte))
    .sort();
  return {
    Id_Corte,
    Folio_Corte: `CORTE-${String(Id_Corte).padStart(4, '0')}`,
    Fecha_Corte,
    Hora_Apertura: primero.slice(11, 16),
    Fondo_Inicial: 0,
  };
}
