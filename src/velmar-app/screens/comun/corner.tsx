import type { ComponentChildren } from 'preact';

const SIDES = { left: 'left-[calc(var(--menu-w)+var(--gutter))]', right: 'right-[var(--gutter)]' };

interface CornerProps {
  side: keyof typeof SIDES;
  children: ComponentChildren;
}

/** For the one button that floats there in every view, 48 px high. The page leaves this much room at its foot. */
export const Corner = ({ side, children }: CornerProps) => (
  <div data-corner class={`fixed bottom-[calc(var(--foot-h)-56px)] z-20 m-0 ${SIDES[side]}`}>
    {children}
  </div>
);
