// Works out which tasks serve a venture, company or project, how much time it got, and how far it is.
import { normalizarTextoBusqueda as fold } from '../../runtime/formato/busqueda';
import { porClave } from '../../runtime/orden';
import { shiftIsoDate } from './agenda-time';
import { nowClockText, toClockText, todayIsoDate, toIsoDateText } from './clock';
import { hoursOf, sumOf } from './figures';
import { type FocusSessionRecord, isDone, type TaskRecord } from './planning-records';
import { wordFinder } from './words';

export type ProjectType = 'EMPRENDIMIENTO' | 'EMPRESA' | 'PROYECTO';
export type ProjectStage = 'IDEA' | 'VALIDACION' | 'DESARROLLO' | 'OPERACION' | 'ESCALAMIENTO';
export type ProjectLogKind = 'AVANCE_MANUAL' | 'HITO_ALCANZADO' | 'SESION_ENFOQUE' | 'TAREA_COMPLETADA';

export interface ProjectMilestone {
  idHito: string;
  etapa: ProjectStage;
  titulo: string;
  completado: boolean;
}

export interface ProjectLogEntry {
  idEntrada: string;
  /** YYYY-MM-DD */
  fecha: string;
  /** HH:MM */
  hora: string;
  titulo: string;
  detalle: string;
  minutosDedicados: number;
  tipoEntrada: ProjectLogKind;
  etapa: ProjectStage;
}

interface ProjectMetrics {
  minutosTotalesDedicados: number;
  horasTotalesDedicadas: number;
  minutosSemanaActual: number;
  horasSemanaActual: number;
  porcentajeMetaSemanal: number;
  tareasTotalesVinculadas: number;
  tareasCompletadas: number;
  tareasPendientes: number;
  diasActivosProyecto: number;
}

interface StageInfo {
  clave: ProjectStage;
  orden: number;
  titulo: string;
  descripcion: string;
}

export interface ProgressStage extends StageInfo {
  estado: 'COMPLETADA' | 'ACTUAL' | 'PENDIENTE';
  hitos: ProjectMilestone[];
}

/** A project as devices keep it. */
export interface StoredProject {
  idProyecto: number;
  idUsuario: number;
  nombre: string;
  tipo: ProjectType;
  etapa: ProjectStage;
  objetivoPrincipal: string;
  palabrasClave: string[];
  hitos: ProjectMilestone[];
  /** Entries that people made, newest first. Some answers of the server have them in `bitacora` only. */
  bitacoraManual?: ProjectLogEntry[];
  metaHorasSemanal: number;
  colorTema: string;
  activo: boolean;
  fechaCreacion: string;
  fechaActualizacion: string;
}

/** A project with all that is worked out anew for each list. */
export interface ProjectRecord extends StoredProject {
  metricas: ProjectMetrics;
  rutaProgreso: ProgressStage[];
  /** Newest first, 50 at most. */
  bitacora: ProjectLogEntry[];
  tareasReconocidas: TaskRecord[];
}

export interface ProjectListResult {
  proyectos: ProjectRecord[];
  catalogoEtapas: readonly StageInfo[];
  resumenGlobal: {
    totalProyectos: number;
    minutosTotalesEmprendimiento: number;
    horasTotalesEmprendimiento: number;
    tareasTotalesReconocidas: number;
    tareasCompletadasReconocidas: number;
  };
}

export interface ProjectRecognition {
  proyecto: StoredProject;
  /** 40 to 99; 100 for a task that was linked by hand. */
  confianza: number;
  motivoReconocimiento: string;
}

export const projectStages: readonly StageInfo[] = [
  {
    clave: 'IDEA',
    orden: 1,
    titulo: 'Ideación y propósito',
    descripcion: 'Definición de problema, propuesta de valor y visión del proyecto.',
  },
  {
    clave: 'VALIDACION',
    orden: 2,
    titulo: 'Validación y mercado',
    descripcion: 'Pruebas con primeros clientes, entrevistas y validación de oferta.',
  },
  {
    clave: 'DESARROLLO',
    orden: 3,
    titulo: 'Construcción y producto',
    descripcion: 'Desarrollo de prototipo, servicio base o estructura operativa.',
  },
  {
    clave: 'OPERACION',
    orden: 4,
    titulo: 'Operación y ventas',
    descripcion: 'Adquisición constante de clientes, entregas y flujo de ingresos.',
  },
  {
    clave: 'ESCALAMIENTO',
    orden: 5,
    titulo: 'Escalamiento y sistemas',
    descripcion: 'Automatización, delegación, alianzas y crecimiento sostenido.',
  },
];

