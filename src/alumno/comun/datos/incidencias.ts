// Teachers' reports about the student, praise included.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

export interface Incidencia {
  /** Empty in reports that can't be signed. */
  id: string;
  tipo: string;
  esMencion: boolean;
  /** "LEVE", "MEDIA", "ALTA" or "CRITICA" */
  severidad: string;
  porFirmar: boolean;
  descripcion: string;
  profesor: string;
  fecha: string;
}

const MENCION = /participacion|destacada|felicitacion|mencion/;

function leerIncidencia(cruda: Registro): Incidencia {
  const tipo = texto(cruda, 'Tipo_Incidencia') || 'Reporte conductual';
  return {
    id: idDe(cruda.Id_Incidencia),
    tipo,
    esMencion: MENCION.test(normalizarTextoBusqueda(tipo)),
    severidad: texto(cruda, 'Severidad').toUpperCase() || 'LEVE',
    porFirmar: /^(|pendiente|no firmado)$/i.test(texto(cruda, 'Estado')),
    descripcion: texto(cruda, 'Descripcion'),
    profesor: texto(cruda, 'Profesor'),
    fecha: texto(cruda, 'Fecha_Registro', 'Fecha'),
  };
}

export const pedirIncidencias = (): Promise<Incidencia[]> =>
  pedir('/api/alumno/incidencias', {
    leer: ({ incidencias }) => listaDe(incidencias, leerIncidencia),
  });

/** Tells the school that the student has read a report. Gives the school's message. */
export const firmarIncidencia = ({ id }: Incidencia): Promise<string> =>
  pedir('/api/alumno/incidencias/firmar', {
    cuerpo: { id_incidencia: id },
    siSeNiega: 'Inténtalo de nuevo más tarde.',
    siNadieContesta: 'Ocurrió un error de comunicación al registrar tu acuse de enterado. Por favor intenta más tarde.',
  });
