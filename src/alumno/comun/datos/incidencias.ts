// Teachers' reports about the student, praise included.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

const MENCION = /participacion|destacada|felicitacion|mencion/;

function leerIncidencia(cruda: Registro) {
  const tipo = texto(cruda, 'Tipo_Incidencia') || 'Reporte conductual';
  return {
    /** Empty in reports that can't be signed. */
    id: idDe(cruda.Id_Incidencia),
    tipo,
    esMencion: MENCION.test(normalizarTextoBusqueda(tipo)),
    /** "LEVE", "MEDIA", "ALTA" or "CRITICA" */
    severidad: texto(cruda, 'Severidad').toUpperCase() || 'LEVE',
    porFirmar: /^(|pendiente|no firmado)$/i.test(texto(cruda, 'Estado')),
    descripcion: texto(cruda, 'Descripcion'),
    profesor: texto(cruda, 'Profesor'),
    fecha: texto(cruda, 'Fecha_Registro', 'Fecha'),
  };
}

export type Incidencia = ReturnType<typeof leerIncidencia>;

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
