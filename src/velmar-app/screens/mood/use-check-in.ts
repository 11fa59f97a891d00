/*
 * Holds the state of a mood check-in and moves it from the emotion through the questions to the
 * recommendation. Mood and answers are stored through `useKept`; the step, the recommendation and
 * the failure are local. Each change of step goes through `goTo`, which also discards the previous
 * result.
 */
import { useRef, useState } from 'preact/hooks';
import { type MoodAnswer, recomendarPorAnimo } from '../../data/api/wellbeing';
import { nowClockText } from '../../engine/clock';
import { reasonOf } from '../comun/reason';
import { useKept } from './kept';
import { type Answers, type MoodPreset, moodQuestions } from './presets';

/** The last step. The first one asks for the emotion, the others are the questions. */
export const RESULT_STEP = moodQuestions.length + 1;

/** Leads through a check-in. `onRecorded` reloads what follows from how somebody feels. */
export function useCheckIn(date: string, onRecorded: () => void) {
  const { kept, keep } = useKept();
  const [step, setStep] = useState(0);
  const [recommendation, setRecommendation] = useState<MoodAnswer | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  /** The newest request's number: who goes on, or back, waits for no earlier answer. */
  const newest = useRef(0);

  // Raising the number makes any request still under way outdated, so its answer cannot appear on
  // a step the user has since moved to.
  const goTo = (next: number) => {
    newest.current += 1;
    setFailure(null);
    setRecommendation(null);
    setStep(next);
  };

  const recommend = async (answers: Answers = kept.answers) => {
    goTo(RESULT_STEP);
    // Read after `goTo`, which has just raised it; taken earlier, the request would look outdated
    // from the start.
    const number = newest.current;
    const request = {
      claveAnimo: kept.mood,
      respuestasPreguntas: answers,
      horaSeleccion: nowClockText(),
      fecha: date,
    };
    const answer = await recomendarPorAnimo(request).catch((error: Error) => error);
    // Comes before the check for newer requests, because a successful check-in calls for the
    // reload even if the user has already moved on.
    if (!(answer instanceof Error)) onRecorded();
    if (number !== newest.current) return;
    if (answer instanceof Error) {
      setFailure(reasonOf(answer, 'No se pudo analizar tus tareas flexibles y buzón.'));
      return;
    }
    keep({ mood: answer.estadoAnimo.clave });
    setRecommendation(answer);
  };

  return {
    ...kept,
    step,
    recommendation,
    failure,
    isAsking: step === RESULT_STEP && !recommendation && !failure,
    goTo,
    recommend,
    chooseMood({ clave, answers }: MoodPreset) {
      keep({ mood: clave, answers });
      goTo(1);
    },
    answer(field: keyof Answers, code: string) {
      const answers = { ...kept.answers, [field]: code } as Answers;
      keep({ answers });
      // With three questions, steps 1 to 3 ask and step 4 is the result, so answering at step 3
      // sends the request. The merged answers are passed along directly, including the one just
      // given.
      if (step === moodQuestions.length) void recommend(answers);
      else goTo(step + 1);
    },
  };
}

export type CheckIn = ReturnType<typeof useCheckIn>;
