import { comoDataUrl, senasDe } from '../../../runtime/archivos';
import { leerAlumno } from '../../../runtime/datos/alumno';
import { resolveApiUrl } from '../../../runtime/direcciones/resolver';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
import type { Datos } from '../../../runtime/formulario/campos';
import { aligerar } from '../../../runtime/foto';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, type Registro, texto } from '../../../runtime/registro';
import { crearUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';

const RAIZ = '/api/justificaciones';

/** Time for a document of five megabytes over a phone's signal. */
const PLAZO_CON_DOCUMENTO = 180_000;

function leerDocumento(direccion: string): string {
  if (direccion.startsWith('/')) return resolveApiUrl(direccion);
  return /^https?:\/\//i.test(direccion) ? direccion : '';
}

function leerJustificacion(cruda: Registro) {
  const { nombre: alumno, control } = leerAlumno(cruda);
  return {
    id: idDe(cruda.Id_Justificacion),
    alumno,
    control,
    inicio: texto(cruda, 'Fecha_Inicio'),
    fin: texto(cruda, 'Fecha_Fin'),
    tipo: texto(cruda, 'Tipo'),
    motivo: texto(cruda, 'Motivo'),
    /** Address of the proof; empty where none can be opened. */
    documento: leerDocumento(texto(cruda, 'Documento_URL')),
    /** "Pendiente", "Aprobada" or "Rechazada" */
    estado: texto(cruda, 'Estado'),
    registrada: texto(cruda, 'Fecha_Registro'),
    registradaPor: texto(cruda, 'Usuario_Registro'),
    aprobada: texto(cruda, 'Fecha_Aprobacion'),
    aprobadaPor: texto(cruda, 'Aprobado_Por'),
    rechazadaPor: texto(cruda, 'Rechazado_Por'),
    motivoRechazo: texto(cruda, 'Motivo_Rechazo'),
  };
}

/** Reason why a student was absent on some days, and the school's decision. Dates are as the server writes them. */
export type Justificacion = ReturnType<typeof leerJustificacion>;

/** Asks for the justifications of the days between `fecha_inicio` and `fecha_fin`. */
export const pedirJustificaciones = (fechas: Datos) =>
  pedir(RAIZ, {
    filtros: fechas,
    leer: ({ data }) => listaDe(data, leerJustificacion),
    siSeNiega: 'No se pudieron cargar las justificaciones',
  });

const registrar = async (datos: Datos, documento?: File): Promise<string> =>
  pedir(RAIZ, {
    cuerpo: {
      nro_control: datos.control,
      fecha_inicio: datos.inicio,
      fecha_fin: datos.fin,
      tipo: datos.tipo,
      motivo: datos.motivo,
      ...(documento && { comprobanteBase64: await comoDataUrl(documento), comprobanteNombre: documento.name }),
    },
    plazo: documento && PLAZO_CON_DOCUMENTO,
    siSeNiega: 'No se pudo registrar la justificación',
  });

/** Justifies an absence in a student's name, once. */
export function registrarJustificacion(datos: Datos, documento?: File): Promise<string> {
  const { control = '', inicio = '', fin = '', tipo = '', motivo = '' } = datos;
  return crearUnaVez({
    que: ['justificación', control, inicio, fin, tipo, motivo, documento && senasDe(documento)],
    iguales: async () =>
      (await pedirJustificaciones({ fecha_inicio: inicio, fecha_fin: fin })).filter((una) =>
        tieneLoEscrito(
          { ...una, inicio: formatearFechaInput(una.inicio), fin: formatearFechaInput(una.fin) },
          { control, inicio, fin, tipo, motivo },
        ),
      ),
    hacer: async (hecha) => (hecha ? '' : registrar(datos, documento && (await aligerar(documento)))),
  });
}

export const aprobarJustificacion = ({ id }: Justificacion) =>
  pedir(`${RAIZ}/${id}/aprobada`, {
    metodo: 'PUT',
    cuerpo: { motivo_rechazo: '' },
    siSeNiega: 'No se pudo aprobar la justificación',
  });

export const rechazarJustificacion = ({ id }: Justificacion, motivo: string) =>
  pedir(`${RAIZ}/${id}/rechazada`, {
    metodo: 'PUT',
    cuerpo: { motivo_rechazo: motivo },
    siSeNiega: 'No se pudo rechazar la justificación',
  });

export const borrarJustificacion = ({ id }: Justificacion) =>
  pedir(`${RAIZ}/${id}`, { metodo: 'DELETE', siSeNiega: 'No se pudo eliminar la justificación' });
