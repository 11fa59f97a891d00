import { useState } from 'preact/hooks';
import { parseClockMinutes } from '../../engine/agenda-time';
import { minutesToClock, todayIsoDate } from '../../engine/clock';
import { isDone, type TaskRecord, type TaskType } from '../../engine/planning-records';
import type { ProjectRecord } from '../../engine/projects';
import type { TaskDraft } from '../../root/contract';
import { DoneToggle } from '../comun/done-toggle';
import { emptied, useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';
import { numberOf } from './texts';

const BLANK = { titulo: '', tipoTarea: 'FLEX' as TaskType, horaInicio: '10:00', minutos: '45' };
const LAST_MINUTE = 23 * 60 + 59;

function missionOf({ titulo, tipoTarea, horaInicio, minutos }: typeof BLANK, project: ProjectRecord): TaskDraft {
  const minutosEstimados = numberOf(minutos, 45);
  const start = tipoTarea === 'FIJA' ? parseClockMinutes(horaInicio) : null;
  const isCompany = project.tipo === 'EMPRESA';
  return {
    titulo: titulo.trim(),
    descripcion: `Misión vinculada a ${project.nombre}`,
    fechaProgramada: todayIsoDate(),
    tipoTarea,
    horaInicio: start === null ? null : horaInicio,
    horaFin: start === null ? null : minutesToClock(Math.min(LAST_MINUTE, start + minutosEstimados)),
    categoria: 'EMPRENDIMIENTO',
    prioridad: 'ALTA',
    energiaRequerida: 'ALTA',
    minutosEstimados,
    idProyecto: project.idProyecto,
    metaVinculada: `${isCompany ? 'Empresa' : 'Emprendimiento'}: ${project.nombre}`,
  };
}

interface MissionFormProps {
  project: ProjectRecord;
  /** Gives whether it was created. */
  onCreate(task: TaskDraft): Promise<boolean>;
}

function MissionForm({ project, onCreate }: MissionFormProps) {
  const { latest, change } = useDraft('proyecto-mision', BLANK);
  const [isCreating, setCreating] = useState(false);
  const typed = latest();
  const set = (part: Partial<typeof BLANK>) => change((before) => ({ ...before, ...part }));

  const create = async (event: Event) => {
    event.preventDefault();
    if (isCreating || !typed.titulo.trim()) return;
    setCreating(true);
    const isCreated = await onCreate(missionOf(typed, project));
    setCreating(false);
    if (isCreated) change((now) => emptied(now, typed, { titulo: '' }));
  };

  return (
    <form class="flex flex-wrap items-center gap-2 p-4 pt-0" onSubmit={create}>
      <input
        class="tesmor-input min-w-0 flex-1 basis-60"
        aria-label="Nueva misión"
        placeholder={`Nueva tarea para ${project.nombre}...`}
        value={typed.titulo}
        onInput={({ currentTarget }) => set({ titulo: currentTarget.value })}
      />
      <button
        type="submit"
        class="tesmor-btn is-primary"
        disabled={isCreating || !typed.titulo.trim()}
        aria-busy={isCreating}
      >
        Agregar misión
      </button>
      <div class="flex basis-full flex-wrap items-center gap-2 text-sm">
        <select
          class="tesmor-input w-auto"
          aria-label="Tipo de tarea"
          value={typed.tipoTarea}
          onChange={({ currentTarget }) => set({ tipoTarea: currentTarget.value as TaskType })}
        >
          <option value="FLEX">Tarea flexible</option>
          <option value="FIJA">Horario fijo</option>
        </select>
        {typed.tipoTarea === 'FIJA' && (
          <input
            class="tesmor-input w-auto"
            type="time"
            aria-label="Hora de inicio"
            required
            value={typed.horaInicio}
            onInput={({ currentTarget }) => set({ horaInicio: currentTarget.value })}
          />
        )}
        <label class="flex items-center gap-2">
          Duración:
          <input
            class="tesmor-input w-20"
            type="number"
            min="10"
            max="240"
            value={typed.minutos}
            onInput={({ currentTarget }) => set({ minutos: currentTarget.value })}
          />
          min
        </label>
      </div>
    </form>
  );
}

interface TaskActions {
  onToggle(task: TaskRecord): Promise<unknown>;
  onFocus(task: TaskRecord): void;
}

function Mission({ task, onToggle, onFocus }: TaskActions & { task: TaskRecord }) {
  const done = isDone(task);
  return (
    <li class="flex items-center gap-2 py-2 pr-4 pl-3">
      <DoneToggle task={task} onToggle={onToggle} />
      <div class="min-w-0 flex-1">
        <p class={`font-semibold wrap-anywhere ${done ? 'text-ink-2 line-through' : ''}`}>{task.titulo}</p>
        <p class="num flex flex-wrap gap-x-3 text-xs text-ink-2">
          <span>{task.fechaProgramada}</span>
          <span>
            {task.minutosRealesAcumulados > 0
              ? `${task.minutosRealesAcumulados} min invertidos`
              : `${task.minutosEstimados} min est.`}
          </span>
          {task.motivoReconocimiento && <span class="wrap-anywhere">{task.motivoReconocimiento}</span>}
        </p>
      </div>
      {!done && (
        <button
          type="button"
          class="tesmor-btn px-3"
          aria-label={`Enfocar: ${task.titulo}`}
          onClick={() => onFocus(task)}
        >
          <Icon name="play_arrow" />
          <span class="narrow:sr-only">Enfocar</span>
        </button>
      )}
    </li>
  );
}

export const Missions = ({ project, onCreate, ...actions }: MissionFormProps & TaskActions) => {
  const { nombre, palabrasClave, tareasReconocidas: tasks } = project;
  const words = palabrasClave.slice(0, 3).join(', ') || 'clientes, ventas, producto';
  return (
    <section class="tesmor-card is-list">
      <header class="p-4">
        <h2 class="num text-lg">Tareas reconocidas para este propósito ({tasks.length})</h2>
        <p class="text-sm text-ink-2 narrow:hidden">
          Misiones de tu agenda vinculadas automáticamente por contexto, palabras clave o asignación directa.
        </p>
      </header>
      <MissionForm project={project} onCreate={onCreate} />
      {tasks.length ? (
        <ul class="max-h-[480px] divide-y divide-line overflow-y-auto border-t border-line">
          {tasks.map((task) => (
            <Mission key={task.idTarea} task={task} {...actions} />
          ))}
        </ul>
      ) : (
        <div class="tesmor-empty border-t border-line">
          <strong>Aún no hay tareas asociadas a {nombre}</strong>
          <p>
            Agrega una misión arriba o crea tareas en el calendario usando palabras clave como {words} para que Velmar
            las reconozca automáticamente.
          </p>
        </div>
      )}
    </section>
  );
};
