import { useEffect, useState } from 'preact/hooks';
import { evaluarPendienteBuzon } from '../../data/api/inbox';
import type { InboxEvaluation } from '../../engine/inbox';

const PAUSE_MS = 220;

/** Weighs a thought while its person still writes it. */
export function useEvaluation(thought: string, context: string): InboxEvaluation | null {
  const [evaluation, setEvaluation] = useState<InboxEvaluation | null>(null);
  const pensamiento = thought.trim();
  const isLongEnough = pensamiento.length >= 3;

  useEffect(() => {
    if (!isLongEnough) {
      setEvaluation(null);
      return;
    }
    let isNewest = true;
    const timer = setTimeout(async () => {
      const answer = await evaluarPendienteBuzon({ pensamiento, contextoNotas: context || undefined }).catch(
        () => null,
      );
      if (isNewest && answer) setEvaluation(answer);
    }, PAUSE_MS);
    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [pensamiento, context, isLongEnough]);

  return evaluation;
}
