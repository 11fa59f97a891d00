import { buildHourGrid, dayViewHourRows, type HourBlock, type HourSlot } from '../../engine/agenda-time';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { type Missing, MissingTasks } from '../comun/missing-tasks';
import { type NewTaskRequest, useAgenda } from './actions';
import { TaskCard } from './cards';
import { useDropTarget } from './drag';
import { dropTimeOf, freeGapsOf } from './free-gaps';

/** The card of a task that began in an earlier hour. */
function ContinuationCard({ tarea, rango, indiceTramo, totalTramos, etiquetaContinuacion }: HourBlock) {
  const { editTask, startTaskFocus } = useAgenda();
  return (
    <article class="flex items-start gap-1 rounded-control border border-l-4 border-dashed border-edge border-l-brand bg-surface p-2 pl-3">
      <div class="min-w-0 flex-1">
        <p class="num text-xs font-semibold">Rango exacto: {rango.etiquetaRango}</p>
        <h3 class="text-sm">{tarea.titulo}</h3>
        <p class="num text-xs text-ink-2">
          {rango.etiquetaDuracion} · tramo {indiceTramo} de {totalTramos}
        </p>
        <p class="num text-xs text-ink-2">{etiquetaContinuacion}</p>
      </div>
      {!isDone(tarea) && (
        <IconButton
          icon="play_arrow"
          label="Iniciar reloj de enfoque"
          of={tarea.titulo}
          onClick={() => startTaskFocus(tarea)}
        />
      )}
      <IconButton icon="edit" label="Editar horario de la tarea" of={tarea.titulo} onClick={() => editTask(tarea)} />
    </article>
  );
}

function BookButton({ request, label }: { request: NewTaskRequest; label: string }) {
  const { newTask } = useAgenda();
  return (
    <button
      type="button"
      class="num block min-h-11 w-full rounded-control px-2 text-start text-sm text-ink-2 hover:bg-action-soft hover:text-action-ink"
      onClick={() => newTask({ ...request, type: 'FIJA' })}
    >
      {label}
    </button>
  );
}

/** Gives the text under an hour that a long task, or an earlier one, takes up. */
function occupationOf({ bloques, continuaciones }: HourSlot): string | null {
  const long = bloques.find(({ rango }) => rango.esMasDeUnaHora);
  if (long) return long.rango.etiquetaRango;
  return continuaciones.length ? 'Ocupado' : null;
}

function HourRow({ date, slot }: { date: string; slot: HourSlot }) {
  const { fixTaskAtTime } = useAgenda();
  const { isOver, target } = useDropTarget((task) => fixTaskAtTime(task, dropTimeOf(slot)));
  const { horaSlot, inicios, continuaciones, bloques } = slot;
  const occupation = occupationOf(slot);
  const tint = continuaciones.length && !inicios.length ? 'bg-sunken' : '';
  return (
    <li {...target} class={`min-h-13 space-y-2 py-1 pr-2 ${isOver ? 'bg-action-soft' : tint}`}>
      <div class="key num pt-3 text-sm">
        {horaSlot}
        {occupation && <span class="block px-1 text-[11px] leading-3 font-normal">{occupation}</span>}
      </div>
      {inicios.map((task) => (
        <TaskCard key={task.idTarea} task={task} />
      ))}
      {continuaciones.map((block) => (
        <ContinuationCard key={block.tarea.idTarea} {...block} />
      ))}
      {freeGapsOf(slot).map(({ inicioHHMM, finHHMM }) => (
        <BookButton
          key={inicioHHMM}
          request={{ date, start: inicioHHMM }}
          label={`+ Agendar bloque fijo desde las ${inicioHHMM} (libre hasta ${finHHMM})`}
        />
      ))}
      {!bloques.length && (
        <BookButton request={{ date, start: horaSlot }} label={`+ Agendar bloque fijo a las ${horaSlot}`} />
      )}
    </li>
  );
}

