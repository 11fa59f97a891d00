import type { ComponentChildren } from 'preact';

interface AcceptanceBoxProps {
  id: string;
  isAccepted: boolean;
  onChange(isAccepted: boolean): void;
  children: ComponentChildren;
}

/** A box to accept the terms. Its text holds links, so only the label ticks it. */
export const AcceptanceBox = ({ id, isAccepted, onChange, children }: AcceptanceBoxProps) => (
  <div class={`tesmor-notice items-start ${isAccepted ? 'is-ok' : 'is-mute'}`}>
    <input
      id={id}
      class="tesmor-check"
      type="checkbox"
      checked={isAccepted}
      onChange={({ currentTarget }) => onChange(currentTarget.checked)}
    />
    <p>{children}</p>
  </div>
);
