import { useLayoutEffect, useRef } from 'preact/hooks';

interface OutcomeProps {
  /** Nothing yet where it is empty. */
  text: string;
  isGood?: boolean;
}

/** What came of a form. It comes into sight by itself, also under a phone's keyboard. */
export function Outcome({ text, isGood = false }: OutcomeProps) {
  const line = useRef<HTMLParagraphElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text is looked for anew
  useLayoutEffect(() => line.current?.scrollIntoView({ block: 'nearest' }), [text]);
  if (!text) return null;
  return (
    <p ref={line} class={`tesmor-notice ${isGood ? 'is-ok' : 'is-bad'}`} role={isGood ? 'status' : 'alert'}>
      {text}
    </p>
  );
}
