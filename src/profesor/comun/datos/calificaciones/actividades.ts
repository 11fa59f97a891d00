// Activities that students are graded for, and their types.
import { formatearFechaInput } from '../../../../runtime/formato/fecha';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { idDe, numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import type { Filtros } from './clases';
import { CALIFICACIONES, eliminarDe, guardarEn, lista } from './raiz';

export interface TipoActividad {
  Id_Tipo: number;
  Nombre: string;
  Descripcion: string;
  /** In hexadecimal. */
  Color: string;
}

/** The colour of types that have none. */
const COLOR_COMUN = '#3B82F6';

export const leerTipo = (crudo: Registro): TipoActividad => ({
  Id_Tipo: numero(crudo, 'Id_Tipo', 'id') ?? 0,
  Nombre: texto(crudo, 'Nombre'),
  Descripcion: texto(crudo, 'Descripcion'),
  Color: texto(crudo, 'Color') || COLOR_COMUN,
});

const conIdDeTipo = ({ Id_Tipo }: TipoActividad) => ({ id: String(Id_Tipo) });

export const guardarTipo = (
  tipo: TipoActividad | undefined,
  { Nombre, Descripcion, Color }: Omit<TipoActividad, 'Id_Tipo'>,
  tipos: TipoActividad[],
) =>
  guardarEn(
    'tipos-actividad',
    tipo && conIdDeTipo(tipo).id,
    { nombre: Nombre, descripcion: Descripcion || null, color: Color || COLOR_COMUN },
    { siSeNiega: 'Error al guardar tipo de actividad' },
    {
      antes: tipos.map(conIdDeTipo),
      iguales: async () =>
        (await pedirTipos()).filter((uno) => uno.Nombre === Nombre && uno.Descripcion === Descripcion).map(conIdDeTipo),
    },
  );

export const borrarTipo = ({ Id_Tipo }: TipoActividad) =>
  eliminarDe('tipos-actividad', Id_Tipo, 'Error al eliminar tipo de actividad');

export const pedirTipos = () => pedir(`${CALIFICACIONES}/tipos-actividad`, { leer: lista(leerTipo) });

/** Homework, an exam, or whatever else students are graded for. */
export interface Actividad {
  Id_Actividad: string;
  Nombre: string;
  Descripcion: string;
  Instrucciones: string;
  Id_Tipo?: number;
  Tipo_Nombre: string;
  Id_Criterio?: number;
  Criterio_Nombre: string;
  /** Points. */
  Valor_Maximo: number;
  Fecha_Asignacion: string;
  Fecha_Entrega: string;
  Permite_Entrega_Tardia: boolean;
  /** Per cent. */
  Penalizacion_Tardia: number;
  Es_Visible_Alumno: boolean;
  Estado: string;
  /** How many students have a mark. */
  Total_Calificaciones: number;
}

export const leerActividad = (cruda: Registro): Actividad => ({
  Id_Actividad: idDe(cruda.Id_Actividad),
  Nombre: texto(cruda, 'Nombre'),
  Descripcion: texto(cruda, 'Descripcion'),
  Instrucciones: texto(cruda, 'Instrucciones'),
  Id_Tipo: numero(cruda, 'Id_Tipo'),
  Tipo_Nombre: texto(cruda, 'Tipo_Nombre'),
  Id_Criterio: numero(cruda, 'Id_Criterio'),
  Criterio_Nombre: texto(cruda, 'Criterio_Nombre'),
  Valor_Maximo: numero(cruda, 'Valor_Maximo') || 100,
  Fecha_Asignacion: texto(cruda, 'Fecha_Asignacion'),
  Fecha_Entrega: texto(cruda, 'Fecha_Entrega'),
  Permite_Entrega_Tardia: siNo(cruda, 'Permite_Entrega_Tardia'),
  Penalizacion_Tardia: numero(cruda, 'Penalizacion_Tardia') ?? 10,
  Es_Visible_Alumno: texto(cruda, 'Es_Visible_Alumno') === '' || siNo(cruda, 'Es_Visible_Alumno'),
  Estado: texto(cruda, 'Estado'),
  Total_Calificaciones: numero(cruda, 'Total_Calificaciones') ?? 0,
});

/** The fields of an activity that a teacher fills in. */
export type ActividadEscrita = Omit<
  Actividad,
  'Id_Actividad' | 'Tipo_Nombre' | 'Criterio_Nombre' | 'Estado' | 'Total_Calificaciones'
>;

const conId = ({ Id_Actividad }: Actividad) => ({ id: Id_Actividad });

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
      nombre: escrita.Nombre,
      idTipo: escrita.Id_Tipo ?? null,
      idCriterio: escrita.Id_Criterio ?? null,
      valorMaximo: escrita.Valor_Maximo,
      fechaAsignacion: escrita.Fecha_Asignacion || null,
      fechaEntrega: escrita.Fecha_Entrega || null,
      permiteEntregaTardia: escrita.Permite_Entrega_Tardia,
      penalizacionTardia: escrita.Penalizacion_Tardia,
      esVisibleAlumno: escrita.Es_Visible_Alumno,
      descripcion: escrita.Descripcion || null,
      instrucciones: escrita.Instrucciones || null,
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
              una.Nombre === escrita.Nombre &&
              una.Id_Criterio === escrita.Id_Criterio &&
              formatearFechaInput(una.Fecha_Entrega) === escrita.Fecha_Entrega,
          )
          .map(conId),
    },
  );

export const borrarActividad = ({ Id_Actividad }: Actividad) => eliminarDe('actividades', Id_Actividad, 'Error');

/** Gives the activities that count: a deleted one stays on the server as `INACTIVA`. */
export const activas = (actividades: Actividad[]): Actividad[] =>
  actividades.filter(({ Estado }) => Estado !== 'INACTIVA');

/** Asks for the activities of one group: others with the same subject have their own. */
export const pedirActividades = (filtros: Filtros, idProfesor: string) =>
  pedir(`${CALIFICACIONES}/actividades`, { filtros: { ...filtros, idProfesor }, leer: lista(leerActividad) });
