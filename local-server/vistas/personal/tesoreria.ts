import { nombreDeTutor } from '../../modelo/tipos';
import { primeroQuienLee } from '../../tienda/avisos/mensajes';
import { conceptosDeRecibo, libroDe, nombreDeMetodo, type Recibo, recibosRecientes } from '../../tienda/cobranza/libro';
import type { Tienda } from '../../tienda/tienda';
import { bajo } from '../nombres';
import { porCobrarEsteMes, vistaAdeudosVencidos, vistaCajaDeHoy, vistaCobranza } from './finanzas';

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
      Meta_Mes: porCobrarEsteMes(tienda),
    },
  };
}

const vistaPago = (tienda: Tienda, recibo: Recibo) => {
  const alumno = tienda.alumnos.get(recibo.Id_Alumnado);
  return {
    ...bajo(recibo.Folio, 'folio', 'Folio'),
    ...bajo(alumno?.Nombre_Completo, 'alumno', 'Nombre_Alumno'),
    ...bajo(alumno?.Nro_de_Control, 'matricula', 'Nro_de_Control'),
    ...bajo(conceptosDeRecibo(tienda, recibo), 'concepto', 'Concepto'),
    ...bajo(nombreDeMetodo(tienda, recibo), 'metodo', 'Metodo_Pago'),
    ...bajo(recibo.Monto, 'monto', 'Monto'),
    hora: recibo.fecha.slice(11, 16),
  };
};

export const vistaPagosRecientes = (tienda: Tienda, cuantos: number) =>
  recibosRecientes(libroDe(tienda).pagos.filter(({ fecha }) => fecha.startsWith(tienda.reloj.hoy())))
    .slice(0, cuantos)
    .map((recibo) => vistaPago(tienda, recibo));

export const vistaAdeudosCriticos = (tienda: Tienda) =>
  vistaAdeudosVencidos(tienda).map((adeudo) => {
    const [tutor] = primeroQuienLee(tienda, adeudo);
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
