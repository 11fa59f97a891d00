// The behaviour log: what a teacher notes down about students.
import { type Alumno, leerAlumno } from '../../../runtime/datos/alumno';
import { leerMomento } from '../../../runtime/formato/fecha';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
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
}

export interface Anotacion {
  /** Empty while the entry waits to be sent. */
  id: string;
  alumno: string;
  tipo: string;
  severidad: string;
  categoria: string;
  descripcion: string;
  fecha: string;
  tutorNotificado: boolean;
  canalizada: boolean;
}

const DIRECCION = '/api/profesor-bitacora';

const nombrar = ({ id, control, nombre }: Alumno) => nombre || control || `Alumno ${id}`;

/** An entry that the server has. */
export const leerAnotacion = (cruda: Registro): Anotacion => ({
  id: idDe(cruda.Id_Bitacora),
  alumno: nombrar(leerAlumno(cruda)),
  tipo: texto(cruda, 'Tipo') || 'Observacion',
  severidad: texto(cruda, 'Severidad') || 'LEVE',
  categoria: texto(cruda, 'Categoria'),
  descripcion: texto(cruda, 'Descripcion'),
  fecha: texto(cruda, 'Fecha'),
  tutorNotificado: siNo(cruda, 'NotificarTutor'),
  canalizada: siNo(cruda, 'CanalizarOrientacion'),
});

/** What was reported of a student waits with the log, too: the school answers for it elsewhere, and keeps it as a demerit. */
export const esReporte = (cruda: Registro): boolean => 'tipo_incidencia' in cruda;

/** An entry that still waits on the device. */
export const leerPendiente = (cruda: Registro): Anotacion => ({
  id: '',
  alumno: `Alumno: ${texto(cruda, 'id_alumnado')}`,
  tipo: texto(cruda, 'tipo') || (esReporte(cruda) ? 'Demerito' : 'Observacion'),
  severidad: texto(cruda, 'severidad') || 'LEVE',
  categoria: texto(cruda, 'categoria', 'tipo_incidencia'),
  descripcion: texto(cruda, 'descripcion'),
  fecha: '',
  tutorNotificado: false,
  canalizada: false,
});

/** How much earlier the server may have written an entry than the device has kept it, by clocks that don't agree. */
const DESFASE_MS = 60_000;

/** Whether the server may have written something since that moment on the device. */
export const seEscribioDesde = (fecha: string, desde: number): boolean =>
  leerMomento(fecha).getTime() > desde - DESFASE_MS;

/** Whether the server's entry is the one that was sent, and no earlier one in the same words. */
export function esLaMismaAnotacion(enviada: Registro, desde: number, delServidor: Registro): boolean {
  const [una, otra] = [leerPendiente(enviada), leerAnotacion(delServidor)];
  const { id, control } = leerAlumno(delServidor);
  return (
    [id, control].includes(texto(enviada, 'id_alumnado')) &&
    (['tipo', 'severidad', 'categoria', 'descripcion'] as const).every((dato) => una[dato] === otra[dato]) &&
    seEscribioDesde(otra.fecha, desde)
  );
}

/** The teacher's entries as the server wrote them: so the device keeps them. */
export const pedirAnotaciones = (): Promise<Registro[]> =>
  pedir(DIRECCION, { leer: ({ data }) => listaDe(data, (anotacion) => anotacion) });

export const peticionDeAnotar = (cuerpo: Registro) => ({ direccion: DIRECCION, cuerpo });

/** Gives the early-warning points that the entry adds to its student. */
export const anotar = (cuerpo: Registro) =>
  intentar(DIRECCION, { cuerpo, leer: (respuesta) => numero(respuesta, 'puntos_ews_sumados') ?? 0 });

export const eliminarAnotacion = (id: string) =>
  pedir(`${DIRECCION}/${encodeURIComponent(id)}`, {
    metodo: 'DELETE',
    siSeNiega: 'No se pudo eliminar el registro',
    siNadieContesta: 'Error de conexión con el servidor',
  });
