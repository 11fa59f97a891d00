// Writes a report, whatever it adds up, as a table and as a file.
import type { TemplateResult } from 'lit-html';
import { dosLineas } from '../../../runtime/dos-lineas';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { insignia } from '../../../runtime/insignia';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import type { MovimientoDeCaja, ReporteDeCaja } from '../../comun/datos/cobranza/caja';
import type { Informe, RenglonDeInforme, TipoDeInforme } from '../../comun/datos/cobranza/ingresos';
import { horaEscrita } from '../../comun/hora-escrita';

type Dato = string | number;

export interface Hoja {
  nombre: string;
  /** Days or cut that it is about, in words. */
  deQue: string;
  total: number;
  pagos: number;
  tabla: TemplateResult;
  titulosEnArchivo: string[];
  enArchivo: Dato[][];
}

/** Column of the table and of the file. The table shows the datum itself unless `celda` draws it. */
interface ColumnaDeInforme {
  titulo: string;
  papel?: Columna<RenglonDeInforme>['papel'];
  dato: (renglon: RenglonDeInforme) => Dato;
  celda?: (renglon: RenglonDeInforme) => unknown;
}

const PROPIAS: Record<TipoDeInforme, ColumnaDeInforme[]> = {
  DIA: [{ titulo: 'Fecha', papel: 'nombre', dato: ({ fecha }) => formatearFecha(fecha) }],
  CONCEPTO: [
    { titulo: 'Código', dato: ({ codigo }) => codigo },
    {
      titulo: 'Concepto',
      papel: 'nombre',
      dato: ({ concepto }) => concepto,
      celda: ({ concepto }) => concepto || 'N/A',
    },
    {
      titulo: 'Tipo',
      dato: ({ tipoDeConcepto }) => tipoDeConcepto,
      celda: ({ tipoDeConcepto }) => tipoDeConcepto && insignia(tipoDeConcepto),
    },
  ],
  METODO: [
    { titulo: 'Método de Pago', papel: 'nombre', dato: ({ metodo }) => metodo, celda: ({ metodo }) => metodo || 'N/A' },
  ],
};

const SUMAS: ColumnaDeInforme[] = [
  { titulo: 'Cantidad Pagos', papel: 'cifra', dato: ({ pagos }) => pagos },
  {
    titulo: 'Total Ingresos',
    papel: 'cifra',
    dato: ({ total }) => total,
    celda: ({ total }) => formatearMoneda(total),
  },
];

export function hojaDeInforme({ tipo, total, pagos, renglones }: Informe, deQue: string): Hoja {
  const columnas = [...PROPIAS[tipo], ...SUMAS];
  return {
    nombre: tipo.toLowerCase(),
    deQue,
    total,
    pagos,
    tabla: tabla({
      columnas: columnas.map((columna) => ({ celda: columna.dato, ...columna })),
      filas: renglones,
      clave: (renglon) => String(renglones.indexOf(renglon)),
    }),
    titulosEnArchivo: columnas.map(({ titulo }) => titulo),
    enArchivo: renglones.map((renglon) => columnas.map(({ dato }) => dato(renglon))),
  };
}

/** Makes a report of the payments in one session of the cash desk. */
export function hojaDeCorte({ sesion, contado, ingresos, operaciones, pagos }: ReporteDeCaja, id: string): Hoja {
  const diaDe = ({ hora }: MovimientoDeCaja) => formatearFecha(hora.includes('T') ? hora : sesion.fecha);
  const deQue = [
    `Pagos del corte ${sesion.folio || id}`,
    sesion.fecha && `del ${formatearFecha(sesion.fecha)}`,
    contado !== undefined && sesion.usuario && `hecho por ${sesion.usuario}`,
  ];
  return {
    nombre: `corte_${sesion.folio || id}`,
    deQue: deQue.filter(Boolean).join(', '),
    total: ingresos,
    pagos: operaciones,
    tabla: tabla({
      columnas: [
        { titulo: 'Fecha', papel: 'nombre', celda: (pago) => dosLineas(diaDe(pago), horaEscrita(pago.hora)) },
        { titulo: 'Alumno', celda: ({ alumno }) => alumno },
        { titulo: 'Concepto', celda: ({ concepto, folio }) => dosLineas(concepto, folio) },
        { titulo: 'Método', celda: ({ metodo }) => metodo },
        { titulo: 'Monto', papel: 'cifra', celda: ({ monto }) => formatearMoneda(monto) },
      ],
      filas: pagos,
      clave: ({ folio }) => folio,
    }),
    titulosEnArchivo: ['Fecha', 'Hora', 'Folio', 'Alumno', 'Concepto', 'Método', 'Monto'],
    enArchivo: pagos.map((pago) => {
      const { hora, folio, alumno, concepto, metodo, monto } = pago;
      return [diaDe(pago), horaEscrita(hora), folio, alumno, concepto, metodo, monto];
    }),
  };
}
