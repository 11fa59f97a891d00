// The cash desk, and what it has taken.
import { pedir } from '../../../../runtime/peticiones/pedir';
import { esRegistro, numero, type Registro, registroDe, texto, unoDe } from '../../../../runtime/registro';

/** When the cash desk was opened; nothing while it is closed. */
export const pedirCajaAbierta = () =>
  pedir('/api/cobranza/caja/abierta', {
    leer: ({ data }) => texto(registroDe(data), 'Id_Corte') && { desde: texto(registroDe(data), 'Hora_Apertura') },
  });

const leerCaja = (datos: Registro) => ({
  ingresosDeHoy: numero(datos, 'Ingresos_Hoy'),
  ingresosDelMes: numero(datos, 'Ingresos_Mes'),
  adeudos: numero(datos, 'Total_Adeudo'),
  pagosDeHoy: numero(datos, 'Pagos_Hoy'),
});

export type Caja = ReturnType<typeof leerCaja>;

/** What has come in today. */
export const pedirCajaDeHoy = () =>
  pedir('/api/dashboard/cobranza-dashboard', { leer: ({ data }) => unoDe(data, leerCaja) });

const leerCifras = (crudas: Registro) => ({
  ingresosDeHoy: numero(crudas, 'Ingresos_Hoy', 'totalHoy') ?? 0,
  ingresosDelMes: numero(crudas, 'Ingresos_Mes', 'totalMes') ?? 0,
  vencido: numero(crudas, 'Total_Vencido', 'totalAdeudos') ?? 0,
  pagosDeHoy: numero(crudas, 'Pagos_Hoy', 'transaccionesHoy') ?? 0,
  deudores: numero(crudas, 'Alumnos_Con_Adeudo', 'alumnosAdeudo') ?? 0,
});

export type CifrasDeTesoreria = ReturnType<typeof leerCifras>;

/** What the treasury starts the day on. */
export const pedirCifras = () =>
  pedir('/api/cobranza/dashboard/kpis', {
    leer: ({ data }) => unoDe(data, (crudo) => leerCifras(esRegistro(crudo.estadisticas) ? crudo.estadisticas : crudo)),
  });
