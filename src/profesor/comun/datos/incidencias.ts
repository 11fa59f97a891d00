// What teachers report about a student to the school.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../runtime/registro';
import { siHayNegativa } from './negativa';

export interface Incidencia {
  tipo: string;
  severidad: string;
  descripcion: string;
  fecha: string;
  profesor: string;
}

const leerIncidencia = (cruda: Registro): Incidencia => ({
  tipo: texto(cruda, 'tipo'),
  severidad: texto(cruda, 'severidad'),
  descripcion: texto(cruda, 'descripcion'),
  fecha: texto(cruda, 'fecha'),
  profesor: texto(cruda, 'profesor'),
});

/** A refusal means that there are none. */
export const pedirIncidencias = (idAlumno: string): Promise<Incidencia[]> =>
  pedir(`/api/profesor-asistencia/incidencias/${encodeURIComponent(idAlumno)}`, {
    leer: ({ data }) => listaDe(data, leerIncidencia),
  }).catch(siHayNegativa([]));

interface NuevaIncidencia {
  id_alumnado: string;
  tipo_incidencia: string;
  severidad: string;
  descripcion: string;
}

export const reportarIncidencia = (cuerpo: NuevaIncidencia): Promise<string> =>
  pedir('/api/profesor-asistencia/incidencia', { cuerpo, siSeNiega: 'Error' });