const milestoneTitles: Record<ProjectStage, { company: string; other: string }> = {
  IDEA: {
    company: 'Definir objetivos trimestrales y métricas clave',
    other: 'Definir propuesta de valor y perfil de cliente ideal',
  },
  VALIDACION: {
    company: 'Validar oferta comercial y embudo de prospectos',
    other: 'Validar solución con primeros prospectos o usuarios',
  },
  DESARROLLO: {
    company: 'Estandarizar procesos de entrega y operación',
    other: 'Construir versión funcional del producto o servicio',
  },
  OPERACION: {
    company: 'Consolidar facturación recurrente y retención',
    other: 'Cerrar primeras ventas y sistematizar atención',
  },
  ESCALAMIENTO: {
    company: 'Escalar canales de adquisición y delegar operaciones',
    other: 'Optimizar márgenes y expandir alcance comercial',
  },
};

const defaultMilestones = (tipo: ProjectType = 'EMPRENDIMIENTO'): ProjectMilestone[] =>
  projectStages.map(({ clave, orden }) => ({
    idHito: `hito-${orden}`,
    etapa: clave,
    titulo: milestoneTitles[clave][tipo === 'EMPRESA' ? 'company' : 'other'],
    completado: orden === 1,
  }));

const findBusinessWords = wordFinder(
  'empresa, emprendimiento, negocio, startup, proyecto, cliente, clientes, ventas, venta, cotizacion, factura, facturacion, propuesta, comercial, marketing, campana, landing, mvp, producto, servicio, proveedor, proveedores, inventario, finanzas, presupuesto, cobranza, contrato, alianza, socios, socio, lanzamiento, marca, branding, operacion, pitch, inversion, rentabilidad, ingresos, prospectos, crm, estrategia',
);

const wordsOfNoProject = ['para', 'como', 'este', 'esta', 'empresa', 'proyecto'];
const wordsOfEveryGoal = ['lograr', 'tener', 'hacer', 'crear', 'mejorar'];

type RecognizableTask = Partial<
  Pick<TaskRecord, 'idProyecto' | 'titulo' | 'descripcion' | 'metaVinculada' | 'categoria'>
>;

interface TaskSigns {
  /** The task's texts without accents and capitals. */
  text: string;
  category: string;
  businessWords: string[];
}

/** Counts the words of a text that the task mentions, also inside longer words. */
const mentions = ({ text }: TaskSigns, words: string, shortest: number, ignored: string[]) =>
  fold(words)
    .split(/[^a-z0-9]+/)
    .filter((word) => word.length >= shortest && !ignored.includes(word) && text.includes(word)).length;

/** Lists what speaks for a project, strongest sign first: the person is told the first one that counts. */
function signsFor(project: StoredProject, task: TaskSigns, isOnlyOne: boolean): { points: number; reason: string }[] {
  const { nombre, tipo, objetivoPrincipal = '' } = project;
  const holds = (words: string) => fold(words).length >= 3 && task.text.includes(fold(words));
  const keywords = (project.palabrasClave ?? []).filter(holds);
  const [businessWord] = task.businessWords;
  const isItsWork = !businessWord && task.category === 'TRABAJO' && isOnlyOne && tipo === 'EMPRESA';
  return [
    { points: holds(nombre) ? 90 : 0, reason: `Menciona «${nombre}»` },
    { points: 45 * mentions(task, nombre, 4, wordsOfNoProject), reason: `Coincide con «${nombre}»` },
    { points: 55 * keywords.length, reason: `Palabra clave detectada: «${keywords[0]}»` },
    {
      points: 20 * mentions(task, objetivoPrincipal, 5, wordsOfEveryGoal),
      reason: `Alineada al objetivo de «${nombre}»`,
    },
    { points: task.category === 'EMPRENDIMIENTO' ? 65 : 0, reason: 'Categoría de emprendimiento y empresa' },
    {
      points: Math.min(50, 25 * task.businessWords.length),
      reason: `Actividad empresarial detectada (${businessWord})`,
    },
    { points: isItsWork ? 40 : 0, reason: `Actividad laboral vinculada a ${nombre}` },
  ];
}

