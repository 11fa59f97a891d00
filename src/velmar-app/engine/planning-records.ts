// Records as the server sends them, with its names and codes. Negative ids are of records that only this device has.

export const TASK_CATEGORIES = [
  'ESTUDIO',
  'TRABAJO',
  'EMPRENDIMIENTO',
  'BIENESTAR',
  'CREATIVO',
  'HOGAR',
  'PERSONAL',
] as const;
export type TaskCategory = (typeof TASK_CATEGORIES)[number];

export type Energy = 'ALTA' | 'MEDIA' | 'SUAVE';
export type Priority = 'ALTA' | 'MEDIA' | 'BAJA';
/** FIJA stands at a set time of day; FLEX has no time. */
export type TaskType = 'FIJA' | 'FLEX';
type TaskState = 'PENDIENTE' | 'EN_PROGRESO' | 'COMPLETADA';

const MOOD_KEYS = ['ALEGRE', 'ENFOCADO', 'CALMA', 'CREATIVO', 'CANSADO', 'TRISTE', 'ANSIOSO', 'ABRUMADO'] as const;
export type MoodKey = (typeof MOOD_KEYS)[number];

/** Parts of the day, in their order. */
export const TIME_BANDS = ['MADRUGADA', 'MANANA', 'MEDIODIA', 'TARDE', 'NOCHE'] as const;
export type TimeBand = (typeof TIME_BANDS)[number];

export function timeBandOfHour(hour: number): TimeBand {
  if (hour < 6) return 'MADRUGADA';
  if (hour < 12) return 'MANANA';
  if (hour < 16) return 'MEDIODIA';
  return hour < 20 ? 'TARDE' : 'NOCHE';
}

export interface TaskRecord {
  idTarea: number;
  idUsuario: number;
  idProyecto: number | null;
  idProyectoReconocido: number | null;
  motivoReconocimiento?: string;
  /** Up to 100. */
  confianzaReconocimiento?: number;
  titulo: string;
  descripcion: string;
  /** YYYY-MM-DD */
  fechaProgramada: string;
  tipoTarea: TaskType;
  /** HH:MM; null for a flexible task. */
  horaInicio: string | null;
  horaFin: string | null;
  prioridad: Priority;
  energiaRequerida: Energy;
  categoria: TaskCategory;
  minutosEstimados: number;
  minutosDescansoSugerido: number;
  minutosRealesAcumulados: number;
  extensionesTiempo: number;
  estado: TaskState;
  recordatorioMinAntes: number;
  notificadoPrevio: boolean;
  fechaCompletada: string | null;
  fechaCreacion: string;
  /** At most 98. */
  alineacionMetasScore: number;
  feedbackIAMetas: string;
  metaVinculada: string;
}

export const isDone = ({ estado }: Pick<TaskRecord, 'estado'>) => estado === 'COMPLETADA';
export const isFixed = ({ tipoTarea }: Pick<TaskRecord, 'tipoTarea'>) => tipoTarea === 'FIJA';

/** A task that the mood recommendation proposes, with lengths of its own; they are never stored. */
export interface RecommendedTask extends TaskRecord {
  minutosRecomendadosAnimo?: number;
  descansoRecomendadoAnimo?: number;
}

type AlarmResult =
  'EN_CURSO' | 'COMPLETADA_A_TIEMPO' | 'EXTENDIO_TIEMPO' | 'FLUJO_CONTINUO' | 'PAUSADA' | 'PAUSADA_MANUAL';

export interface FocusSessionRecord {
  idSesion: number;
  idTarea: number;
  estadoAnimoInicio: MoodKey;
  minutosEstimadosInicial: number;
  minutosDescansoRecomendado: number;
  segundosTotalesInvertidos: number;
  numeroExtensiones: number;
  resultadoAlarma: AlarmResult;
  calificacionDisfrute?: number;
  fechaInicio: string;
  fechaFin: string | null;
  autoActivadaFija?: boolean;
}

export interface SessionStartRequest {
  idTarea: number;
  estadoAnimoInicio?: MoodKey;
  minutosEstimados?: number;
  minutosDescanso?: number;
  /** The clock began by itself with its fixed task, as it may have on other devices. */
  autoActivadaFija?: boolean;
}

export interface SessionUpdateRequest {
  /** The session's whole time: it replaces what was reported before. */
  segundosTotalesInvertidos: number;
  numeroExtensiones: number;
  resultadoAlarma: AlarmResult;
  completarTarea?: boolean;
  calificacionDisfrute?: number;
  minutosExtraEstimados?: number;
}

export type Complexity = 'BAJA' | 'MEDIA' | 'ALTA';
export type InboxState = 'ACTIVO' | 'EN_ENFOQUE' | 'RESUELTO' | 'CONVERTIDO_TAREA';

