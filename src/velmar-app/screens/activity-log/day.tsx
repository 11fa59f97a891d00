import type { ActivityLogDay, LoggedTask } from '../../engine/activity-log';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import { suggestedBreak } from '../../engine/tasks';
import { bandOf } from '../../engine/time-bands';
import type { Root } from '../../root/contract';
import { Figures } from '../comun/figures';
import { Icon } from '../comun/icon';
import { levelStyles } from './month';

/** Fills in what the log doesn't tell of a task: the clock needs a whole one. */
const wholeTask = (task: LoggedTask, date: string): TaskRecord => ({
  idUsuario: 0,
  idProyecto: null,
  idProyectoReconocido: null,
  descripcion: '',
  horaFin: null,
  prioridad: 'MEDIA',
  energiaRequerida: 'MEDIA',
  minutosDescansoSugerido: suggestedBreak(task.minutosEstimados || 25),
  extensionesTiempo: 0,
  recordatorioMinAntes: 15,
  notificadoPrevio: false,
  fechaCompletada: null,
  fechaProgramada: date,
  fechaCreacion: date,
  alineacionMetasScore: 0,
  feedbackIAMetas: '',
  metaVinculada: '',
  ...task,
});

const Moods = ({ day, root }: DayCardProps) => {
  const moods = day.registrosAnimo ?? [];
  return (
    <section>
      <h4 class="num text-sm font-semibold">Bitácora de Estado de Ánimo por Hora ({moods.length})</h4>
      {moods.length ? (
        <ul class="divide-y divide-line">
          {moods.map((mood) => (
            <li key={mood.idEstadoAnimo} class="num flex flex-wrap items-baseline gap-x-3 py-2 text-sm">
              <span class="font-semibold">{mood.hora}</span>
              <span class="font-semibold">{mood.claveAnimo}</span>
              <span class="text-ink-2">
                {bandOf(mood.franjaHoraria).name} • Energía {mood.nivelEnergia}/5
              </span>
            </li>
          ))}
        </ul>
      ) : (
        <div class="flex flex-wrap items-center justify-between gap-2 text-sm text-ink-2">
          <p>No se registraron check-ins emocionales este día.</p>
          <button type="button" class="tesmor-btn" onClick={() => root.openMood('ANIMO')}>
            Registrar ánimo
          </button>
        </div>
      )}
    </section>
  );
};

const Tasks = ({ day, root }: DayCardProps) => {
  const tasks = day.tareasDetalle ?? [];
  return (
    <section>
      <h4 class="num text-sm font-semibold">Tareas del Día ({tasks.length})</h4>
      {!tasks.length && <p class="text-sm text-ink-2">Sin tareas programadas en esta fecha.</p>}
      <ul class="divide-y divide-line">
        {tasks.map((task) => {
          return (
            <li key={task.idTarea} class="flex items-center gap-3 py-1">
              <span class="text-ink-2">
                <Icon name={isFixed(task) ? 'schedule' : 'bolt'} />
              </span>
              <div class="min-w-0 flex-1 py-1">
                <p class={`text-sm font-semibold ${isDone(task) ? 'text-ink-2 line-through' : ''}`}>{task.titulo}</p>
                <p class="num text-xs text-ink-2">
                  {isFixed(task) && task.horaInicio
                    ? `Horario fijo: ${task.horaInicio}`
                    : `Flex • ${task.minutosEstimados} min`}
                </p>
              </div>
              {isDone(task) ? (
                <span class="tesmor-badge is-ok">Lograda</span>
              ) : (
                <button
                  type="button"
                  class="tesmor-btn is-quiet px-2"
                  onClick={() => root.startTaskInTimer(wholeTask(task, day.fecha))}
                >
                  <Icon name="play_arrow" />
                  Enfocar
                </button>
              )}
            </li>
          );
        })}
      </ul>
    </section>
  );
};

interface DayCardProps {
  day: ActivityLogDay;
  root: Root;
}

export function DayCard({ day, root }: DayCardProps) {
  const level = levelStyles[day.nivelActividad] ?? levelStyles.SIN_REGISTRO;
  const figures = [
    { caption: 'Enfoque', figure: `${day.minutosEnfocados} min`, detail: `${day.sesionesCompletadas} sesiones` },
    {
      caption: 'Fijas / Flex',
      figure: `${day.tareasFijasCompletadas} / ${day.tareasFlexCompletadas}`,
      detail: `${day.tareasCompletadas} logradas`,
    },
    { caption: 'Buzón', figure: day.pendientesBuzonResueltos, detail: 'despejados' },
  ];
  return (
    <section class="tesmor-card space-y-4 p-4" aria-live="polite">
      <header class="flex flex-wrap items-center justify-between gap-2">
        <div>
          <p class="text-sm text-ink-2">Informe del Día Seleccionado</p>
          <h3 class="num text-lg">{day.fecha}</h3>
        </div>
        <span class={`tesmor-badge ${level.badge}`}>{level.label}</span>
        {day.retroalimentacionDia && <p class="num basis-full text-sm">{day.retroalimentacionDia}</p>}
      </header>
      <Figures of={figures} />
      <Tasks day={day} root={root} />
      <Moods day={day} root={root} />
    </section>
  );
}
