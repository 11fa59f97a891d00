// Weighs loose thoughts, and works out what follows from catching, changing or scheduling one.

import { detectTaskCategory } from './categories';
import { todayIsoDate } from './clock';
import { ORIGINAL, polishDictation } from './dictation';
import { sumOf } from './figures';
import {
  type Complexity,
  type Energy,
  type InboxItem,
  type InboxState,
  isOpenInboxItem,
  TASK_CATEGORIES,
  type TaskCategory,
  type TaskRecord,
  type TaskType,
} from './planning-records';
import { wordFinder } from './words';

/** A new thought as it is sent. Either of the two flags asks for a short, clean title. */
export interface InboxCaptureRequest {
  pensamiento?: string;
  titulo?: string;
  contextoNotas?: string;
  descripcion?: string;
  categoria?: string;
  minutosRecomendados?: number;
  esDictadoVoz?: boolean;
  embellecerRedaccion?: boolean;
}

export type InboxEvaluation = Pick<
  InboxItem,
  | 'categoriaSugerida'
  | 'palabrasClaveDetectadas'
  | 'complejidadNivel'
  | 'nivelComplejidad'
  | 'complejidadScore'
  | 'puntajeComplejidad'
  | 'minutosRecomendados'
  | 'minutosDescansoSugerido'
  | 'energiaSugerida'
  | 'pasoInicialSugerido'
  | 'consejoDesbloqueo'
  | 'razonamientoIA'
> & { confianzaCategoria: number };

/** Which thoughts are asked for; PENDIENTES means all open ones. */
export interface InboxQuery {
  estado?: InboxState | 'PENDIENTES';
  limite?: number;
}

interface InboxSummary {
  totalActivos: number;
  totalResueltos: number;
  minutosTotalesEstimados: number;
  porComplejidad: Record<Complexity, number>;
}

export interface InboxList {
  items: InboxItem[];
  resumen: InboxSummary;
}

export interface InboxConversion {
  tipoTarea: TaskType;
  fechaProgramada?: string;
  horaInicio?: string | null;
  horaFin?: string | null;
  minutosEstimados?: number;
}

const findDeepWork = wordFinder(
  'proyecto, arquitectura, tesis, examen, estudiar, investigar, informe, reporte, estrategia, desarrollar, programar, sistema, presentacion, presupuesto, complejo, dificil, analisis, auditoria, cliente, entrega final, curso, modulo, declaracion, impuestos',
);
const findQuickWins = wordFinder(
  'llamar, mensaje, whatsapp, correo, email, comprar, pagar, agendar, cita, revisar rapido, confirmar, enviar, subir, limpiar, ordenar, recordar, nota, agua, basura, recibo, factura',
);

interface Effort {
  nivel: Complexity;
  puntaje: number;
  minutos: number;
  descanso: number;
  energia: Energy;
}

function effortOf(text: string): Effort {
  const words = text.split(/\s+/).filter(Boolean).length;
  if (findDeepWork(text).length || words >= 16)
    return {
      nivel: 'ALTA',
      puntaje: Math.min(95, 72 + Math.min(20, words)),
      minutos: 45,
      descanso: 10,
      energia: 'ALTA',
    };
  if (findQuickWins(text).length || (words >= 1 && words <= 5))
    return { nivel: 'BAJA', puntaje: 24 + 2 * words, minutos: 15, descanso: 5, energia: 'SUAVE' };
  return { nivel: 'MEDIA', puntaje: Math.min(68, 45 + words), minutos: 25, descanso: 5, energia: 'MEDIA' };
}

const firstSteps: Record<Complexity, (name: string, effort: Effort) => string> = {
  ALTA: (name) =>
    `No intentes terminarlo todo de golpe: dedica los primeros 5 minutos a definir el esquema o abrir el archivo de «${name}».`,
  BAJA: (name, { minutos }) =>
    `Aplica la regla de acción rápida: resuelve «${name}» en un solo bloque de ${minutos} min y táchalo de tu mente.`,
  MEDIA: (name, { minutos }) =>
    `Inicia un bloque enfocado de ${minutos} min sin notificaciones para dejar resuelto el núcleo de «${name}».`,
};

