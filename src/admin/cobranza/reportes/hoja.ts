// Writes a report, whatever it adds up, as the table's five columns and as a file.
import type { TemplateResult } from 'lit-html';
import { dosLineas } from '../../../runtime/dos-lineas';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { insignia } from '../../../runtime/insignia';
import type { Columna } from '../../../runtime/listas/tabla';
import type { MovimientoDeCaja, ReporteDeCaja } from '../../comun/datos/cobranza/caja';
import type { Informe, RenglonDeInforme, TipoDeInforme } from '../../comun/datos/cobranza/ingresos';
import { horaEscrita } from '../../comun/hora-escrita';

type Celda = string | number | TemplateResult;

export interface Fila {
  clave: string;
  /** Cells under "Fecha", "Alumno", "Concepto" and "Método". Empty ones read "—". */
  celdas: [fecha: Celda, alumno: Celda, concepto: Celda, metodo: Celda];
  monto: number;
  enArchivo: (string | number)[];
}

export interface Hoja {
  /** Name of its file. */
  nombre: string;
  /** Days or cut that it is about, in words. */
  deQue: string;
  total: number;
  pagos: number;
  titulosEnArchivo: string[];
  /** Names of what stands under "Alumno", "Concepto" and "Método", where it is something else. */
  enTarjeta: [alumno?: string, concepto?: string, metodo?: string];
  filas: Fila[];
}

/** Gives the table's columns. Their headings are the same for every report; cards name what they show. */
export const columnasDe = ({ enTarjeta: [alumno, concepto, metodo] }: Hoja): Columna<Fila>[] => [
  { titulo: 'Fecha', papel: 'nombre', celda: ({ celdas }) => celdas[0] },
  { titulo: 'Alumno', enTarjeta: alumno, celda: ({ celdas }) => celdas[1] },
  { titulo: 'Concepto', enTarjeta: concepto, celda: ({ celdas }) => celdas[2] },
  { titulo: 'Método', enTarjeta: metodo, celda: ({ celdas }) => celdas[3] },
  { titulo: 'Monto', papel: 'cifra', celda: ({ monto }) => formatearMoneda(monto) },
];

interface Forma extends Pick<Hoja, 'enTarjeta'> {
  titulos: string[];
  celdas: (renglon: RenglonDeInforme) => Fila['celdas'];
  datos: (renglon: RenglonDeInforme) => string[];
}

const FORMAS: Record<TipoDeInforme, Forma> = {
  DIA: {
    titulos: ['Fecha'],
    enTarjeta: ['Pagos'],
    celdas: ({ fecha, pagos }) => [formatearFecha(fecha), `${pagos} operaciones`, '', ''],
    datos: ({ fecha }) => [formatearFecha(fecha)],
  },
  CONCEPTO: {
    titulos: ['Código', 'Concepto', 'Tipo'],
    enTarjeta: ['Concepto', 'Tipo', 'Pagos'],
    celdas: ({ codigo, concepto, tipoDeConcepto, pagos }) => [
      codigo,
      concepto || 'N/A',
      tipoDeConcepto && insignia(tipoDeConcepto),
      pagos,
    ],
    datos: ({ codigo, concepto, tipoDeConcepto }) => [codigo, concepto, tipoDeConcepto],
  },
  METODO: {
    titulos: ['Método de Pago'],
    enTarjeta: [undefined, undefined, 'Pagos'],
    celdas: ({ metodo, pagos }) => [metodo || 'N/A', '', '', pagos],
    datos: ({ metodo }) => [metodo],
  },
};

export function hojaDeInforme({ tipo, total, pagos, renglones }: Informe, deQue: string): Hoja {
  const { titulos, enTarjeta, celdas, datos } = FORMAS[tipo];
  return {
    nombre: tipo.toLowerCase(),
    ...{ deQue, total, pagos, enTarjeta },
    titulosEnArchivo: [...titulos, 'Cantidad Pagos', 'Total Ingresos'],
    filas: renglones.map((renglon, lugar) => ({
      clave: String(lugar),
      celdas: celdas(renglon),
      monto: renglon.total,
      enArchivo: [...datos(renglon), renglon.pagos, renglon.total],
    })),
  };
}

function filaDePago({ folio, hora, alumno, concepto, metodo, monto }: MovimientoDeCaja, fecha: string): Fila {
  const dia = formatearFecha(hora.includes('T') ? hora : fecha);
  const [aQueHora, deQue, como] = [horaEscrita(hora), concepto || 'Pago', metodo || 'Efectivo'];
  return {
    clave: folio,
    celdas: [dosLineas(dia, aQueHora), alumno, dosLineas(deQue, folio), como],
    monto,
    enArchivo: [dia, aQueHora, folio, alumno, deQue, como, monto],
  };
}

/** Makes a report of the payments in one session of the cash desk. */
export const hojaDeCorte = ({ sesion, contado, ingresos, operaciones, pagos }: ReporteDeCaja, id: string): Hoja => ({
  nombre: 'corte',
  deQue: [
    `Pagos del corte ${sesion.folio || id}`,
    sesion.fecha && `del ${formatearFecha(sesion.fecha)}`,
    contado !== undefined && sesion.usuario && `hecho por ${sesion.usuario}`,
  ]
    .filter(Boolean)
    .join(', '),
  total: ingresos,
  pagos: operaciones,
  titulosEnArchivo: ['Fecha', 'Hora', 'Folio', 'Alumno', 'Concepto', 'Método', 'Monto'],
  enTarjeta: [],
  filas: pagos.map((pago) => filaDePago(pago, sesion.fecha)),
});
