import { useState } from 'preact/hooks';
import { reasonOf } from '../comun/reason';

/** Sends a form, never twice at once, and keeps the reason why it couldn't be sent. */
export function useSending() {
  const [isBusy, setBusy] = useState(false);
  const [problem, setProblem] = useState('');
  const sending = (send: () => unknown, otherwise: string) => async (event: Event) => {
    event.preventDefault();
    if (isBusy) return;
    setProblem('');
    setBusy(true);
    const field = document.activeElement;
    if (field instanceof HTMLInputElement && field.type === 'password') field.select(); // it may be refused, and typed anew
    try {
      await send();
    } catch (failure) {
      setProblem(reasonOf(failure, otherwise));
    } finally {
      setBusy(false);
    }
  };
  return { isBusy, problem, setProblem, sending };
}

export type Sending = ReturnType<typeof useSending>;