const advice: Record<Complexity, (effort: Effort) => string> = {
  ALTA: ({ puntaje, minutos, descanso }) =>
    `Complejidad ALTA (${puntaje}/100): Reserva ${minutos} min de enfoque profundo con ${descanso} min de descanso posterior. Si tienes poca energía hoy, divídelo en un primer avance de 20 min.`,
  BAJA: ({ puntaje, minutos }) =>
    `Complejidad BAJA (${puntaje}/100): Es una victoria rápida de ${minutos} min. Ideal cuando tengas energía suave o entre dos bloques grandes.`,
  MEDIA: ({ puntaje, minutos, descanso }) =>
    `Complejidad MEDIA (${puntaje}/100): Con un bloque de ${minutos} min enfocados y ${descanso} min de pausa lo sacarás de tu cabeza con claridad.`,
};

const thoughtOf = ({ pensamiento, titulo }: InboxCaptureRequest) => (pensamiento || titulo || '').trim();
const notesOf = ({ contextoNotas, descripcion }: InboxCaptureRequest) => (contextoNotas || descripcion || '').trim();

const categoryNamed = (code = ''): TaskCategory | undefined =>
  TASK_CATEGORIES.find((category) => category === code.toUpperCase());

export function evaluateInboxItem(request: InboxCaptureRequest): InboxEvaluation {
  const thought = thoughtOf(request);
  const text = `${thought} ${notesOf(request)}`;
  const [written = ''] = text.split(ORIGINAL);
  const effort = effortOf(written);
  const { nivel, puntaje, minutos } = effort;
  const name = thought.slice(0, 60) || 'este pendiente';
  const { categoriaDetectada, palabrasClaveDetectadas, confianzaCategoria } = detectTaskCategory(text);
  return {
    categoriaSugerida: categoryNamed(request.categoria) ?? categoriaDetectada,
    palabrasClaveDetectadas,
    confianzaCategoria,
    complejidadNivel: nivel,
    nivelComplejidad: nivel,
    complejidadScore: puntaje,
    puntajeComplejidad: puntaje,
    minutosRecomendados: minutos,
    minutosDescansoSugerido: effort.descanso,
    energiaSugerida: effort.energia,
    pasoInicialSugerido: firstSteps[nivel](name, effort),
    consejoDesbloqueo: advice[nivel](effort),
    razonamientoIA: `Velmar analizó la carga cognitiva de «${name}» (${nivel}) y calculó un bloque óptimo de ${minutos} min.`,
  };
}

export const matchesInboxState = (item: Pick<InboxItem, 'estado'>, estado: InboxQuery['estado']): boolean =>
  !estado || (estado === 'PENDIENTES' ? isOpenInboxItem(item) : item.estado === estado);

export function listInbox(all: readonly InboxItem[], { estado }: InboxQuery = {}): InboxList {
  const items = all.filter((item) => matchesInboxState(item, estado));
  const open = items.filter(isOpenInboxItem);
  const ofLevel = (level: Complexity) => open.filter(({ complejidadNivel }) => complejidadNivel === level).length;
  return {
    items,
    resumen: {
      totalActivos: open.length,
      totalResueltos: items.length - open.length,
      minutosTotalesEstimados: sumOf(open, ({ minutosRecomendados }) => minutosRecomendados || 25),
      porComplejidad: { BAJA: ofLevel('BAJA'), MEDIA: ofLevel('MEDIA'), ALTA: ofLevel('ALTA') },
    },
  };
}

export function newInboxItem(
  request: InboxCaptureRequest,
  ids: Pick<InboxItem, 'idPendiente' | 'idUsuario'>,
  now = new Date(),
): InboxItem {
  const said = thoughtOf(request) || 'Pendiente en Buzón';
  const isPolished = Boolean(request.esDictadoVoz || request.embellecerRedaccion);
  const thought = (isPolished && polishDictation(said, 'BUZON', 6).textoPerfeccionado) || said;
  const notes = notesOf(request);
  const { confianzaCategoria, ...evaluation } = evaluateInboxItem({
    pensamiento: thought,
    contextoNotas: thought === said ? notes : `${notes} ${ORIGINAL}${said}`,
    categoria: request.categoria,
  });
  return {
    ...ids,
    ...evaluation,
    pensamiento: thought,
    titulo: thought,
    contextoNotas: notes,
    descripcion: notes,
    categoria: evaluation.categoriaSugerida,
    minutosRecomendados: request.minutosRecomendados || evaluation.minutosRecomendados,
    estado: 'ACTIVO',
    idTareaConvertida: null,
    segundosInvertidos: 0,
    fechaCreacion: now.toISOString(),
    fechaResolucion: null,
    ...(isPolished && { pensamientoOriginalDictado: said }),
    fuePerfeccionadoIA: isPolished,
  };
}

