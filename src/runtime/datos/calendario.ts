// The school calendar, for every portal.
import { formatearFechaInput } from '../formato/fecha';
import { pedir } from '../peticiones/pedir';
import { listaDe, type Registro, siNo, sinNulos, texto } from '../registro';

export interface Evento {
  Titulo?: string;
  Tipo_Evento?: string;
  Nombre_Tipo?: string;
  Color?: string;
  Fecha_Inicio?: string;
  Fecha_Fin?: string;
  Descripcion?: string;
  Afecta_Asistencia?: boolean | number;
  /** Grade and shift whose event it is; without them, everybody's. */
  Id_Grado?: string;
  Id_Turno?: string;
}

/** Reads an event under the server's own names: teachers' devices keep it so. */
const leerEvento = (crudo: Registro): Evento => ({
  ...sinNulos(crudo),
  Titulo: texto(crudo, 'Titulo'),
  Tipo_Evento: texto(crudo, 'Tipo_Evento'),
  Nombre_Tipo: texto(crudo, 'Nombre_Tipo'),
  Color: texto(crudo, 'Color'),
  Fecha_Inicio: texto(crudo, 'Fecha_Inicio'),
  Fecha_Fin: texto(crudo, 'Fecha_Fin'),
  Descripcion: texto(crudo, 'Descripcion'),
  Afecta_Asistencia: siNo(crudo, 'Afecta_Asistencia'),
});

export const pedirEventos = (desde?: Date, hasta?: Date): Promise<Evento[]> =>
  pedir('/api/calendario-escolar/eventos', {
    filtros: { desde: formatearFechaInput(desde), hasta: formatearFechaInput(hasta) },
    leer: ({ data }) => listaDe(data, leerEvento),
  });
