import { pluralizar } from '../../../runtime/formato/texto';
import { agendaWeekdayNames } from '../../engine/agenda-time';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import type { Month } from '../../root/contract';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { type Missing, MissingTasks } from '../comun/missing-tasks';
import { useMedia } from '../comun/use-media';
import { useAgenda } from './actions';
import { TaskCard } from './cards';
import { useDragSource, useDropTarget } from './drag';
import { doneOf, monthDates, monthInWords, type TasksByDate, weekdayOf } from './plan';

const SHOWN = 2;

/** How many days a phone draws in its first frames: more would hold the person up. */
const FIRST_DAYS = [0, 16];

/** Windows in which the days have room for their tasks' names. */
const WIDE = '(width >= 32rem)';

const DAY = 'min-h-12 min-w-0 @lg:min-h-26';

function TaskChip({ task, onSelect }: { task: TaskRecord; onSelect(): void }) {
  const { isDragged, source } = useDragSource(task);
  const look = isFixed(task) ? 'bg-deep text-on-deep' : 'bg-action-soft text-action-ink';
  return (
    <span
      {...source}
      aria-hidden="true"
      class={`pointer-events-auto block cursor-pointer truncate rounded-tag px-1.5 text-xs leading-5 ${look} ${isDone(task) ? 'line-through' : ''} ${isDragged ? 'opacity-50' : ''}`}
      onClick={onSelect}
    >
      {[task.horaInicio, task.titulo].filter(Boolean).join(' ')}
    </span>
  );
}

/** Gives a day its look, by the first that holds. */
function lookOf({ isOver, isSelected, isToday }: Record<'isOver' | 'isSelected' | 'isToday', boolean>) {
  if (isOver) return { cell: 'bg-action-soft outline-2 outline-dashed outline-action', day: '' };
  if (isSelected) return { cell: 'bg-action-soft', day: 'bg-action text-on-action' };
  return { cell: 'bg-surface', day: isToday ? 'bg-bad text-on-bad' : '' };
}

interface MonthDayCellProps {
  date: string;
  /** "de octubre de 2026" */
  ofMonth: string;
  /** The column of the month's first day; the others follow it. */
  column: number | undefined;
  tasks: readonly TaskRecord[];
  /** Whether these are all of the day's tasks. */
  isWhole: boolean;
  isSelected: boolean;
  isToday: boolean;
  hasNames: boolean;
}

function MonthDayCell({ date, ofMonth, column, tasks, isWhole, isSelected, isToday, hasNames }: MonthDayCellProps) {
  const { selectDate, moveTaskToDate } = useAgenda();
  const { isOver, target } = useDropTarget((task) => moveTaskToDate(task, date));
  const select = () => selectDate(date);
  const look = lookOf({ isOver, isSelected, isToday });
  const count = tasks.length > 0 && isWhole && `${doneOf(tasks)}/${tasks.length}`;
  const fixed = tasks.filter(isFixed).length;
  return (
    <li {...target} class={`${DAY} relative ${look.cell}`} style={{ gridColumnStart: column }}>
      {/* Where the day has names, its button ends above them: this takes presses beside them. */}
      <span aria-hidden="true" class="absolute inset-0" onClick={select} />
      <button
        type="button"
        class="absolute inset-0 flex flex-col items-center gap-x-1 p-1 @lg:bottom-auto @lg:h-11 @lg:flex-row @lg:items-start @lg:justify-between"
        aria-pressed={isSelected}
        aria-current={isToday ? 'date' : undefined}
        onClick={select}
      >
        <span class={`num grid min-h-7 min-w-7 place-items-center rounded-full text-sm font-semibold ${look.day}`}>
          {Number(date.slice(8))}
        </span>
        <span class="sr-only"> {ofMonth} </span>
        {count && (
          <span class="num text-[11px] leading-3 text-ink-2 @lg:text-xs @lg:leading-7">
            {count}
            <span class="sr-only"> tareas completadas</span>
          </span>
        )}
      </button>
      {hasNames && (
        <div class="pointer-events-none relative hidden space-y-0.5 px-1 pt-9 pb-1 @lg:block">
          {tasks.slice(0, SHOWN).map((task) => (
            <TaskChip key={task.idTarea} task={task} onSelect={select} />
          ))}
          {tasks.length > SHOWN && (
            <p class="text-[11px] leading-4 text-ink-2">
              +{tasks.length - SHOWN} más ({pluralizar(fixed, 'fija', 'fijas')}, {tasks.length - fixed} flex)
            </p>
          )}
        </div>
      )}
    </li>
  );
}

