import type { ComponentChild } from 'preact';
import { useCallback, useState } from 'preact/hooks';
import { Question } from '../screens/comun/layer';

interface Asked {
  title: string;
  text: string;
  /** The button's text, which says what the person agrees to. */
  yes: string;
}

/** Asks the person, and waits for the answer. Draw `question` meanwhile. */
export function useQuestion(): { question: ComponentChild; askPerson(asked: Asked): Promise<boolean> } {
  const [pending, setPending] = useState<(Asked & { answer(isYes: boolean): void }) | null>(null);
  const askPerson = useCallback(
    (asked: Asked) =>
      new Promise<boolean>((resolve) => {
        const answer = (isYes: boolean) => {
          setPending(null);
          resolve(isYes);
        };
        setPending({ ...asked, answer });
      }),
    [],
  );
  const question = pending && (
    <Question {...pending} isGrave onYes={() => pending.answer(true)} onNo={() => pending.answer(false)} />
  );
  return { question, askPerson };
}
