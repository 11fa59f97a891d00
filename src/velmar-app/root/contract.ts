// Describes what the root gives to all screens, and to those that it feeds by name.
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

/** A new task as a person fills it in; the rest follows from it. */
export type TaskDraft = Partial<TaskRecord> & { tipoTarea: TaskType };
export type TaskChanges = Partial<TaskRecord>;

/** Changes of tasks. Where one is refused, the root shows the person the server's reason. */
export interface TaskOperations {
  /** Gives the created task; null when it was refused: the form then keeps what was typed. */
  createTask(draft: TaskDraft): Promise<TaskRecord | null>;
  /** Gives whether it was done; so do the next two. */
  updateTask(idTarea: number, changes: TaskChanges): Promise<boolean>;
  toggleTask(task: TaskRecord): Promise<boolean>;
  deleteTask(idTarea: number): Promise<boolean>;
}

/** The shared days. Their lists come from the device at once, and then from the server. */
export interface DayData {
  /** YYYY-MM-DD */
  selectedDate: string;
  visibleMonth: Month;
  monthTasks: readonly TaskRecord[];
  todayTasks: readonly TaskRecord[];
  /** Tasks of the selected date, if that lies in the visible month. */
  selectedDayTasks: readonly TaskRecord[];
  dashboard: Dashboard | null;
  /** True while a month is being asked for that never reached this device: nobody knows yet what it holds. */
  monthLoading: boolean;
  /** Why that month still isn't here. */
  monthFailure: string | null;
}

export interface TimerHandOff {
  activeTask: RecommendedTask | null;
  activeMood: MoodKey;
  suggestedMinutes: number | null;
  suggestedBreak: number | null;
  /** Epoch milliseconds of the last request to start; 0 where the task is only selected. */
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
  /** Shows another profile of the person. */
  setUser(user: UserProfile): void;
  /** Takes everything off the page, once the account is gone. */
  endSession(): void;
  /** Shows a view of the table in `views.tsx`. */
  showView(vista: string): void;
  selectDate(date: string): void;
  /** Shows a month; one that is shown already is loaded anew. */
  showMonth(anio: number, mes: number): void;
  /** Loads the shared days anew, after a screen has changed something by itself. */
  refreshRootData(): Promise<void>;
  timer: TimerHandOff;
  /** Starts the clock and shows it. Minutes and break follow from the task where they are missing. */
  startTaskInTimer(task: TaskRecord, minutes?: number, breakMinutes?: number, mood?: MoodKey): void;
  /** Makes a task of the thought first. Where that is refused, the clock runs all the same. */
  startInboxItemInTimer(item: InboxItem, mood: MoodKey): Promise<void>;
  startTaskById(idTarea: number): Promise<void>;
  /** Opens the dialog that proposes what to do next. */
  openMood(mode: MoodMode): void;
  /** Shows a message to the person, on whatever screen. */
  tell(message: string): void;
  /**
   * Does what the person has asked for. Where that fails they are told why, and null comes back. `subject` names the
   * record or the form: once the same works, what they were told of it is out of date and goes.
   */
  attempt<Result>(subject: string, act: () => Promise<Result>, otherwise?: string): Promise<Result | null>;
}

export interface AgendaScreenProps {
  fechaSeleccionada: string;
  mesActual: Month;
  tareasMes: readonly TaskRecord[];
  /** True while the month's tasks are on their way, and none of them are here yet. */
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
  /** Whether its screen is shown; the clocks go on without it. */
  visible: boolean;
  tareaActiva: RecommendedTask | null;
  animoActivo: MoodKey;
  minutosSugeridosOverride: number | null;
  descansoSugeridoOverride: number | null;
  autoIniciarToken: number;
  esAutoActivacionFija: boolean;
  tareasDisponibles: readonly TaskRecord[];
  /** Why tasks may be missing among these; null when none are. */
  tareasFaltantes: Missing | null;
  /** Finds a task of today or of the shown month, as it is now. */
  buscarTarea(id: number | null): TaskRecord | null;
  /** Tells whether a task's clock may start; the person may be asked. */
  puedeIniciar(task: TaskRecord): Promise<boolean>;
  onSeleccionarTarea(task: TaskRecord, start: boolean): void;
  onSesionActualizada(): void;
  onLiveTimerSnapshotChange(snapshot: LiveTimerSnapshot): void;
}
