import type { Momento } from './tipos';

/** A phone with which a student registers attendance. Only one of them may do it. */
export interface Telefono {
  Id_Dispositivo: number;
  Id_Alumnado: number;
  deviceId: string;
  deviceName: string;
  modelo: string;
  plataforma: string;
  autorizado: boolean;
  /** When the student typed a code to check in with it. */
  relevo?: Momento;
  ultimoUso: Momento;
}
