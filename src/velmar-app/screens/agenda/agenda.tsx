import type { ComponentChildren } from 'preact';
import { useMemo, useState } from 'preact/hooks';
import { defaultEndTime, formatDurationLabel, shiftIsoDate, taskTimeRange } from '../../engine/agenda-time';
import { todayIsoDate } from '../../engine/clock';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import type { AgendaScreenProps } from '../../root/contract';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { News } from '../comun/news';
import { Retry } from '../comun/retry';
import { Tabs } from '../comun/tabs';
import { useFrames } from '../comun/use-frames';
import { type AgendaActions, AgendaContext, type NewTaskRequest } from './actions';
import { DayView } from './day';
import { useGoogleCalendar } from './google-calendar';
import { MonthView } from './month';
import {
  type AgendaView,
  dateForNewTask,
  dateOf,
  isInMonth,
  missingWeek,
  monthAfter,
  periodTitle,
  tasksByDate,
} from './plan';
import { QuickActionsInspector } from './quick-actions';
import { TaskForm } from './task-form';
import { type WeekFilter, WeekView } from './week';
import { useWeekTasks } from './week-tasks';

const VIEWS: Record<AgendaView, { label: string }> = {
  MES: { label: 'Mes' },
  SEMANA: { label: 'Semana' },
  DIA: { label: 'Día' },
};

/** Gives the break after a task: a long one asks for more than its own. */
function breakAfter({ minutosDescansoSugerido }: TaskRecord, minutes: number): number | undefined {
  if (minutes <= 60) return minutosDescansoSugerido;
  return Math.max(minutosDescansoSugerido || 5, Math.min(30, Math.round(minutes * 0.15)));
}

interface HeaderProps {
  view: AgendaView;
  title: string;
  newTaskDate: string;
  calendarButton: ComponentChildren;
  onView(view: AgendaView): void;
  onStep(steps: -1 | 1): void;
  onToday(): void;
  onNewTask(request: NewTaskRequest): void;
}

/** The agenda's header. On a phone the views and "Nueva tarea" share a line, so that the month begins high up. */
const Header = ({ view, title, newTaskDate, calendarButton, onView, onStep, onToday, onNewTask }: HeaderProps) => (
  <header class="flex flex-wrap items-center gap-2">
    <Tabs label="Selector de vista del calendario" of={VIEWS} shown={view} onShow={onView} />
    <div class="flex min-w-0 flex-1 flex-wrap items-center gap-1 max-sm:order-1 max-sm:basis-3/4 max-sm:gap-0">
      <IconButton icon="chevron_left" label="Periodo anterior" onClick={() => onStep(-1)} />
      <button type="button" class="tesmor-btn px-2.5" onClick={onToday}>
        Hoy
      </button>
      <IconButton icon="chevron_right" label="Periodo siguiente" onClick={() => onStep(1)} />
      <h1
        class="num min-w-0 flex-1 basis-[6rem] text-lg first-letter:uppercase max-sm:pl-2 max-sm:text-base max-sm:leading-tight"
        aria-live="polite"
      >
        {title}
      </h1>
    </div>
    <div class="max-sm:hidden">{calendarButton}</div>
    <button
      type="button"
      class="tesmor-btn px-3 max-sm:order-2"
      title="Dictar tarea con micrófono"
      onClick={() => onNewTask({ date: newTaskDate, dictate: true })}
    >
      <Icon name="mic" />
      <span class="max-sm:sr-only">Dictar tarea</span>
    </button>
    <button type="button" class="tesmor-btn is-primary px-3" onClick={() => onNewTask({ date: newTaskDate })}>
      <Icon name="add" />
      Nueva tarea
    </button>
  </header>
);

