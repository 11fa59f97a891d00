// What the root keeps for all screens, and what it gives to those that it feeds by name.
import type {
  Dashboard,
  InboxItem,
  MoodKey,
  RecommendedTask,
  TaskRecord,
  TaskType,
  UserProfile,
} from '../engine/planning-records';
import type { Missing } from '../screens/comun/missing-tasks';

export interface Month {
  anio: number;
  /** 1 to 12 */
  mes: number;
}

/** What a person fills in of a task; the rest follows from it. */
export type TaskDraft = Partial<TaskRecord> & { tipoTarea: TaskType };
export type TaskChanges = Partial<TaskRecord>;

/** What a refused operation leaves undone; the root has shown the person the server's reason. */
export interface TaskOperations {
  /** The created task; null when it was refused: the form then keeps what was typed. */
  createTask(draft: TaskDraft): Promise<TaskRecord | null>;
  /** Whether it was done. */
  updateTask(idTarea: number, changes: TaskChanges): Promise<boolean>;
  toggleTask(task: TaskRecord): Promise<boolean>;
  deleteTask(idTarea: number): Promise<boolean>;
}

/** Lists are drawn from the device at once; the server is asked behind them. */
export interface DayData {
  /** YYYY-MM-DD */
  selectedDate: string;
  visibleMonth: Month;
  monthTasks: readonly TaskRecord[];
  todayTasks: readonly TaskRecord[];
  /** Those of the selected date within the visible month. */
  selectedDayTasks: readonly TaskRecord[];
  dashboard: Dashboard | null;
  /** The visible month never reached this device, and is being asked for: nobody knows yet what it holds. */
  monthLoading: boolean;
  /** Why it still hasn't. */
  monthFailure: string | null;
}

export interface TimerHandOff {
  activeTask: RecommendedTask | null;
  activeMood: MoodKey;
  suggestedMinutes: number | null;
  suggestedBreak: number | null;
  /** Epoch milliseconds of the last request to start; 0 only selects. */
  startToken: number;
  isFixedAutoStart: boolean;
}

export interface LiveTimerSnapshot {
  activo: boolean;
  modo: 'flowtime' | 'pomodoro';
  etiquetaTarea: string;
  idTarea: number | null;
  tipoTarea: TaskType | null;
  segundosMostrar: number;
  /** "MM:SS", or "HH:MM:SS" */
  textoReloj: string;
  esDescanso: boolean;
  autoActivadaFija: boolean;
}

export type MoodMode = 'ANIMO' | 'RULETA';

export interface Root extends DayData, TaskOperations {
  user: UserProfile;
  /** The profile, or what has changed of it. */
  setUser(user: UserProfile): void;
  /** After the account is gone: nothing of it stays on the page. */
  endSession(): void;
  /** One of the table of views. */
  showView(vista: string): void;
  selectDate(date: string): void;
  /** Also loads the month anew that is shown already. */
  showMonth(anio: number, mes: number): void;
  /** After whatever a screen has changed without these operations. */
  refreshRootData(): Promise<void>;
  timer: TimerHandOff;
  /** Shows the clock, running. Without minutes or break they follow from the task. `mood`: how the person says they feel. */
  startTaskInTimer(task: TaskRecord, minutes?: number, breakMinutes?: number, mood?: MoodKey): void;
  /** Makes a task of the thought first. Where that is refused, the clock runs all the same. */
  startInboxItemInTimer(item: InboxItem, mood: MoodKey): Promise<void>;
  startTaskById(idTarea: number): Promise<void>;
  /** The dialog that proposes what to do next. */
  openMood(mode: MoodMode): void;
  /** Shows a message to the person, on whatever screen. */
  tell(message: string): void;
}

export interface AgendaScreenProps {
  fechaSeleccionada: string;
  mesActual: Month;
  tareasMes: readonly TaskRecord[];
  /** The month's tasks are on their way, and none of them are here yet. */
  cargando: boolean;
  motivoSinTareas: string | null;
  onSelectFecha: Root['selectDate'];
  onCambiarMes: Root['showMonth'];
  onCrearTarea: Root['createTask'];
  onActualizarTarea: Root['updateTask'];
  onToggleCompletada: Root['toggleTask'];
  onEliminarTarea: Root['deleteTask'];
  onIniciarRelojTarea: Root['startTaskInTimer'];
  onAbrirRuleta(): void;
  onAbrirRecomendadorAnimo(): void;
}

export interface TimerStudioProps {
  /** Its screen is the one shown; the clocks go on without it. */
  visible: boolean;
  tareaActiva: RecommendedTask | null;
  animoActivo: MoodKey;
  minutosSugeridosOverride: number | null;
  descansoSugeridoOverride: number | null;
  autoIniciarToken: number;
  esAutoActivacionFija: boolean;
  tareasDisponibles: readonly TaskRecord[];
  /** Null when there are no others. */
  tareasFaltantes: Missing | null;
  onSeleccionarTarea(task: TaskRecord, start: boolean): void;
  onSesionActualizada(): void;
  onLiveTimerSnapshotChange(snapshot: LiveTimerSnapshot): void;
}