/** Finds the project that a task works for: the one it was linked to, else the one that its texts speak of. */
export function recognizeProjectForTask(
  task: RecognizableTask,
  projects: readonly StoredProject[],
): ProjectRecognition | null {
  const linked = task.idProyecto && projects.find(({ idProyecto }) => Number(idProyecto) === Number(task.idProyecto));
  if (linked) return { proyecto: linked, confianza: 100, motivoReconocimiento: 'Vinculada directamente al proyecto' };

  const text = [task.titulo, task.descripcion, task.metaVinculada].map(fold).join(' ').trim();
  const signs = { text, category: (task.categoria ?? '').toUpperCase(), businessWords: findBusinessWords(text) };
  let best: ProjectRecognition | null = null;
  for (const proyecto of projects) {
    const found = signsFor(proyecto, signs, projects.length === 1).filter(({ points }) => points > 0);
    const score = found.reduce((sum, { points }) => sum + points, 0);
    // `confianza` ends at 99: among several projects with a higher score the last one wins.
    if (score >= 40 && score > (best?.confianza ?? 0))
      best = { proyecto, confianza: Math.min(99, score), motivoReconocimiento: found[0]?.reason ?? '' };
  }
  return best;
}

type CountedTask = Pick<TaskRecord, 'estado' | 'minutosRealesAcumulados' | 'minutosEstimados'>;

const realMinutes = (task: CountedTask) => Number(task.minutosRealesAcumulados) || 0;
const workedMinutes = (task: CountedTask) => realMinutes(task) || Number(task.minutosEstimados) || 25;
const wasWorkedOn = (task: CountedTask) => isDone(task) || realMinutes(task) > 0;
/** Counts a task's minutes; one that was ticked off without the clock took as long as it was meant to. */
const creditedMinutes = (task: CountedTask) => (wasWorkedOn(task) ? workedMinutes(task) : 0);
const dayOf = (date: string | undefined) => (date ?? '').slice(0, 10);

function progressOf({ etapa, hitos }: StoredProject): ProgressStage[] {
  const current = Math.max(
    0,
    projectStages.findIndex(({ clave }) => clave === etapa),
  );
  return projectStages.map((stage, index) => ({
    ...stage,
    estado: index < current ? 'COMPLETADA' : index === current ? 'ACTUAL' : 'PENDIENTE',
    hitos: (hitos ?? []).filter((milestone) => milestone.etapa === stage.clave),
  }));
}

/** Gives the entries that people made. Answers of the server may hold them among the computed ones only. */
export const manualEntriesOf = (project: StoredProject & { bitacora?: ProjectLogEntry[] }) =>
  project.bitacoraManual ??
  (project.bitacora ?? []).filter(({ tipoEntrada }) => /^(AVANCE_MANUAL|HITO_ALCANZADO)$/.test(tipoEntrada));

function metricsOf(project: StoredProject, tasks: readonly TaskRecord[], weekStart: string): ProjectMetrics {
  const entries = manualEntriesOf(project);
  const minutesOf = (since: string) =>
    sumOf(tasks, (task) => dayOf(task.fechaProgramada) >= since && creditedMinutes(task)) +
    sumOf(entries, ({ fecha, minutosDedicados }) => dayOf(fecha) >= since && minutosDedicados);
  const total = minutesOf('');
  const week = minutesOf(weekStart);
  const weeklyTarget = Math.max(60, (Number(project.metaHorasSemanal) || 10) * 60);
  const days = [...tasks.filter(wasWorkedOn).map((task) => task.fechaProgramada), ...entries.map(({ fecha }) => fecha)];
  const done = tasks.filter(isDone).length;
  return {
    minutosTotalesDedicados: total,
    horasTotalesDedicadas: hoursOf(total),
    minutosSemanaActual: week,
    horasSemanaActual: hoursOf(week),
    porcentajeMetaSemanal: Math.min(100, Math.round((week / weeklyTarget) * 100)),
    tareasTotalesVinculadas: tasks.length,
    tareasCompletadas: done,
    tareasPendientes: tasks.length - done,
    diasActivosProyecto: new Set(days.map(dayOf).filter(Boolean)).size,
  };
}

