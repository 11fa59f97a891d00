// What the whole school is owed and has been paid.
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  cantidad,
  cantidadSabida,
  listaDe,
  numero,
  type Registro,
  registroDe,
  texto,
  unoDe,
} from '../../../runtime/registro';

const leerEstadisticas = (crudo: Registro) => ({
  recaudado: cantidadSabida(crudo, 'TotalRecaudadoMes', 'TotalRecaudado'),
  vencido: cantidadSabida(crudo, 'TotalAdeudosVencidos', 'AdeudosVencidos'),
  alumnosConAdeudo: cantidadSabida(crudo, 'AlumnosConAdeudo', 'TotalAlumnosConAdeudo'),
  /** In per cent. */
  indice: cantidadSabida(crudo, 'IndiceCobranza', 'PorcentajeCobranza'),
});

const leerTotal = (crudo: Registro) => cantidad(crudo, 'Total', 'Monto', 'total');

const leerCobranza = (datos: Registro) => ({
  estadisticas: datos.estadisticas ? leerEstadisticas(registroDe(datos.estadisticas)) : undefined,
  dias: listaDe(datos.ingresosUltimos7Dias, (dia) => ({
    nombre: texto(dia, 'Dia') || texto(dia, 'Fecha', 'fecha').slice(5, 10) || '—',
    fecha: texto(dia, 'Fecha', 'fecha'),
    total: leerTotal(dia),
  })),
  /** The best first. */
  conceptos: listaDe(datos.topConceptosMes, (concepto) => ({
    nombre: texto(concepto, 'Concepto', 'Nombre_Concepto', 'Nombre', 'nombre') || 'Sin nombre',
    total: leerTotal(concepto),
  })),
});

export type Cobranza = ReturnType<typeof leerCobranza>;

/** How this month's income goes. */
export const pedirCobranza = () => pedir('/api/cobranza/dashboard', { leer: ({ data }) => unoDe(data, leerCobranza) });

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

const leerBalance = (datos: Registro) => ({
  ciclo: texto(datos, 'Nombre_Ciclo') || 'Ciclo activo',
  esperado: numero(datos, 'Total_Esperado'),
  recaudado: numero(datos, 'Total_Recaudado'),
  pendiente: numero(datos, 'Total_Pendiente'),
  alumnos: numero(datos, 'Alumnos_Con_Cargos'),
  cargos: numero(datos, 'Total_Cargos'),
  pagados: numero(datos, 'Cargos_Pagados'),
  parciales: numero(datos, 'Cargos_Parciales'),
  pendientes: numero(datos, 'Cargos_Pendientes'),
  /** In per cent. */
  avance: numero(datos, 'Porcentaje_Recaudacion'),
});

export type Balance = ReturnType<typeof leerBalance>;

/** What this cycle should bring in, and has. Nothing where nobody has been charged. */
export const pedirBalanceDelCiclo = () =>
  pedir('/api/dashboard/resumen-financiero', {
    leer: ({ data }) => (data ? unoDe(data, leerBalance) : undefined),
  });

const leerBeca = (crudo: Registro) => ({
  alumno: texto(crudo, 'Nombre_Alumno'),
  control: texto(crudo, 'Nro_de_Control'),
  grado: texto(crudo, 'Grado'),
  grupo: texto(crudo, 'Grupo'),
  tipo: texto(crudo, 'Tipo_Descuento', 'Nombre_Descuento'),
  nombre: texto(crudo, 'Nombre_Descuento'),
  /** In per cent. */
  porcentaje: numero(crudo, 'Porcentaje_Aplicado') ?? 0,
  ciclo: texto(crudo, 'Nombre_Ciclo'),
});

export type Beca = ReturnType<typeof leerBeca>;

/** Who pays less this cycle, and why. */
export const pedirBecasActivas = () =>
  pedir('/api/cobranza/descuentos/activos', { leer: ({ data }) => listaDe(data, leerBeca) });
