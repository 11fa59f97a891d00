// Incidents that teachers report to the school.
import { conHora } from '../../../runtime/peticiones/con-hora';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../runtime/registro';
import { seEscribioDesde } from './bitacora';
import { siHayNegativa } from './negativa';

const leerIncidencia = (cruda: Registro) => ({
  tipo: texto(cruda, 'tipo'),
  severidad: texto(cruda, 'severidad'),
  descripcion: texto(cruda, 'descripcion'),
  fecha: texto(cruda, 'fecha'),
  profesor: texto(cruda, 'profesor'),
});

export type Incidencia = ReturnType<typeof leerIncidencia>;

export const direccionDeIncidencias = (idAlumno: string) =>
  `/api/profesor-asistencia/incidencias/${encodeURIComponent(idAlumno)}`;

/** Asks for a student's incidents. A refusal means that there are none. */
export const pedirIncidencias = (idAlumno: string): Promise<Incidencia[]> =>
  pedir(direccionDeIncidencias(idAlumno), {
    leer: ({ data }) => listaDe(data, leerIncidencia),
  }).catch(siHayNegativa([]));

interface NuevaIncidencia extends Registro {
  id_alumnado: string;
  tipo_incidencia: string;
  severidad: string;
  descripcion: string;
  /** When it was written: it may wait on the device until another day. */
  timestamp_captura: number;
}

export const reportarIncidencia = (cuerpo: NuevaIncidencia): Promise<string> =>
  pedir('/api/profesor-asistencia/incidencia', { cuerpo: conHora(cuerpo), siSeNiega: 'Error' });

/** Tells whether the school's record is the one that was sent from here after `desde`. */
export function esLaMismaIncidencia(enviada: Registro, desde: number, delServidor: Registro): boolean {
  const { tipo, severidad, descripcion, fecha } = leerIncidencia(delServidor);
  return (
    tipo === texto(enviada, 'tipo_incidencia') &&
    severidad === texto(enviada, 'severidad') &&
    descripcion === texto(enviada, 'descripcion') &&
    seEscribioDesde(fecha, desde)
  );
}
