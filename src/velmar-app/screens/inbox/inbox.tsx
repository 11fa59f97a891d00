/*
 * Runs the inbox screen: it loads the thoughts, takes in new ones and lets each be resolved,
 * removed, scheduled or started right away. Every change goes through the shared `attempt`, which
 * is given a reload of the list as its follow-up. Scheduling and starting both use `convert` and
 * differ in what they do with the created task. Outcomes are reported in one banner, where a newer
 * text replaces the older.
 */
import { useState } from 'preact/hooks';
import {
  actualizarPendienteBuzon,
  convertirPendienteBuzon,
  crearPendienteBuzon,
  eliminarPendienteBuzon,
  type InboxAnswer,
  listarBuzon,
  listarBuzonLocal,
} from '../../data/api/inbox';
import { todayIsoDate } from '../../engine/clock';
import type { InboxConversion } from '../../engine/inbox';
import type { InboxItem } from '../../engine/planning-records';
import type { Root } from '../../root/contract';
import { attemptIn } from '../comun/attempt';
import { Figures } from '../comun/figures';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { News } from '../comun/news';
import { Retry } from '../comun/retry';
import { problemOf, useAnswer } from '../comun/use-answer';
import { CaptureForm } from './capture';
import { ConvertPanel } from './convert';
import { type InboxActions, ThoughtList } from './list';
import { categoryLabel } from './texts';

/**
 * Takes the figures from the summary that comes with the answer instead of counting the listed
 * items. The minutes in the captions are fixed text and don't follow the data.
 */
const Counters = ({ resumen }: Pick<InboxAnswer, 'resumen'>) => {
  const figures = [
    { caption: 'Pendientes en nube', figure: resumen.totalActivos, detail: 'Activos por despejar' },
    {
      caption: 'Tiempo total sugerido',
      figure: `${resumen.minutosTotalesEstimados} min`,
      detail: 'Calculado por Velmar',
    },
    { caption: 'Victorias rápidas (15m)', figure: resumen.porComplejidad.BAJA, detail: 'Complejidad baja' },
    { caption: 'Retos profundos (45m)', figure: resumen.porComplejidad.ALTA, detail: 'Complejidad alta' },
  ];
  return <Figures label="Tu buzón en cifras" of={figures} />;
};

/**
 * Gives converting, resolving and removing the same subject for one thought, such as «thought 7»
 * for id 7, while other thoughts get their own.
 */
const subjectOf = ({ idPendiente }: InboxItem) => `thought ${idPendiente}`;