export const isClosing = ({ estado }: Partial<InboxItem>) => estado !== undefined && !isOpenInboxItem({ estado });

/** Gives the thought as a change leaves it. Closing it stamps the time, unless the change brings its own. */
export function changedInboxItem(item: InboxItem, changes: Partial<InboxItem>, now = new Date()): InboxItem {
  const text = changes.pensamiento ?? changes.titulo;
  return {
    ...item,
    ...changes,
    idPendiente: item.idPendiente,
    pensamiento: text ?? item.pensamiento,
    titulo: text ?? item.titulo,
    fechaResolucion: isClosing(changes) ? (changes.fechaResolucion ?? now.toISOString()) : item.fechaResolucion,
  };
}

/** Opens a thought again whose task is gone. */
export const reopened = (item: InboxItem): InboxItem => ({
  ...item,
  idTareaConvertida: null,
  estado: item.estado === 'CONVERTIDO_TAREA' ? 'ACTIVO' : item.estado,
});

/** Makes a thought out of a change, where this device doesn't have the thought itself. */
export function unknownInboxItem(
  changes: Partial<InboxItem>,
  ids: Pick<InboxItem, 'idPendiente' | 'idUsuario'>,
  now = new Date(),
): InboxItem {
  const pensamiento = changes.pensamiento || 'Pendiente actualizado';
  const contextoNotas = changes.contextoNotas || '';
  const categoriaSugerida = changes.categoriaSugerida || 'PERSONAL';
  const complejidadNivel = changes.complejidadNivel || 'MEDIA';
  return {
    ...ids,
    pensamiento,
    titulo: pensamiento,
    contextoNotas,
    descripcion: contextoNotas,
    categoriaSugerida,
    categoria: categoriaSugerida,
    palabrasClaveDetectadas: [],
    complejidadNivel,
    nivelComplejidad: complejidadNivel,
    complejidadScore: 50,
    puntajeComplejidad: 50,
    minutosRecomendados: changes.minutosRecomendados || 25,
    minutosDescansoSugerido: 5,
    energiaSugerida: 'MEDIA',
    consejoDesbloqueo: '',
    pasoInicialSugerido: '',
    razonamientoIA: '',
    estado: changes.estado || 'ACTIVO',
    idTareaConvertida: changes.idTareaConvertida ?? null,
    segundosInvertidos: 0,
    fechaCreacion: now.toISOString(),
    fechaResolucion: null,
    fuePerfeccionadoIA: false,
  };
}

/** A task that was a thought, which the server knows by its id: another device may have made a task of it already. */
type TaskOfThought = Partial<TaskRecord> & { idPendienteOrigen?: number };

/** Gives the task that a thought becomes, also where this device doesn't know the thought. */
export function taskOfInboxItem(
  item: InboxItem | undefined,
  { tipoTarea, fechaProgramada, horaInicio, horaFin, minutosEstimados }: InboxConversion,
  now = new Date(),
): TaskOfThought {
  const isFixed = tipoTarea === 'FIJA';
  return {
    titulo: item?.pensamiento || 'Misión desde Buzón de Pendientes',
    descripcion: item?.contextoNotas || item?.consejoDesbloqueo || '',
    tipoTarea: isFixed ? 'FIJA' : 'FLEX',
    categoria: item?.categoriaSugerida || 'PERSONAL',
    prioridad: item?.complejidadNivel ?? 'MEDIA',
    energiaRequerida: item?.energiaSugerida || 'MEDIA',
    fechaProgramada: fechaProgramada || todayIsoDate(now),
    horaInicio: isFixed ? horaInicio || '09:00' : null,
    ...(isFixed && horaFin && { horaFin }),
    minutosEstimados: minutosEstimados || item?.minutosRecomendados || 25,
    minutosDescansoSugerido: item?.minutosDescansoSugerido || 5,
    ...(item && item.idPendiente > 0 && { idPendienteOrigen: item.idPendiente }),
  };
}
