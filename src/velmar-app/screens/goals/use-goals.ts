/*
 * Keeps the life profile with its goals on screen, saves partial changes to it and passes
 * questions to the coach. A change is laid over the loaded profile as soon as `save` is called and
 * taken off once the attempt has ended, whether it was saved or refused. Saving and asking share
 * one `attempt`, and both report success through the same short-lived notice.
 */
import { useEffect, useState } from 'preact/hooks';
import { tiempoDeLectura } from '../../../runtime/avisos/lectura';
import { deUnoEnUno } from '../../../runtime/de-uno-en-uno';
import { enviarMensajeChatIA, guardarPerfilVida, leerPerfilVidaLocal, obtenerPerfilVida } from '../../data/api/goals';
import type { LifeProfile } from '../../engine/life-profile';
import { changedLifeProfile } from '../../engine/pillars';
import type { Root } from '../../root/contract';
import { attemptIn } from '../comun/attempt';
import { problemOf, useAnswer } from '../comun/use-answer';
import { withoutSaved } from './drafts';

const NOTICE_MS = 4000;

interface Question {
  mensaje: string;
  generarRutina?: boolean;
}

interface Texts {
  /** The text when it is saved. */
  done: string;
  /** The text when it is refused without a reason. */
  refused: string;
}

/**
 * Picks the singular or plural sentence: a count of 1 gives «Se agregó 1 tarea personalizada», 3
 * gives «Se agregaron 3 tareas personalizadas».
 */
const madeRoutine = (count: number, date: string) =>
  `${count === 1 ? 'Se agregó 1 tarea personalizada' : `Se agregaron ${count} tareas personalizadas`} a tu día (${date}).`;

/** Reads and changes the person's goals, and talks to the coach. */
export function useGoals(root: Root) {
  const answer = useAnswer(obtenerPerfilVida, 'No se pudieron cargar tus metas.', { here: leerPerfilVidaLocal });
  const { data, isLoading, reload, redraw } = answer;
  // Holds fields that were sent but have no outcome yet. Overlapping saves share this object, so
  // each one merges its fields in and later takes out its own instead of resetting everything.
  const [saving, setSaving] = useState<Partial<LifeProfile>>({});
  const [asked, setAsked] = useState<Question | null>(null);
  const [notice, setNotice] = useState<string | null>(null);
  // The cleanup cancels the running timer when another text arrives, so an older timer can't wipe
  // a newer notice. Setting the identical text again doesn't rerun the effect, and the first timer
  // goes on.
  useEffect(() => {
    if (!notice) return;
    const end = setTimeout(() => setNotice(null), tiempoDeLectura(notice, NOTICE_MS));
    return () => clearTimeout(end);
  }, [notice]);

  // The redraw is awaited, while the reload is only started, so nobody who awaits this callback is
  // held up by it.
  const attempt = attemptIn(root, async () => {
    await redraw();
    void reload();
  });

  /** Sends only what has changed, and shows it at once. */
  const save = async (changes: Partial<LifeProfile>, { done, refused }: Texts): Promise<boolean> => {
    setSaving((before) => ({ ...before, ...changes }));
    const saved = await attempt(
      'goals',
      () => deUnoEnUno('tesmor-velmar-metas', () => guardarPerfilVida(changes)),
      refused,
    );
    setSaving((before) => withoutSaved(before, changes));
    if (saved) setNotice(done);
    return saved !== null;
  };

  // Resolves to false only when the attempt gave null. The question is spread last into the
  // request, so its own `generarRutina` wins over the default of false.
  const ask = async (question: Question): Promise<boolean> => {
    setAsked(question);
    const turn = await attempt(
      'coach',
      () => enviarMensajeChatIA({ generarRutina: false, fechaReferencia: root.selectedDate, ...question }),
      'No se pudo procesar tu mensaje en el Arquitecto IA.',
    );
    setAsked(null);
    const routine = turn?.rutinaGenerada;
    // An empty list of created tasks counts as no routine and leaves the notice alone. The number
    // in the text comes from `totalCreadas`, not from the length of that list.
    if (routine?.tareasCreadas.length) setNotice(madeRoutine(routine.totalCreadas, routine.fechaProgramada));
    return turn !== null;
  };

  return {
    goals: data && { ...data, perfil: changedLifeProfile(data.perfil, saving) },
    problem: problemOf(answer),
    isLoading,
    reload,
    notice,
    save,
    /** The question that the coach still thinks about. */
    asked,
    ask,
  };
}

export type GoalsState = ReturnType<typeof useGoals>;
