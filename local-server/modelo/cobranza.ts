import type { Dia, Momento } from './tipos';

// Amounts are pesos with whole cents.

/** A thing that the school charges for. */
export interface Concepto {
  Id_Concepto: number;
  Codigo: string;
  Nombre: string;
  Descripcion: string;
  Tipo: string;
  Monto_Base: number;
  Estado: 'ACTIVO' | 'INACTIVO';
}

/** The price of a concept in one school cycle. */
interface ConceptoCiclo {
  Id: number;
  Id_Concepto: number;
  Id_Ciclo: string;
  Monto: number;
  /** The day of the month on which it falls due. */
  Fecha_Vencimiento_Mes: number | null;
  Activo: boolean;
}

interface MetodoPago {
  Id_Metodo: number;
  Codigo: string;
  Nombre: string;
  Descripcion: string | null;
  Tipo: string;
  Comision_Porcentaje: number | null;
  Requiere_Referencia: boolean;
  Requiere_Comprobante: boolean;
  Orden: number;
  Activo: boolean;
}

export interface Caja {
  Id_Caja: number;
  Nombre: string;
  Ubicacion: string | null;
  Activa: boolean;
}

export interface TipoDescuento {
  Id_Tipo_Descuento: number;
  Codigo: string;
  Tipo: string;
  Nombre: string;
  Descripcion: string | null;
  Es_Porcentaje: boolean;
  Porcentaje: number | null;
  Monto_Fijo: number | null;
  Fecha_Vigencia_Inicio: Dia | null;
  Fecha_Vigencia_Fin: Dia | null;
  Aplica_Inscripcion: boolean;
  Aplica_Colegiaturas: boolean;
  Aplica_Otros: boolean;
  Requiere_Aprobacion: boolean;
  Activo: boolean;
}

/** A student's debt for one thing. */
export interface Cargo {
  Id_Cargo: number;
  Id_Alumnado: number;
  Id_Ciclo: string;
  Id_Concepto: number;
  /** The part of the cycle that it is for, where it is for one. */
  Id_Periodo?: number;
  Fecha_Cargo: Dia;
  /** Without one it is never late. */
  Fecha_Vencimiento: Dia | null;
  Monto: number;
  Descripcion?: string;
  Observaciones?: string;
  Cancelado?: true;
}

/** Money that came in for a charge: part of it or all. What was paid together has one folio. */
export interface Pago {
  Folio: string;
  Id_Cargo: number;
  Id_Alumnado: number;
  Id_Concepto: number;
  Id_Metodo: number;
  /** The session of the cash desk that took it. */
  Id_Corte?: number;
  Monto: number;
  fecha: Momento;
  Referencia?: string;
  Observaciones?: string;
}

/** A discount that the school grants a student for the whole cycle. */
export interface Beca {
  Id_Alumnado: number;
  Id_Tipo_Descuento: number;
  Id_Ciclo: string;
  Porcentaje: number;
}

/** The session of a cash desk, from its opening to its closing. */
export interface Corte {
  Id_Corte: number;
  Id_Caja: number;
  /** Who opened it. */
  Nombre_Usuario: string;
  apertura: Momento;
  Fondo_Inicial: number;
  /** Missing while it is open. */
  cierre?: { fecha: Momento; Nombre_Usuario: string; contado: number; observaciones: string };
}

/** All that the school knows of its money in this cycle. */
export interface Libro {
  conceptos: Map<number, Concepto>;
  conceptosCiclo: Map<number, ConceptoCiclo>;
  metodos: Map<number, MetodoPago>;
  cajas: Map<number, Caja>;
  tiposDescuento: Map<number, TipoDescuento>;
  cargos: Cargo[];
  /** The number of the newest charge, which may be gone. */
  ultimoCargo: number;
  pagos: Pago[];
  becas: Beca[];
  /** The newest come last. */
  cortes: Corte[];
}
