// The school calendar, for every portal.
import { formatearFechaInput } from '../formato/fecha';
import { pedir } from '../peticiones/pedir';
import { listaDe, sinNulos } from '../registro';

export interface Evento {
  Titulo?: string;
  Tipo_Evento?: string;
  Nombre_Tipo?: string;
  Color?: string;
  Fecha_Inicio?: string;
  Fecha_Fin?: string;
  Descripcion?: string;
  Afecta_Asistencia?: boolean | number;
}

/** What the calendar has between two days, or all of it. */
export const pedirEventos = (desde?: Date, hasta?: Date): Promise<Evento[]> =>
  pedir('/api/calendario-escolar/eventos', {
    filtros: { desde: formatearFechaInput(desde), hasta: formatearFechaInput(hasta) },
    leer: ({ data }) => listaDe<Evento>(data, sinNulos),
  });
