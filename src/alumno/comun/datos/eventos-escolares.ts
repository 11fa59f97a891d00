// Coming events of the school's calendar.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, siNo, texto } from '../../../runtime/registro';

export interface EventoEscolar {
  titulo: string;
  descripcion: string;
  tipo: 'evaluacion' | 'suspension' | 'institucional';
  inicio: string;
  /** Its last day, where it has several. */
  fin: string;
}

const leerTipo = (crudo: Registro): EventoEscolar['tipo'] => {
  if (/^examen$/i.test(texto(crudo, 'Tipo_Evento'))) return 'evaluacion';
  return siNo(crudo, 'Es_Inhabil') ? 'suspension' : 'institucional';
};

function leerEvento(crudo: Registro): EventoEscolar {
  const inicio = texto(crudo, 'FechaInicio');
  const fin = texto(crudo, 'FechaFin');
  return {
    titulo: texto(crudo, 'Titulo'),
    descripcion: texto(crudo, 'Descripcion'),
    tipo: leerTipo(crudo),
    inicio,
    fin: fin === inicio ? '' : fin,
  };
}

const NO_DISPONIBLES = 'Avisos no disponibles temporalmente.';

export const pedirEventosEscolares = (): Promise<EventoEscolar[]> =>
  pedir('/api/alumno/dashboard/tareas-avisos', {
    leer: ({ avisos }) => listaDe(avisos, leerEvento),
    siSeNiega: NO_DISPONIBLES,
    siNadieContesta: NO_DISPONIBLES,
  });
