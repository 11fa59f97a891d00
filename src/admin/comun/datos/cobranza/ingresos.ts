// The school's income: by day, by concept and by method.
import { dia } from '../../../../runtime/datos/dia';
import { pedir } from '../../../../runtime/peticiones/pedir';
import {
  cantidad,
  cantidadSabida,
  listaDe,
  numero,
  type Registro,
  registroDe,
  texto,
  unoDe,
} from '../../../../runtime/registro';
import { pedirConAvisos } from './peticion';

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
  /** Concepts, the one that brings in most first. */
  conceptos: listaDe(datos.topConceptosMes, (concepto) => ({
    nombre: texto(concepto, 'Concepto', 'Nombre_Concepto', 'Nombre', 'nombre') || 'Sin nombre',
    total: leerTotal(concepto),
  })),
});

export type Cobranza = ReturnType<typeof leerCobranza>;

/** Asks how this month's income goes. */
export const pedirCobranza = () => pedir('/api/cobranza/dashboard', { leer: ({ data }) => unoDe(data, leerCobranza) });

/** Grouping of a report: by day, by concept or by method. */
export type TipoDeInforme = 'DIA' | 'CONCEPTO' | 'METODO';

const leerRenglon = (crudo: Registro) => ({
  fecha: dia(crudo, 'Fecha_Pago'),
  codigo: texto(crudo, 'Codigo'),
  concepto: texto(crudo, 'Concepto'),
  tipoDeConcepto: texto(crudo, 'Tipo'),
  metodo: texto(crudo, 'Metodo_Pago'),
  pagos: numero(crudo, 'Cantidad_Pagos') ?? 0,
  total: numero(crudo, 'Total_Ingresos') ?? 0,
});

/** Line of a report: a day, a concept or a method. The fields of the other two are empty. */
export type RenglonDeInforme = ReturnType<typeof leerRenglon>;

function leerInforme(crudo: Registro) {
  const totales = registroDe(crudo.totales);
  return {
    renglones: listaDe(crudo.detalle, leerRenglon),
    pagos: numero(totales, 'Total_Operaciones') ?? 0,
    total: numero(totales, 'Total_Ingresos') ?? 0,
  };
}

/** Asks what came in between two days, both included. */
export const pedirInforme = (tipo: TipoDeInforme, inicio: string, fin: string) =>
  pedirConAvisos('/api/cobranza/reportes/ingresos', {
    filtros: { fecha_inicio: inicio, fecha_fin: fin, tipo },
    leer: ({ data }) => ({ tipo, ...unoDe(data, leerInforme) }),
  });

export type Informe = Awaited<ReturnType<typeof pedirInforme>>;
