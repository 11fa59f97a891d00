import { defaultEndTime, taskTimeRange } from '../../engine/agenda-time';
import { nowClockText } from '../../engine/clock';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import { Category } from '../comun/category';
import { DoneToggle } from '../comun/done-toggle';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { whilePressed } from '../comun/pressed';
import { useAgenda } from './actions';
import { useDragSource } from './drag';

const estimatedRangeFromNow = (minutes: number) => `${nowClockText()} a ${defaultEndTime(nowClockText(), minutes)}`;

function timeLabel(task: TaskRecord): string | null {
  const range = taskTimeRange(task);
  if (range.tieneHorario)
    return range.esMasDeUnaHora
      ? `Rango exacto: ${range.etiquetaRango} · ${range.etiquetaDuracion}`
      : range.etiquetaRango;
  return range.esMasDeUnaHora
    ? `Rango estimado (${range.etiquetaDuracion}): ${estimatedRangeFromNow(range.duracionMinutos)}`
    : null;
}

export function TaskCard({ task }: { task: TaskRecord }) {
  const { editTask, deleteTask, startTaskFocus, toggleTaskDone } = useAgenda();
  const { isDragged, source } = useDragSource(task);
  const range = taskTimeRange(task);
  const done = isDone(task);
  const time = timeLabel(task);
  const worked = task.minutosRealesAcumulados;
  return (
    <article
      {...source}
      class={`flex flex-wrap justify-end gap-x-2 rounded-control border bg-surface p-2 ${range.esMasDeUnaHora ? 'border-l-4 border-line border-l-brand' : 'border-line'} ${isDragged ? 'opacity-50' : ''}`}
    >
      <DoneToggle task={task} onToggle={toggleTaskDone} />
      <div class="min-w-0 flex-1 basis-50">
        <h3 class={`py-1 text-sm font-semibold ${done ? 'text-ink-2 line-through' : ''}`}>{task.titulo}</h3>
        {time && <p class="num text-xs font-semibold">{time}</p>}
        <p class="num flex flex-wrap gap-x-3 text-xs text-ink-2">
          <Category of={task.categoria} />
          <span>{worked > 0 ? `${worked}/${range.duracionMinutos} min` : range.etiquetaDuracion}</span>
        </p>
        {task.descripcion && <p class="mt-1 text-xs sm:line-clamp-2 text-ink-2">{task.descripcion}</p>}
        {task.metaVinculada && (
          <p class="mt-1 flex items-start gap-1 text-xs wrap-anywhere text-ink-2">
            <Icon name="target" />
            {task.metaVinculada}
          </p>
        )}
      </div>
      <div class="flex items-center self-center">
        {!done && (
          <button
            type="button"
            class="tesmor-btn is-quiet px-2"
            title="Iniciar reloj de enfoque"
            onClick={() => startTaskFocus(task)}
          >
            <Icon name="play_arrow" />
            Enfocar
          </button>
        )}
        <IconButton icon="edit" label="Editar tarea" of={task.titulo} onClick={() => editTask(task)} />
        <IconButton
          icon="delete"
          label="Eliminar tarea"
          of={task.titulo}
          onClick={whilePressed(() => deleteTask(task))}
        />
      </div>
    </article>
  );
}

/** Gives the card's edge its colour, by the first that holds: done, urgent, at a set time, or none of them. */
function edgeOf(task: TaskRecord): string {
  if (isDone(task)) return 'border-l-ok';
  if (task.prioridad === 'ALTA') return 'border-l-bad';
  return isFixed(task) ? 'border-l-ink' : 'border-l-brand';
}

export function CompactTaskCard({ task }: { task: TaskRecord }) {
  const { inspectTask, startTaskFocus, toggleTaskDone } = useAgenda();
  const { isDragged, source } = useDragSource(task);
  const range = taskTimeRange(task);
  const done = isDone(task);
  return (
    <article
      {...source}
      class={`relative rounded-control border border-l-4 border-line bg-surface p-1.5 pl-2 hover:bg-sunken ${edgeOf(task)} ${isDragged ? 'opacity-50' : ''}`}
    >
      <p class="num text-xs font-semibold">
        {range.tieneHorario ? range.etiquetaRango : `Flex · ${range.etiquetaDuracion}`}
      </p>
      <button
        type="button"
        class={`my-0.5 w-full lg:line-clamp-2 text-start text-sm font-semibold after:absolute after:inset-0 ${done ? 'text-ink-2 line-through' : ''}`}
        title="Haz clic para abrir acciones rápidas o arrastra a otro día"
        onClick={() => inspectTask(task)}
      >
        {task.titulo}
      </button>
      <div class="flex flex-wrap items-center text-xs text-ink-2">
        <Category of={task.categoria} />
        <div class="relative z-10 ml-auto flex items-center gap-2">
          {done ? (
            <span class="text-ok-ink">Lista</span>
          ) : (
            <button
              type="button"
              class="relative grid size-8 place-items-center rounded-control text-base text-action-ink after:absolute after:-inset-1.5 hover:bg-action-soft"
              title="Iniciar reloj de enfoque"
              aria-label={`Iniciar reloj de enfoque: ${task.titulo}`}
              onClick={() => startTaskFocus(task)}
            >
              <Icon name="play_arrow" />
            </button>
          )}
          <DoneToggle task={task} toDo="Completar" toReopen="Marcar pendiente" onToggle={toggleTaskDone} />
        </div>
      </div>
    </article>
  );
}
