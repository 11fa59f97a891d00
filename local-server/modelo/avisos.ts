import type { EstadoMarca } from './asistencia';
import type { Cuenta, Dia, Momento, Portal } from './tipos';
import type { TipoDeAviso } from './tipos-de-aviso';

export const PRIORIDADES = ['critical', 'high', 'medium', 'warning', 'normal', 'info'] as const;
export type Prioridad = (typeof PRIORIDADES)[number];

/** An item of one of the four inboxes. */
export interface Aviso {
  Id: number;
  portal: Portal;
  /** The person's id; for staff the role of the department it is for, or `null` for all. */
  destinatario: string | number | null;
  Tipo: TipoDeAviso;
  Titulo: string;
  Mensaje: string;
  Prioridad: Prioridad;
  Icono: string | null;
  Origen_Rol: 'SISTEMA' | 'DIRECTIVO' | 'PROFESOR' | 'TUTOR' | 'ALUMNO';
  FechaEvento: Momento;
  FechaEnvio: Momento;
  Leida: boolean;
  /** Staff share one inbox: the accounts that have read it. */
  lectores?: string[];
  Url: string | null;
  Id_Materia: string | null;
  Id_Alumnado: number | null;
  Id_Profesor: string | null;
  interno?: Interno;
}

/** What the school alone knows of a notice. */
interface Interno {
  /** Somebody has written all its words, the title too. Those for many at once are nobody's own. */
  escritoPara?: 'muchos' | 'uno';
  /** The entry of the behaviour log that it tells of. */
  Id_Bitacora?: number;
  /** The graded work that it tells of. */
  Id_Actividad?: number;
  /** The charge that it tells of. */
  Id_Cargo?: number;
  /** The lesson on its day, as sessions name it, whose late opening it tells of. */
  abierta_tarde?: number;
  /** What it says of a student's day at school. */
  dia?: { fecha: Dia; estado: 'ASISTENCIA' | 'RETARDO' | 'FALTA' };
  /** What it says of a student's mark in a lesson, by `id_clase`. */
  clase?: { id: number; estado: EstadoMarca };
  /** Type and day of an earlier notice that it puts right. Who heard that one hears this, too. */
  corrige?: { tipo: TipoDeAviso; fecha: Dia };
}

/** A phone or a browser that gets an account's pushes. */
export interface Suscripcion {
  Id: number;
  cuenta: Cuenta;
  /** A browser's push address or a phone's token. */
  direccion: string;
  plataforma: string;
  modelo: string;
  /** Of the app; browsers have none. */
  version: string;
  registrada: Momento;
  ultimaActividad: Momento;
  /** Why it gets nothing any more. */
  bloqueo: string | null;
  /** The session in which it was registered, and the account's own count then. */
  sesion: string;
  relevos: number;
}
