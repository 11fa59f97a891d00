import { formatDurationLabel, taskTimeRange } from '../../engine/agenda-time';
import { sumOf } from '../../engine/figures';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import { Filter } from '../comun/filter';
import { IconButton } from '../comun/icon-button';
import { type Missing, MissingTasks } from '../comun/missing-tasks';
import { useAgenda } from './actions';
import { CompactTaskCard } from './cards';
import { useDropTarget } from './drag';
import { doneOf, type TasksByDate, type WeekDay, weekDaysOf } from './plan';

const FILTERS = {
  TODAS: { label: 'Todas', passes: () => true },
  PENDIENTES: { label: 'Pendientes', passes: (task: TaskRecord) => !isDone(task) },
  FIJA: { label: 'Horarios fijos', passes: isFixed },
  FLEX: { label: 'Misiones flex', passes: (task: TaskRecord) => !isFixed(task) },
};
export type WeekFilter = keyof typeof FILTERS;

/** Says how much of a day is done, whatever the filter shows. */
function DayTotal({ tasks }: { tasks: readonly TaskRecord[] }) {
  const done = doneOf(tasks);
  const minutes = sumOf(tasks, (task) => taskTimeRange(task).duracionMinutos);
  return (
    <footer class={`num mt-auto space-y-1 pt-1 text-xs text-ink-2 ${tasks.length ? '' : 'narrow:hidden'}`}>
      {tasks.length > 0 && (
        <div class="tesmor-progress text-ok">
          <span style={{ width: `${Math.round((done / tasks.length) * 100)}%` }} />
        </div>
      )}
      <p class="flex flex-wrap justify-between gap-x-2">
        <span>
          {done}/{tasks.length} bloques
        </span>
        {tasks.length > 0 && <span>{formatDurationLabel(minutes)}</span>}
      </p>
    </footer>
  );
}

interface WeekDayColumnProps {
  day: WeekDay;
  tasks: readonly TaskRecord[];
  filter: WeekFilter;
  isWhole: boolean;
  isSelected: boolean;
  isToday: boolean;
}

function WeekDayColumn({ day, tasks, filter, isWhole, isSelected, isToday }: WeekDayColumnProps) {
  const { newTask, showDay, moveTaskToDate } = useAgenda();
  const { date } = day;
  const { isOver, target } = useDropTarget((task) => moveTaskToDate(task, date));
  const shown = tasks.filter(FILTERS[filter].passes);
  const marks = {
    over: 'bg-action-soft outline-2 outline-dashed outline-action',
    selected: 'border-action',
    today: 'border-bad',
  };
  const look = isOver ? marks.over : isSelected ? marks.selected : isToday ? marks.today : '';
  return (
    <li {...target} class={`tesmor-card flex min-w-0 flex-col gap-2 p-2 ${look}`}>
      <header class="flex flex-wrap items-center gap-x-1">
        <button
          type="button"
          class="flex min-h-11 flex-1 items-center gap-1.5 text-start text-sm hover:underline lg:basis-full"
          title="Abrir agenda detallada por horas de este día"
          onClick={() => showDay(date)}
        >
          <span class="font-semibold">
            {day.name} {day.day}
          </span>
          <span class="text-ink-2">{day.month}</span>
          {isToday && <span class="tesmor-badge is-bad">Hoy</span>}
        </button>
        <div class="flex">
          <IconButton icon="mic" label={`Dictar tarea el ${date}`} onClick={() => newTask({ date, dictate: true })} />
          <IconButton icon="add" label={`Agregar tarea el ${date}`} onClick={() => newTask({ date })} />
        </div>
      </header>
      {shown.map((task) => (
        <CompactTaskCard key={task.idTarea} task={task} />
      ))}
      {!shown.length && (
        <button
          type="button"
          class="min-h-11 rounded-control border border-dashed border-edge text-sm text-ink-2 hover:bg-sunken"
          onClick={() => newTask({ date })}
        >
          + Agendar bloque
        </button>
      )}
      {isWhole && <DayTotal tasks={tasks} />}
    </li>
  );
}

interface WeekViewProps {
  selected: string;
  today: string;
  days: TasksByDate;
  filter: WeekFilter;
  onFilter(filter: WeekFilter): void;
  missing: Missing | null;
}

export const WeekView = ({ selected, today, days, filter, onFilter, missing }: WeekViewProps) => (
  <div class="space-y-3">
    <div class="flex flex-wrap items-center gap-x-4 gap-y-2">
      <Filter
        of={FILTERS}
        chosen={filter}
        class="narrow:-mx-[var(--gutter)] narrow:flex-nowrap narrow:overflow-x-auto narrow:px-[var(--gutter)] narrow:py-1.5"
        onChoose={onFilter}
      />
      <p class="text-xs text-ink-2 narrow:hidden">
        Arrastra una tarjeta a otro día para reprogramarla o tócala para ver acciones rápidas
      </p>
    </div>
    {missing && <MissingTasks missing={missing} />}
    <ol class="grid grid-cols-[minmax(0,1fr)] gap-2 lg:grid-cols-7">
      {weekDaysOf(selected).map((day) => (
        <WeekDayColumn
          key={day.date}
          day={day}
          tasks={days.get(day.date) ?? []}
          filter={filter}
          isWhole={!missing}
          isSelected={day.date === selected}
          isToday={day.date === today}
        />
      ))}
    </ol>
  </div>
);
