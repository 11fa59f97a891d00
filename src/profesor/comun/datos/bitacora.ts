// Entries of the behaviour log, which teachers write about students.
import { type Alumno, leerAlumno } from '../../../runtime/datos/alumno';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { leerMomento } from '../../../runtime/formato/fecha';
import { conHora } from '../../../runtime/peticiones/con-hora';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';

/** An entry as the server takes it, and as it waits on the device. */
export interface NuevaAnotacion extends Registro {
  /** The student's control number or the school's own id, as it was typed. */
  id_alumnado: string;
  tipo: string;
  categoria: string;
  descripcion: string;
  severidad: string;
  notificar_tutor: boolean;
  canalizar_orientacion: boolean;
  /** When it was written: it may wait on the device until another day. */
  timestamp_captura: number;
}

export interface Anotacion {
  /** Empty while the entry waits to be sent. */
  id: string;
  alumno: string;
  tipo: string;
  severidad: string;
  categoria: string;
  descripcion: string;
  fecha: string | number;
  tutorNotificado: boolean;
  /** Guardians were to be told, and none of them has an account. */
  familiaSinCuenta: boolean;
  canalizada: boolean;
}

const DIRECCION = '/api/profesor-bitacora';

const nombrar = ({ id, control, nombre }: Alumno) => nombre || control || `Alumno ${id}`;

/** Reads an entry that the server has. */
export const leerAnotacion = (cruda: Registro): Anotacion => ({
  id: idDe(cruda.Id_Bitacora),
  alumno: nombrar(leerAlumno(cruda)),
  tipo: texto(cruda, 'Tipo') || 'Observacion',
  severidad: texto(cruda, 'Severidad') || 'LEVE',
  categoria: texto(cruda, 'Categoria'),
  descripcion: texto(cruda, 'Descripcion'),
  fecha: texto(cruda, 'Fecha'),
  tutorNotificado: siNo(cruda, 'NotificarTutor'),
  familiaSinCuenta: siNo(cruda, 'familia_sin_cuenta'),
  canalizada: siNo(cruda, 'CanalizarOrientacion'),
});

/** Tells a reported incident from an entry of the log: both wait in the same queue, and go to different addresses. */
export const esReporte = (cruda: Registro): boolean => 'tipo_incidencia' in cruda;

/** Reads an entry that still waits on the device. */
export const leerPendiente = (cruda: Registro): Anotacion => ({
  id: '',
  alumno: `Alumno: ${texto(cruda, 'id_alumnado')}`,
  tipo: texto(cruda, 'tipo') || (esReporte(cruda) ? 'Demerito' : 'Observacion'),
  severidad: texto(cruda, 'severidad') || 'LEVE',
  categoria: texto(cruda, 'categoria', 'tipo_incidencia'),
  descripcion: texto(cruda, 'descripcion'),
  fecha: numero(cruda, 'timestamp_captura') ?? '',
  tutorNotificado: false,
  familiaSinCuenta: false,
  canalizada: false,
});

/** So far apart the clocks of server and device may be. */
const DESFASE_MS = 60_000;

/** Tells whether the server may have written a record since that moment on the device. */
export const seEscribioDesde = (fecha: string | number, desde: number): boolean =>
  leerMomento(fecha) > enLaEscuela(desde - DESFASE_MS);

/** Tells whether the server's entry is the one that was sent, and no earlier one in the same words. */
export function esLaMismaAnotacion(enviada: Registro, desde: number, delServidor: Registro): boolean {
  const [una, otra] = [leerPendiente(enviada), leerAnotacion(delServidor)];
  const { id, control } = leerAlumno(delServidor);
  return (
    texto(enviada, 'id_alumnado') === (control || id) &&
    (['tipo', 'severidad', 'categoria', 'descripcion'] as const).every((dato) => una[dato] === otra[dato]) &&
    seEscribioDesde(otra.fecha, desde)
  );
}

/** Asks for the teacher's entries, and gives them as the server writes them: so the device stores them. */
export const pedirAnotaciones = (): Promise<Registro[]> =>
  pedir(DIRECCION, { leer: ({ data }) => listaDe(data, (anotacion) => anotacion) });

export const peticionDeAnotar = (cuerpo: Registro) => ({ direccion: DIRECCION, cuerpo: conHora(cuerpo) });

/** Writes an entry. Gives the early-warning points that it adds, and whether a family that was to hear of it can't. */
export const anotar = (cuerpo: Registro) =>
  pedir(DIRECCION, {
    cuerpo: conHora(cuerpo),
    siSeNiega: 'Error al guardar el registro',
    leer: (respuesta) => ({
      puntos: numero(respuesta, 'puntos_ews_sumados') ?? 0,
      familiaSinCuenta: siNo(respuesta, 'familia_sin_cuenta'),
    }),
  });

export const eliminarAnotacion = (id: string) =>
  pedir(`${DIRECCION}/${encodeURIComponent(id)}`, {
    metodo: 'DELETE',
    siSeNiega: 'No se pudo eliminar el registro',
    siNadieContesta: 'Error de conexión con el servidor',
  });
