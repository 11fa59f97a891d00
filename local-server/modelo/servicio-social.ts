import type { Dia } from './tipos';

/** A student's social service: the hours that he gives an organisation outside of school. */
export interface Servicio {
  Id_Servicio: number;
  Id_Alumnado: number;
  Dependencia: string;
  Programa: string;
  Horas: number;
  Estatus: 'EN_PROCESO' | 'LISTOS' | 'LIBERADO';
  Fecha_Inicio: Dia;
}
