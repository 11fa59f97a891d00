/*
 * Shows the result of a mood check-in: a header with the emotion and the answers given, one card
 * for a flexible task, one for an inbox item, and the advice below them. A single `MoodAnswer`
 * feeds all of these sections, and nothing here fetches or stores data. Whatever the user picks,
 * the main suggestion or an alternative, goes out through the caller's `accept` with the mood key
 * that came with the answer. Either card can be empty without affecting the other.
 */
import type { MoodAnswer } from '../../data/api/wellbeing';
import type { SuggestedTask } from '../../engine/mood';
import type { InboxItem, MoodKey } from '../../engine/planning-records';
import { Category } from '../comun/category';
import { Icon } from '../comun/icon';
import { useLostFocus } from './lost-focus';
import { type Answers, answerLabels, presetOf } from './presets';

/**
 * Tasks and inbox items have different shapes, so each has its own way out. Both carry the mood,
 * so the receiver need not look up which emotion led to the choice.
 */
export interface Accept {
  task(task: SuggestedTask, mood: MoodKey): void;
  thought(item: InboxItem, mood: MoodKey): void;
}

interface ResultProps {
  recommendation: MoodAnswer;
  answers: Answers;
  accept: Accept;
  onChangeMood(): void;
}

/**
 * The tip and the hour are drawn for every answer, while the micro-action and the hourly pattern
 * appear just when the answer brings them, so neither label is left without text.
 */
const Advice = ({ recommendation }: Pick<ResultProps, 'recommendation'>) => {
  const { estadoAnimo, concienciaHoraria, patronesAnimo24x7: patterns } = recommendation;
  return (
    <section class="space-y-2 rounded-control bg-sunken p-4">
      <h3 class="text-base">Consejo para tu estado ({estadoAnimo.etiqueta})</h3>
      <p class="num text-sm text-ink-2">
        {concienciaHoraria.horaExacta} • {concienciaHoraria.etiquetaFranja}
      </p>
      <p>{estadoAnimo.tip}</p>
      {estadoAnimo.accionBienestar && (
        <p>
          <strong>Micro-acción sugerida:</strong> {estadoAnimo.accionBienestar}
        </p>
      )}
      {patterns && (
        <p class="text-sm text-ink-2">
          <strong>Patrón por hora:</strong> {patterns.patronDetectadoResumen}
        </p>
      )}
    </section>
  );
};

interface OthersProps<Item> {
  title: string;
  items: readonly Item[];
  /**
   * Keeps the list independent of the item's type. The `id` becomes the Preact key, so it has to
   * be unique among the items listed.
   */
  describe(item: Item): { id: number; label: string };
  onChoose(item: Item): void;
}

/**
 * Draws at most three items in the order received: of five, the first three become buttons and the
 * other two are not offered. An empty list gives `false`, which Preact renders as nothing, so no
 * title stands alone. The comma in `<Item,>` keeps TSX from reading the type parameter as a tag.
 */
const Others = <Item,>({ title, items, describe, onChoose }: OthersProps<Item>) =>
  items.length > 0 && (
    <div class="space-y-1">
      <p class="text-sm font-semibold">{title}</p>
      {items.slice(0, 3).map((item) => {
        const { id, label } = describe(item);
        return (
          <button
            key={id}
            type="button"
            class="tesmor-btn is-quiet w-full justify-start px-2 text-start"
            onClick={() => onChoose(item)}
          >
            <Icon name="play_arrow" />
            {label}
          </button>
        );
      })}
    </div>
  );

/**
 * The minutes and the break prefer the mood-specific values and fall back with `||`, so a zero
 * counts as absent: 0 recommended and 25 estimated shows 25 min. The alternatives are labelled
 * with their estimated minutes alone.
 */