const newestFirst = (one: ProjectLogEntry, other: ProjectLogEntry) =>
  porClave(other.fecha, one.fecha) || porClave(other.hora, one.hora);

function logbookOf(
  project: StoredProject,
  tasks: readonly TaskRecord[],
  sessions: readonly FocusSessionRecord[],
  today: string,
): ProjectLogEntry[] {
  const { etapa } = project;
  const sessionsOf = (task: TaskRecord) => sessions.filter(({ idTarea }) => Number(idTarea) === Number(task.idTarea));
  const focus = tasks.flatMap((task) =>
    sessionsOf(task).map((session): ProjectLogEntry => {
      const minutes = Math.max(1, Math.round((Number(session.segundosTotalesInvertidos) || 0) / 60));
      return {
        idEntrada: `ses-${session.idSesion}`,
        fecha: toIsoDateText(session.fechaInicio, today),
        hora: toClockText(session.fechaInicio),
        titulo: `Sesión de enfoque: ${task.titulo}`,
        detalle: `Tiempo invertido en reloj Flowtime (${minutes} min).`,
        minutosDedicados: minutes,
        tipoEntrada: 'SESION_ENFOQUE',
        etapa,
      };
    }),
  );
  const work = tasks
    .filter((task) => wasWorkedOn(task) && !sessionsOf(task).length)
    .map(
      (task): ProjectLogEntry => ({
        idEntrada: `tar-${task.idTarea}`,
        fecha: dayOf(task.fechaProgramada) || today,
        hora: task.horaInicio || '10:00',
        titulo: `${isDone(task) ? 'Tarea completada' : 'Avance en tarea'}: ${task.titulo}`,
        detalle: task.motivoReconocimiento ?? '',
        minutosDedicados: workedMinutes(task),
        tipoEntrada: 'TAREA_COMPLETADA',
        etapa,
      }),
    );
  return [...manualEntriesOf(project), ...focus, ...work].sort(newestFirst).slice(0, 50);
}

/** Lists projects with their figures, progress, logbook and tasks. A task belongs to one project at most. */
export function listProjects(
  {
    projects,
    tasks,
    sessions,
  }: {
    projects: readonly StoredProject[];
    tasks: readonly TaskRecord[];
    sessions: readonly FocusSessionRecord[];
  },
  now = new Date(),
): ProjectListResult {
  const today = todayIsoDate(now);
  const weekStart = shiftIsoDate(today, -6);
  const recognised = tasks.flatMap((task) => {
    const recognition = recognizeProjectForTask(task, projects);
    return recognition ? [{ ...task, ...recognitionFields(recognition) }] : [];
  });
  const proyectos = projects.map((project) => {
    const own = recognised.filter(({ idProyectoReconocido }) => idProyectoReconocido === project.idProyecto);
    return {
      ...project,
      metricas: metricsOf(project, own, weekStart),
      rutaProgreso: progressOf(project),
      bitacora: logbookOf(project, own, sessions, today),
      tareasReconocidas: own,
    };
  });
  const minutes = sumOf(proyectos, ({ metricas }) => metricas.minutosTotalesDedicados);
  return {
    proyectos,
    catalogoEtapas: projectStages,
    resumenGlobal: {
      totalProyectos: proyectos.length,
      minutosTotalesEmprendimiento: minutes,
      horasTotalesEmprendimiento: hoursOf(minutes),
      tareasTotalesReconocidas: sumOf(proyectos, ({ metricas }) => metricas.tareasTotalesVinculadas),
      tareasCompletadasReconocidas: sumOf(proyectos, ({ metricas }) => metricas.tareasCompletadas),
    },
  };
}

