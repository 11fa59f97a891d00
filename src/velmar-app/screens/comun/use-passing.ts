import type { TargetedInputEvent } from 'preact';
import { useState } from 'preact/hooks';

/**
 * Shows in a field or slider what the person passes through, until they settle or the value becomes another one: who
 * comes back to where they began settles nothing.
 */
export function usePassing(value: number) {
  const [passing, setPassing] = useState({ text: '', over: Number.NaN });
  return {
    shown: passing.over === value ? passing.text : value,
    pass: ({ currentTarget }: TargetedInputEvent<HTMLInputElement>) =>
      setPassing({ text: currentTarget.value, over: value }),
    settle: () => setPassing({ text: '', over: Number.NaN }),
  };
}