function TaskGroup({ title, tasks }: { title: string; tasks: readonly TaskRecord[] }) {
  if (!tasks.length) return null;
  return (
    <section class="space-y-2">
      <h3 class="text-sm text-ink-2">
        {title} ({tasks.length})
      </h3>
      {tasks.map((task) => (
        <TaskCard key={task.idTarea} task={task} />
      ))}
    </section>
  );
}

/** Shows the selected day beside the month. */
function DayPanel({ date, tasks, missing }: { date: string; tasks: readonly TaskRecord[]; missing: Missing | null }) {
  const { newTask, showDay } = useAgenda();
  return (
    <section class="tesmor-card is-list">
      <header class="flex flex-wrap items-center border-b border-line py-2 pr-2 pl-4">
        <div class="flex-1">
          <h2 class="text-sm">Agenda del día seleccionado</h2>
          <p class="num text-sm text-ink-2">{date}</p>
        </div>
        <button type="button" class="tesmor-btn is-quiet px-2" onClick={() => showDay(date)}>
          Ver por horas
        </button>
        <IconButton
          icon="mic"
          label="Dictar tarea con micrófono en esta fecha"
          onClick={() => newTask({ date, dictate: true })}
        />
        <IconButton icon="add" label="Agregar tarea en esta fecha" onClick={() => newTask({ date })} />
      </header>
      {missing && <MissingTasks missing={missing} />}
      {tasks.length > 0 && (
        <div class="space-y-4 p-4">
          <TaskGroup title="Horarios fijos" tasks={tasks.filter(isFixed)} />
          <TaskGroup title="Misiones flexibles" tasks={tasks.filter((task) => !isFixed(task))} />
        </div>
      )}
      {!tasks.length && !missing && (
        <div class="tesmor-empty">
          <strong>Día libre de bloques</strong>
          <p>Agrega un horario fijo o una misión flexible para estructurar tu jornada.</p>
          <div class="mt-2 flex flex-wrap justify-center gap-2">
            <button type="button" class="tesmor-btn" onClick={() => newTask({ date, dictate: true })}>
              <Icon name="mic" />
              Dictar tarea
            </button>
            <button type="button" class="tesmor-btn" onClick={() => newTask({ date })}>
              <Icon name="add" />
              Programar tarea
            </button>
          </div>
        </div>
      )}
    </section>
  );
}

interface MonthViewProps {
  /** The number of frames since the agenda opened: a phone draws it in parts. */
  frame: number;
  month: Month;
  selected: string;
  today: string;
  days: TasksByDate;
  isWhole: boolean;
  /** Why the selected day may lack tasks. */
  missing: Missing | null;
}

export function MonthView({ frame, month, selected, today, days, isWhole, missing }: MonthViewProps) {
  const dates = monthDates(month);
  const ofMonth = monthInWords(dates[0] ?? today);
  const hasNames = useMedia(WIDE);
  const drawn = FIRST_DAYS[frame] ?? dates.length;
  return (
    <div class="grid grid-cols-[minmax(0,1fr)] items-start gap-4 xl:grid-cols-[minmax(0,1fr)_380px]">
      <section class="tesmor-card is-list @container overflow-hidden">
        <div class="grid grid-cols-7 border-b border-line py-0.5 text-center text-[min(0.8125rem,4vw)] font-semibold text-ink-2">
          {agendaWeekdayNames.map((name) => (
            <span key={name}>{name}</span>
          ))}
        </div>
        <ol class="grid grid-cols-7 gap-px bg-sunken">
          {dates.map((date, index) =>
            index < drawn ? (
              <MonthDayCell
                key={date}
                date={date}
                ofMonth={ofMonth}
                column={index === 0 ? weekdayOf(date) + 1 : undefined}
                tasks={days.get(date) ?? []}
                isWhole={isWhole}
                isSelected={date === selected}
                isToday={date === today}
                hasNames={hasNames}
              />
            ) : (
              <li key={date} class={DAY} />
            ),
          )}
        </ol>
      </section>
      {frame > 2 && <DayPanel date={selected} tasks={days.get(selected) ?? []} missing={missing} />}
    </div>
  );
}