/** Gives what a task keeps of its recognition. */
export const recognitionFields = ({ proyecto, confianza, motivoReconocimiento }: ProjectRecognition) => ({
  idProyectoReconocido: proyecto.idProyecto,
  motivoReconocimiento,
  confianzaReconocimiento: confianza,
});

export interface NewProject {
  nombre: string;
  tipo?: ProjectType;
  etapa?: ProjectStage;
  objetivoPrincipal?: string;
  /** A list, or one text with commas. */
  palabrasClave?: string | string[];
  metaHorasSemanal?: number;
  colorTema?: string;
}

export interface NewLogEntry extends Partial<Omit<ProjectLogEntry, 'idEntrada'>> {
  titulo: string;
}

export function newProject(
  input: NewProject,
  { idProyecto, idUsuario }: Pick<StoredProject, 'idProyecto' | 'idUsuario'>,
  now = new Date(),
): StoredProject {
  const { objetivoPrincipal, palabrasClave = [] } = input;
  const tipo = input.tipo || 'EMPRENDIMIENTO';
  const etapa = input.etapa || 'DESARROLLO';
  const nombre = input.nombre.trim();
  const start = newLogEntry(
    {
      titulo: `Inicio de ruta en Velmar: ${nombre}`,
      detalle: objetivoPrincipal || `Configuración inicial de ${tipo.toLowerCase()}.`,
      tipoEntrada: 'HITO_ALCANZADO',
      etapa,
    },
    now,
  );
  return {
    idProyecto,
    idUsuario,
    nombre,
    tipo,
    etapa,
    objetivoPrincipal: objetivoPrincipal?.trim() ?? '',
    palabrasClave: (typeof palabrasClave === 'string' ? palabrasClave.split(',') : palabrasClave)
      .map((word) => word.trim())
      .filter(Boolean),
    hitos: defaultMilestones(tipo),
    bitacoraManual: [{ ...start, idEntrada: `init-${now.getTime()}` }],
    metaHorasSemanal: Number(input.metaHorasSemanal) || 10,
    colorTema: input.colorTema || '#519BE9',
    activo: true,
    fechaCreacion: now.toISOString(),
    fechaActualizacion: now.toISOString(),
  };
}

export const newLogEntry = (entry: NewLogEntry, now = new Date()): ProjectLogEntry => ({
  idEntrada: `bit-${now.getTime()}`,
  fecha: entry.fecha || todayIsoDate(now),
  hora: entry.hora || nowClockText(now),
  titulo: entry.titulo.trim(),
  detalle: entry.detalle?.trim() ?? '',
  minutosDedicados: Math.max(0, Number(entry.minutosDedicados) || 0),
  tipoEntrada: entry.tipoEntrada || 'AVANCE_MANUAL',
  etapa: entry.etapa || 'DESARROLLO',
});

const orderOf = (stage: ProjectStage) => projectStages.findIndex(({ clave }) => clave === stage);

/** Gives the later of two stages: a milestone of an earlier one throws nobody back. */
export const laterStage = (one: ProjectStage, other: ProjectStage): ProjectStage =>
  orderOf(other) > orderOf(one) ? other : one;

/** Adds an entry to a project; one of a later stage moves the project there. */
export const withLogEntry = (
  project: StoredProject,
  entry: ProjectLogEntry,
  stage: ProjectStage = project.etapa,
  now = new Date(),
): StoredProject => ({
  ...project,
  etapa: laterStage(project.etapa, stage),
  bitacoraManual: [entry, ...manualEntriesOf(project)],
  fechaActualizacion: now.toISOString(),
});

/** Frees tasks of a deleted project. One that was made on this device may go by two ids. */
export const withoutProject = (tasks: readonly TaskRecord[], ids: readonly number[]): TaskRecord[] =>
  tasks.map((task) => {
    const wasLinked = [task.idProyecto, task.idProyectoReconocido].some((id) => id && ids.includes(Number(id)));
    if (!wasLinked) return task;
    const { motivoReconocimiento, confianzaReconocimiento, ...kept } = task;
    return { ...kept, idProyecto: null, idProyectoReconocido: null };
  });