/** One captured thought. Several values stand under two names: writers set both, readers take either. */
export interface InboxItem {
  idPendiente: number;
  idUsuario: number;
  pensamiento: string;
  titulo: string;
  contextoNotas: string;
  descripcion: string;
  categoriaSugerida: TaskCategory;
  categoria: TaskCategory;
  palabrasClaveDetectadas: string[];
  complejidadNivel: Complexity;
  nivelComplejidad: Complexity;
  /** 0 to 100 */
  complejidadScore: number;
  puntajeComplejidad: number;
  minutosRecomendados: number;
  minutosDescansoSugerido: number;
  energiaSugerida: Energy;
  consejoDesbloqueo: string;
  pasoInicialSugerido: string;
  razonamientoIA: string;
  estado: InboxState;
  idTareaConvertida: number | null;
  segundosInvertidos: number;
  fechaCreacion: string;
  fechaResolucion: string | null;
  pensamientoOriginalDictado?: string;
  fuePerfeccionadoIA: boolean;
}

export const isOpenInboxItem = ({ estado }: Pick<InboxItem, 'estado'>) =>
  estado === 'ACTIVO' || estado === 'EN_ENFOQUE';

/** Readers treat every field as optional: without a mood it counts as CALMA, without an energy level as 3. */
export interface MoodEntry {
  idEstadoAnimo: number;
  claveAnimo: MoodKey;
  /** 1 to 5 */
  nivelEnergia: number;
  tipEntregado: string;
  accionBienestar: string;
  horaSeleccion: string;
  franjaHoraria: TimeBand;
  notaOpcional: string | null;
  fechaRegistro: string;
}

export type ReminderKind =
  'PREVIO_FIJA' | 'HORARIO_FLEX' | 'PULSO_BUZON_PENDIENTES' | 'AUTO_INICIO_FIJA' | 'CHECKIN_ANIMO_24X7';

export interface ReminderItem {
  idRecordatorio: number;
  idTarea: number | null;
  tipoRecordatorio: ReminderKind;
  titulo: string;
  mensaje: string;
  leido: boolean;
  fechaEnvio: string;
}

/** A fixed task whose time is running. */
export interface FixedTaskNow {
  idTarea: number;
  titulo: string;
  horaInicio: string;
  horaFin: string | null;
  minutosEstimados: number;
  minutosDescansoSugerido: number;
  segundosTranscurridosDesdeHoraInicio: number;
}

export interface RemindersSummary {
  fijasPendientes: number;
  flexPendientes: number;
  buzonPendientes: number;
  proximaFija:
    | (Pick<TaskRecord, 'idTarea' | 'titulo' | 'horaFin' | 'minutosEstimados'> & { horaInicio: string })
    | null;
  pendienteDestacadoBuzon: InboxItem | null;
  tareasFijasEnHoraActual: FixedTaskNow[];
}

export interface RemindersEvaluation {
  /** HH:MM */
  horaLocalHHMM: string;
  resumenHoy: RemindersSummary;
  alertasNuevas: ReminderItem[];
  /** Newest first. */
  recordatorios: ReminderItem[];
}

export type CachedReminders = Partial<RemindersEvaluation> & { allRead?: boolean };

interface DashboardFigures {
  totalTareas: number;
  completadasTotal: number;
  totalFijas: number;
  totalFlex: number;
  hoyTotal: number;
  hoyCompletadas: number;
  minutosEnfoqueTotal: number;
  minutosEnfoqueHoy: number;
  buzonActivos: number;
  buzonResueltos: number;
}

export interface Dashboard {
  kpis: DashboardFigures;
  estadosAnimoRecientes: MoodEntry[];
  sesionesRecientes: FocusSessionRecord[];
  /** Only the server's answer has it. */
  semaforoEquilibrio?: { color: string; puntajeEquilibrio: number };
}

export interface TermsAcceptance {
  idAceptacion: number;
  idUsuario: number | null;
  correo: string;
  email: string;
  nombre: string;
  /** YYYY-MM-DD */
  fechaAceptacion: string;
  /** HH:MM:SS */
  horaAceptacion: string;
  direccionIp: string;
  versionTerminos: string;
  aceptoTerminos: boolean;
  aceptoAvisoPrivacidad: boolean;
  metodoAceptacion: string;
}

export interface TermsStatus {
  aceptoTerminos: boolean;
  ultimaAceptacion: TermsAcceptance | null;
  totalRegistros: number;
  historial: TermsAcceptance[];
  versionVigente: string;
  versionActual: string;
  ipActual: string;
  baseDatos: string;
}

export interface UserProfile {
  idUsuario: number;
  nombre: string;
  email: string;
  edad: number;
  ocupacion: string;
  sexo: string;
  avatarColor: string;
  metaMinutosDiarios: number;
  intervaloRecordatorioMin: number;
  rachaDias: number;
  ultimaActividad: string;
  fechaRegistro: string;
  aceptoTerminos?: boolean;
  aceptacionTerminos?: TermsAcceptance | null;
}