export function AgendaScreen({
  fechaSeleccionada: selected,
  mesActual: month,
  tareasMes,
  cargando,
  motivoSinTareas,
  onSelectFecha,
  onCambiarMes,
  onCrearTarea,
  onActualizarTarea,
  onToggleCompletada,
  onEliminarTarea,
  onIniciarRelojTarea,
  onAbrirRuleta,
  onAbrirRecomendadorAnimo,
}: AgendaScreenProps) {
  const frame = useFrames(3);
  const [view, setView] = useState<AgendaView>('MES');
  const [weekFilter, setWeekFilter] = useState<WeekFilter>('TODAS');
  const [subject, setSubject] = useState<TaskRecord | NewTaskRequest | null>(null);
  const [inspected, setInspected] = useState<TaskRecord | null>(null);
  const [notice, setNotice] = useState<string | null>(null);

  const { calendarButton, calendarNotice } = useGoogleCalendar(month);

  const today = todayIsoDate();
  const week = useWeekTasks(missingWeek(view, month, selected), tareasMes);
  const days = useMemo(() => tasksByDate(tareasMes, week.tasks), [tareasMes, week.tasks]);
  const monthFailure = motivoSinTareas && {
    reason: motivoSinTareas,
    retry: () => onCambiarMes(month.anio, month.mes),
  };
  const monthMissing = cargando ? 'loading' : monthFailure || null;
  const isDayInMonth = isInMonth(selected, month);
  const missing = isDayInMonth ? (monthMissing ?? week.missing) : week.missing;

  const step = (steps: -1 | 1) => {
    const { anio, mes } = monthAfter(month, steps);
    if (view === 'MES') onCambiarMes(anio, mes);
    else onSelectFecha(shiftIsoDate(selected, steps * (view === 'SEMANA' ? 7 : 1)));
  };

  const change = async (task: TaskRecord, changes: Partial<TaskRecord>, told: string) => {
    if (!(await onActualizarTarea(task.idTarea, changes))) return;
    setInspected((now) => (now?.idTarea === task.idTarea ? { ...now, ...changes } : now));
    setNotice(told);
  };

  const actions: AgendaActions = {
    newTask: setSubject,
    editTask: setSubject,
    inspectTask: setInspected,
    selectDate: onSelectFecha,
    showDay(date) {
      onSelectFecha(date);
      setView('DIA');
    },
    findTaskById: (idTarea) => [...days.values()].flat().find((task) => task.idTarea === idTarea),
    async toggleTaskDone(task) {
      if (!(await onToggleCompletada(task))) return;
      const estado = isDone(task) ? 'PENDIENTE' : 'COMPLETADA';
      setInspected((now) => (now?.idTarea === task.idTarea ? { ...now, estado } : now));
    },
    deleteTask: (task) => onEliminarTarea(task.idTarea),
    startTaskFocus(task) {
      const { duracionMinutos } = taskTimeRange(task);
      const handedOver = { ...task, minutosEstimados: duracionMinutos };
      onIniciarRelojTarea(handedOver, duracionMinutos, breakAfter(task, duracionMinutos));
    },
    async moveTaskToDate(task, date) {
      if (date === dateOf(task)) return;
      await change(task, { fechaProgramada: date }, `«${task.titulo}» se reprogramó al ${date}.`);
    },
    fixTaskAtTime(task, time) {
      const range = taskTimeRange(task);
      const minutes = Math.max(15, range.duracionMinutos);
      const end = defaultEndTime(time, minutes);
      const isThere = range.horaInicioEfectiva === time && range.horaFinEfectiva === end;
      if (isFixed(task) && dateOf(task) === selected && isThere) return;
      void change(
        task,
        { fechaProgramada: selected, tipoTarea: 'FIJA', horaInicio: time, horaFin: end, minutosEstimados: minutes },
        `«${task.titulo}» quedó fijada de ${time} a ${end} (${formatDurationLabel(minutes)}).`,
      );
    },
  };

  const noticeLine = (
    <News text={notice} isGood class="sticky bottom-[var(--foot-h)] z-20" onClose={() => setNotice(null)} />
  );

  return (
    <AgendaContext.Provider value={actions}>
      <div class="space-y-3">
        <Header
          view={view}
          title={periodTitle(view, month, selected)}
          newTaskDate={dateForNewTask(view, month, selected, today)}
          calendarButton={calendarButton}
          onView={setView}
          onStep={step}
          onToday={() => onSelectFecha(today)}
          onNewTask={setSubject}
        />
        {view === 'MES' && monthFailure && !isDayInMonth && (
          <Retry reason={monthFailure.reason} onRetry={monthFailure.retry} />
        )}
        {view === 'MES' && (
          <MonthView
            frame={frame}
            month={month}
            selected={selected}
            today={today}
            days={days}
            isWhole={!monthMissing}
            missing={missing}
          />
        )}
        {view === 'SEMANA' && (
          <WeekView
            selected={selected}
            today={today}
            days={days}
            filter={weekFilter}
            onFilter={setWeekFilter}
            missing={missing}
          />
        )}
        {view === 'DIA' && <DayView date={selected} tasks={days.get(selected) ?? []} missing={missing} />}
        {/* Buttons for phones: on wide screens the headers of the agenda and of the app have them. */}
        {frame > 2 && (
          <div class="hidden flex-wrap gap-2 narrow:flex">
            <div class="sm:hidden">{calendarButton}</div>
            <button
              type="button"
              class="tesmor-btn px-3"
              title="Abrir ruleta aleatoria de actividades"
              onClick={onAbrirRuleta}
            >
              <Icon name="casino" />
              Girar ruleta
            </button>
            <button type="button" class="tesmor-btn px-3" onClick={onAbrirRecomendadorAnimo}>
              <Icon name="mood" />
              Sugerir según mi ánimo
            </button>
          </div>
        )}
        {calendarNotice}
        {!inspected && noticeLine}
      </div>
      {inspected && (
        <QuickActionsInspector
          task={inspected}
          notice={noticeLine}
          onClose={() => setInspected((now) => (now?.idTarea === inspected.idTarea ? null : now))}
        />
      )}
      {subject && (
        <TaskForm
          subject={subject}
          onCreate={async (task) => (await onCrearTarea(task)) !== null}
          onUpdate={onActualizarTarea}
          onClose={() => setSubject(null)}
        />
      )}
    </AgendaContext.Provider>
  );
}
