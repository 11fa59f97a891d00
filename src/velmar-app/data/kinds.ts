// Describes the kinds of records that begin on this device, for those who treat them all alike.
import type { OutboxChange } from './outbox';
import type { Entity, VelmarRecords } from './records';

/** A record of any kind. */
export type Row = Record<string, unknown>;

export type ListName = 'cachedTasks' | 'cachedSessions' | 'cachedInbox' | 'cachedProjects';

/** A kind's name in the event that tells of new ids. */
export type EventName = 'TAREA' | 'SESION' | 'BUZON' | 'PROYECTO';

/** Where the server lists the records of a kind. */
interface Listing {
  path: (wanted: Row) => string;
  /** The fields by which a record is known again. */
  fields: string[];
  rowsIn: (data: Row) => unknown;
  /** The field that tells when a record was made. */
  made?: string;
}

/** Signs of doubles, which a request makes that the browser repeats. */
interface Doubles {
  /** The fields that people fill in: two records that were made by one press agree in all of them. */
  said: string[];
  isUntouched: (row: Row) => boolean;
  deletion: Pick<OutboxChange, 'type' | 'description'>;
}

interface Kind {
  event: EventName;
  list: ListName;
  id: string;
  /** Lists that name such records, each with the field. */
  namedIn: [ListName, string][];
  /** The field that holds the record in the server's answers, where they aren't the record itself. */
  answeredIn?: string;
  /** Gives the fields that this device knows better than the server's answer to the creation. */
  known: (local: Row, server: Row) => Row;
  /** The change that tells the server of these fields. */
  corrected?: { type: OutboxChange['type']; fields: string[]; description: string };
  listing: Listing;
  doubles?: Doubles;
}

const larger = (field: string, local: Row, server: Row) => ({
  [field]: Math.max(Number(local[field]) || 0, Number(server[field]) || 0),
});

const unless = (initial: string, { estado }: Row) => (estado === initial ? undefined : estado);

const entriesOf = ({ bitacoraManual }: Row) => (Array.isArray(bitacoraManual) ? (bitacoraManual as Row[]) : []);
/** Drops the first entry of a new project's logbook: the server makes one too, and that stays. */
const ownEntries = (project: Row) =>
  entriesOf(project).filter(({ idEntrada }) => !String(idEntrada).startsWith('init-'));

export const KINDS: Record<Entity, Kind> = {
  tareas: {
    event: 'TAREA',
    list: 'cachedTasks',
    id: 'idTarea',
    namedIn: [
      ['cachedSessions', 'idTarea'],
      ['cachedInbox', 'idTareaConvertida'],
    ],
    known: (local, server) => ({
      ...larger('minutosRealesAcumulados', local, server),
      ...larger('extensionesTiempo', local, server),
      estado: unless('PENDIENTE', local) ?? server.estado ?? 'PENDIENTE',
      fechaCompletada: local.fechaCompletada ?? server.fechaCompletada ?? null,
    }),
    corrected: { type: 'UPDATE_TAREA', fields: ['estado', 'fechaCompletada'], description: 'Actualizar tarea' },
    listing: {
      path: ({ fechaProgramada: day }) => (day ? `/tareas?fecha=${day}` : '/tareas'),
      fields: ['titulo', 'fechaProgramada'],
      rowsIn: (data) => data,
    },
    doubles: {
      said: [
        ...['titulo', 'descripcion', 'fechaProgramada', 'tipoTarea', 'horaInicio', 'horaFin'],
        ...['minutosEstimados', 'prioridad', 'energiaRequerida', 'categoria'],
      ],
      isUntouched: ({ estado, minutosRealesAcumulados }) => estado === 'PENDIENTE' && !minutosRealesAcumulados,
      deletion: { type: 'DELETE_TAREA', description: 'Eliminar tarea repetida' },
    },
  },
  sesiones: {
    event: 'SESION',
    list: 'cachedSessions',
    id: 'idSesion',
    namedIn: [],
    known: (local) => local,
    listing: {
      path: () => '/dashboard',
      fields: ['idTarea'],
      rowsIn: ({ sesionesRecientes }) => sesionesRecientes,
      made: 'fechaInicio',
    },
  },
  buzon: {
    event: 'BUZON',
    list: 'cachedInbox',
    id: 'idPendiente',
    namedIn: [],
    known: (local, server) => ({
      ...larger('segundosInvertidos', local, server),
      estado: unless('ACTIVO', local) ?? server.estado ?? local.estado,
      idTareaConvertida: local.idTareaConvertida ?? server.idTareaConvertida ?? null,
      fechaResolucion: local.fechaResolucion ?? server.fechaResolucion ?? null,
    }),
    corrected: {
      type: 'UPDATE_BUZON',
      fields: ['estado', 'segundosInvertidos', 'idTareaConvertida', 'fechaResolucion'],
      description: 'Actualizar pendiente del Buzón',
    },
    listing: { path: () => '/buzon', fields: ['pensamiento'], rowsIn: ({ items }) => items },
    doubles: {
      said: ['pensamiento', 'contextoNotas'],
      isUntouched: ({ estado }) => estado === 'ACTIVO',
      deletion: { type: 'DELETE_BUZON', description: 'Eliminar pendiente repetido del Buzón' },
    },
  },
  proyectos: {
    event: 'PROYECTO',
    list: 'cachedProjects',
    id: 'idProyecto',
    namedIn: [
      ['cachedTasks', 'idProyecto'],
      ['cachedTasks', 'idProyectoReconocido'],
    ],
    answeredIn: 'proyecto',
    known: (local, server) => ({ bitacoraManual: [...ownEntries(local), ...entriesOf(server)] }),
    listing: { path: () => '/proyectos', fields: ['nombre'], rowsIn: ({ proyectos }) => proyectos },
    doubles: {
      said: ['nombre', 'tipo', 'etapa', 'objetivoPrincipal'],
      isUntouched: ({ bitacoraManual }) => !Array.isArray(bitacoraManual) || bitacoraManual.length < 2,
      deletion: { type: 'DELETE_PROYECTO', description: 'Eliminar proyecto repetido' },
    },
  },
};

export function rowsOf(records: Readonly<VelmarRecords>, list: ListName): readonly Row[] {
  const rows: readonly object[] = records[list];
  return rows as readonly Row[];
}

export const idIn = (entity: Entity, record: object) => Number((record as Row)[KINDS[entity].id]);
