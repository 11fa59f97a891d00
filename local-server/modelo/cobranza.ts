import type { Dia, Momento } from './tipos';

/** What a student owes the school for one thing. */
export interface Cargo {
  Id_Cargo: number;
  Id_Alumnado: number;
  Id_Ciclo: string;
  Concepto: string;
  Fecha_Cargo: Dia;
  Fecha_Vencimiento: Dia;
  Monto: number;
}

/** Money that came in for a charge: part of it or all. */
export interface Pago {
  Folio: string;
  Id_Cargo: number;
  Id_Alumnado: number;
  Concepto: string;
  Metodo: 'Efectivo' | 'Transferencia' | 'Tarjeta';
  Monto: number;
  fecha: Momento;
}

/** A discount that the school grants a student for the whole cycle. */
export interface Beca {
  Id_Alumnado: number;
  Tipo_Descuento: string;
  Nombre_Descuento: string;
  Porcentaje: number;
}

/** What one cash desk took in on one day. */
export interface Corte {
  Id_Corte: number;
  Id_Caja: number;
  Total_Cobrado: number;
  Estatus: 'ABIERTO' | 'CERRADO';
  Fecha_Corte: Dia;
}
