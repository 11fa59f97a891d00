import type { ComponentChildren } from 'preact';

interface AcceptanceBoxProps {
  id: string;
  isAccepted: boolean;
  onChange(isAccepted: boolean): void;
  children: ComponentChildren;
}

/** Its text holds links of its own: only the label ticks the box. */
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
