import type { ComponentChildren } from 'preact';
import { Icon } from '../comun/icon';

interface SectionProps {
  title: string;
  lead?: string;
  /** Buttons that lead to where somebody can try this in the app. */
  actions?: ComponentChildren;
  children: ComponentChildren;
}

export const Section = ({ title, lead, actions, children }: SectionProps) => (
  <section class="tesmor-card is-list space-y-6 p-4 sm:p-6">
    <header class="flex flex-wrap items-start justify-between gap-4">
      <div class="min-w-0 flex-1 basis-80 space-y-1">
        <h2 class="text-lg sm:text-xl">{title}</h2>
        {lead && <p class="max-w-prose text-ink-2">{lead}</p>}
      </div>
      {actions && <div class="flex flex-wrap gap-2">{actions}</div>}
    </header>
    {children}
  </section>
);

interface BoxProps {
  title: string;
  /** Marks where a diagram begins or ends. */
  isEnd?: boolean;
  children?: ComponentChildren;
}

export const Box = ({ title, isEnd, children }: BoxProps) => (
  <div class={`rounded-control border p-4 ${isEnd ? 'border-action bg-action-soft' : 'border-line'}`}>
    <h3 class="text-base">{title}</h3>
    <div class="mt-1 text-sm text-ink-2">{children}</div>
  </div>
);

/** Points from one part of a diagram to the next: downwards on a phone, and wherever it `staysDown`. */
export const Arrow = ({ staysDown }: { staysDown?: boolean }) => (
  <span class={`grid place-items-center text-2xl text-action ${staysDown ? '' : 'lg:-rotate-90'}`}>
    <Icon name="keyboard_arrow_down" />
  </span>
);
