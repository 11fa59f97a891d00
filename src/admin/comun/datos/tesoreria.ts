// What the treasury starts the day on.
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  cantidad,
  esRegistro,
  listaDe,
  numero,
  type Registro,
  registroDe,
  texto,
  unoDe,
} from '../../../runtime/registro';

const leerCifras = (crudas: Registro) => ({
  ingresosDeHoy: numero(crudas, 'Ingresos_Hoy', 'totalHoy') ?? 0,
  ingresosDelMes: numero(crudas, 'Ingresos_Mes', 'totalMes') ?? 0,
  vencido: numero(crudas, 'Total_Vencido', 'totalAdeudos') ?? 0,
  pagosDeHoy: numero(crudas, 'Pagos_Hoy', 'transaccionesHoy') ?? 0,
  deudores: numero(crudas, 'Alumnos_Con_Adeudo', 'alumnosAdeudo') ?? 0,
});

export type CifrasDeTesoreria = ReturnType<typeof leerCifras>;

export const pedirCifras = () =>
  pedir('/api/cobranza/dashboard/kpis', {
    leer: ({ data }) => unoDe(data, (crudo) => leerCifras(esRegistro(crudo.estadisticas) ? crudo.estadisticas : crudo)),
  });

/** When the cash desk was opened; nothing while it is closed. */
export const pedirCajaAbierta = () =>
  pedir('/api/cobranza/caja/abierta', {
    leer: ({ data }) => texto(registroDe(data), 'Id_Corte') && { desde: texto(registroDe(data), 'Hora_Apertura') },
  });

const leerPago = (crudo: Registro) => ({
  folio: texto(crudo, 'folio', 'Folio'),
  alumno: texto(crudo, 'alumno', 'Nombre_Alumno') || 'Alumno',
  matricula: texto(crudo, 'matricula', 'Nro_de_Control'),
  concepto: texto(crudo, 'concepto', 'Concepto') || 'Cuota escolar',
  metodo: texto(crudo, 'metodo', 'Metodo_Pago') || 'Efectivo',
  monto: numero(crudo, 'monto', 'Monto') ?? 0,
  hora: texto(crudo, 'hora') || 'Hoy',
});

export type PagoReciente = ReturnType<typeof leerPago>;

export const pedirPagosRecientes = () =>
  pedir('/api/cobranza/pagos/recientes', {
    filtros: { limit: 10 },
    leer: ({ data }) => listaDe(data, leerPago),
  });

function leerGrupo(crudo: Registro): string {
  const grado = texto(crudo, 'Grado');
  const deClase = grado && `${grado}° ${texto(crudo, 'Grupo')} ${texto(crudo, 'Turno')}`.trim();
  return texto(crudo, 'grupo') || deClase || 'Sin grupo';
}

function leerAtraso(crudo: Registro): string {
  const meses = numero(crudo, 'meses');
  if (meses !== undefined) return `${meses} mensualidades`;
  const cargos = cantidad(crudo, 'Cargos_Vencidos');
  return cargos ? `${cargos} cargos` : '--';
}

const leerDeudor = (crudo: Registro) => ({
  alumno: texto(crudo, 'alumno', 'Nombre_Alumno') || 'Alumno',
  matricula: texto(crudo, 'matricula', 'Nro_de_Control'),
  grupo: leerGrupo(crudo),
  atraso: leerAtraso(crudo),
  saldo: numero(crudo, 'saldo', 'Total_Adeudo_Vencido') ?? 0,
  tutor: texto(crudo, 'tutor', 'CorreoTutor') || 'Tutor registrado',
  telefono: texto(crudo, 'telefono', 'TelefonoTutor'),
});

export type Deudor = ReturnType<typeof leerDeudor>;

export const pedirDeudores = () =>
  pedir('/api/cobranza/adeudos/criticos', { leer: ({ data }) => listaDe(data, leerDeudor) });
