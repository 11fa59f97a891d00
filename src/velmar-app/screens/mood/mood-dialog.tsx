/*
 * Offers two ways to choose an activity, a guided mood check-in and a roulette, and starts the
 * timer with what is accepted. `MoodDialog` holds the state of both through hooks above the mode
 * switch, so changing tabs loses neither. `CheckInView` turns the current step into emotions, a
 * question or a result, while `RouletteView` hands back the candidate that was drawn. Either way
 * ends by closing the dialog first and then calling a start method of `root`.
 */
import { useEffect, useState } from 'preact/hooks';
import { nowClockText } from '../../engine/clock';
import { timeBandOfHour } from '../../engine/planning-records';
import type { RouletteCandidate } from '../../engine/roulette';
import { bandOf } from '../../engine/time-bands';
import type { MoodMode, Root } from '../../root/contract';
import { CloseButton, Layer } from '../comun/layer';
import { Tabs } from '../comun/tabs';
import { Emotions, Progress, Question } from './check-in';
import { moodQuestions, presetOf } from './presets';
import { type Accept, Result } from './result';
import { RouletteView, useRoulette } from './roulette';
import { type CheckIn, RESULT_STEP, useCheckIn } from './use-check-in';

const MODES: Record<MoodMode, { label: string }> = {
  ANIMO: { label: 'Según mi estado de ánimo' },
  RULETA: { label: 'Ruleta aleatoria' },
};

/**
 * Gives the time as text and reads it again every 15 seconds, so what is shown can lag behind by
 * about that long.
 */
function useClock(): string {
  // Passing the function itself, not its result, lets `useState` call it for the first render
  // only.
  const [time, setTime] = useState(nowClockText);
  useEffect(() => {
    const ticking = setInterval(() => setTime(nowClockText()), 15_000);
    // Without this, the interval would go on ticking after the dialog is closed.
    return () => clearInterval(ticking);
  }, []);
  return time;
}

/**
 * Step 0 is the emotion, so question n sits at index n - 1: step 2 gives `Paso 2 de 3 • Batería
 * física`. Past the last question the lookup finds nothing and the result's title is used. The
 * roulette has no steps and ignores `step`.
 */
function titleOf(mode: MoodMode, step: number): string {
  if (mode === 'RULETA') return 'Ruleta aleatoria de actividades';
  if (step === 0) return '¿Cuál es tu emoción actual?';
  return moodQuestions[step - 1]?.title ?? 'Tu recomendación personalizada';
}

interface FailureProps {
  message: string;
  onRetry(): void;
  /**
   * Left out by the roulette, which has no emotion to go back to; its button is then not drawn.
   */
  onChangeMood?(): void;
}

const Failure = ({ message, onRetry, onChangeMood }: FailureProps) => (
  <div class="tesmor-notice is-bad flex-wrap" role="alert">
    <span class="grow basis-56">{message}</span>
    <button type="button" class="tesmor-btn" onClick={onRetry}>
      Reintentar
    </button>
    {onChangeMood && (
      <button type="button" class="tesmor-btn" onClick={onChangeMood}>
        Cambiar emoción
      </button>
    )}
  </div>
);

/**
 * The blocks are separate conditions, not a chain: waiting, failure and recommendation each show
 * by their own field, whatever the step is. Keeping them from overlapping is up to `checkIn`.
 */
function CheckInView({ checkIn, time, accept }: { checkIn: CheckIn; time: string; accept: Accept }) {
  const { step, recommendation, failure, isAsking, answers, mood, goTo } = checkIn;
  // At step 0 the index is -1, and after the last question it lies past the end; both give
  // `undefined`, so no question is drawn.
  const question = moodQuestions[step - 1];
  return (
    <div class="space-y-5">
      {step < RESULT_STEP && <Progress checkIn={checkIn} />}
      {step === 0 && <Emotions checkIn={checkIn} />}
      {question && <Question checkIn={checkIn} question={question} />}
      {isAsking && (
        <p class="tesmor-empty" role="status">
          Sintonizando tu emoción ({presetOf(mood).titulo}) y tus 3 respuestas a las {time}...
        </p>
      )}
      {failure && <Failure message={failure} onRetry={() => checkIn.recommend()} onChangeMood={() => goTo(0)} />}
      {recommendation && (
        <Result recommendation={recommendation} answers={answers} accept={accept} onChangeMood={() => goTo(0)} />
      )}
    </div>
  );
}

interface MoodDialogProps {
  root: Root;
  initialMode: MoodMode;
  onClose(): void;
}

/** Helps to choose what to do next, by how somebody feels or by chance. */
export function MoodDialog({ root, initialMode, onClose }: MoodDialogProps) {
  const { selectedDate, refreshRootData, startTaskInTimer, startInboxItemInTimer } = root;
  const [mode, setMode] = useState(initialMode);
  const checkIn = useCheckIn(selectedDate, refreshRootData);
  const roulette = useRoulette(selectedDate);
  // The header cuts the hour from the first two characters to find the time band, so the text has
  // to begin with a padded hour: `09:41` gives 9.
  const time = useClock();
  const title = titleOf(mode, checkIn.step);

  // Used for the result of the check-in. A task starts with the minutes and the rest recommended
  // for the mood, not with those of its own schedule.
  const accept: Accept = {
    task(task, mood) {
      onClose();
      startTaskInTimer(task, task.minutosRecomendadosAnimo, task.descansoRecomendadoAnimo, mood);
    },
    // An inbox thought goes without minutes or rest. `void` marks that nothing here waits for the
    // start to finish.
    thought(item, mood) {
      onClose();
      void startInboxItemInTimer(item, mood);
    },
  };

  // A candidate stems from a task or from an inbox item. The task goes first if both are set, and
  // with neither the dialog merely closes. Nobody was asked for a mood on this path, so `ENFOCADO`
  // is passed as a fixed one.
  const acceptChosen = (chosen: RouletteCandidate) => {
    const { tareaOriginal, pendienteOriginal, minutosEstimados, minutosDescansoSugerido } = chosen;
    onClose();
    if (tareaOriginal) startTaskInTimer(tareaOriginal, minutosEstimados, minutosDescansoSugerido, 'ENFOCADO');
    else if (pendienteOriginal) void startInboxItemInTimer(pendienteOriginal, 'ENFOCADO');
  };

  return (
    <Layer label={title} keepsShortcuts onClose={onClose}>
      <div class="h-dvh w-full overflow-y-auto bg-paper">
        <div class="mx-auto max-w-[920px] space-y-5 p-[var(--gutter)]">
          <header class="flex items-start gap-3">
            <div class="min-w-0 flex-1">
              <p class="num text-sm text-ink-2">
                Sintonía Velmar · {time} • {bandOf(timeBandOfHour(Number(time.slice(0, 2)))).name}
              </p>
              <h2 class="text-xl sm:text-2xl" aria-live="polite">
                {title}
              </h2>
            </div>
            <CloseButton onClick={onClose} />
          </header>
          <Tabs label="Modo de elección de actividad" of={MODES} shown={mode} onShow={setMode} />
          {mode === 'ANIMO' ? (
            <CheckInView checkIn={checkIn} time={time} accept={accept} />
          ) : (
            <>
              {roulette.failure && <Failure message={roulette.failure} onRetry={() => roulette.turn()} />}
              <RouletteView roulette={roulette} onAccept={acceptChosen} onClose={onClose} />
            </>
          )}
        </div>
      </div>
    </Layer>
  );
}
