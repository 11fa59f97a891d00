import type { Momento } from './tipos';

/** Somebody of the staff who may have codes made for students to scan. */
export interface GeneradorQr {
  Id: number;
  Id_Usuario: string;
  Tipo_Usuario: string;
  Puede_Generar_Plantel: boolean;
  Puede_Generar_Clases: boolean;
  Puede_Descargar_Lote_Offline: boolean;
  Activo: boolean;
  FechaAutorizacion: Momento;
  Notas: string;
}

/** A student's attendance that came in by a code. */
export interface RegistroQr {
  Fecha_Registro: Momento;
  Id_Alumnado: number;
  TipoMovimiento: 'ENTRADA' | 'SALIDA';
  Contexto: 'PLANTEL' | 'CLASE';
  EstadoHorario: 'A_TIEMPO' | 'TOLERANCIA' | 'RETARDO' | null;
  Modo: 'ONLINE' | 'OFFLINE';
}
