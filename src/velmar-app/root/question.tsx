import type { ComponentChild } from 'preact';
import { useCallback, useState } from 'preact/hooks';
import { Question } from '../screens/comun/layer';

interface Asked {
  title: string;
  text: string;
  /** What the person agrees to, as the button says it. */
  yes: string;
}

/** `question` is what to draw while an answer is waited for. */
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