function TaskCard({ recommendation, accept }: Pick<ResultProps, 'recommendation' | 'accept'>) {
  const { tareaRecomendada: task, alternativasFlex, estadoAnimo, missing } = recommendation;
  // Shared by the main button and the alternatives, so both report the same mood key.
  const start = (chosen: SuggestedTask) => accept.task(chosen, estadoAnimo.clave);
  // Without a main task the card ends here and the alternatives are not drawn either. The answer's
  // own `missing` text takes precedence; the built-in sentence stands in just for null or
  // undefined.
  if (!task)
    return (
      <section class="tesmor-card p-4">
        <p>
          {missing ??
            'No tienes tareas flexibles pendientes hoy. ¡Puedes elegir un pendiente de tu Buzón Nube o agregar una tarea flex!'}
        </p>
      </section>
    );
  return (
    <section class="tesmor-card space-y-3 p-4">
      <p class="flex flex-wrap items-center gap-x-3 gap-y-1 text-sm">
        <span class="tesmor-badge is-info num">Tarea Flex sugerida ({task.compatibilidadScore}%)</span>
        <Category of={task.categoria} />
      </p>
      <h3 class="text-lg">{task.titulo}</h3>
      <p class="text-sm text-ink-2">{task.razonRecomendacion}</p>
      <p class="num font-semibold">
        Enfoque ideal: {task.minutosRecomendadosAnimo || task.minutosEstimados} min +{' '}
        {task.descansoRecomendadoAnimo || task.minutosDescansoSugerido} min descanso
      </p>
      <button type="button" class="tesmor-btn is-primary w-full" onClick={() => start(task)}>
        <Icon name="play_arrow" />
        Comenzar esta tarea Flex ahora
      </button>
      <Others
        title="Otras tareas flex compatibles:"
        items={alternativasFlex}
        describe={({ idTarea, titulo, minutosEstimados }) => ({
          id: idTarea,
          label: `${titulo} (${minutosEstimados}m)`,
        })}
        onChoose={start}
      />
    </section>
  );
}

/**
 * Counterpart of `TaskCard` for the inbox. An item may lack some texts, so the thought falls back
 * to the title, the reason to the unblocking advice and the complexity to MEDIA. `missing` is the
 * same field that `TaskCard` reads, so when both cards are empty they show the same text.
 */
function ThoughtCard({ recommendation, accept }: Pick<ResultProps, 'recommendation' | 'accept'>) {
  const { pendienteBuzonRecomendado: item, alternativasBuzon, estadoAnimo, missing } = recommendation;
  const start = (chosen: InboxItem) => accept.thought(chosen, estadoAnimo.clave);
  if (!item)
    return (
      <section class="tesmor-card p-4">
        <p>
          {missing ??
            'Tu Buzón Nube está despejado. Cuando tengas una idea o pendiente suelto, anótalo en el Buzón para que Velmar calcule su complejidad y te lo sugiera aquí.'}
        </p>
      </section>
    );
  return (
    <section class="tesmor-card space-y-3 p-4">
      <p class="flex flex-wrap items-center gap-x-3 gap-y-1 text-sm">
        <span class="tesmor-badge is-info">Pendiente del Buzón sugerido</span>
        <span>Complejidad {item.complejidadNivel || 'MEDIA'}</span>
      </p>
      <h3 class="text-lg">{item.pensamiento || item.titulo}</h3>
      <p class="text-sm text-ink-2">{item.razonRecomendacion || item.consejoDesbloqueo}</p>
      <p class="num font-semibold">
        Tiempo sugerido por Velmar: {item.minutosRecomendados} min + {item.minutosDescansoSugerido} min descanso
      </p>
      <button type="button" class="tesmor-btn w-full" onClick={() => start(item)}>
        <Icon name="play_arrow" />
        Despejar este pendiente del Buzón
      </button>
      <Others
        title="Otros pendientes en tu Buzón Nube:"
        items={alternativasBuzon}
        describe={({ idPendiente, pensamiento, titulo, minutosRecomendados }) => ({
          id: idPendiente,
          label: `${pensamiento || titulo} (${minutosRecomendados}m)`,
        })}
        onChoose={start}
      />
    </section>
  );
}

export function Result({ recommendation, answers, accept, onChangeMood }: ResultProps) {
  const { estadoAnimo } = recommendation;
  // The ref goes on the grid holding both cards. Its `tabIndex` of -1 lets code move the focus
  // there while keeping the grid out of the Tab order.
  const found = useLostFocus<HTMLDivElement>();
  return (
    <div class="space-y-4">
      <div class="flex flex-wrap items-center gap-3">
        <span class="text-2xl text-velmar">
          <Icon name={presetOf(estadoAnimo.clave).icon} />
        </span>
        <div class="min-w-0 flex-1 basis-56">
          <p class="font-semibold">{estadoAnimo.etiqueta}</p>
          <p class="text-sm text-ink-2">{answerLabels(answers).join(' • ')}</p>
        </div>
        <button type="button" class="tesmor-btn" onClick={onChangeMood}>
          Cambiar emoción
        </button>
      </div>
      <div ref={found} tabIndex={-1} class="grid grid-cols-1 items-start gap-4 outline-none lg:grid-cols-2">
        <TaskCard recommendation={recommendation} accept={accept} />
        <ThoughtCard recommendation={recommendation} accept={accept} />
      </div>
      <Advice recommendation={recommendation} />
    </div>
  );
}