interface PanelHeadingProps {
  title: string;
  hint: string;
  request: NewTaskRequest;
  dictate: string;
  dictateHint: string;
  add: string;
}

const PanelHeading = ({ title, hint, request, dictate, dictateHint, add }: PanelHeadingProps) => {
  const { newTask } = useAgenda();
  return (
    <header class="flex flex-wrap items-center gap-x-2 gap-y-1 border-b border-line px-4 py-3">
      <div class="min-w-50 flex-1 narrow:basis-full">
        <h2 class="text-base">{title}</h2>
        <p class="text-xs text-ink-2 narrow:hidden">{hint}</p>
      </div>
      <button
        type="button"
        class="tesmor-btn is-quiet px-2"
        title={dictateHint}
        onClick={() => newTask({ ...request, dictate: true })}
      >
        <Icon name="mic" />
        {dictate}
      </button>
      <button type="button" class="tesmor-btn" onClick={() => newTask(request)}>
        <Icon name="add" />
        {add}
      </button>
    </header>
  );
};

function FlexiblePanel({ date, tasks, missing }: { date: string; tasks: readonly TaskRecord[]; missing: boolean }) {
  const { newTask } = useAgenda();
  return (
    <section class="tesmor-card is-list">
      <PanelHeading
        title={`Misiones flexibles del día (${tasks.length})`}
        hint="Avanza a tu ritmo con Flowtime o arrastra una misión hacia una hora para fijarla."
        request={{ date }}
        dictate="Dictar"
        dictateHint="Dictar misión flexible por voz"
        add="Nueva flex"
      />
      {tasks.length > 0 && (
        <div class="space-y-2 p-4">
          {tasks.map((task) => (
            <TaskCard key={task.idTarea} task={task} />
          ))}
        </div>
      )}
      {!tasks.length && !missing && (
        <div class="tesmor-empty">
          <strong>No hay misiones flexibles para este día</strong>
          <p>Agrega tareas flexibles para que Velmar te recomiende la ideal según tu energía.</p>
          <div class="mt-2 flex flex-wrap justify-center gap-2">
            <button type="button" class="tesmor-btn" onClick={() => newTask({ date, dictate: true })}>
              Dictar tarea
            </button>
            <button type="button" class="tesmor-btn" onClick={() => newTask({ date })}>
              Crear misión flexible
            </button>
          </div>
        </div>
      )}
    </section>
  );
}

interface DayViewProps {
  date: string;
  tasks: readonly TaskRecord[];
  missing: Missing | null;
}

/** Shows hours and flexible tasks, side by side where there is room. Else the hours come first, if any is taken. */
export function DayView({ date, tasks, missing }: DayViewProps) {
  const hasHours = !tasks.length || tasks.some((task) => isFixed(task) || task.horaInicio);
  return (
    <div class="grid grid-cols-[minmax(0,1fr)] items-start gap-4 xl:grid-cols-[minmax(0,1fr)_380px]">
      <section class={`tesmor-card is-list ${hasHours ? '' : 'max-xl:order-last'}`}>
        <PanelHeading
          title={`Agenda por horas (${date})`}
          hint="Las actividades de más de 1 hora muestran su rango exacto de inicio a fin, habilitan huecos intermedios libres y aceptan arrastrar tareas."
          request={{ date, type: 'FIJA' }}
          dictate="Dictar fijo"
          dictateHint="Dictar bloque de horario fijo por voz"
          add="Nuevo horario fijo"
        />
        {missing && <MissingTasks missing={missing} />}
        <ol class="tesmor-register overflow-hidden rounded-b-card [--margin:64px]">
          {buildHourGrid(tasks, dayViewHourRows).map((slot) => (
            <HourRow key={slot.horaEntera} date={date} slot={slot} />
          ))}
        </ol>
      </section>
      <FlexiblePanel date={date} tasks={tasks.filter((task) => !isFixed(task))} missing={missing !== null} />
    </div>
  );
}
