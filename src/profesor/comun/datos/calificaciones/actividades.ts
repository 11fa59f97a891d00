// Activities that students are graded for, and their types.
import { formatearFechaInput } from '../../../../runtime/formato/fecha';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto } from '../../../../runtime/registro';
import type { Filtros } from './clases';
import { CALIFICACIONES, eliminarDe, guardarEn, lista } from './raiz';

const COLOR_COMUN = '#3B82F6';

export const leerTipo = (crudo: Registro) => ({
  id: numero(crudo, 'Id_Tipo', 'id') ?? 0,
  nombre: texto(crudo, 'Nombre'),
  descripcion: texto(crudo, 'Descripcion'),
  /** In hexadecimal. */
  color: texto(crudo, 'Color') || COLOR_COMUN,
});

export type TipoActividad = ReturnType<typeof leerTipo>;

const conIdDeTipo = ({ id }: TipoActividad) => ({ id: String(id) });

export const guardarTipo = (
  tipo: TipoActividad | undefined,
  { nombre, descripcion, color }: Omit<TipoActividad, 'id'>,
  tipos: TipoActividad[],
) =>
  guardarEn(
    'tipos-actividad',
    tipo && conIdDeTipo(tipo).id,
    { nombre, descripcion: descripcion || null, color: color || COLOR_COMUN },
    { siSeNiega: 'Error al guardar tipo de actividad' },
    {
      antes: tipos.map(conIdDeTipo),
      iguales: async () =>
        (await pedirTipos()).filter((uno) => uno.nombre === nombre && uno.descripcion === descripcion).map(conIdDeTipo),
    },
  );

export const borrarTipo = ({ id }: TipoActividad) =>
  eliminarDe('tipos-actividad', id, 'Error al eliminar tipo de actividad');

export const pedirTipos = () => pedir(`${CALIFICACIONES}/tipos-actividad`, { leer: lista(leerTipo) });

/** Homework, an exam, or whatever else students are graded for. */
export interface Actividad {
  id: string;
  nombre: string;
  descripcion: string;
  instrucciones: string;
  idTipo?: number;
  tipo: string;
  idCriterio?: number;
  criterio: string;
  /** Points. */
  valorMaximo: number;
  fechaAsignacion: string;
  fechaEntrega: string;
  permiteEntregaTardia: boolean;
  /** Per cent. */
  penalizacionTardia: number;
  esVisibleAlumno: boolean;
  estado: string;
  /** How many students have a mark. */
  totalCalificaciones: number;
}

export const leerActividad = (cruda: Registro): Actividad => ({
  id: idDe(cruda.Id_Actividad),
  nombre: texto(cruda, 'Nombre'),
  descripcion: texto(cruda, 'Descripcion'),
  instrucciones: texto(cruda, 'Instrucciones'),
  idTipo: numero(cruda, 'Id_Tipo'),
  tipo: texto(cruda, 'Tipo_Nombre'),
  idCriterio: numero(cruda, 'Id_Criterio'),
  criterio: texto(cruda, 'Criterio_Nombre'),
  valorMaximo: numero(cruda, 'Valor_Maximo') || 100,
  fechaAsignacion: texto(cruda, 'Fecha_Asignacion'),
  fechaEntrega: texto(cruda, 'Fecha_Entrega'),
  permiteEntregaTardia: siNo(cruda, 'Permite_Entrega_Tardia'),
  penalizacionTardia: numero(cruda, 'Penalizacion_Tardia') ?? 10,
  esVisibleAlumno: texto(cruda, 'Es_Visible_Alumno') === '' || siNo(cruda, 'Es_Visible_Alumno'),
  estado: texto(cruda, 'Estado'),
  totalCalificaciones: numero(cruda, 'Total_Calificaciones') ?? 0,
});

/** The fields of an activity that a teacher fills in. */
export type ActividadEscrita = Omit<Actividad, 'id' | 'tipo' | 'criterio' | 'estado' | 'totalCalificaciones'>;

const conId = ({ id }: Actividad) => ({ id });

/** Saves an activity of this class, whichever class is chosen meanwhile. */
export const guardarActividad = (
  id: string | undefined,
  escrita: ActividadEscrita,
  { idPeriodo, idMateria, idGrado, idGrupo, actividades }: Filtros & { actividades: Actividad[] },
  idProfesor: string,
) =>
  guardarEn(
    'actividades',
    id,
    {
      ...escrita,
      idTipo: escrita.idTipo ?? null,
      idCriterio: escrita.idCriterio ?? null,
      fechaAsignacion: escrita.fechaAsignacion || null,
      fechaEntrega: escrita.fechaEntrega || null,
      descripcion: escrita.descripcion || null,
      instrucciones: escrita.instrucciones || null,
      idPeriodo: Number(idPeriodo) || null,
      idMateria,
      idProfesor,
      idGrado: idGrado || null,
      idGrupo: idGrupo || null,
    },
    { siSeNiega: 'Error al guardar actividad', sinRespuesta: 'Error de conexión con el servidor' },
    {
      antes: actividades.map(conId),
      iguales: async () =>
        (await pedirActividades({ idPeriodo, idMateria, idGrado, idGrupo }, idProfesor))
          .filter(
            (una) =>
              una.nombre === escrita.nombre &&
              una.idCriterio === escrita.idCriterio &&
              formatearFechaInput(una.fechaEntrega) === escrita.fechaEntrega,
          )
          .map(conId),
    },
  );

export const borrarActividad = ({ id }: Actividad) => eliminarDe('actividades', id, 'Error');

/** Gives the activities that count: a deleted one stays on the server as `INACTIVA`. */
export const activas = (actividades: Actividad[]): Actividad[] =>
  actividades.filter(({ estado }) => estado !== 'INACTIVA');

const coincide = (pedido: string, suyo: unknown) => !pedido || !idDe(suyo) || idDe(suyo) === pedido;

/** Whether a row may be this group's: a server that lists those of all groups names each one's. */
const puedeSerDe =
  ({ idGrado, idGrupo }: Filtros) =>
  ({ Id_Grado, Id_Grupo }: Registro) =>
    coincide(idGrado, Id_Grado) && coincide(idGrupo, Id_Grupo);

/** Asks for the activities of one group: others with the same subject have their own. */
export const pedirActividades = (filtros: Filtros, idProfesor: string) =>
  pedir(`${CALIFICACIONES}/actividades`, {
    filtros: { ...filtros, idProfesor },
    leer: ({ data }) => listaDe(data, registroDe).filter(puedeSerDe(filtros)).map(leerActividad),
  });
