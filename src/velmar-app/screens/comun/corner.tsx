import type { ComponentChildren } from 'preact';

const SIDES = {
  left: 'left-[calc(var(--menu-w)+var(--gutter))] narrow:right-[calc(var(--gutter)+48px)] narrow:left-auto',
  right: 'right-[var(--gutter)]',
};

interface CornerProps {
  side: keyof typeof SIDES;
  children: ComponentChildren;
}

/**
 * Holds the one button that floats in a lower corner of every view, 48 px high: the page leaves this much room at its
 * foot. Phones have none to spare: there both buttons stand at the end of the header, which leaves them `--corner-w`.
 */
export const Corner = ({ side, children }: CornerProps) => (
  <div
    data-corner
    class={`fixed bottom-[calc(var(--foot-h)-56px)] z-20 m-0 narrow:absolute narrow:top-2 narrow:bottom-auto ${SIDES[side]}`}
  >
    {children}
  </div>
);