export function InboxScreen({ root }: { root: Root }) {
  const { selectedDate, startTaskInTimer, openMood } = root;
  const answer = useAnswer(listarBuzon, 'No se pudo cargar tu buzón.', {
    here: listarBuzonLocal,
  });
  const { data, isLoading, reload } = answer;
  const [banner, setBanner] = useState<string | null>(null);
  // Holds one id, not a set: starting a second conversion moves the busy mark to that item.
  const [busyItem, setBusyItem] = useState<number | null>(null);
  const [scheduled, setScheduled] = useState<InboxItem | null>(null);

  // `void` makes the callback return nothing, so the reload can't be awaited through it.
  const attempt = attemptIn(root, () => void reload());

  // Gives the created task, or undefined when the attempt was refused, so callers need to test the
  // result before going on.
  const convert = async (item: InboxItem, conversion: InboxConversion) => {
    setBusyItem(item.idPendiente);
    const converted = await attempt(subjectOf(item), () => convertirPendienteBuzon(item.idPendiente, conversion));
    // Clears the mark only if it is still this item's. If 3 is being converted and 5 follows, the
    // end of 3 leaves 5 marked as busy.
    setBusyItem((busy) => (busy === item.idPendiente ? null : busy));
    return converted?.tareaCreada;
  };

  const actions: InboxActions = {
    // Schedules for today, whatever date is selected in the app, because the timer starts at once.
    // Without a created task the timer isn't touched.
    async focusNow(item) {
      const { minutosRecomendados } = item;
      const task = await convert(item, {
        tipoTarea: 'FLEX',
        fechaProgramada: todayIsoDate(),
        minutosEstimados: minutosRecomendados,
      });
      if (task) startTaskInTimer(task, minutosRecomendados, item.minutosDescansoSugerido);
    },
    schedule: setScheduled,
    // The thought is marked RESUELTO rather than deleted, and the banner praises the person only
    // after that has succeeded.
    async resolve(item) {
      const done = await attempt(subjectOf(item), () =>
        actualizarPendienteBuzon(item.idPendiente, { estado: 'RESUELTO' }),
      );
      if (done) setBanner(`¡Excelente! Liberaste «${item.pensamiento}» de tu nube mental.`);
    },
    // Hands back the attempt's own result and sets no banner.
    remove: (item) => attempt(subjectOf(item), () => eliminarPendienteBuzon(item.idPendiente)),
  };

  // A refused conversion returns early, which leaves the panel open with the chosen kind and
  // times, ready for another try.
  const confirmSchedule = async (item: InboxItem, conversion: InboxConversion) => {
    const task = await convert(item, conversion);
    if (!task) return;
    // Reads the kind from the created task, not from the request, so the banner tells what was
    // really made.
    const kind = task.tipoTarea === 'FIJA' ? 'fija' : 'flexible';
    setBanner(`Convertido en tarea ${kind}: «${task.titulo}» (${task.minutosEstimados} min).`);
    // Closes the panel only if it still shows this item; one that was opened for another thought
    // during the wait stays.
    setScheduled((shown) => (shown?.idPendiente === item.idPendiente ? null : shown));
  };

  // The placeholder appears only while loading without complete data, so a later refresh keeps the
  // current list in view. When the answer is flagged as `missing`, the counters are held back, but
  // items that are already there are still listed. The panel is mounted only while a thought is
  // scheduled, so its choices start anew each time it opens.
  return (
    <div class="space-y-4">
      <header class="flex flex-wrap items-center justify-between gap-3">
        <div class="min-w-0 flex-1 basis-80">
          <p class="text-sm text-ink-2 narrow:hidden">Desahogo de nube de pensamientos · Sin presión de horario</p>
          <h1 class="text-xl sm:text-2xl">Buzón de pendientes inteligente</h1>
        </div>
        <div class="flex items-center gap-2">
          <button
            type="button"
            class="tesmor-btn px-3"
            title="Abrir ruleta aleatoria de actividades"
            onClick={() => openMood('RULETA')}
          >
            <Icon name="casino" />
            <span class="narrow:sr-only">Girar ruleta</span>
          </button>
          <button type="button" class="tesmor-btn px-3" onClick={() => openMood('ANIMO')}>
            <Icon name="mood" />
            <span class="narrow:sr-only">¿Qué pendiente ataco según mi ánimo?</span>
          </button>
          <IconButton icon="refresh" label="Actualizar buzón" isBusy={isLoading} onClick={reload} />
        </div>
      </header>
      <CaptureForm
        save={async (request) => {
          // The result goes back to the form as well as into the banner: a null is what makes the
          // form take the thought back.
          const item = await attempt('new thought', () => crearPendienteBuzon(request));
          if (item)
            setBanner(
              `«${item.pensamiento}» se guardó en tu buzón nube. Velmar detectó el área ${categoryLabel(item.categoriaSugerida)}, complejidad ${item.complejidadNivel.toLowerCase()} y recomienda ${item.minutosRecomendados} min.`,
            );
          return item;
        }}
      />
      <News text={banner} isGood onClose={() => setBanner(null)} />
      <Retry reason={problemOf(answer)} onRetry={reload} />
      {isLoading && (!data || data.missing) && (
        <div class="tesmor-loading space-y-3">
          <div class="tesmor-skeleton h-16" />
          <div class="tesmor-skeleton h-40" />
        </div>
      )}
      {data && !data.missing && <Counters resumen={data.resumen} />}
      {data && (!data.missing || data.items.length > 0) && (
        <ThoughtList items={data.items} busyItem={busyItem} actions={actions} />
      )}
      <p class="text-sm text-ink-2">
        Vacía aquí cualquier pendiente, idea o preocupación que ronde tu cabeza sin obligarte a decidir aún si es tarea
        fija o flexible. <strong>Velmar evalúa su complejidad automáticamente</strong>, calcula cuántos minutos
        necesitas dedicarle y te recuerda tus pendientes activos cuando tu estado de ánimo sea ideal.
      </p>
      {scheduled && (
        <ConvertPanel
          item={scheduled}
          date={selectedDate}
          isBusy={busyItem === scheduled.idPendiente}
          onConfirm={(conversion) => confirmSchedule(scheduled, conversion)}
          onClose={() => setScheduled(null)}
        />
      )}
    </div>
  );
}
