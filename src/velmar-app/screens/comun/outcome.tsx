import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

interface OutcomeProps {
  /** The outcome; empty while there is none. */
  text: string;
  title?: string;
  isGood?: boolean;
  /** Buttons. */
  children?: ComponentChildren;
}

/** Tells what came of a form, and scrolls into sight, also from under a phone's keyboard. */
export function Outcome({ text, title, isGood = false, children }: OutcomeProps) {
  const line = useRef<HTMLParagraphElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text is looked for anew
  useLayoutEffect(() => line.current?.scrollIntoView({ block: 'nearest' }), [text]);
  if (!text) return null;
  return (
    <p ref={line} class={`tesmor-notice ${isGood ? 'is-ok' : 'is-bad'}`} role={isGood ? 'status' : 'alert'}>
      <span class="min-w-0 grow wrap-anywhere">
        {title && <strong class="block">{title}</strong>}
        {text}
      </span>
      {children}
    </p>
  );
}
